/*
 * Names the fields of the activity assets for the engine, and keeps the mark of a viewed activity
 * in the device's preferences.
 */
#include "core/spare/activity_data.h"

#include "engine/device/preferences.h"
#include "engine/scene/component.h"

namespace Tidewell::Tools::ActivityDataImporter {

using Engine::Fields;
using Engine::Preferences;

static const Engine::Registered<ActivityConfigExample> registered;

void ActivityConfigBase::Describe(Fields& field) {
    FIELDS(field, m_type, m_classType, m_id, m_level, m_label, m_sceneName);
}

// The label alone is the key: activities with the same label share one mark, and a changed label
// loses it.
bool ActivityConfigBase::Viewed() const { return Preferences::Get(m_label) == 1; }
void ActivityConfigBase::SetViewed() { Preferences::Set(m_label, 1); }

void ActivityExampleQuestion::Describe(Fields& field) {
    FIELDS(field, m_id, m_count, m_totalTallydrops, m_totalGroups, m_groupsOf, m_targetType, m_quizAnswers);
}

void ActivityConfigExample::Describe(Fields& field) {
    // Without this call the columns from the base would be left out.
    ActivityConfigBase::Describe(field);
    FIELDS(field, m_theme, m_totalRounds, m_questions);
}

}  // namespace Tidewell::Tools::ActivityDataImporter
