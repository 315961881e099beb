/*
 * Builds two small screens from templates and watches what a state does as it is enabled: it stops
 * the voices, writes a first word at once and a second one in the next frame. Both states find
 * their TestScreen through the template's `_logic` entry. One screen names a bus and the other
 * doesn't, so the same state runs with and without sound.
 */
#include "advent/season/state_base.h"
#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Tidewell::VorUziv::AudioGroup;

class TestScreen : public Component, public IAdventLogic {
public:
    void Describe(Fields& field) override { FIELDS(field, bus); }
    Found<Tidewell::VorUziv::Audio::AudioBus> AudioBus() const override { return {bus.Get(), "bus"}; }
    Ref<Tidewell::VorUziv::Audio::AudioBus> bus;
};

class Greeting : public AdventStateBase<TestScreen> {
public:
    void OnEnabled() override {
        StopVo();
        NextFrame([this] { said += "hello "; });
        said += "now ";
    }
    std::string said;
};
const Registered<TestScreen, Greeting> registered;

TEST(AdventState, StopsVoicesAndGoesOnInTheNextFrame) {
    TestApp app;
    app.Put("data", "bus", R"({ "AudioBus": {} })");
    app.Put("templates", "mute", R"({ "TestScreen": {}, "Greeting": { "_logic": "." } })");
    app.Put("templates", "screen", R"({ "TestScreen": { "bus": "bus" }, "Greeting": { "_logic": "." } })");
    std::vector<AudioGroup> stopped;
    auto* bus = Content::Find<Tidewell::VorUziv::Audio::AudioBus>("bus");
    // The listener has to be there before the screens are made, because creating them already
    // enables the states.
    bus->eventStopAll.Add({bus, [&](AudioGroup group) { stopped.push_back(group); }});

    const auto& mute = *SceneObject::Create(*Content::Find<Template>("mute")).Get<Greeting>();
    const auto& greeting = *SceneObject::Create(*Content::Find<Template>("screen")).Get<Greeting>();
    // One call from two states: the mute screen has no bus to stop.
    EXPECT_EQ(stopped, std::vector{AudioGroup::VO});
    EXPECT_EQ(greeting.said, "now ");
    app.Frame(2);
    EXPECT_EQ(greeting.said, "now hello ");
    EXPECT_EQ(mute.said, greeting.said);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
