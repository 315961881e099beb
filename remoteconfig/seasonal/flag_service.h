#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/data/asset.h"
#include "engine/scene/event.h"
#include "engine/time/task.h"

namespace Tidewell {

// The service that keeps the flags for seasonal content, as much of it as the app uses. Which class plays it on a
// device, the content says: its data asset "services/flags".
class FlagService : public Engine::DataAsset {
public:
    enum class Origin { Default, Cached, Remote };  // nothing at all, what an earlier run has got, the newest

    virtual bool IsOnline() const = 0;
    virtual Engine::Task<> Initialize() = 0;
    virtual bool IsSignedIn() const = 0;
    virtual Engine::Task<> SignInAnonymously() = 0;

    virtual void SetEnvironment(const std::string& id) = 0;  // whose values are fetched
    virtual void Fetch(const std::map<std::string, std::string>& appAttributes) = 0;
    Engine::Event<Origin> Event_FetchCompleted;

    virtual std::optional<std::string> Find(const std::string& key) const = 0;
};

}  // namespace Tidewell
