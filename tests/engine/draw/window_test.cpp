/*
 * Checks the window's size at its start and how it turns SDL's events into the engine's own.
 * Events are pushed into SDL's queue by hand and fetched with TakeEvents, in the order they were
 * pushed. SDL counts from the upper left corner, the engine from the lower left one of the
 * picture, so the expected points are turned over and, where there are dark bars, moved.
 */
#include "engine/app/window.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/screen.h"

namespace Engine {
namespace {

SDL_Event Mouse(Uint32 type, int x, int y, Uint8 button) {
    SDL_Event event{};
    event.type = type;
    event.button.x = x;
    event.button.y = y;
    event.button.button = button;
    return event;
}

// Fingers come as fractions of the window from 0 to 1, while the mouse comes in pixels.
SDL_Event Finger(Uint32 type, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = 7;
    event.tfinger.x = x;
    event.tfinger.y = y;
    return event;
}

SDL_Event Change(Uint8 what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    return event;
}

// The apps of other tests go on drawing into the window that they share.
struct OtherWindowsStay {
    // Remembered when this is made. It has to be declared before the Window of a test, so that it
    // is destroyed after it and brings back the context once that window is gone.
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_GLContext context = SDL_GL_GetCurrentContext();
    ~OtherWindowsStay() {
        // There is none if no other test has opened a window before.
        if (context) SDL_GL_MakeCurrent(window, context);
    }
};

AppSettings Unseen(Vec2 size) {
    AppSettings settings;
    settings.size = size;
    settings.hasWindow = false;
    return settings;
}

TEST(Window, BeginsNoLargerThanTheScreen) {
    struct Case {
        Vec2 room, size;
        bool fillsScreen;
    };
    // Each direction is cut to the room on its own. One that has no room to spare is enough to
    // fill the screen: 1024 x 768 is high enough for 720 but too narrow.
    for (const auto& [room, size, fillsScreen] : {Case{{1920, 1080}, {1280, 720}, false},
                                                  {{1280, 720}, {1280, 720}, true},
                                                  {{1024, 768}, {1024, 720}, true},
                                                  {{1366, 700}, {1280, 700}, true}}) {
        const WindowStart start({1280, 720}, room);
        EXPECT_EQ(start.size, size) << room.x;
        EXPECT_EQ(start.fillsScreen, fillsScreen) << room.x;
    }
}

// Points count from the lower left corner; a second notice of the same state is none.
TEST(Window, TellsTheSystemsEventsInTheEnginesWords) {
    using Kind = SystemEvent::Kind;
    const OtherWindowsStay others;
    Window window(Unseen({800, 600}));
    EXPECT_EQ(Screen::Size(), Vec2(800, 600));
    // Takes away what opening the window has caused, so that only the pushed events are counted
    // below.
    window.TakeEvents();

    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_ESCAPE;
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_Event events[] = {Mouse(SDL_MOUSEBUTTONDOWN, 200, 150, SDL_BUTTON_RIGHT),
                          Finger(SDL_FINGERDOWN, 0.5f, 0.25f),
                          key,
                          Change(SDL_WINDOWEVENT_MINIMIZED),
                          Change(SDL_WINDOWEVENT_HIDDEN),
                          Change(SDL_WINDOWEVENT_MAXIMIZED),  // it will be, once it is back
                          Change(SDL_WINDOWEVENT_FOCUS_LOST),
                          Change(SDL_WINDOWEVENT_RESTORED),
                          Change(SDL_WINDOWEVENT_CLOSE),
                          quit};
    for (SDL_Event& event : events) SDL_PushEvent(&event);

    // Ten events become eight: hiding a minimized window is no news, and neither is maximizing it
    // while it is away. Closing and quitting each tell Quit. The points are 600 - 150 = 450 high,
    // and the finger is at 0.5 * 800 = 400. The right button has the id 1 here, unlike SDL's own
    // number.
    const SystemEvent expected[] = {
        {Kind::MouseDown, {200, 450}, 1, 0, {}},
        {Kind::FingerDown, {400, 450}, 7, 0, {}},
        {Kind::KeyDown, {}, 0, 0, "Escape"},
        {Kind::Pause, {}, 0, 1, {}},
        {Kind::Focus, {}, 0, 0, {}},
        {Kind::Pause, {}, 0, 0, {}},
        {Kind::Quit, {}, 0, 0, {}},
        {Kind::Quit, {}, 0, 0, {}},
    };
    const std::vector<SystemEvent> told = window.TakeEvents();
    // Stops the test here, as the loop would otherwise read past the end of the expected ones.
    ASSERT_EQ(told.size(), std::size(expected));
    for (std::size_t i = 0; i < told.size(); ++i) {
        EXPECT_EQ(told[i].kind, expected[i].kind) << i;
        EXPECT_EQ(told[i].at, expected[i].at) << i;
        EXPECT_EQ(told[i].id, expected[i].id) << i;
        EXPECT_EQ(told[i].value, expected[i].value) << i;
        EXPECT_EQ(told[i].text, expected[i].text) << i;
    }
}

// Its middle is drawn on, and points count from there.
TEST(Window, StaysDarkAroundThePictureWhenItIsTooWideOrTooNarrow) {
    const OtherWindowsStay others;
    struct Case {
        Vec2 window, picture;
        Vec2 mouse, finger;  // at (100, 0) from the window's upper left corner, and in its lower right one
    };
    // 1000 / 400 is wider than 2, so the picture is 800 wide with bars of 100: the mouse at 100 is
    // at 0 and the right edge at 900. 500 / 700 is narrower than 1.25, so it is 400 high with bars
    // of 150: the top is at 550 and the bottom at -150. Points on the bars are told too, outside
    // of the picture. A single pixel stays one, though 1 / 1.25 is less.
    for (const auto& [size, picture, mouse, finger] : {Case{{1000, 400}, {800, 400}, {0, 400}, {900, 0}},
                                                       {{500, 700}, {500, 400}, {100, 550}, {500, -150}},
                                                       {{500, 400}, {500, 400}, {100, 400}, {500, 0}},
                                                       {{1, 1}, {1, 1}, {100, 1}, {1, 0}}}) {
        AppSettings settings = Unseen(size);
        settings.narrowest = 1.25f;
        settings.widest = 2;
        Window window(settings);
        EXPECT_EQ(Screen::Size(), picture);
        window.TakeEvents();

        SDL_Event events[] = {Mouse(SDL_MOUSEBUTTONDOWN, 100, 0, SDL_BUTTON_LEFT), Finger(SDL_FINGERDOWN, 1, 1)};
        for (SDL_Event& event : events) SDL_PushEvent(&event);
        const std::vector<SystemEvent> told = window.TakeEvents();
        ASSERT_EQ(told.size(), 2u);
        EXPECT_EQ(told[0].at, mouse);
        EXPECT_EQ(told[1].at, finger);
    }
}

}  // namespace
}  // namespace Engine
