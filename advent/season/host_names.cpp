#include "advent/season/host_names.h"

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventHostNames> registered;

void AdventSortingLayerName::Describe(Engine::Fields& field) {
    field("_name", _name);
    field("_id", _id);
}

void AdventHostNames::Describe(Engine::Fields& field) {
    field("_adventGroup", _adventGroup);
    field("_dataGroup", _dataGroup);
    field("_eventsGroup", _eventsGroup);
    field("_voGroup", _voGroup);
    field("_voLabel", _voLabel);
    field("_voLocale", _voLocale);
    field("_audioAssetTable", _audioAssetTable);
    field("_voKeyPrefix", _voKeyPrefix);
    field("_persistentScenePath", _persistentScenePath);
    field("_exportFolder", _exportFolder);
    field("_sourceSortingLayers", _sourceSortingLayers);
}

}  // namespace TC::World::Game::AdventCalendar
