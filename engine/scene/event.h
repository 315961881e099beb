#pragma once
#include <algorithm>
#include <array>
#include <concepts>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/ref.h"

namespace Engine {

// A call that is stored for later, bound to its owner: once the owner is destroyed it does nothing.
//     Callback<int> call(this, &Menu::Open);      Callback<> other(this, [this] { Close(); });
// Only a free function needs no owner. Two callbacks are equal when they call the same method of the same owner; one
// made of a lambda equals its own copies.
template <class... A>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(void (*function)(A...)) {
        if (function) _call = std::make_shared<Call>(Call{function, MethodBytes(function), false});
    }
    template <class Owner, class Function>
        requires std::derived_from<Owner, Referable> && std::invocable<Function&, A...>
    Callback(Owner* owner, Function function)
        : _owner(owner), _call(std::make_shared<Call>(Call{std::move(function), {}, true})) {}
    template <class Owner, class Class, class Result, class... B>
        requires std::derived_from<Owner, Class>
    Callback(Owner* owner, Result (Class::*method)(B...))
        : _owner(owner),
          _call(std::make_shared<Call>(
              Call{[owner, method](A... values) { CallWith(owner, method, values...); }, MethodBytes(method), true})) {}

    void operator()(A... values) const {
        if (!*this) return;
        const auto call = _call;  // it may replace or destroy this very callback
        call->function(std::forward<A>(values)...);
    }

    // Whether there is something to call.
    explicit operator bool() const { return _call && (!_call->isOwned || _owner); }
    const Ref<const Referable>& Owner() const { return _owner; }
    // The same call, which ends as soon as its owner or `keeper` is gone.
    Callback Until(const Referable& keeper) const {
        Callback call;
        call._owner = Ref<const Referable>(_owner.Get(), keeper);
        call._call = std::make_shared<Call>(Call{[inner = *this](A... values) { inner(values...); }, {}, true});
        return call;
    }

    bool operator==(const Callback& other) const {
        if (_call == other._call) return true;
        return _call && other._call && _owner == other._owner && _call->method != Method{} &&
               _call->method == other._call->method;
    }

private:
    using Method = std::array<char, 2 * sizeof(void*)>;
    struct Call {
        std::function<void(A...)> function;
        Method method;  // tells methods and functions apart; zero for a lambda
        bool isOwned;
    };

    // A method or function may take none of the values that the event carries.
    template <class Owner, class M, class... B>
    static void CallWith(Owner* owner, M method, B&... values) {
        if constexpr (std::invocable<M, Owner*, B&...>) {
            std::invoke(method, owner, values...);
        } else {
            std::invoke(method, owner);
        }
    }
    template <class M>
    static Method MethodBytes(const M& method) {
        static_assert(sizeof method <= sizeof(Method));
        Method bytes{};
        std::memcpy(bytes.data(), &method, sizeof method);
        return bytes;
    }

    Ref<const Referable> _owner;
    std::shared_ptr<const Call> _call;
};

// A list of callbacks that are called together, in the order in which they were added. A raise calls the list as it
// stood when it began; only calls that have ended since are skipped. What is added twice is called twice.
template <class... A>
class Event {
public:
    void Add(Callback<A...> callback) { Put(std::move(callback), false); }
    template <class Owner, class Method>
    void Add(Owner* owner, Method method) {
        Put(Callback<A...>(owner, method), false);
    }

    // Removes what code has added; the calls that a scene's text binds stay.
    void RemoveAll() {
        if (_calls) std::erase_if(Own(), [](const Entry& e) { return !e.isFromText; });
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
            if (entry.call) function(entry.call);
        }
    }

    bool IsEmpty() const {
        return !_calls || std::none_of(_calls->begin(), _calls->end(), [](const Entry& e) { return bool(e.call); });
    }

    // In place of what another text has bound: a scene may change what its template says.
    void BindFromText(std::vector<Callback<A...>> callbacks) {
        if (_calls) std::erase_if(Own(), [](const Entry& e) { return e.isFromText; });
        for (Callback<A...>& callback : callbacks) Put(std::move(callback), true);
    }

private:
    struct Entry {
        Callback<A...> call;
        bool isFromText;
    };

    void Put(Callback<A...> callback, bool isFromText) {
        if (!_calls) _calls = std::make_shared<std::vector<Entry>>();
        auto& calls = Own();
        std::erase_if(calls, [](const Entry& e) { return !e.call; });
        calls.push_back({std::move(callback), isFromText});
    }
    // The list, copied first when a raise is running over it.
    std::vector<Entry>& Own() {
        if (_calls.use_count() > 1) _calls = std::make_shared<std::vector<Entry>>(*_calls);
        return *_calls;
    }

    std::shared_ptr<std::vector<Entry>> _calls;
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
