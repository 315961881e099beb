#include "advent/house/house_state.h"
#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/white_fade.h"
#include "advent/season/cold_start.h"
#include "core/loading/loading_screen.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Covers the house with white, and gives the child back to the calendar, which takes the house away. A house that was
// opened alone has nobody to do that: it goes where its scene says.
class AdventHouse_ReturnToCalendar : public AdventHouse_StateBase {
public:
    void Describe(Fields& field) override {
        AdventHouse_StateBase::Describe(field);
        FIELDS(field, _fadeInSeconds, _calendarScene);
    }

    void OnEnabled() override {
        DisableUserControl();
        _logic->Overlay().Hud->Hide();
        StopVo();
        _route = AdventHouseHandOff::Return(AdventColdStart::IsCalendarLoaded());
        _logic->Overlay()
            .WhiteFade->FadeIn(_logic->FadeSeconds(_fadeInSeconds))
            .AppendCall(this, &AdventHouse_ReturnToCalendar::Leave);
    }

private:
    void Leave() {
        if (!IsEnabled()) return;
        if (_route == AdventHouseReturnRoute::HouseClosed) return _logic->RaiseHouseClosed();
        if (_calendarScene.IsValid() && LoadingScreen::ChangeTo(_calendarScene.Key())) return;
        Log::Warning(this,
                     "[Advent] House cold-started alone, but ReturnToCalendar has no calendar scene assigned: the "
                     "house stays white");
    }

    float _fadeInSeconds = 0.35f;
    AssetReference _calendarScene;
    AdventHouseReturnRoute _route = AdventHouseReturnRoute::HouseClosed;
};

static const Registered<AdventHouse_ReturnToCalendar> registered;

}  // namespace TC::World::Game::AdventCalendar
