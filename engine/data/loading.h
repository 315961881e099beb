#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/data/content.h"
#include "engine/data/sharpness.h"
#include "engine/time/task.h"

namespace Engine {

// An asset that is named now and loaded later, when code asks for it. In texts it is the asset's key.
class AssetReference {
public:
    AssetReference() = default;
    explicit AssetReference(std::string key) : _key(std::move(key)) {}

    bool IsValid() const { return !_key.empty(); }
    const std::string& Key() const { return _key; }
    template <class Fields>  // which know assets, not the other way round
    void Describe(Fields& field) {
        field.Value(_key);
        if (IsValid()) field.WillLoad(_key);
    }
    bool operator==(const AssetReference&) const = default;

private:
    std::string _key;
};

// One that names its kind: a key that leads to something else is found when the texts are tested.
template <class T>
class ReferenceTo : public AssetReference {
public:
    using AssetReference::AssetReference;
    template <class Fields>
    void Describe(Fields& field) {
        AssetReference::Describe(field);
        if (IsValid()) field.WillLoad(Key(), [](std::string_view key) { return Content::Find<T>(key) != nullptr; });
    }
};

enum class LoadStatus { None, Succeeded, Failed };

// One load of assets, as all copies of its handle share it.
class LoadState;

// A load that was asked for. What it has brought stays in memory until the handle is released, or the owner of the load
// is destroyed; then all copies of the handle turn invalid. Assets that others use too stay for them.
class LoadHandle {
public:
    LoadHandle() = default;

    bool IsValid() const;  // asked for and not yet released
    bool IsDone() const;   // at once when everything was there already
    LoadStatus Status() const;
    float Progress() const;
    std::string Problem() const;  // why it failed
    void Release() const;

    // Always called on a later frame, also when the load was done before. Dropped when the handle is released first.
    const LoadHandle& Then(Callback<LoadHandle> call) const;
    template <class Owner, class Method>
    const LoadHandle& Then(Owner* owner, Method method) const {
        return Then(Callback<LoadHandle>(owner, method));
    }
    Task<> WhenDone() const;  // never fails: look at Status()

    // The assets, in the order of the keys; each key once, at its first place.
    const std::vector<Asset*>& Assets() const;
    template <class T>
    T* Get(std::size_t index = 0) const {
        return index < Assets().size() ? dynamic_cast<T*>(Assets()[index]) : nullptr;
    }
    template <class T>
    std::vector<T*> GetAll() const {  // those that are a T
        std::vector<T*> all;
        for (Asset* asset : Assets()) {
            if (T* fitting = dynamic_cast<T*>(asset)) all.push_back(fitting);
        }
        return all;
    }

    bool operator==(const LoadHandle&) const = default;

private:
    friend class Loads;
    std::shared_ptr<LoadState> _state;
};

// Loads one asset, or several as one. `owner` may be null: then only Release ends it. A key that the content doesn't
// have makes the load fail; for lists it is left out and named in Problem(). What is seen from afar needs
// less of its pictures, and a fraction of the memory; what is drawn larger after all becomes sharp by itself.
LoadHandle Load(const Referable* owner, std::string_view folder, std::vector<std::string> keys,
                Sharpness sharpness = Sharpness::Whole);
template <class T>
LoadHandle Load(const Referable* owner, const AssetReference& reference, Sharpness sharpness = Sharpness::Whole) {
    return Load(owner, T::Folder, std::vector{reference.Key()}, sharpness);
}
template <class T>
LoadHandle LoadAll(const Referable* owner, const std::vector<AssetReference>& references) {
    std::vector<std::string> keys;
    for (const AssetReference& reference : references) keys.push_back(reference.Key());
    return Load(owner, T::Folder, std::move(keys));
}

}  // namespace Engine
