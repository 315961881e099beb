/*
 * Walks from an object up through its parents until an enabled grouping gives an answer, so the
 * nearest one decides; without any, touches are allowed.
 */
#include "engine/draw/grouping.h"

namespace Engine {

bool Grouping::Allows(const SceneObject& object) {
    for (const SceneObject* around = &object; around; around = around->Parent()) {
        if (!Has(around->Hooks(), Hook::Groups)) continue;
        for (const Grouping* grouping : around->GetAll<Grouping>()) {
            if (!grouping->IsEnabled()) continue;
            if (const auto answer = grouping->AllowsTouches()) return *answer;
        }
    }
    return true;
}

}  // namespace Engine
