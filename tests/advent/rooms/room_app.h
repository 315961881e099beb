#pragma once
#include <string>

#include "advent/presentation/touch/drag_handler.h"
#include "advent/rooms/activity_room.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {

// A day's room on a stage of its own, from the text of its components and children. It can use the shared parts of the
// days' rooms; things to touch are squares of 2 x 2 units.
class RoomApp : public Engine::TestApp {
public:
    explicit RoomApp(const std::string& room)
        : TestApp(R"({ "AdventStage": { "cameraControl": "Camera", "dragHandler": "Drags" }, "children": {
              "Camera": { "position": [0, 0, -10], "Camera": {}, "CameraRig": {}, "PanAndZoom": {},
                          "AdventCameraScale": {}, "AdventCameraControl": {} },
              "Drags": { "AdventDragHandler": {} }, "Effects": {}, "Room": {)" +
                      room + "} } }",
                  "content") {
        Room().Stepped.Add(this, &RoomApp::HearStep);
        Room().PromptRequested.Add(this, &RoomApp::HearPrompt);
        Room().Setup({.EffectsRoot = (*this)["Effects"]});
    }

    AdventActivityRoom& Room() { return Get<AdventActivityRoom>("Room"); }
    Engine::Vec2 PlaceOf(const std::string& path) { return Engine::Vec2((*this)["Room/" + path].Position()); }
    void TapOn(const std::string& path) {
        Tap("Room/" + path);
        Run(0.35f);  // the next one isn't too soon
    }
    void DragTo(const std::string& from, const std::string& to) {
        Drag("Room/" + from, "Room/" + to);
        Run(0.5f);
    }
    std::string Verdicts() { return std::exchange(_verdicts, {}); }  // since the last call: "Wrong Progress "

    int prompts = 0;

private:
    void HearStep(const AdventActivityStep& step) { _verdicts += std::string(Engine::EnumName(step.Verdict)) + " "; }
    void HearPrompt() { ++prompts; }

    std::string _verdicts;
};

inline const std::string square =
    R"("Visual": { "Sprite": { "picture": "advent/parts/skirting", "mode": "Sliced", "size": [2, 2] } })";

}  // namespace TC::World::Game::AdventCalendar
