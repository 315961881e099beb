#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "hub/activity_config.h"

namespace Hub {

class ActivityButton;

// A place on the path of a level. It is used in two taps: the first opens a preview, the second leads in.
class IActivityButton {
public:
    virtual ~IActivityButton() = default;

    Engine::Event<ActivityConfig&> Event_ButtonClickLaunchActivity;
    Engine::Event<ActivityButton&> Event_ButtonClickShowPreview;

    virtual void Init(int index, ActivityConfig& activity, Engine::Color levelColor) = 0;
    virtual void ShowSelected() = 0;  // with its preview
    virtual void HideSelected() = 0;
    virtual void SetInteractive(bool isInteractive) = 0;
    virtual void ShowActiveWithParticles() = 0;
    virtual void ShowCompleted() = 0;
    virtual void ShowCompletedWithParticles() = 0;
    virtual void ShowDisabled() = 0;
    virtual void ShowNewContentParticles() = 0;
    virtual Engine::SceneObject& Place() const = 0;
};

// A place with a sign for what waits there: a film, a story, a song or a game.
class ActivityButton : public Engine::Component, public IActivityButton {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    void Init(int index, ActivityConfig& activity, Engine::Color levelColor) override;
    void ShowSelected() override;
    void HideSelected() override;
    void SetInteractive(bool isInteractive) override { _isInteractive = isInteractive; }
    void ShowActiveWithParticles() override;
    void ShowCompleted() override;
    void ShowCompletedWithParticles() override;
    void ShowDisabled() override;
    void ShowNewContentParticles() override;
    Engine::SceneObject& Place() const override { return Object(); }

    const ActivityConfig& Activity() const { return *_activity; }
    void ShowPreview(bool isShown);
    void ShowEnabled();
    bool CheckIsActive() const { return _previewHolder->IsSwitchedOn(); }
    bool HasOpenPreview() const { return _hasOpenPreview; }  // not while it closes
    void PulseAnimationButton();
    void PulseAnimationPreview() { PulseAnimationButton(); }

    int Index = 0;  // from 0

protected:
    void Begin(int index, ActivityConfig& activity, Engine::Color levelColor);  // what every kind of button does first
    void SetAsleep(bool isAsleep) const;  // it is paler and wears a moon: it waits for the child to get there

    Engine::Ref<Engine::SceneObject> _stateCompleted, _stateAsleep;
    Engine::Ref<ActivityConfig> _activity;

private:
    void SetThumbnail() const;
    void SetIconColor(Engine::Color color) const;
    void RaiseShowPreview() { Event_ButtonClickShowPreview.Raise(*this); }

    Engine::Ref<Engine::Sprite> _iconVideos, _iconStories, _iconSongs, _iconGames;
    Engine::Ref<Engine::Sprite> _iconVideosBorder, _iconStoriesBorder, _iconSongsBorder, _iconGamesBorder;
    Engine::Ref<Engine::SceneObject> _previewHolder;
    Engine::Ref<Engine::Sprite> _previwThumbnailHolderVideo, _previwThumbnailHolderStory;
    Engine::Ref<Engine::Particles> _particlesCompleted, _particlesUnlocked, _particlesNew;
    std::vector<Engine::Ref<Engine::Sprite>> _coloredItems;
    int _type = 0;                                                  // 1: the preview has the frame of a story
    std::vector<Engine::Ref<Engine::Sprite>> _icons, _iconBorders;  // by type
    bool _isInteractive = false, _isComplete = false, _hasOpenPreview = false;
    Engine::Color _levelColor;
    Engine::AssetReference _sfxTap;
};

}  // namespace Hub
