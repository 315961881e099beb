#pragma once
#include <string>

#include "engine/data/asset.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventItemKind {
    Decoration,  // can be hung up in the house
    Keepsake,
};

// One of the things that a child collects, a day at a time. Saved progress names it by its id.
class AdventItem : public Engine::DataAsset {
public:
    const std::string& Id() const { return _id; }
    AdventItemKind Kind() const { return _kind; }

    void Describe(Engine::Fields& field) override;

private:
    std::string _id;
    AdventItemKind _kind = AdventItemKind::Decoration;
};

}  // namespace TC::World::Game::AdventCalendar
