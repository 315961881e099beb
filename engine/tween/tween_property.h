#pragma once
#include <vector>

#include "engine/base/ref.h"
#include "engine/math/vec.h"

namespace Engine {

// Something about an object that tweens can change, as up to four numbers. A module makes its own things known so:
//
//     constexpr auto fill = PropertyOf<Image>([](const Image& image) { return Vec4{image.fill}; },
//                                             [](Image& image, Vec4 to) { image.fill = to.x; });
//     Tween Tween::Fill(Image* target, float to, float seconds) { return Tweens::Change(target, fill, {to}, seconds); }
struct TweenProperty {
    Vec4 (*read)(const Referable& of);
    void (*write)(Referable& of, Vec4 value);
    // For a change of many things at once: those that belong to the target when the tween begins.
    std::vector<Referable*> (*all)(Referable& target) = nullptr;
};

// Made of two lambdas that capture nothing.
template <class T, class Read, class Write>
constexpr TweenProperty PropertyOf(Read, Write) {
    return {[](const Referable& of) { return Read()(static_cast<const T&>(of)); },
            [](Referable& of, Vec4 value) { Write()(static_cast<T&>(of), value); }};
}

}  // namespace Engine
