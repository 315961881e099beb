#pragma once
#include "engine/data/loading.h"
#include "engine/tween/tween.h"
#include "engine/ui/scroll_view.h"

namespace Games {

// An arrow that scrolls on by what can be seen at once. It is only there while there is more on its side.
class ScrollViewButton : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    bool IsSideways() const { return m_direction == ScrollDirection::Left || m_direction == ScrollDirection::Right; }
    bool IsForward() const { return m_direction == ScrollDirection::Up || m_direction == ScrollDirection::Right; }
    float Position() const;

    enum class ScrollDirection { Up, Down, Left, Right };

    Engine::Ref<Engine::ScrollView> m_scrollRect;
    ScrollDirection m_direction = ScrollDirection::Up;
    Engine::Sides m_padding;  // of the content
    Engine::AssetReference m_sfxClick;
    Engine::Tween _scrolling;
};

}  // namespace Games
