#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "advent/presentation/letterbox/blur_plan.h"
#include "engine/math/color.h"
#include "engine/scene/object.h"

namespace Engine {
class Camera;
class Drawable;
class RenderTexture;
class Scene;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

// Takes the picture of the house for a blurred letterbox, with a camera of its own, and blurs it. Between captures it
// keeps no more than the sharp picture and the blurred one, which is half as large.
class AdventLetterboxBlurCapture {
public:
    explicit AdventLetterboxBlurCapture(Engine::SceneObject* parent);
    ~AdventLetterboxBlurCapture();
    AdventLetterboxBlurCapture(const AdventLetterboxBlurCapture&) = delete;
    AdventLetterboxBlurCapture& operator=(const AdventLetterboxBlurCapture&) = delete;

    using Pictures = std::vector<Engine::Ref<Engine::Drawable>>;
    // Tells how many milliseconds it took; nothing when there is nothing to capture. The camera sees what `source`
    // sees.
    std::optional<double> Capture(const Engine::Camera* source, const Engine::Box& rect,
                                  AdventLetterboxBlurPlan::Texels size, const AdventLetterboxBlurPlan::BlurSteps& steps,
                                  bool isDithered, const Pictures& hidden);
    // What isn't part of the house: the letterbox, what lies above it, other scenes, and all below the roots.
    static Pictures CollectHidden(const Engine::Scene& scene,
                                  const std::vector<Engine::Ref<Engine::SceneObject>>& roots);
    void ReleaseTextures();

    bool HasTextures() const;
    Engine::RenderTexture* Sharp() const { return _sharp.get(); }
    Engine::RenderTexture* Full() const { return _full.get(); }
    const AdventLetterboxBlurPlan::BlurSteps& Steps() const { return _steps; }
    const Engine::Box& CapturedRect() const { return _capturedRect; }

private:
    Engine::Camera& PlaceCamera(const Engine::Camera* source, const Engine::Box& rect);
    void Blur(const AdventLetterboxBlurPlan::BlurSteps& steps, AdventLetterboxBlurPlan::Texels size, bool isDithered);

    Engine::Ref<Engine::SceneObject> _parent, _place;
    std::unique_ptr<Engine::RenderTexture> _sharp, _full;
    AdventLetterboxBlurPlan::BlurSteps _steps;
    Engine::Box _capturedRect;
};

}  // namespace TC::World::Game::AdventCalendar
