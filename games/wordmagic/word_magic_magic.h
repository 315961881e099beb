#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

// A spark flies along a way, and behind it a picture appears.
class WordMagicMagic final : public Engine::Component {
public:
    void Play();
    void Hide();

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override;

private:
    Engine::Rect& Spark() const { return *m_particles->Get<Engine::Rect>(); }

    Engine::Ref<Engine::Image> m_mask;
    Engine::Ref<Engine::Particles> m_particles;
    Engine::AssetReference m_sfxSparkle;
    std::vector<Engine::Vec2> m_path;  // a tenth of a second from each point to the next
    Engine::Tween m_animatedPath;
};
