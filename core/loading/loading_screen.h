#pragma once
#include <vector>

#include "core/loading/loading_character.h"
#include "engine/draw/text/text.h"
#include "engine/figure/animator.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"

// Covers every change from one scene of the app to another, with something to look at and to tap. It is there for at
// least a second; the new scene comes in below it, and all sound but effects ends at that moment. Then it goes.
//
// When a load that was handed to Show() fails, the overlay stays, and so does the old scene: whoever may fail calls
// Hide(). Each of its parts may be missing.
class LoadingScreen : public Engine::Component {
public:
    static constexpr float MIN_TIME_TO_SHOW = 1;  // seconds
    static inline Engine::Ref<LoadingScreen> Instance;

    // Changes to another scene behind the overlay, or without it where there is none. False when the child can't go
    // there: it stays where it is. Call this first, and end music, save and set flags only when it said yes. The old
    // scene goes on for a second, but says nothing more.
    //
    // A scene that exists and can't be made leads back to the one that the child came from; at the start of the app
    // there is none, and it ends.
    static bool ChangeTo(std::string_view scene);
    // For ways that don't lead through ChangeTo. False, and a line in the log, when the content has no such scene, and
    // while the child is on its way elsewhere.
    static bool CanOpen(std::string_view scene);
    // Whether it covers the scene. What a child has tapped there just before mustn't begin any more.
    static bool IsShown() { return Instance && Instance->Object().IsActive(); }

    void Show(Engine::SceneLoad load);  // holds the load until its time has come
    void Show();                        // the caller tells the progress, and hides it
    void SetProgress(float progress);
    void Hide();

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    bool IsLeaving() const;  // by a change of its own, whose scene isn't there yet
    void LetIn();
    void GoBack();
    void SetBackgroundAlpha(float alpha);

    Engine::SceneLoad currentLoadingOperation;
    std::string _firstScene;  // of the app: nobody goes back there
    bool _isOwnLoad = false;  // one of ChangeTo()
    bool isLoading = false;
    bool hasTriggeredActivation = false;
    bool didTriggerFadeOutAnimation = false;
    double timeElapsed = 0;

    Engine::Ref<Engine::Image> backgroundImage;
    Engine::Ref<Engine::Image> backgroundLW;  // the letter characters before it
    Engine::Ref<Engine::Image> barFillMask;
    Engine::Ref<Engine::Text> percentLoadedText;
    Engine::Ref<Engine::SceneObject> iconWheel;
    Engine::Ref<Engine::Animator> animator;
    std::vector<Engine::Ref<LoadingCharacter>> _characters;
    std::vector<Engine::Use> _pictures;  // stay in memory: nobody should wait for them
    bool hideProgressBar = false;
    bool hideSpinnyWheel = false;
    bool hidePercentageText = false;
};
