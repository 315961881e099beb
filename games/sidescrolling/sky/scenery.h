#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

// Scenery without an end: a row of blocks, of which each that has passed by goes to the far end of the row.
namespace SideScrolling {

// Says when its block comes into view and when it has left it. It needs a collider that is as wide as the block; a
// picture beside it counts as well.
class SideScrollingScenicBlockTrigger final : public Engine::Component {
public:
    Engine::Event<> Event_OnBecameVisible, Event_OnBecameInvisible;

    bool visible() const { return m_visible; }
    std::string targetCamera = "MainCamera";  // the tag of the view that counts

    void OnMeet(Engine::Collider& other) override;
    void OnPart(Engine::Collider& other) override;
    void OnSeen(bool isSeen) override { SetVisible(isSeen); }

private:
    void SetVisible(bool isVisible);
    bool m_visible = false;
};

class SideScrollingScenicBlockObject final : public Engine::Component {
public:
    Engine::Event<SideScrollingScenicBlockObject*> Event_OnBecameInvisible;  // once each time that it was seen

    SideScrollingScenicBlockTrigger* blockTrigger();

    void OnEnabled() override;
    void OnFirstFrame() override;

private:
    void HandleBlockVisible() { m_visible = true; }
    void HandleBlockInvisible();

    Engine::Ref<SideScrollingScenicBlockTrigger> m_blockTrigger;
    bool m_visible = false;
};

class SideScrollingScenicBlockController final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { m_blockPositionCount = int(Object().Children().size()); }
    void OnEnabled() override;

private:
    void HandleBlockInvisible(SideScrollingScenicBlockObject* block);

    std::string m_cameraTag;
    float m_blockDistance = 8;
    int m_blockPositionCount = 0;  // the next free place of the row
};

}  // namespace SideScrolling
