#pragma once
#include <string>
#include <vector>

namespace TC::World::Game::AdventCalendar {

// A lineup is a row of characters who hold hands; the child brings the one who is missing. Once the row is complete,
// all fade to their magic picture, the solved reaction and the success line play, and then all celebrate. This is when,
// in seconds from the drop that completes it. Whatever is given, the times are safe to play.
class AdventLineupTiming {
public:
    static constexpr float PLACED_BEAT_SECONDS = 0.4f;
    static constexpr float MAGIC_FADE_SECONDS = 0.25f;
    static constexpr float CELEBRATE_FADE_SECONDS = 0.3f;
    static constexpr float CELEBRATE_HOLD_SECONDS = 1;
    static const AdventLineupTiming DEFAULT;

    AdventLineupTiming(float placedBeat, float magicFade, float celebrateFade, float celebrateHold);

    float PlacedBeat() const { return _placedBeat; }  // the new one shows magic already, the others still wait
    float MagicFade() const { return _magicFade; }
    float CelebrateFade() const { return _celebrateFade; }
    float CelebrateHold() const { return _celebrateHold; }

    float MagicAt() const { return _placedBeat; }
    float SequenceStart() const { return _placedBeat + _magicFade; }  // of the solved reaction and the success line
    float CelebrateAt(float reactionSeconds, float lineEndSeconds) const;
    float RewardAt(float reactionSeconds, float lineEndSeconds) const;

    float FinaleSeconds() const { return _celebrateFade + _celebrateHold; }
    float ExtraSeconds() const { return SequenceStart() + FinaleSeconds(); }  // what a lineup adds to a solve

    // A check of a room's content.
    static std::vector<std::string> Problems(float placedBeat, float magicFade, float celebrateFade,
                                             float celebrateHold);

    std::string Text() const;

private:
    float _placedBeat, _magicFade, _celebrateFade, _celebrateHold;
};

}  // namespace TC::World::Game::AdventCalendar
