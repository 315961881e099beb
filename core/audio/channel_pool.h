#pragma once
#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/object.h"
#include "engine/text/format.h"

namespace Tidewell::Audio {

// The channels of one audio manager, in the order in which they were made, and what both managers do with them alike.
// Where several channels fit, the first one counts.
template <class Channel>
class ChannelPool {
public:
    using Group = decltype(std::declval<Channel>().group());

    // A free channel, or a new one below the manager's object.
    Channel& GetAvailable(Engine::SceneObject& manager) {
        if (Channel* free = First([](const Channel& channel) { return channel.isAvailable(); })) return *free;
        auto& object = Engine::SceneObject::Create(Engine::Format("Audio Channel {0}", _channels.size()), &manager);
        return *_channels.emplace_back(object.template Add<Channel>());
    }

    template <class Condition>
    Channel* First(const Condition& condition) const {
        const auto found = std::ranges::find_if(_channels, [&](const auto& channel) { return condition(*channel); });
        return found == _channels.end() ? nullptr : found->Get();
    }
    Channel* WithKey(const std::string& key) const {
        return First([&](const Channel& channel) { return channel.key() == key; });
    }
    Channel* OfGroup(Group group) const {
        return First([&](const Channel& channel) { return channel.group() == group; });
    }
    bool IsPlaying(const std::string& key) const { return IsPlaying(WithKey(key)); }
    bool IsPlaying(Group group) const { return IsPlaying(OfGroup(group)); }

    // Those that are there now: whatever an action ends may be followed by something new.
    template <class Action>
    void ForEach(const Action& action) const {
        for (const auto& channel : std::vector(_channels)) action(*channel);
    }
    void StopAll(Group group) const {
        ForEach([&](Channel& channel) {
            if (channel.group() == group) channel.Stop();
        });
    }
    void FadeOutAll(Group group, float seconds) const {
        ForEach([&](Channel& channel) {
            if (channel.group() == group) channel.FadeOut(seconds);
        });
    }
    void FadeOutAll(float seconds) const {  // effects play on
        ForEach([&](Channel& channel) {
            if (channel.group() != Group::SFX) channel.FadeOut(seconds);
        });
    }

    // Music that plays already goes on, even if it was about to fade. Null when it doesn't play.
    Channel* KeepMusic(const std::string& key) const {
        if (!IsPlaying(key)) return nullptr;
        Channel* channel = WithKey(key);
        if (channel->isFading()) channel->FadeIn(0.5f);
        return channel;
    }
    // Other music gives way. Returns for how many seconds the new one should wait.
    float FadeMusic() const {
        if (!IsPlaying(Group::MUSIC)) return 0;
        FadeOutAll(Group::MUSIC, 1);
        return 0.5f;
    }

private:
    static bool IsPlaying(const Channel* channel) { return channel && channel->isPlaying(); }

    std::vector<Engine::Ref<Channel>> _channels;
};

}  // namespace Tidewell::Audio
