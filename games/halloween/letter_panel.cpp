/*
 * Shows the letters to be found and colours them in one by one. ShowPanel lets the panel and then
 * its places grow; ShowSelected looks for a place with the found letter that is still a silhouette
 * and has it change to its coloured picture.
 */
#include "games/halloween/letter_panel.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/tween/tween.h"

namespace HalloweenLW {

using namespace Engine;

static const Registered<UIPanelLetterlingItem, HalloweenUIPanelDuruzivovaz> registered;

// A place

void UIPanelLetterlingItem::Describe(Fields& field) {
    FIELDS(field, Letter, _imageSilhouette, _imageColour, _particleSystem);
}

void UIPanelLetterlingItem::OnEnabled() {
    _imageSilhouette->Object().SetActive(true);
    _imageColour->Object().SetActive(false);
    Object().SetLocalScale(0);
}

void UIPanelLetterlingItem::Show(float delay) { Tween::Scale(&Object(), 1, 0.3f).Delay(delay).Ease(Ease::OutBack); }

void UIPanelLetterlingItem::ShowSelected() {
    // Set at once and not after the tweens, so that a second find of the same letter goes to the
    // next place even while this one is still changing.
    _isSelected = true;
    _imageColour->Object().SetActive(true);
    _imageColour->color.a = 0;
    Tween::Alpha(_imageSilhouette.Get(), 0, 0.1f).Ease(Ease::OutQuad);
    Tween::Alpha(_imageColour.Get(), 1, 0.1f).Ease(Ease::OutQuad);
    Tween::Scale(&Object(), 1.2f, 0.2f).Ease(Ease::OutQuad).ThereAndBack();
    if (_particleSystem) _particleSystem->Play();
}

// The panel

void HalloweenUIPanelDuruzivovaz::Describe(Fields& field) { FIELDS(field, _panel, _panelItems, _showDelay); }

void HalloweenUIPanelDuruzivovaz::ShowPanel() {
    _panel->Object().SetActive(true);
    Tween::Scale(&_panel->Object(), 1, 0.3f).Delay(_showDelay).Ease(Ease::OutBack);
    // With a _showDelay of 0 the places start at 0.1, 0.3 and 0.5 seconds, shortly after the panel
    // itself.
    for (std::size_t i = 0; i < _panelItems.size(); ++i) _panelItems[i]->Show(_showDelay + 0.1f + float(i) * 0.2f);
}

void HalloweenUIPanelDuruzivovaz::ShowSelected(const std::string& letter) {
    const auto item =
        std::ranges::find_if(_panelItems, [&](const auto& one) { return one->Letter == letter && !one->IsSelected(); });
    // Places are filled in list order. A letter without a free place is only logged, and the panel
    // stays as it is.
    if (item != _panelItems.end()) return (*item)->ShowSelected();
    Log::Error(this, "[HalloweenUIPanelDuruzivovaz] Did not find the item to show. Letter={0}", letter);
}

}  // namespace HalloweenLW
