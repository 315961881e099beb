#include "engine/app/app.h"

#include <random>
#include <stdexcept>

#include "engine/app/run_lock.h"
#include "engine/app/window.h"
#include "engine/base/at_start.h"
#include "engine/data/content.h"
#include "engine/data/memory.h"
#include "engine/data/workers.h"
#include "engine/device/device.h"
#include "engine/device/save_file.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/touches.h"
#include "engine/math/random.h"
#include "engine/scene/life.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_output.h"
#include "engine/time/clock.h"
#include "engine/time/waits.h"

namespace Engine {
namespace {

bool hasQuit = false;
int exitCode = 0;
SceneLoad firstScene;
bool isPaused = false;
bool hasFocus = true;
bool wasKeptAwake = false;         // before the pause
std::unique_ptr<RunLock> runLock;  // with a window

// A surface that nobody sees takes long to make and is always the same: all apps of a process share it, one after the
// other. It is never closed, since the graphics library doesn't free everything then.
std::shared_ptr<Window> OpenWindow(const AppSettings& settings) {
    if (settings.hasWindow) return std::make_shared<Window>(settings);
    static const auto& hidden = *new std::shared_ptr(std::make_shared<Window>(settings));
    Screen::Set(settings.size, 0, {{0, 0}, settings.size});
    return hidden;
}

}  // namespace

App::App(AppSettings wanted) {
    Memory::SetUp();
    AppSettings::Use(std::move(wanted));
    const AppSettings& settings = AppSettings::Current();
    hasQuit = isPaused = false;
    exitCode = 0;
    hasFocus = true;
    if (settings.hasWindow) {
        runLock = std::make_unique<RunLock>();
        SoundOutput::SetUp();
    }
    _window = OpenWindow(settings);
    if (!settings.hasWindow) SoundMixer::UseLoopback();
    AtStart::RunAll();
    if (settings.hasWindow) Random::Shared() = Random(std::random_device()());  // tests choose their own
    if (!settings.content.empty()) Content::Open(settings.content);
    firstScene = settings.firstScene.empty() ? SceneLoad() : Scenes::Load(settings.firstScene);
}

App::~App() {
    firstScene = {};
    Scenes::Close();
    SaveFile::TryAgain();
    Waits::EndAll();
    Workers::Close();
    Content::Close();
    Renderer::Close();
    SoundMixer::Close();
    runLock.reset();
}

int App::Run() {
    while (!hasQuit) {
        if (isPaused) {
            _window->AwaitEvents();
            TakeSystemEvents();
            continue;
        }
        if (firstScene.HasFailed()) throw std::runtime_error("The app can't begin: " + firstScene.Problem());
        Picture();
        _window->Present();
        Clock::WaitForNextFrame();
    }
    return exitCode;
}

void App::Picture(bool isSeen) {
    int due = Clock::FramesDue();
    // Where the frames themselves take long, more and more of them would be due: then the rest is lived in one.
    const double latest = Clock::Real() + Clock::PictureTime() / 4;
    for (; due > 1 && Clock::Real() <= latest; --due) {
        Frame(false, due);
        if (hasQuit || isPaused) return;
    }
    Frame(isSeen);
}

void App::TakeSystemEvents() {
    if (runLock && RunLock::TakeCall()) _window->ComeForward();
    for (const SystemEvent& event : _window->TakeEvents()) {
        switch (event.kind) {
            case SystemEvent::Kind::Quit: Quit(); break;
            case SystemEvent::Kind::Pause: SetPaused(event.value != 0); break;
            case SystemEvent::Kind::Focus: SetFocus(event.value != 0); break;
            default: Touches::Take(event);
        }
    }
}

void App::Quit(int code) {
    exitCode = code;
    if (!std::exchange(hasQuit, true)) Life::SendQuit();
}

void App::SetPaused(bool paused) {
    if (std::exchange(isPaused, paused) == paused) return;
    // A laptop that is left with the app minimised has to sleep.
    if (paused) wasKeptAwake = Device::IsKeptAwake();
    Device::KeepAwake(wasKeptAwake && !paused);
    SoundMixer::SetPaused(paused);
    Life::SendPause(paused);
    if (paused) SaveFile::TryAgain();
}

void App::SetFocus(bool focus) {
    if (std::exchange(hasFocus, focus) == focus) return;
    if (!focus) Touches::CancelAll();
    Life::SendFocus(focus);
}

}  // namespace Engine
