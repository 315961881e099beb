#pragma once
#include <string>
#include <string_view>

#include "advent/season/bauble.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventItemKind {
    Decoration,  // can be hung up in the house
    Keepsake,
};

// One of the things that a child collects, a day at a time: a bauble with a character in it. Saved progress names it by
// its id.
class AdventItem : public Engine::DataAsset {
public:
    static constexpr std::string_view ASSET_PREFIX = "so-advent-item-";

    const std::string& Id() const { return _id; }
    AdventItemKind Kind() const { return _kind; }
    bool IsDecoration() const { return _kind == AdventItemKind::Decoration; }
    const AdventBaubleStyle* BaubleStyle() const { return _baubleStyle.Get(); }
    AdventBaubleLayers Bauble() const;

    void Describe(Engine::Fields& field) override;

private:
    std::string _id;
    AdventItemKind _kind = AdventItemKind::Decoration;
    Engine::Ref<AdventBaubleStyle> _baubleStyle;
    Engine::Ref<Engine::Picture> _baubleCharacter;
    Engine::Color _baubleTint;
};

}  // namespace TC::World::Game::AdventCalendar
