#include "hub/letter.h"

std::vector<std::string> Letter::KeyValues() { return Engine::AllEnumNames<Keys>(); }
std::vector<std::string> Letter::SingleValues() { return Engine::AllEnumNames<Singles>(); }
std::vector<std::string> Letter::TeamValues() { return Engine::AllEnumNames<Teams>(); }
std::vector<std::string> Letter::BlendValues() { return Engine::AllEnumNames<Blends>(); }
std::vector<std::string> Letter::VowelValues() { return Engine::AllEnumNames<Vowels>(); }
