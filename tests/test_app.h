#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/app.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/math/vec.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"

namespace Engine {

// An app without a window, on a clock that only this object moves.
//
//     TestApp app(R"({ "children": { "Bee": { "Sprite": "meadow/bee", "Spinner": {} } } })");
//     app.Run(0.5f);
//     EXPECT_EQ(app["Bee"].LocalAngles().z, 90);
//
// An error line that no ExpectError has named fails the test.
class TestApp : public Referable {
public:
    // The name of a scene, or the text of one. Its first frame has run. The content is what has been baked for tests,
    // or the app's own: "content".
    explicit TestApp(std::string_view scene = "{}", const std::string& content = "test-content");
    ~TestApp() override;

    void Frame(int count = 1);
    void Run(float seconds);  // as many frames as that takes
    void RunUntil(const std::function<bool()>& holds, float longest = 60);  // seconds, after which the test fails
    float frameTime = 1 / 60.f;
    // Draws every frame. Else it is one of a hundred, which shows whether drawing works at all: without a graphics card
    // it takes ten times as long as everything else. Who looks at a picture draws it: see Renderer::Draw.
    bool isWatched = false;

    // What a computer lives from one picture to the next, which takes it so many seconds.
    void Picture(float seconds);

    // Frames in which the clock stands still, until it holds: for what servers and other threads do meanwhile.
    void Await(const std::function<bool()>& holds);

    // What is there
    SceneObject& operator[](std::string_view path);  // an object that must exist
    template <class T>
    T& Get(std::string_view path) {
        T* found = (*this)[path].Get<T>();
        if (!found) throw std::runtime_error(std::string(path) + " has no component of that type");
        return *found;
    }
    SceneLoad Load(std::string_view scene) { return Scenes::Load(scene); }
    bool IsActive(std::string_view scene) const;

    // Adds a text of the content: "templates", "data", "scenes".
    void Put(std::string_view folder, std::string_view key, std::string_view text);

    // What a finger does, at the middle of an object or at a point of the screen. Each step takes a frame.
    void Press(std::string_view path) { Press(ScreenPoint(path)); }
    void Press(Vec2 screen);
    void Move(std::string_view path) { Move(ScreenPoint(path)); }
    void Move(Vec2 screen);
    void Release();
    void Tap(std::string_view path);
    void Drag(std::string_view from, std::string_view to);
    Vec2 ScreenPoint(std::string_view path);

    // What a child sees and hears
    bool IsSeen(std::string_view path);  // a part of it is drawn on the screen; something else may cover it
    std::string Sounds() const;          // "music/menu sfx/pop": what plays, in the order in which it began

    // What was logged
    bool HasLogged(std::string_view part) const;
    void ExpectError(std::string_view part) { _expected.emplace_back(part); }
    std::vector<Log::Line> lines;

    // The clock
    void SetUtc(DateTime utc);
    void SetUtcOffset(double seconds);
    void Sleep(double seconds);  // real time passes, but no frame

    // The present picture as a PNG or PPM file, to look at while a test is written.
    void SavePicture(const std::string& file);

private:
    struct SteppedClock;
    void Step();
    void Hear(const Log::Line& line) { lines.push_back(line); }

    std::shared_ptr<SteppedClock> _clock;
    int _frames = 0;
    std::unique_ptr<App> _app;
    std::vector<std::string> _expected;
    Vec2 _finger;
};

}  // namespace Engine
