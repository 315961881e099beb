#pragma once
#include <string>

#include "advent/presentation/touch/drag_handler.h"
#include "advent/rooms/activity_room.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {

// A day's room on a stage of its own, from the text of its components and children. It can use the shared parts of the
// days' rooms.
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

// A thing of 2 x 2 units; `element` is what else its AdventActivityElement says, `more` what else is on it.
inline std::string Thing(const std::string& name, const std::string& place, const std::string& role,
                         const std::string& element = "", const std::string& more = "") {
    return "\"" + name + R"(": { "template": "advent/element", "position": )" + place +
           R"(, "AdventActivityElement": { "_role": ")" + role + "\"" + (element.empty() ? "" : ", ") + element + " }" +
           (more.empty() ? "" : ", ") + more + R"(, "children": { "Visual": {
               "Sprite": { "picture": "advent/parts/skirting", "mode": "Sliced", "size": [2, 2] } } } })";
}

}  // namespace TC::World::Game::AdventCalendar
