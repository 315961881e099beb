#include "advent/house/house_state.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/white_fade.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Covers the house with white, and gives the child back to the calendar, which takes the house away.
class AdventHouse_ReturnToCalendar : public AdventHouse_StateBase {
public:
    void Describe(Fields& field) override {
        AdventHouse_StateBase::Describe(field);
        field("_fadeInSeconds", _fadeInSeconds);
    }
    void OnEnabled() override {
        DisableUserControl();
        _logic->Overlay().Hud->Hide();
        StopVo();
        _logic->Overlay().WhiteFade->FadeIn(_fadeInSeconds).AppendCall(this, &AdventHouse_ReturnToCalendar::Close);
    }

private:
    void Close() {
        if (IsEnabled()) _logic->RaiseHouseClosed();
    }

    float _fadeInSeconds = 0.35f;
};

static const Registered<AdventHouse_ReturnToCalendar> registered;

}  // namespace TC::World::Game::AdventCalendar
