#pragma once
#include <memory>
#include <vector>

#include "engine/base/callback.h"

namespace Engine {

// What an Event keeps, whatever values it brings.
class CallList {
public:
    // Removes what code has added; the calls that a scene's text binds stay.
    void RemoveAll();
    bool IsEmpty() const;

protected:
    struct Entry {
        StoredCall call;
        bool isFromText;
    };

    void Put(StoredCall call, bool isFromText);
    void RemoveBoundFromText();

    std::shared_ptr<std::vector<Entry>> _calls;

private:
    std::vector<Entry>& Own();
};

// A list of callbacks that are called together, in the order in which they were added. A raise calls the list as it
// stood when it began; only calls that have ended since are skipped. What is added twice is called twice.
template <class... A>
class Event : public CallList {
public:
    void Add(Callback<A...> callback) { Put(std::move(callback), false); }
    template <class Owner, class Method>
    void Add(Owner* owner, Method method) {
        Put(Callback<A...>(owner, method), false);
    }

    void Raise(A... values) const {
        ForEach([&](const Callback<A...>& call) { call(values...); });
    }
    // For a raise that treats its callbacks one by one.
    template <class Function>
    void ForEach(const Function& function) const {
        const auto calls = _calls;
        if (!calls) return;
        for (const Entry& entry : *calls) {
            if (entry.call) function(Callback<A...>(entry.call));
        }
    }

    // In place of what another text has bound: a scene may change what its template says.
    void BindFromText(std::vector<Callback<A...>> callbacks) {
        RemoveBoundFromText();
        for (Callback<A...>& callback : callbacks) Put(std::move(callback), true);
    }
};

// Listens to events for a while: until it ends, or its owner does.
//     _gate.To(gate.Event_Complete, this, &Menu::OpenParents);
//     _gate.End();
class Listening {
public:
    template <class... A, class Owner, class Method>
    void To(Event<A...>& event, Owner* owner, Method method) {
        if (!_keeper) _keeper = std::make_unique<Referable>();
        event.Add(Callback<A...>(owner, method).Until(*_keeper));
    }
    void End() { _keeper = nullptr; }
    explicit operator bool() const { return bool(_keeper); }

private:
    std::unique_ptr<Referable> _keeper;
};

}  // namespace Engine
