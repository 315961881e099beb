/*
 * Registers the host names asset and lists its fields and those of a sorting layer; the names have
 * defaults in the header, while the layers start out empty.
 */
#include "advent/season/host_names.h"

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventHostNames> registered;

void AdventSortingLayerName::Describe(Engine::Fields& field) { FIELDS(field, _name, _id); }

void AdventHostNames::Describe(Engine::Fields& field) {
    FIELDS(field, _adventGroup, _dataGroup, _eventsGroup, _voGroup, _voLabel, _voLocale, _audioAssetTable, _voKeyPrefix,
           _persistentScenePath, _exportFolder, _sourceSortingLayers);
}

}  // namespace TC::World::Game::AdventCalendar
