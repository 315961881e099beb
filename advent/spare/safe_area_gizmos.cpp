/*
 * Finds the day in focus, an edited one before a selected one before a previewed one, and draws
 * only its region, highlighted; without a focus all are drawn plain.
 */
#include "advent/spare/safe_area_gizmos.h"

namespace TC::World::Game::AdventCalendar::AdventSafeAreaGizmos {

int FocusDay(int editedDay, int selectedDay, bool showsPreviews, int soloDay) {
    if (editedDay > 0) return editedDay;
    if (selectedDay > 0) return selectedDay;
    return showsPreviews && soloDay >= 0 ? soloDay : 0;
}

Outline RegionDraws(int day, int focusDay) {
    if (focusDay <= 0) return {true, false};
    return {day == focusDay, day == focusDay};
}

}  // namespace TC::World::Game::AdventCalendar::AdventSafeAreaGizmos
