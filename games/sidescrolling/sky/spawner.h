#pragma once
#include <string>
#include <vector>

#include "engine/scene/pool.h"
#include "engine/scene/template.h"
#include "games/sidescrolling/bars/power_bar.h"
#include "games/sidescrolling/flight/camera.h"
#include "games/sidescrolling/flight/player.h"

namespace SideScrolling {

class SideScrollingActivity;

// Fills the sky ahead of the plane. The letter that is looked for comes first, and comes again when it was missed;
// while little power is left there are boosts, otherwise obstacles and, on later levels, wrong letters.
class SideScrollingSpawner final : public Engine::Component {
public:
    void Init(std::vector<std::string> wordSplit, std::vector<std::string> distractors);
    void Setup(int letterID, std::string letter);  // the letter to look for now
    void Complete();                               // nothing comes any more but the finish

    void Describe(Engine::Fields& field) override;
    void OnFixedStep() override;

private:
    void Spawn();
    std::string GetDistractorLetter() const;  // empty when there is none

    SideScrollingSpawnObject& Take(const Engine::Template& prefab, SideScrollingSpawnObjectType type);
    void CreateLetter(int id, const std::string& letter, SideScrollingSpawnObjectType type);
    void ShowSpawnObject(SideScrollingSpawnObject& thing, bool zeroDepth);
    void HandleObjectRemoved(SideScrollingSpawnObject* thing);
    void HandleObjectCollected(SideScrollingSpawnObject* thing);

    Engine::Ref<SideScrollingActivity> m_activity;
    Engine::Ref<SideScrollingPlayer> m_player;
    Engine::Ref<SideScrollingCamera> m_camera;
    Engine::Ref<SideScrollingUIPowerBar> m_powerBar;
    float m_spawnXOffset = 20;  // how far ahead things appear
    float m_spawnDistance = 3;  // that the plane flies from one to the next
    int m_minDistractorLevel = 0;
    std::vector<Engine::Ref<Engine::SceneObject>> m_spawnPositions;  // their depth counts
    int m_spawnDepthFront = 0, m_spawnDepthBack = 0;  // the order of things before and behind a depth of 0
    Engine::Ref<Engine::Template> m_collectableLetterPrefab, m_boostPrefab, m_completePrefab;
    std::vector<Engine::Ref<Engine::Template>> m_obstaclePrefabs;

    Engine::Pool _pool;
    bool m_running = false;
    bool m_canCreateCollectable = false;  // the letter comes next
    float m_targetDistance = 0;
    std::size_t m_spawnPositionIndex = 0;
    int m_targetLetterID = 0;
    std::string m_targetLetter;
    std::vector<std::string> m_currentWordSplit, m_spawnDistractors;
};

}  // namespace SideScrolling
