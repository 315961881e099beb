/*
 * Gives the colour of the e that makes a vowel long, and lists the names in each letter enum,
 * taken from the enums themselves.
 */
#include "hub/letter.h"

std::string_view Letter::MagicEColor(char vowel) {
    switch (vowel) {
        case 'a': return "#AED138";
        case 'e': return "#E64834";
        case 'i': return "#E22BA4";
        case 'o': return "#FF9E03";
        case 'u': return "#56DBF7";
        // Only small vowels match; 'A' or a consonant gets white.
        default: return "#ffffff";
    }
}

// The header sets EnumMax to y_y, the last key; a key added behind it has to move that bound.
std::vector<std::string> Letter::KeyValues() { return Engine::AllEnumNames<Keys>(); }
std::vector<std::string> Letter::SingleValues() { return Engine::AllEnumNames<Singles>(); }
std::vector<std::string> Letter::TeamValues() { return Engine::AllEnumNames<Teams>(); }
std::vector<std::string> Letter::BlendValues() { return Engine::AllEnumNames<Blends>(); }
std::vector<std::string> Letter::VowelValues() { return Engine::AllEnumNames<Vowels>(); }
