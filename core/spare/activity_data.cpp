#include "core/spare/activity_data.h"

#include "engine/device/preferences.h"
#include "engine/scene/component.h"

namespace Tidewell::Tools::ActivityDataImporter {

using Engine::Fields;
using Engine::Preferences;

static const Engine::Registered<ActivityConfigExample> registered;

void ActivityConfigBase::Describe(Fields& field) {
    field("m_type", m_type);
    field("m_classType", m_classType);
    field("m_id", m_id);
    field("m_level", m_level);
    field("m_label", m_label);
    field("m_sceneName", m_sceneName);
}

bool ActivityConfigBase::Viewed() const { return Preferences::Get(m_label) == 1; }
void ActivityConfigBase::SetViewed() { Preferences::Set(m_label, 1); }

void ActivityExampleQuestion::Describe(Fields& field) {
    field("m_id", m_id);
    field("m_count", m_count);
    field("m_totalTallydrops", m_totalTallydrops);
    field("m_totalGroups", m_totalGroups);
    field("m_groupsOf", m_groupsOf);
    field("m_targetType", m_targetType);
    field("m_quizAnswers", m_quizAnswers);
}

void ActivityConfigExample::Describe(Fields& field) {
    ActivityConfigBase::Describe(field);
    field("m_theme", m_theme);
    field("m_totalRounds", m_totalRounds);
    field("m_questions", m_questions);
}

}  // namespace Tidewell::Tools::ActivityDataImporter
