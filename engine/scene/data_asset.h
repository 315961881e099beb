#pragma once
#include "engine/data/asset.h"

namespace Engine {

class Fields;

// Data of the app that scenes share: settings, lists, event channels, the state of a session. Written as a text under
// data/ that names the class and its fields: { "AudioConfig": { "volume": 0.8 } }. Its class is registered like a
// component's.
class DataAsset : public Asset {
public:
    static constexpr std::string_view Folder = "data";

    virtual void Describe(Fields&) {}
    virtual void OnEnabled() {}  // once, when it and all that it names have been filled

    // The last part of the key: "event_day_completed".
    std::string_view Name() const { return std::string_view(Key()).substr(Key().rfind('/') + 1); }

    std::vector<Asset*> Needs() override;
    void OnMade(const Json& text) final;
};

}  // namespace Engine
