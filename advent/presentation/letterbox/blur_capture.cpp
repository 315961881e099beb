/*
 * Photographs a part of the scene into one texture and leaves a blurred copy, half as large, in
 * another. CollectHidden picks what must not be seen, and Capture hides it, draws, shows it again
 * and blurs. The steps and the rectangle are stored beside the textures and describe the last
 * capture that went through. The camera and its object are made at the first capture and used
 * again later.
 */
#include "advent/presentation/letterbox/blur_capture.h"

#include "advent/presentation/letterbox/region_letterbox.h"
#include "engine/draw/blur.h"
#include "engine/draw/camera.h"
#include "engine/draw/render_texture.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventLetterboxBlurPlan;

namespace {

using Pictures = AdventLetterboxBlurCapture::Pictures;

// Keeps pictures out of sight as long as it lives.
class Hiding {
public:
    explicit Hiding(const Pictures& pictures) {
        for (const auto& picture : pictures) {
            // Only what was visible is noted, so the destructor never shows a picture that someone
            // else had hidden. One that is listed twice is noted once.
            if (picture && !std::exchange(picture->isHidden, true)) _hidden.push_back(picture);
        }
    }
    ~Hiding() {
        for (const auto& picture : _hidden) {
            // The reference is checked again, as a picture may be gone by now.
            if (picture) picture->isHidden = false;
        }
    }
    // A copy would show the pictures as soon as it died, while the first one should still hide
    // them.
    Hiding(const Hiding&) = delete;
    Hiding& operator=(const Hiding&) = delete;

private:
    Pictures _hidden;
};

void Keep(std::unique_ptr<RenderTexture>& texture, Texels size) {
    if (texture) texture->Resize(size.x, size.y);
    else texture = std::make_unique<RenderTexture>(size.x, size.y);
}

}  // namespace

AdventLetterboxBlurCapture::AdventLetterboxBlurCapture(SceneObject* parent) : _parent(parent) {}
// The textures go with their pointers, but the camera's object belongs to the scene and has to be
// destroyed by hand.
AdventLetterboxBlurCapture::~AdventLetterboxBlurCapture() { Destroy(_place); }

Pictures AdventLetterboxBlurCapture::CollectHidden(const Scene& scene, const std::vector<Ref<SceneObject>>& roots) {
    const int content = SortingLayers::IndexOf(AdventRegionLetterbox::SORTING_LAYER);
    Pictures hidden;
    for (Drawable* picture : Scenes::FindAll<Drawable>()) {
        const SceneObject& object = picture->Object();
        const auto holds = [&](const Ref<SceneObject>& root) { return root && object.IsWithin(*root); };
        // Counted from the content's own layer: 0 is the same layer, above 0 lies over it. On
        // layer 0 an order of 88 is still captured, 89 is not.
        const int layer = SortingLayers::IndexOf(picture->layer) - content;
        if (!picture->IsEnabled() || picture->isHidden) continue;
        if (HiddenForCapture(&object.GetScene() == &scene, layer, picture->order, std::ranges::any_of(roots, holds))) {
            hidden.emplace_back(picture);
        }
    }
    return hidden;
}

std::optional<double> AdventLetterboxBlurCapture::Capture(const Camera* source, const Box& rect, Texels size,
                                                          const BlurSteps& steps, bool isDithered,
                                                          const Pictures& hidden) {
    // Leaves before anything is touched, so an earlier capture stays valid along with its steps
    // and rectangle.
    if (rect.Size().x <= 0 || rect.Size().y <= 0 || size.x < 1 || size.y < 1) return {};
    const double start = Clock::Real();
    Camera& camera = PlaceCamera(source, rect);
    Keep(_sharp, size);
    Keep(_full, Half(size));
    {
        // Lives only for this block, so the pictures are back before the blur begins.
        const Hiding hiding(hidden);
        camera.DrawInto(*_sharp);
    }
    Blur(steps, size, isDithered);
    // FullWeight plays no part in Blur; whoever draws the two pictures finds it in these steps.
    // The rectangle below follows the texture's shape: 10 by 5 captured in 201 by 100 texels is
    // noted as 10.05 wide.
    _steps = steps;
    // Whole pixels make it a hair wider than it was asked for.
    _capturedRect = Box::Around(rect.Center(), {rect.Size().y * float(size.x) / float(size.y), rect.Size().y});
    return (Clock::Real() - start) * 1000;
}

Camera& AdventLetterboxBlurCapture::PlaceCamera(const Camera* source, const Box& rect) {
    if (!_place) {
        _place = SceneObject::Create("LetterboxBlurCapture", _parent.Get());
        _place->Add<Camera>().SetEnabled(false);  // it draws on request alone
    }
    Camera& camera = *_place->Get<Camera>();
    // Without a source the camera keeps the layers, background and range it last had.
    if (source) {
        camera.layers = source->layers;
        camera.background = source->background;
        camera.nearest = source->nearest;
        camera.farthest = source->farthest;
    }
    // The size is half the height seen: 2.5 for a rectangle 5 high.
    camera.size = rect.Size().y / 2;
    _place->SetPosition(Vec3(rect.Center(), source ? source->Object().Position().z : -10));
    return camera;
}

// Down in halves and up again. Between two whole numbers of steps the results of both are mixed.
void AdventLetterboxBlurCapture::Blur(const BlurSteps& steps, Texels size, bool isDithered) {
    using Engine::Blur;
    // All levels live only during this call. With three passes on 100 by 60 they are 50 by 30, 25
    // by 15 and 13 by 8, and the way up goes from the last through 25 by 15 into the result.
    std::vector<std::unique_ptr<RenderTexture>> levels;
    const auto make = [](Texels texels) { return std::make_unique<RenderTexture>(texels.x, texels.y); };
    const std::vector<Texels> sizes = KawaseSizes(size, steps.Passes);
    for (const Texels texels : sizes) {
        levels.push_back(make(texels));
        Blur::Down(levels.size() > 1 ? *levels[levels.size() - 2] : *_sharp, *levels.back(), steps.Spread, isDithered);
    }
    // The picture that a chain of so many steps ends with.
    const auto climb = [&](std::size_t count, RenderTexture& result) {
        // The first level is already as large as the result, so there is nothing to climb.
        if (count == 1) return Blur::Copy(*levels[0], result);
        std::unique_ptr<RenderTexture> above;
        RenderTexture* from = levels[count - 1].get();
        for (std::size_t level = count - 1; level-- > 0;) {
            auto next = level > 0 ? make(sizes[level]) : nullptr;
            RenderTexture& to = next ? *next : result;
            Blur::Up(*from, to, steps.Spread, isDithered);
            // Only now may the previous texture go, since the step above was still reading from
            // it.
            above = std::move(next);
            from = above.get();
        }
    };
    // Crossfades asks for at least two passes, so the shorter chain below has one level or more.
    if (!steps.Crossfades()) return climb(levels.size(), *_full);
    const auto deep = make(sizes[0]), shallow = make(sizes[0]);
    climb(levels.size(), *deep);
    climb(levels.size() - 1, *shallow);
    Blur::Mix(*shallow, *deep, steps.DeepWeight, *_full);
}

bool AdventLetterboxBlurCapture::HasTextures() const {
    // The object alone proves nothing; the texture behind it has to exist too.
    const auto exists = [](const auto& texture) { return texture && texture->GetPicture().texture->Exists(); };
    return exists(_sharp) && exists(_full);
}

void AdventLetterboxBlurCapture::ReleaseTextures() {
    _sharp.reset();
    _full.reset();
    // Cleared with the textures, so they don't describe pictures that are gone. The camera stays
    // for the next capture.
    _steps = {};
    _capturedRect = {};
}

}  // namespace TC::World::Game::AdventCalendar
