/*
 * Names the fields under which activity configurations are stored, remembers in the preferences
 * which activities were viewed, and tidies texts.
 */
#include "core/activity_data.h"

#include "engine/data/preferences.h"
#include "engine/scene/component.h"
#include "engine/text/parse.h"

namespace Tidewell::Tools::ActivityDataImporter {

using Engine::Fields;
using Engine::Preferences;
using Engine::Trimmed;

static const Engine::Registered<ActivityConfigExample> registered;

void ActivityConfigBase::Describe(Fields& field) {
    field("m_type", m_type);
    field("m_classType", m_classType);
    field("m_id", m_id);
    field("m_level", m_level);
    field("m_label", m_label);
    field("m_sceneName", m_sceneName);
}

// The label is the key: activities with the same label share one mark, and a changed label loses
// it.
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

// Removes the spaces between words too: " a b " becomes "ab".
std::string ActivityConfigUtils::TrimString(std::string_view text) {
    std::string trimmed(Trimmed(text));
    std::erase(trimmed, ' ');
    return trimmed;
}

// Trims the caller's own texts in place and returns a pointer to that same list, so it lives no
// longer than the list. Null means that the list or its first text is empty; this is checked
// before trimming, so a first text of blanks passes.
std::vector<std::string>* ActivityConfigUtils::TrimStrings(std::vector<std::string>& texts) {
    if (texts.empty() || texts.front().empty()) return nullptr;
    for (std::string& text : texts) text = std::string(Trimmed(text));
    return &texts;
}

}  // namespace Tidewell::Tools::ActivityDataImporter
