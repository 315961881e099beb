/*
 * Runs a whole App without a window for a test, and moves time and fingers by hand. Frame, Run,
 * RunUntil, Await and the touches all end in Step, which lets the workers finish, moves the clock
 * on by frameTime and then runs one frame of the app. The log is collected in lines from before
 * the app is made until after it is gone, and the destructor judges it.
 */
#include "tests/test_app.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <thread>

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/workers.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/renderer.h"
#include "engine/draw/view_plane.h"
#include "engine/input/touches.h"
#include "engine/physics/collider.h"
#include "engine/sound/sound_mixer.h"
#include "engine/text/joined.h"

namespace Engine {

// The utc field is the time at second 1000, where the clock starts, so Utc() moves along with
// seconds. WaitUntil returns at once: frames follow each other as fast as the machine can run
// them.
struct TestApp::SteppedClock : ClockSource {
    double seconds = 1000, offset = 0;
    DateTime utc = DateTime::At(2026, 12, 1, 12);

    double Seconds() override { return seconds; }
    DateTime Utc() override { return utc.PlusSeconds(seconds - 1000); }
    double UtcOffset(DateTime) override { return offset; }
    void WaitUntil(double) override {}
};

TestApp::TestApp(std::string_view scene, const std::string& content) : _clock(std::make_shared<SteppedClock>()) {
    Log::SetEcho(false);
    // Log and clock are set before the app is made, so that errors of its start are heard and it
    // never sees the real time.
    Log::Event_Written().Add(this, &TestApp::Hear);
    Clock::Use(_clock);

    AppSettings settings;
    settings.title = "Test";
    settings.hasWindow = false;
    settings.data = (std::filesystem::temp_directory_path() / ("test_app_" + std::to_string(getpid()))).string();
    // An earlier process with the same id may have left its data behind.
    std::filesystem::remove_all(settings.data);
    if (std::filesystem::exists("build/" + content + "/index.json")) settings.content = "build/" + content;
    _app = std::make_unique<App>(settings);

    const bool isText = scene.starts_with('{');
    // A scene given as text becomes "scenes/test" of the content, and from there on loads like any
    // other.
    if (isText) Put("scenes", "test", scene);
    Scenes::Load(isText ? "test" : scene);
    // Loading may take several frames. After 1000 it gives up without an error, and the test goes
    // on with no active scene.
    for (int i = 0; i < 1000 && !Scenes::Active(); ++i) Frame();
}

TestApp::~TestApp() {
    // Read while the app still exists; the folder itself goes after the app, which may write to it
    // until then.
    const std::string data = AppSettings::Current().data;
    _app.reset();
    std::filesystem::remove_all(data);
    Clock::Use(nullptr);
    // Comes after the end of the app, so errors while it shuts down count, too.
    for (const Log::Line& line : lines) {
        const auto names = [&](const std::string& part) { return line.text.find(part) != line.text.npos; };
        if (line.level == Log::Level::Error && std::none_of(_expected.begin(), _expected.end(), names)) {
            ADD_FAILURE() << "An error was logged: " << line.text << "\n" << line.stack;
        }
    }
    // The other direction: an expected error that never came is a failure as well.
    for (const std::string& part : _expected) EXPECT_TRUE(HasLogged(part)) << "Nothing was logged with: " << part;
}

void TestApp::Frame(int count) {
    for (; count > 0; --count) Step();
}

void TestApp::Run(float seconds) {
    // Rounded, since 1/60 has no exact float: 0.5 seconds are 30 frames, not 29 because of a
    // quotient just below 30.
    for (int left = int(std::lround(seconds / frameTime)); left > 0; --left) Step();
}

void TestApp::RunUntil(const std::function<bool()>& holds, float longest) {
    // Asks before the first step, so what holds already costs no frame. The time waited is that of
    // the test's clock, and the exception ends the test.
    for (float waited = 0; !holds(); waited += frameTime) {
        if (waited > longest) throw std::runtime_error("The test has waited for it in vain");
        Step();
    }
}

void TestApp::Step() {
    Workers::WaitForAll();  // what a frame finds must not depend on the machine
    _clock->seconds += frameTime;
    constexpr int each = 100;
    // While isWatched is set, the counter stands still; otherwise the 100th, 200th and so on are
    // drawn.
    _app->Frame(isWatched || ++_frames % each == 0);
}

void TestApp::Picture(float seconds) {
    Workers::WaitForAll();
    _clock->seconds += seconds;
    _app->Picture(isWatched);
}

void TestApp::Await(const std::function<bool()>& holds) {
    using std::chrono::steady_clock;
    // Measured in real time, as the test's own clock stands still here and would never reach an
    // end.
    const auto end = steady_clock::now() + std::chrono::seconds(10);
    // With a frameTime of 0, Step runs frames without moving the clock. The usual value is put
    // back below before the outcome is checked.
    const float usual = std::exchange(frameTime, 0.f);
    while (!holds() && steady_clock::now() < end) {
        Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    frameTime = usual;
    EXPECT_TRUE(holds()) << "The test has waited for it in vain";
}

SceneObject& TestApp::operator[](std::string_view path) {
    SceneObject* object = Scenes::FindObject(path);
    if (!object) throw std::runtime_error("There is no object " + std::string(path));
    return *object;
}

bool TestApp::IsActive(std::string_view scene) const { return Scenes::Active() == Scenes::Find(scene); }

void TestApp::Put(std::string_view folder, std::string_view key, std::string_view text) {
    Content::Put(folder, key, Json::Parse(text, std::string(folder) + "/" + std::string(key) + ".json"));
}

Vec2 TestApp::ScreenPoint(std::string_view path) {
    const SceneObject& object = (*this)[path];
    const Collider* area = object.Get<Collider>();
    const Drawable* shown = object.GetInChildren<Drawable>();
    // The collider comes first, then a drawable of the object or its children, then the bare
    // position. A collider's bounds are flat, so the depth is taken from the object.
    const Vec3 middle = area    ? Vec3(area->Bounds().Center(), object.Position().z)
                        : shown ? shown->Object().ToWorld(shown->LocalBounds().Center())
                                : object.Position();
    return ScreenAt(Camera::Main(), middle);
}

bool TestApp::IsSeen(std::string_view path) {
    const SceneObject& object = (*this)[path];
    return std::ranges::any_of(Renderer::Seen(), [&](const Sight& sight) {
        // Something counts as seen only if it belongs to the object or lies within it, isn't fully
        // transparent by its own colour or by what surrounds it, has a size, and overlaps the view
        // of its camera.
        return sight.drawable && sight.object->IsWithin(object) && sight.around->alpha * sight.drawable->color.a > 0 &&
               sight.bounds.Size() != Vec2::Zero && sight.bounds.Overlaps(Camera::ViewOf(sight.camera));
    });
}

std::string TestApp::Sounds() const { return Joined(SoundMixer::Playing(), " "); }

void TestApp::Press(Vec2 screen) {
    // Kept because Release is given no place: the finger goes up where it last was.
    _finger = screen;
    Touches::Take({SystemEvent::Kind::FingerDown, _finger, 1, 0, {}});
    Step();
}

void TestApp::Move(Vec2 screen) {
    _finger = screen;
    Touches::Take({SystemEvent::Kind::FingerMoved, _finger, 1, 0, {}});
    Step();
}

void TestApp::Release() {
    Touches::Take({SystemEvent::Kind::FingerUp, _finger, 1, 0, {}});
    Frame();
}

void TestApp::Tap(std::string_view path) {
    Press(path);
    Release();
}

void TestApp::Drag(std::string_view from, std::string_view to) {
    // Both points are taken before the press, since the objects may move along with the finger.
    const Vec2 start = ScreenPoint(from), end = ScreenPoint(to);
    Press(start);
    // Eight equal moves, of which the last is exactly at the end: with press and release, a drag
    // takes ten frames.
    for (int step = 1; step <= 8; ++step) Move(Lerp(start, end, float(step) / 8));
    Release();
}

bool TestApp::HasLogged(std::string_view part) const {
    return std::any_of(lines.begin(), lines.end(),
                       [&](const Log::Line& line) { return line.text.find(part) != line.text.npos; });
}

// Takes off what Utc() will add. At second 1005, noon is stored as 11:59:55, and Utc() gives noon.
void TestApp::SetUtc(DateTime utc) { _clock->utc = utc.PlusSeconds(1000 - _clock->seconds); }
void TestApp::SetUtcOffset(double seconds) { _clock->offset = seconds; }
// UTC moves on by as much, since it is derived from these seconds.
void TestApp::Sleep(double seconds) { _clock->seconds += seconds; }
void TestApp::SavePicture(const std::string& file) { Renderer::SaveScreen(file); }

}  // namespace Engine
