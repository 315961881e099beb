#pragma once
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace Engine {

// Something that references can point at and outlive: scene objects, components, assets.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable() { EmptyReferences(); }

    // From here on every reference to this object reads as empty, though its memory may stay a little longer.
    void EmptyReferences() {
        if (_tie) _tie->isAlive = false;
        _isDestroyed = true;
    }
    bool IsDestroyed() const { return _isDestroyed; }

    // What the log says of it when its code has thrown: its place, such as "/Menu/Play", and its references that are
    // empty.
    virtual std::string PlaceForLog() const { return {}; }
    virtual std::vector<std::string> EmptyFields() const { return {}; }

private:
    template <class T>
    friend class Ref;

    // What all references to one object share. It lives as long as the last of them or the object itself.
    struct Tie {
        int references = 0;
        bool isAlive = true;
    };
    struct TieHolder {
        Tie* tie = nullptr;
        ~TieHolder() {
            if (tie && --tie->references == 0) delete tie;
        }
        operator Tie*() const { return tie; }
        Tie* operator->() const { return tie; }
    };

    Tie* GetTie() const {
        if (!_tie) _tie.tie = new Tie{1, !_isDestroyed};
        return _tie;
    }

    mutable TieHolder _tie;
    bool _isDestroyed = false;
};

struct EmptyReference : std::logic_error {
    EmptyReference() : std::logic_error("a reference to something that is gone, or was never set, was used") {}
};

template <class T>
class Found;

// A reference that knows whether its object still exists: it reads as empty once the object is destroyed.
// T may also be an interface that some Referable implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (object) Take(object, static_cast<const Referable*>(object)->GetTie());
    }
    Ref(T& object) : Ref(&object) {}
    // For a T that is no Referable itself: `keeper` tells how long it lives.
    Ref(T* object, const Referable& keeper) {
        if (object) Take(object, keeper.GetTie());
    }
    template <class U>
    Ref(const Found<U>& found) : Ref(static_cast<T*>(static_cast<U*>(found))) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) {
        if (other._tie) Take(other._object, other._tie);
    }
    Ref(const Ref& other) {
        if (other._tie) Take(other._object, other._tie);
    }
    Ref(Ref&& other) noexcept
        : _object(std::exchange(other._object, nullptr)), _tie(std::exchange(other._tie, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(_object, other._object);
        std::swap(_tie, other._tie);
        return *this;
    }
    ~Ref() {
        if (_tie && --_tie->references == 0) delete _tie;
    }

    T* Get() const { return _tie && _tie->isAlive ? _object : nullptr; }
    // An empty reference throws: whoever runs the app's code logs that, and the app goes on.
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = Get()) return *object;
        throw EmptyReference();
    }
    explicit operator bool() const { return Get(); }

    // True for a reference that once had an object which is gone now; an empty one was never set.
    bool IsGone() const { return _tie && !_tie->isAlive; }

    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    template <class U>
    friend class Ref;

    void Take(T* object, Referable::Tie* tie) {
        _object = object;
        _tie = tie;
        ++tie->references;
    }

    T* _object = nullptr;
    Referable::Tie* _tie = nullptr;
};

}  // namespace Engine
