#pragma once
#include <string>
#include <string_view>

#include "engine/scene/ref.h"

namespace Engine {

class Fields;

// Something that the content offers under a key: a picture, a sound, a template, a data asset. There is one live
// instance of each, however it is reached, and it stays until the app ends; what it needs of memory (pixels, samples)
// comes and goes with its use.
class Asset : public Referable {
public:
    const std::string& Key() const { return _key; }
    int Id() const { return _id; }  // tells assets apart in messages

private:
    friend class Content;
    std::string _key;
    int _id = 0;
};

// Data of the app that scenes share: settings, lists, event channels, the state of a session. Written as a text under
// data/ that names the class and its fields: { "AudioConfig": { "volume": 0.8 } }. Its class is registered like a
// component's.
class DataAsset : public Asset {
public:
    static constexpr std::string_view Folder = "data";

    virtual void Describe(Fields&) {}
    virtual void OnEnabled() {}   // once, when it has been filled
    virtual void OnDisabled() {}  // when the app ends

    // The last part of the key: "event_day_completed".
    std::string_view Name() const { return std::string_view(Key()).substr(Key().rfind('/') + 1); }
};

}  // namespace Engine
