#pragma once
#include <array>
#include <concepts>
#include <cstring>
#include <functional>
#include <memory>

#include "engine/base/ref.h"

namespace Engine {

// What a Callback keeps, whatever values it is called with. Only the call itself is made anew for each kind.
class StoredCall {
public:
    // Whether there is something to call.
    explicit operator bool() const;
    const Ref<const Referable>& Owner() const { return _owner; }
    // Whether both call the same method of the same owner, or are copies of each other.
    bool operator==(const StoredCall& other) const;

protected:
    using Method = std::array<char, 2 * sizeof(void*)>;
    struct Function {
        Method method{};  // tells methods and functions apart; zero for a lambda
        bool isOwned = true;
        virtual ~Function() = default;
    };

    StoredCall() = default;
    StoredCall(const Referable* owner, const Function* function);  // takes the function

    template <class M>
    static Method MethodBytes(const M& method) {
        static_assert(sizeof method <= sizeof(Method));
        Method bytes{};
        std::memcpy(bytes.data(), &method, sizeof method);
        return bytes;
    }

    Ref<const Referable> _owner, _keeper;  // the call ends with either
    std::shared_ptr<const Function> _function;
};

// A call that is stored for later, bound to its owner: once the owner is destroyed it does nothing.
//     Callback<int> call(this, &Menu::Open);      Callback<> other(this, [this] { Close(); });
// Only a free function needs no owner. Two callbacks are equal when they call the same method of the same owner; one
// made of a lambda equals its own copies.
template <class... A>
class Callback : public StoredCall {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(void (*function)(A...)) {
        if (function) *this = Callback(nullptr, function, MethodBytes(function), false);
    }
    template <class Owner, class F>
        requires std::derived_from<Owner, Referable> && std::invocable<F&, A...>
    Callback(Owner* owner, F function) : Callback(owner, std::move(function), Method{}, true) {}
    template <class Owner, class Class, class Result, class... B>
        requires std::derived_from<Owner, Class>
    Callback(Owner* owner, Result (Class::*method)(B...))
        : Callback(owner, [owner, method](A... values) { CallWith(owner, method, values...); }, MethodBytes(method),
                   true) {}

    void operator()(A... values) const {
        if (!*this) return;
        const auto function = _function;  // it may replace or destroy this very callback
        static_cast<const Typed&>(*function).Call(std::forward<A>(values)...);
    }

    // The same call, which ends as soon as its owner or `keeper` is gone.
    Callback Until(const Referable& keeper) const {
        Callback call = *this;
        call._keeper = keeper;
        return call;
    }

private:
    template <class... B>
    friend class Event;

    struct Typed : Function {
        virtual void Call(A... values) const = 0;
    };
    template <class F>
    struct Made final : Typed {
        explicit Made(F&& function) : function(std::move(function)) {}
        void Call(A... values) const override { std::invoke(function, std::forward<A>(values)...); }
        mutable F function;
    };

    explicit Callback(const StoredCall& call) : StoredCall(call) {}
    template <class F>
    Callback(const Referable* owner, F&& function, const Method& method, bool isOwned)
        : StoredCall(owner, Make(std::move(function), method, isOwned)) {}
    template <class F>
    static const Function* Make(F&& function, const Method& method, bool isOwned) {
        auto* made = new Made<F>(std::move(function));
        made->method = method;
        made->isOwned = isOwned;
        return made;
    }

    // A method or function may take none of the values that the event carries.
    template <class Owner, class M, class... B>
    static void CallWith(Owner* owner, M method, B&... values) {
        if constexpr (std::invocable<M, Owner*, B&...>) {
            std::invoke(method, owner, values...);
        } else {
            std::invoke(method, owner);
        }
    }
};

}  // namespace Engine
