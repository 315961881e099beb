#pragma once
#include <string>
#include <vector>

#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text/text.h"

namespace SideScrolling {

enum class SideScrollingSpawnObjectType { Collectable, Boost, Distractor, Obstacle, Complete };

// How a letter is written for a child: "a_e" as "a e" with an e in the colour of its vowel, "o_o" as "o".
std::string WrittenLetter(const std::string& letter);

// Something that comes towards the plane: a letter on a kite, a star, a cloud in a bad mood, the finish. It is over
// when it has been caught, or when it lies behind, out of view.
class SideScrollingSpawnObject final : public Engine::Component {
public:
    Engine::Event<SideScrollingSpawnObject*> Event_Removed, Event_Collected;

    void Show(Engine::Vec3 position, int depth);
    void Collect();  // at the end of the frame
    void Release();
    void Fade();  // away before the eyes of the child, then it is over

    void SetLetter(const std::string& letter);
    const std::string& letter() const { return m_letter; }
    void SetSprite(Engine::Picture* picture);
    Engine::Vec3 GetCollisionPosition() const;  // as seen from the camera

    int id = -1;  // of a letter that is looked for: its place in the word
    SideScrollingSpawnObjectType spawnType = SideScrollingSpawnObjectType::Obstacle;
    bool collided = false;  // the plane has touched it

    void Describe(Engine::Fields& field) override;
    void OnMeet(Engine::Collider& other) override;
    void OnPart(Engine::Collider& other) override;

private:
    Engine::Task<> ReportCollected();
    bool IsView(const Engine::Collider& other) const;

    Engine::Ref<Engine::Text> m_text;
    Engine::Ref<Engine::Sprite> m_spriteRenderer;
    Engine::Ref<Engine::SortingGroup> m_sortingLayer;
    std::string m_cameraTag;
    std::vector<float> _heights;  // it flies at one of them
    std::string m_letter;
    bool m_visible = false;
};

}  // namespace SideScrolling
