#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/image.h"
#include "games/tracing/trace_dot.h"
#include "games/tracing/trace_object_config.h"
#include "hub/characters/character_2d.h"
#include "hub/launch/game_root.h"

namespace Tracing {

// The chalk yard: a child meets one letter, hears its sound and draws it. The states of the game are the children of
// its object. Without a letter to trace the yard stays covered, and only the way back is open.
class TracingActivity final : public Hub::GameRoot {
public:
    const std::string& letterlingID() const { return m_letterlingID; }
    const TraceObjectConfig& config() const { return *m_tracingConfig; }

    // What there is one of for each length of the letter's key: places and sizes.
    template <class T>
    const T& ForKey(const std::vector<T>& values) const {
        return values.at(std::min(m_letterlingID.size(), values.size() - 1));
    }

    // The character speaks a line. It is over however it ends.
    Engine::Task<> Say(Engine::AssetReference line);
    Engine::Task<> SayName();  // or its sound, when it has no name

    void Meet(Duruzivovaz::Character::Character2D& character);
    static void LetAnswer(Duruzivovaz::Character::Character2D& character);  // whenever it is tapped
    Engine::Ref<Duruzivovaz::Character::Character2D> letterling;
    std::vector<Engine::Ref<TraceDot>> dots;
    void HideShownDots() const;
    int ErrorCount = 0;  // how often the finger has strayed

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override { LoadTracingConfig(); }

    void LoadTracingConfig();
    void LoadRandomTracingConfig();

private:
    void LoadAssetReference(const Engine::AssetReference& reference);
    void Loaded(Engine::LoadHandle load);
    void Ready();
    void HideOverlayImage() { m_overlayImage->Object().SetActive(false); }

    std::string m_letterlingID;
    Engine::Ref<TraceObjectConfig> m_tracingConfig;
    Engine::Ref<Engine::Image> m_overlayImage;
    Engine::Ref<Engine::SceneObject> m_tracingContainer;
    Engine::LoadHandle m_traceActionLoadHandle;
};

}  // namespace Tracing
