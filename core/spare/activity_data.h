#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"

// The activities that a spreadsheet describes, one data asset for each row.
namespace Tidewell::Tools::ActivityDataImporter {

enum class ActivityType { Example };

// The columns that every activity has.
class ActivityConfigBase : public Engine::DataAsset {
public:
    const std::string& type() const { return m_type; }
    const std::string& classType() const { return m_classType; }
    const std::string& id() const { return m_id; }
    int level() const { return m_level; }
    const std::string& label() const { return m_label; }
    const std::string& scene() const { return m_sceneName; }

    // Whether the child has seen it: remembered on this device, under the label.
    bool Viewed() const;
    void SetViewed();

    void Describe(Engine::Fields& field) override;

private:
    std::string m_type, m_classType, m_id;
    int m_level = 0;
    std::string m_label, m_sceneName;
};

class ActivityExampleQuestion {
public:
    ActivityExampleQuestion() = default;
    explicit ActivityExampleQuestion(int id) : m_id(id) {}

    int id() const { return m_id; }
    int count() const { return m_count; }
    int totalTallydrops() const { return m_totalTallydrops; }
    int groupsOf() const { return m_groupsOf; }
    const std::string& targetType() const { return m_targetType; }
    const std::vector<int>& quizAnswers() const { return m_quizAnswers; }
    void Describe(Engine::Fields& field);

private:
    int m_id = 0, m_count = 0, m_totalTallydrops = 0, m_totalGroups = 0, m_groupsOf = 0;
    std::string m_targetType;
    std::vector<int> m_quizAnswers;
};

// A quiz in several rounds, as a pattern for activities with columns of their own.
class ActivityConfigExample : public ActivityConfigBase {
public:
    void Describe(Engine::Fields& field) override;

private:
    std::string m_theme;
    int m_totalRounds = 0;
    std::vector<ActivityExampleQuestion> m_questions;
};

}  // namespace Tidewell::Tools::ActivityDataImporter
