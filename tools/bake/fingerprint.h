#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Bake {

// A short name for all that a thing is made of: equal inputs give equal names, on every machine.
class Fingerprint {
public:
    Fingerprint() = default;
    template <class First, class... T>
    explicit Fingerprint(const First& first, const T&... others) {
        Add(first);
        (Add(others), ...);
    }

    void Add(std::string_view part) {
        for (const char byte : part) Mix(static_cast<unsigned char>(byte));
        Mix(0x100);  // no byte: "ab", "c" differs from "a", "bc"
    }
    void Add(int part) { Add(std::to_string(part)); }
    void Add(const Fingerprint& part) { Add(part.Text()); }

    std::string Text() const {
        std::string text(16, '0');
        for (int i = 0; i < 16; ++i) text[15 - i] = "0123456789abcdef"[_value >> (4 * i) & 15];
        return text;
    }

private:
    void Mix(std::uint64_t value) { _value = (_value ^ value) * 0x100000001b3; }

    std::uint64_t _value = 0xcbf29ce484222325;
};

}  // namespace Bake
