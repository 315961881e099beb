/*
 * Scrolls a view by one screenful per click, and hides the arrow's picture while its direction has
 * nothing left to show. Both parts read the same position, from 0 to 1, along the axis that the
 * direction picks. It is asked of the view anew at each update, so the arrow follows however the
 * view was moved.
 */
#include "games/common/scroll_view_button.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/ui/image.h"

namespace Games {

using namespace Engine;

void ScrollViewButton::Describe(Fields& field) { FIELDS(field, m_scrollRect, m_direction, m_padding, m_sfxClick); }

void ScrollViewButton::OnUpdate() {
    if (!m_scrollRect) return;
    const Vec2 part = m_scrollRect->VisiblePart();
    const float left = IsForward() ? 1 - Position() : Position();
    Get<Image>()->SetEnabled((IsSideways() ? part.x : part.y) < 1 && left > 0.01f);
}

float ScrollViewButton::Position() const {
    return IsSideways() ? m_scrollRect->HorizontalPosition() : m_scrollRect->VerticalPosition();
}

void ScrollViewButton::OnPointerClick(PointerEvent&) {
    if (!m_scrollRect) return;
    Tidewell::Audio::AudioManager::Sound(m_sfxClick);

    ScrollView& view = *m_scrollRect;
    const bool isSideways = IsSideways();
    const Vec2 seen = view.Viewport()->Size(), all = view.content->Size();
    const float length =
        isSideways ? all.x - m_padding.left - m_padding.right : all.y - m_padding.top - m_padding.bottom;
    // With 300 seen of a content of 1200 the step is 0.25. Content without length after the
    // padding gives 1, the whole way, in place of a division by zero.
    const float step = length > 0 ? (isSideways ? seen.x : seen.y) / length : 1;
    const float from = Position();
    const float to = std::clamp(from + (IsForward() ? step : -step), 0.0f, 1.0f);

    // The view's own movement and the tween of an earlier click would go on writing the position
    // against the new tween.
    view.StopMovement();
    _scrolling.Stop();
    _scrolling = Tween::Value(&view, from, to, 1, [&view, isSideways](float position) {
                     isSideways ? view.SetHorizontalPosition(position) : view.SetVerticalPosition(position);
                 }).Ease(Ease::OutQuart);
}

}  // namespace Games
