/*
 * Lets a tween change a rectangle's anchored position and size, an image's fill and a group's
 * alpha. Each property pairs a reader with a writer and carries its one or two numbers in the
 * first parts of a Vec4. The Tween functions at the end pack the target value the same way and
 * hand it with the property to Tweens::Change.
 */
#include "engine/tween/tweens.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rect.h"

// What can be tweened about the UI.
namespace Engine {
namespace {

constexpr auto anchored = PropertyOf<Rect>(
    [](const Rect& rect) {
        const Vec2 at = rect.Anchored();
        return Vec4{at.x, at.y};
    },
    [](Rect& rect, Vec4 to) {
        rect.SetAnchored({to.x, to.y});
    });
constexpr auto size = PropertyOf<Rect>(
    [](const Rect& rect) {
        // This local hides the property of the same name only within the lambda.
        const Vec2 size = rect.Size();
        return Vec4{size.x, size.y};
    },
    [](Rect& rect, Vec4 to) {
        rect.SetSize({to.x, to.y});
    });
constexpr auto fill = PropertyOf<Image>([](const Image& image) { return Vec4{image.fill}; },
                                        [](Image& image, Vec4 to) { image.fill = to.x; });
constexpr auto groupAlpha = PropertyOf<CanvasGroup>([](const CanvasGroup& group) { return Vec4{group.alpha}; },
                                                    [](CanvasGroup& group, Vec4 to) { group.alpha = to.x; });

}  // namespace

Tween Tween::Anchored(Rect* target, Vec2 to, float seconds) {
    return Tweens::Change(target, anchored, {to.x, to.y}, seconds);
}
Tween Tween::Size(Rect* target, Vec2 to, float seconds) { return Tweens::Change(target, size, {to.x, to.y}, seconds); }
Tween Tween::Fill(Image* target, float to, float seconds) { return Tweens::Change(target, fill, {to}, seconds); }
// SpokenState fades its scenery with this.
Tween Tween::Alpha(CanvasGroup* target, float to, float seconds) {
    return Tweens::Change(target, groupAlpha, {to}, seconds);
}

}  // namespace Engine
