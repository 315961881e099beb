#pragma once
#include <string>

#include "hub/pathway/activity_button.h"

namespace Hub {

// A place of the pathway as tools list it.
struct ActivityButtonData {
    void Describe(Engine::Fields& field) { FIELDS(field, Button, Activity, EbookTitle, Level, _color); }

    Engine::Color SetColor() {  // to that of its kind; a game keeps what it has
        if (Activity == HubGlobals::ActivityType::Video) _color = {1, 0, 1};
        if (Activity == HubGlobals::ActivityType::Story) _color = {0, 1, 1};
        if (Activity == HubGlobals::ActivityType::Song) _color = {1, 0.92156863f, 0.015686275f};
        return _color;
    }

    Engine::Ref<ActivityButton> Button;
    HubGlobals::ActivityType Activity = HubGlobals::ActivityType::Video;
    std::string EbookTitle;
    int Level = 0;

private:
    Engine::Color _color{0.5f, 0.5f, 0.5f};
};

}  // namespace Hub
