/*
 * Lays the buttons along splinePath2D, starting at 0: with dist 2 the third one lies at 4.
 */
#include "hub/checks/spline_test.h"

#include "engine/base/log.h"

using namespace Engine;

static const Registered<SplineTest> registered;

void SplineTest::Describe(Fields& field) {
    FIELDS(field, splinePath2D, buttons, dist, activityButtons);
    field.Method("DoPosition", this, &SplineTest::DoPosition);
}

void SplineTest::DoPosition() {
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        const Vec2 at = splinePath2D->At(dist * float(i));
        // Two neighbouring places this close count as the path's end; the button is still placed
        // there.
        if (i > 0 && Distance(at, splinePath2D->At(dist * float(i - 1))) < 1e-5f) {
            Log::Info("Pos is the same, must have reached the end.");
        }
        buttons[i]->SetPosition({at.x, at.y, 0});
    }
}
