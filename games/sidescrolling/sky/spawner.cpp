/*
 * Decides what appears ahead of the plane and when. Init prepares a word and must come before
 * Setup, which names the letter to look for and starts the flow; after that, each stretch flown
 * brings one more thing. Things come from a pool and go back to it through their events. A missed
 * letter sets the flag that brings it again, while a caught one does not.
 */
#include "games/sidescrolling/sky/spawner.h"

#include <algorithm>

#include "core/utilities/list_extensions.h"
#include "games/sidescrolling/side_scrolling_activity.h"

namespace SideScrolling {

using namespace Engine;
using enum SideScrollingSpawnObjectType;

static const Registered<SideScrollingSpawner> registered;

void SideScrollingSpawner::Describe(Fields& field) {
    FIELDS(field, m_activity, m_player, m_camera, m_powerBar, m_spawnXOffset, m_spawnDistance, m_minDistractorLevel,
           m_spawnPositions, m_spawnDepthFront, m_spawnDepthBack, m_collectableLetterPrefab, m_boostPrefab,
           m_completePrefab, m_obstaclePrefabs);
}

void SideScrollingSpawner::Init(std::vector<std::string> wordSplit, std::vector<std::string> distractors) {
    m_currentWordSplit = std::move(wordSplit);
    m_spawnDistractors = std::move(distractors);
    m_canCreateCollectable = false;
    m_targetDistance = m_player->x() + m_spawnDistance;
    m_spawnPositionIndex = 0;
    ListExtensions::Shuffle(m_spawnPositions);
}

// Only the first call spawns at once. While things are already coming, a new letter waits for the
// next spawn.
void SideScrollingSpawner::Setup(int letterID, std::string letter) {
    m_targetLetterID = letterID;
    m_targetLetter = std::move(letter);
    m_canCreateCollectable = true;
    if (!std::exchange(m_running, true)) Spawn();
}

// Once this has stopped the flow, a later Setup starts it again with a spawn at once.
void SideScrollingSpawner::Complete() {
    m_running = false;
    ShowSpawnObject(Take(*m_completePrefab, SideScrollingSpawnObjectType::Complete), true);
}

void SideScrollingSpawner::OnFixedStep() {
    if (!m_running || m_player->x() < m_targetDistance) return;
    // Counts from where the plane is now and not from the old target, so a large step brings one
    // thing and not several. With a distance of 3, a spawn at 10.2 puts the next at 13.2.
    m_targetDistance = m_player->x() + m_spawnDistance;
    Spawn();
}

// What comes next

void SideScrollingSpawner::Spawn() {
    // Taking the flag down here keeps the letter from coming again until it is missed or a new one
    // is set.
    if (std::exchange(m_canCreateCollectable, false)) {
        return CreateLetter(m_targetLetterID, m_targetLetter, Collectable);
    }
    if (m_powerBar->energyPercent() < 50) return ShowSpawnObject(Take(*m_boostPrefab, Boost), false);
    // From the minimum level on, about half of these turns try a wrong letter. When none is found,
    // the turn falls through to an obstacle.
    if (m_activity->activityConfig()->Level() >= m_minDistractorLevel && Random::Shared().Range(0, 10) >= 5) {
        const std::string letter = GetDistractorLetter();
        if (!letter.empty()) return CreateLetter(-1, letter, Distractor);
    }
    ShowSpawnObject(Take(*ListExtensions::RandomItem(m_obstaclePrefabs), Obstacle), false);
}

// Picks at random, at most five times, and refuses a letter that occurs in a part of the word. For
// "ch" and "air", an "r" is refused and an "o" accepted. The limit ends the search when the whole
// list is unsuitable.
std::string SideScrollingSpawner::GetDistractorLetter() const {
    constexpr int tries = 5;
    for (int i = 0; i < tries && !m_spawnDistractors.empty(); ++i) {
        const std::string& letter = ListExtensions::RandomItem(m_spawnDistractors);
        const auto isIn = [&](const std::string& team) { return team.find(letter) != team.npos; };  // an a in "air"
        if (std::ranges::none_of(m_currentWordSplit, isIn)) return letter;
    }
    return {};
}

// How it comes and goes

SideScrollingSpawnObject& SideScrollingSpawner::Take(const Template& prefab, SideScrollingSpawnObjectType type) {
    auto& thing = *_pool.Take(prefab, Object()).Get<SideScrollingSpawnObject>();
    // Objects keep their listeners in the pool. Adding them on each use would return one object
    // several times.
    if (thing.Event_Removed.IsEmpty()) {  // the pool has made it just now
        thing.Event_Removed.Add(this, &SideScrollingSpawner::HandleObjectRemoved);
        thing.Event_Collected.Add(this, &SideScrollingSpawner::HandleObjectCollected);
    }
    // Clears the place in the word that an earlier use may have left; CreateLetter sets it anew.
    thing.id = -1;
    thing.spawnType = type;
    return thing;
}

void SideScrollingSpawner::CreateLetter(int id, const std::string& letter, SideScrollingSpawnObjectType type) {
    SideScrollingSpawnObject& thing = Take(*m_collectableLetterPrefab, type);
    thing.id = id;
    thing.SetLetter(letter);
    ShowSpawnObject(thing, false);
}

// Goes through the shuffled positions one by one and shuffles again after the last, so each depth
// comes once per round. The list must not be empty, or at() throws.
void SideScrollingSpawner::ShowSpawnObject(SideScrollingSpawnObject& thing, bool zeroDepth) {
    const float z = m_spawnPositions.at(m_spawnPositionIndex)->LocalPosition().z;
    if (++m_spawnPositionIndex == m_spawnPositions.size()) {
        ListExtensions::Shuffle(m_spawnPositions);
        m_spawnPositionIndex = 0;
    }
    // With the plane at 100 and an offset of 20, things appear at 120 plus the camera's own
    // offset.
    const float x = m_player->x() + m_spawnXOffset + m_camera->playerXOffset();
    thing.Show({x, 0, zeroDepth ? 0 : z}, z < 0 ? m_spawnDepthFront : m_spawnDepthBack);
}

void SideScrollingSpawner::HandleObjectRemoved(SideScrollingSpawnObject* thing) {
    // Must be read before the object goes back, since the next Take gives it another type.
    if (thing->spawnType == Collectable) m_canCreateCollectable = true;
    HandleObjectCollected(thing);
}

void SideScrollingSpawner::HandleObjectCollected(SideScrollingSpawnObject* thing) { _pool.Return(thing->Object()); }

}  // namespace SideScrolling
