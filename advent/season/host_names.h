#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// A sorting layer of the project that the advent's content was made in.
class AdventSortingLayerName {
public:
    AdventSortingLayerName() = default;
    AdventSortingLayerName(std::string name, int id) : _name(std::move(name)), _id(id) {}

    const std::string& Name() const { return _name; }
    int Id() const { return _id; }

    void Describe(Engine::Fields& field);

private:
    std::string _name;
    int _id = 0;
};

// Where the tools that build the advent find its parts, and under which names they hand them on.
class AdventHostNames : public Engine::DataAsset {
public:
    const std::string& AdventGroup() const { return _adventGroup; }  // scenes, activities, what is said
    const std::string& DataGroup() const { return _dataGroup; }      // values from afar, saved progress
    const std::string& EventsGroup() const { return _eventsGroup; }  // news of the progress
    const std::string& VoGroup() const { return _voGroup; }          // recorded voices
    const std::string& VoLabel() const { return _voLabel; }
    const std::string& VoLocale() const { return _voLocale; }
    const std::string& AudioAssetTable() const { return _audioAssetTable; }
    const std::string& VoKeyPrefix() const { return _voKeyPrefix; }
    const std::string& PersistentScenePath() const { return _persistentScenePath; }  // stays loaded for a whole visit
    const std::string& ExportFolder() const { return _exportFolder; }
    std::vector<AdventSortingLayerName> SourceSortingLayers() const { return _sourceSortingLayers; }

    void Describe(Engine::Fields& field) override;

private:
    std::string _adventGroup = "Content_Holiday_Xmas_Advent";
    std::string _dataGroup = "Data";
    std::string _eventsGroup = "Events_Profile";
    std::string _voGroup = "Localization-Assets-English (en)";
    std::string _voLabel = "Locale-en";
    std::string _voLocale = "en";
    std::string _audioAssetTable = "AudioAssetTable";
    std::string _voKeyPrefix = "vo-advent-";
    std::string _persistentScenePath = "Scene-PersistantManagers";
    std::string _exportFolder = "Builds/AdventExport";
    std::vector<AdventSortingLayerName> _sourceSortingLayers;
};

}  // namespace TC::World::Game::AdventCalendar
