#include "hub/letter.h"

namespace {

// The names of an enumeration that counts from 0 without gaps.
template <class E>
std::vector<std::string> NamesOf() {
    std::vector<std::string> names;
    for (const std::string_view name : Engine::EnumNames<E>) {
        if (!name.empty()) names.emplace_back(name);
    }
    return names;
}

}  // namespace

std::vector<std::string> Letter::KeyValues() { return NamesOf<Keys>(); }
std::vector<std::string> Letter::SingleValues() { return NamesOf<Singles>(); }
std::vector<std::string> Letter::TeamValues() { return NamesOf<Teams>(); }
std::vector<std::string> Letter::BlendValues() { return NamesOf<Blends>(); }
std::vector<std::string> Letter::VowelValues() { return NamesOf<Vowels>(); }
