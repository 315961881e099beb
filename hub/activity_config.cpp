/*
 * Describes the data assets behind the hub's menus and pathway, so that their fields can be
 * loaded: single activities and the lists that group them. An activity also chooses which of its
 * two streams to play, takes a colour from its type, and keeps its opened mark in the save file.
 */
#include "hub/activity_config.h"

#include "engine/device/save_file.h"
#include "engine/scene/component.h"
#include "engine/text/format.h"
#include "engine/text/letters.h"
#include "hub/device.h"

using namespace Engine;

namespace Tidewell::GoogleSheetsData {

void GoogleSheetsDataBase::Describe(Fields& field) { FIELDS(field, _type, _id, _level, _label); }

}  // namespace Tidewell::GoogleSheetsData

namespace Hub {

static const Registered<ActivityConfig, ActivityConfigVideo, ActivityConfigStory, ActivityConfigSong,
                        ActivityConfigGame, ActivityList, ActivityStepList, FilterActivityList, AssetData>
    registered;

void ActivityConfig::Describe(Fields& field) {
    // Without this call the type, id, level and label of the base would not be described.
    GoogleSheetsDataBase::Describe(field);
    FIELDS(field, _activityType, _name, _pathFull, _pathClip, _orderId, _thumbnail, _featuredLetters, _featuredWords,
           _safeDistractorLetters, _isMeetLwGame, _isNew, _color);
}

void ActivityConfig::Init(ActivityType type, int /*level*/, const std::string& name, Picture* thumbnail,
                          const std::string& urlOrSceneName, int orderInLevel) {
    _activityType = type;
    _name = name;
    _thumbnail = thumbnail;
    _pathFull = urlOrSceneName;
    _orderId = orderInLevel;
    // This has to follow the assignment of _activityType, which it reads. The level passed in is
    // not stored: level() returns the base's own field.
    SetColor();
}

void ActivityConfig::SetColor() {
    constexpr Color colors[] = {{0, 1, 1}, {1, 0, 1}, {1, 0.92156863f, 0.015686275f}, {0, 1, 0}};
    // The type's number is the index; a type numbered 4 or higher keeps the colour it already had.
    if (std::size_t(_activityType) < std::size(colors)) _color = colors[std::size_t(_activityType)];
}

const std::string& ActivityConfig::GetVideoPath() const { return HubGlobals::IsLocalUK() ? _pathClip : _pathFull; }
const std::string& ActivityConfig::GetVideoPath(bool withLyrics) const { return withLyrics ? _pathFull : _pathClip; }

std::string ActivityConfig::oldID() const { return Format("{0}{1}{2}{3}", _activityType, _name, level(), _orderId); }

// "Word Magic" at level 2, place 5 gives a key ending in "-wordmagic-2-5". The dashes keep level
// 1, place 12 apart from level 11, place 2, which both end in "112" in oldID.
std::string ActivityConfig::newID() const {
    std::string name = _name;
    std::erase(name, ' ');
    return Lower(Format("activity-{0}-{1}-{2}-{3}", _activityType, name, level(), _orderId));
}

// Early versions saved the mark under another key: it moves to the present one.
bool ActivityConfig::Viewed() const {
    const SaveFile file;
    if (!file.Has(oldID())) return file.Read<bool>(newID());
    const bool isViewed = file.Read<bool>(oldID());
    // The new key is written before the old one is deleted, so the mark is in the file at every
    // moment. While an old key exists, its value replaces what the new one holds.
    SetViewed(isViewed);
    file.Delete(oldID());
    return isViewed;
}

void ActivityConfig::SetViewed(bool isViewed) const { SaveFile().Write(newID(), isViewed); }

void ActivityList::Describe(Fields& field) { FIELDS(field, _activityList); }

void ActivityStepList::Describe(Fields& field) { FIELDS(field, _stepNumber, _name, _activityList); }

void FilterActivityList::Describe(Fields& field) {
    FIELDS(field, _activityList00, _activityList01, _activityList02, _activityList03, _activityList04);
}

void AssetData::Describe(Fields& field) { FIELDS(field, Activity, Name, Url, Thumbnail, Level, _color); }

}  // namespace Hub
