#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/data_asset.h"

namespace Tidewell::VorUziv {

// Asks for remote values by their key, for code that doesn't know where they come from. Whoever knows subscribes and
// calls the answer back, at once or later; while nobody does, a request is dropped.
class RemoteConfigBus : public Engine::DataAsset {
public:
    template <class T>
    using Answer = Engine::Callback<T>;
    using Text = std::optional<std::string>;  // nothing for a key without a value
    template <class T>
    using Request = Engine::Event<std::string, Answer<T>>;

    void DispatchGetBool(const std::string& key, Answer<bool> callback) { eventGetBool.Raise(key, callback); }
    void DispatchGetString(const std::string& key, Answer<Text> callback) { eventGetString.Raise(key, callback); }
    void DispatchGetInt(const std::string& key, Answer<int> callback) { eventGetInt.Raise(key, callback); }
    void DispatchGetFloat(const std::string& key, Answer<float> callback) { eventGetFloat.Raise(key, callback); }
    void DispatchGetLong(const std::string& key, Answer<std::int64_t> callback) { eventGetLong.Raise(key, callback); }

    // Whether answers are more than defaults by now. Set by whoever answers.
    bool IsFetchComplete = false;

    Request<bool> eventGetBool;
    Request<Text> eventGetString;
    Request<int> eventGetInt;
    Request<float> eventGetFloat;
    Request<std::int64_t> eventGetLong;
};

}  // namespace Tidewell::VorUziv
