#pragma once
#include <string>

#include "engine/device/device.h"
#include "engine/scene/component.h"
#include "engine/ui/scroll_bar.h"

// Small things on the pages for parents.

// Opens its page in the system's browser.
class OpenURLInNativeBrowser : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override {
        FIELDS(field, url);
        field.Method("UE_OnClick", this, &OpenURLInNativeBrowser::UE_OnClick);
    }
    void UE_OnClick() { Engine::Device::OpenAddress(url); }

private:
    std::string url;
};

// The same, and tells who listens.
class ParentsOpenURL : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override {
        FIELDS(field, url);
        field.Method("OnClickOpenURL", this, &ParentsOpenURL::OnClickOpenURL);
    }
    void OnClickOpenURL() {
        Action_OpenURL.Raise(url);
        Engine::Device::OpenAddress(url);
    }

    Engine::Event<const std::string&> Action_OpenURL;

private:
    std::string url;
};

// Keeps the handle of a scroll bar as small as its picture, however long the page is.
class SetScrollBarSize : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, scrollbar); }
    void OnFirstFrame() override { scrollbar->handleSize = 0; }

private:
    Engine::Ref<Engine::ScrollBar> scrollbar;
};
