#pragma once
#include <string>

#include "engine/time/task.h"

// The ways between the hub's scenes. False when there is no such scene: the child stays where it is, with everything as
// it was.
namespace Hub::HubGlobals {

bool BackToMenu(bool proceed);    // from which the present activity was started
bool LoadPathwayMenu(int level);  // from 0
Engine::Task<> LoadMeetTheDuruzivovazGame(std::string name);

std::string PathwayScene(int level);
inline std::string GetSceneSuffix() { return "_LW"; }

}  // namespace Hub::HubGlobals
