#include "engine/app/app.h"

#include "engine/app/window.h"
#include "engine/data/content.h"
#include "engine/data/workers.h"
#include "engine/draw/renderer.h"
#include "engine/input/touches.h"
#include "engine/scene/life.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound_mixer.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

AppSettings settings;
bool hasQuit = false;
bool isPaused = false;
bool hasFocus = true;

}  // namespace

App::App(AppSettings wanted) {
    settings = std::move(wanted);
    hasQuit = isPaused = false;
    hasFocus = true;
    _window = std::make_unique<Window>(settings.title, settings.size, settings.hasWindow);
    if (!settings.hasWindow) SoundMixer::UseLoopback();
    AtStart::RunAll();
    if (!settings.content.empty()) Content::Open(settings.content);
    if (!settings.firstScene.empty()) Scenes::Load(settings.firstScene);
}

App::~App() {
    Scenes::Close();
    Workers::WaitForAll();
    Content::Close();
    Renderer::Close();
    SoundMixer::Close();
}

void App::Run() {
    while (!hasQuit) {
        Frame();
        _window->Present();
        Clock::WaitForNextFrame();
    }
}

void App::TakeSystemEvents() {
    for (const SystemEvent& event : _window->TakeEvents()) {
        switch (event.kind) {
            case SystemEvent::Kind::Quit:
                Quit();
                break;
            case SystemEvent::Kind::Pause:
                SetPaused(event.value != 0);
                break;
            case SystemEvent::Kind::Focus:
                SetFocus(event.value != 0);
                break;
            default:
                Touches::Take(event);
        }
    }
}

void App::Quit() { hasQuit = true; }
const AppSettings& App::Settings() { return settings; }

void App::SetPaused(bool paused) {
    if (std::exchange(isPaused, paused) == paused) return;
    SoundMixer::SetPaused(paused);
    Life::SendPause(paused);
}

void App::SetFocus(bool focus) {
    if (std::exchange(hasFocus, focus) == focus) return;
    if (!focus) Touches::CancelAll();
    Life::SendFocus(focus);
}

}  // namespace Engine
