#pragma once
#include <cstddef>
#include <string_view>
#include <typeinfo>

namespace Engine {

// What a search looked for, in case that it isn't there.
class Sought {
protected:
    Sought() = default;
    Sought(const void* found, std::string_view name);

    [[noreturn]] void ThrowMissing(const std::type_info& type) const;

private:
    const char* _name = nullptr;  // lasts; without one the type says it all
};

// What a search has found: a pointer that may be null. One that is null and used all the same throws and says what
// isn't there, so that a missing child, component or service is a line in the log and not the end of the app.
template <class T>
class Found : public Sought {
public:
    Found(std::nullptr_t) : _object(nullptr) {}
    explicit Found(T* object) : _object(object) {}
    Found(T* object, std::string_view name) : Sought(object, name), _object(object) {}

    operator T*() const { return _object; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_object) ThrowMissing(typeid(T));
        return *_object;
    }

private:
    T* _object;
};

}  // namespace Engine
