#pragma once
#include <string>
#include <vector>

#include "core/utilities/list_extensions.h"
#include "core/utilities/spreadsheet_cells.h"
#include "engine/draw/picture.h"
#include "engine/math/color.h"
#include "engine/scene/data_asset.h"
#include "hub/hub_globals.h"

namespace Tidewell::GoogleSheetsData {

// A row of the sheet that lists the app's activities.
class GoogleSheetsDataBase : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    const std::string& type() const { return _type; }
    const std::string& id() const { return _id; }
    int level() const { return _level; }
    const std::string& label() const { return _label; }

private:
    std::string _type, _id, _label;
    int _level = 0;
};

using GoogleSheetsDataUtils = Tools::ActivityDataImporter::ActivityConfigUtils;

}  // namespace Tidewell::GoogleSheetsData

namespace Hub {

// One thing that a child can open: a video, a story, a song or a game. Whether it has been opened is saved under a key
// made of its type, name, level and place, so these stay as they are.
class ActivityConfig : public Tidewell::GoogleSheetsData::GoogleSheetsDataBase {
public:
    using ActivityType = HubGlobals::ActivityType;

    void Describe(Engine::Fields& field) override;
    // What an importer makes of a row of the sheet, beside the columns that the base has.
    void Init(ActivityType type, int level, const std::string& name, Engine::Picture* thumbnail,
              const std::string& urlOrSceneName, int orderInLevel);

    ActivityType GameType() const { return _activityType; }
    const std::string& Name() const { return _name; }
    int Level() const { return level(); }
    int OrderId() const { return _orderId; }
    void SetOrderId(int orderId) { _orderId = orderId; }  // the pathway gives each its place
    Engine::Picture* Thumbnail() const { return _thumbnail.Get(); }
    const std::vector<std::string>& FeaturedLetters() const { return _featuredLetters; }
    const std::vector<std::string>& FeaturedWords() const { return _featuredWords; }
    void ShuffleFeaturedWords() { ListExtensions::Shuffle(_featuredWords); }
    const std::string& SafeDistractorLetters() const { return _safeDistractorLetters; }
    bool IsMeetLwGame() const { return _isMeetLwGame; }
    bool IsNew() const { return _isNew; }

    // A game's scene, a story's title, a video's or a song's stream.
    const std::string& PathFull() const { return _pathFull; }
    const std::string& PathClip() const { return _pathClip; }
    const std::string& GetVideoPath() const;                 // of a video: that of this region
    const std::string& GetVideoPath(bool withLyrics) const;  // of a song

    bool Viewed() const;
    void SetViewed(bool isViewed) const;  // saved at once
    std::string oldID() const;
    std::string newID() const;

    Engine::Color TypeColor() const { return _color; }
    void SetColor();  // to that of its type

private:
    ActivityType _activityType = ActivityType::Video;
    std::string _name, _pathFull, _pathClip;
    int _orderId = 0;
    Engine::Ref<Engine::Picture> _thumbnail;
    std::vector<std::string> _featuredLetters, _featuredWords;
    std::string _safeDistractorLetters;
    bool _isMeetLwGame = false;
    bool _isNew = false;
    Engine::Color _color;
};

class ActivityConfigVideo : public ActivityConfig {};
class ActivityConfigStory : public ActivityConfig {};
class ActivityConfigSong : public ActivityConfig {};
class ActivityConfigGame : public ActivityConfig {};

using Activities = std::vector<Engine::Ref<ActivityConfig>>;

class ActivityList : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    const Activities& List() const { return _activityList; }

private:
    Activities _activityList;
};

// One numbered step of a pathway level.
class ActivityStepList : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    int StepNumber() const { return _stepNumber; }
    const Activities& List() const { return _activityList; }

private:
    int _stepNumber = 0;
    std::string _name;
    Activities _activityList;
};

// What a category menu shows, a list for each of its rows.
class FilterActivityList : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    std::vector<Activities> List() const {
        return {_activityList00, _activityList01, _activityList02, _activityList03, _activityList04};
    }

private:
    Activities _activityList00, _activityList01, _activityList02, _activityList03, _activityList04;
};

// An activity as older lists have it.
class AssetData : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    HubGlobals::ActivityType Activity = HubGlobals::ActivityType::Video;
    std::string Name, Url;
    Engine::Ref<Engine::Picture> Thumbnail;
    int Level = 0;

private:
    Engine::Color _color{1, 0, 0};
};

}  // namespace Hub
