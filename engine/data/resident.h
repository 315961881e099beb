#pragma once
#include <array>

#include "engine/data/asset.h"
#include "engine/data/sharpness.h"

namespace Engine {

// Something large that is in memory while anybody uses it: a page of pictures, the samples of a sound.
class Resident : public Referable {
public:
    virtual bool IsHere() const = 0;  // also once it has failed, with an error line: nobody waits for it forever
    virtual bool IsHereIn(Sharpness) const { return IsHere(); }  // or finer
    virtual void Fetch() = 0;  // asks for what its users want; quick, also when that is here or on its way
    virtual void Drop() = 0;   // nobody uses it any more

protected:
    bool IsUsedIn(Sharpness sharpness) const { return _users[std::size_t(sharpness)] > 0; }
    bool IsUsed() const { return _users != Users{}; }

private:
    friend class Use;
    using Users = std::array<int, std::size_t(Sharpness::Any) + 1>;
    Users _users{};
};

// One user of a resident. While it exists, the resident stays or comes.
class Use {
public:
    Use() = default;
    explicit Use(Resident* resident, Sharpness sharpness = Sharpness::Whole);
    Use(const Use& other) : Use(other._resident.Get(), other._sharpness) {}
    Use(Use&& other) noexcept { Swap(other); }
    Use& operator=(Use other) noexcept {
        Swap(other);
        return *this;
    }
    ~Use();

    bool IsHere() const { return !_resident || _resident->IsHereIn(_sharpness); }

private:
    void Swap(Use& other) noexcept {
        std::swap(_resident, other._resident);
        std::swap(_sharpness, other._sharpness);
    }

    Ref<Resident> _resident;
    Sharpness _sharpness = Sharpness::Whole;
};

// An asset that stands for something large names it here; loads and scenes hold it for as long as they need it.
class HeavyAsset : public Asset {
public:
    virtual Resident* GetResident() = 0;
};

}  // namespace Engine
