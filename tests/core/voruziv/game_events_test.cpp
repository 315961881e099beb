/*
 * Checks event channels that are stored as data and the components that listen to them. Listeners
 * write their names into a shared text, so its order shows who was called and when. Channels of
 * one value and of several follow different rules: the first kind calls in order of registration
 * and carries on after an exception, the second calls in reverse and lets the exception out. The
 * last test goes through a scene, where listener components pass an event on to methods found by
 * name.
 */
#include "core/voruziv/events/game_events.h"

#include "engine/data/content.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Tidewell::VorUziv::Core::GameEvents {
namespace {

// Writes down what it hears, and may do something more.
template <class... T>
class Listener : public IGameEventListener<T...> {
public:
    explicit Listener(std::string name) : _name(std::move(name)) {}
    void OnEventRaised(T...) override {
        // Written down before `then` runs, so that a listener that throws still shows up in the
        // text.
        heard += _name;
        if (then) then();
    }
    std::function<void()> then;
    // Shared by all listeners with the same value types, but Listener<int> and Listener<int, bool>
    // have one each. It outlives a test, which is why SetUp clears both.
    static inline std::string heard;

private:
    std::string _name;
};

class Pair : public GameEventBase<int, bool> {};

class Channels : public testing::Test {
protected:
    void SetUp() override { Listener<int>::heard = Listener<int, bool>::heard = ""; }

    TestApp app;
    Listener<int> a{"a"}, b{"b"}, c{"c"};
};

TEST_F(Channels, CallEveryoneWhoListensWhenTheyBegin) {
    app.Put("data", "event_day", R"({ "GameEvent_Int": {} })");
    GameEvent_Int& day = *Content::Find<GameEvent_Int>("event_day");
    day.Raise(0);
    // Registering `a` twice, or a null pointer, adds no further call.
    for (auto* listener : {&a, &b, &a, &c}) day.RegisterListener(listener);
    day.RegisterListener(nullptr);
    Listener<int> late("late");
    // Changes the list in the middle of a Raise. That Raise still calls everyone it began with, so
    // `c` is heard and `late` is not; the nested Raise is refused with a message.
    a.then = [&] {
        day.UnregisterListener(&c);
        day.UnregisterListener(&a);
        day.RegisterListener(&late);
        day.Raise(5);
    };
    b.then = [] { throw std::runtime_error("no"); };
    app.ExpectError(
        "[GameEventBase] LISTENER EXCEPTION (not event system error) in event 'event_day':\n"
        "  Listener Type: Tidewell::VorUziv::Core::GameEvents::");
    app.ExpectError("\n  Exception: std::runtime_error - no\n");
    day.Raise(4);
    EXPECT_EQ(a.heard, "abc");
    EXPECT_TRUE(app.HasLogged("[GameEventBase] Prevented multiple Raise for event_day"));
    b.then = nullptr;
    day.Raise(4);
    // The first Raise gave "abc". By the second, `a` and `c` have gone and `late` has come, which
    // adds "b" and "late".
    EXPECT_EQ(a.heard, "abcblate");
}

TEST_F(Channels, OfSeveralValuesCallTheLastListenerFirst) {
    Pair pair;
    Listener<int, bool> x("x"), y("y"), z("z");
    for (auto* listener : {&x, &y, &z}) pair.RegisterListener(listener);
    pair.RegisterListener(&a);
    y.then = [] { throw std::runtime_error("no"); };
    EXPECT_THROW(pair.Raise(1, true), std::runtime_error);
    // The calls go z, y, x. The exception from `y` leaves Raise, so `x` is not reached.
    EXPECT_EQ(x.heard, "zy");
    pair.Raise(1);
    EXPECT_EQ(a.heard, "a") << "a channel of its first value alone";
}

class Bell : public Component {
public:
    void Ring() { ++rings; }
    void Count(int number) { counted += number; }
    // Makes the methods known under the names that "_response" uses in the scene. Ring takes no
    // value and can still answer an event that carries one.
    void Describe(Fields& field) override {
        field.Method("Ring", this, &Bell::Ring);
        field.Method("Count", this, &Bell::Count);
    }
    int rings = 0, counted = 0;
};
const Registered<Bell> registered;

TEST(GameEventListeners, PassOnWhatTheyHearWhileTheyAreEnabled) {
    TestApp app;
    app.Put("data", "ring", R"({ "GameEvent_Void": {} })");
    app.Put("data", "count", R"({ "GameEvent_Int": {} })");
    app.Put("scenes", "tower", R"({ "children": { "Bell": {
        "Bell": {},
        "GameEventListener_Void": { "_gameEvent": "ring", "_response": ["Ring"] },
        "GameEventListener_Int": { "_gameEvent": "count", "_response": ["Count", "Ring"] }
    } } })");
    app.Load("tower");
    app.Frame(2);
    Bell& bell = app.Get<Bell>("Bell");
    Content::Find<GameEvent_Void>("ring")->Raise();
    Content::Find<GameEvent_Int>("count")->Raise(5);
    // One ring comes from each channel, since the int listener lists "Ring" after "Count".
    EXPECT_EQ(bell.rings, 2);
    EXPECT_EQ(bell.counted, 5);
    bell.Object().SetActive(false);
    Content::Find<GameEvent_Void>("ring")->Raise();
    EXPECT_EQ(bell.rings, 2);
    app.Load("tower");
    app.Frame(2);
    Content::Find<GameEvent_Void>("ring")->Raise();
    // This is a new Bell that counts from 0, so 1 means that its listener is registered exactly
    // once.
    EXPECT_EQ(app.Get<Bell>("Bell").rings, 1) << "the channel serves the next scene too";
}

}  // namespace
}  // namespace Tidewell::VorUziv::Core::GameEvents
