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

    // Music is one at a time, and what was asked for last is what plays. A tune that is there already goes on, even if
    // it was about to fade, and all others give way to it. Null when it isn't there.
    Channel* KeepMusic(const std::string& key) const {
        Channel* channel = WithKey(key);
        if (!channel || !(channel->isPlaying() || channel->IsAwaited())) return nullptr;
        if (channel->isFading()) channel->FadeIn(0.5f);
        GiveWay(channel);
        return channel;
    }
    // Fades the music, and calls off what hasn't begun yet. Returns for how many seconds a new tune should wait.
    float GiveWay(const Channel* stays = nullptr) const {
        float wait = 0;
        ForEach([&](Channel& channel) {
            if (&channel == stays || channel.group() != Group::MUSIC) return;
            if (channel.IsAwaited()) return channel.Stop();
            if (channel.isPlaying()) wait = 0.5f;
            channel.FadeOut(1);
        });
        return wait;
    }

private:
    static bool IsPlaying(const Channel* channel) { return channel && channel->isPlaying(); }

    std::vector<Engine::Ref<Channel>> _channels;
};

}  // namespace Tidewell::Audio
