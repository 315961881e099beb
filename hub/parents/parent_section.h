#pragma once
#include <string>
#include <vector>

#include "engine/draw/text/text.h"
#include "engine/ui/image.h"

// Pages behind tabs, one of which is shown.

class ParentsTab : public Engine::Component {
public:
    static constexpr int Order = -1;  // ready before its section selects one

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { image->picture = panelOff; }

    void Select(bool isSelected);
    void SetTitle(const std::string& title) { label->text = title; }
    void OnTabClicked();  // does nothing on the tab of the shown page

    Engine::Event<> Action_Click;

private:
    Engine::Ref<Engine::Image> image;
    Engine::Ref<Engine::Picture> panelOn, panelOff;
    Engine::Ref<Engine::Text> label;
    Engine::Color textColorOff, textColorOn;
    bool isSelectable = true;
};

// A page; its object is what is shown.
class ParentsPanel : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;

    void InitializeTab();
    void Select(bool isSelected);
    void Disable();  // takes the page and its tab away

    std::string Title;  // for those who hear of a change
    Engine::Event<ParentsPanel&> Action_Selected;

private:
    std::string title;
    Engine::Ref<ParentsTab> tab;
};

class ParentSection : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnCloseBtnClick() { Action_Close.Raise(); }

    Engine::Event<const std::string&> Action_SectionChanged;
    Engine::Event<> Action_Close;

private:
    void Show(const ParentsPanel& shown);

    std::vector<Engine::Ref<ParentsPanel>> panels;  // in the order of their tabs
    std::vector<Engine::Ref<ParentsPanel>> disabledPanels;
    Engine::Ref<ParentsPanel> firstPanel;
};
