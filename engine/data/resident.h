#pragma once
#include "engine/data/asset.h"

namespace Engine {

// Something large that is in memory while anybody uses it: a page of pictures, the samples of a sound.
class Resident : public Referable {
public:
    virtual bool IsHere() const = 0;  // also once it has failed, with an error line: nobody waits for it forever
    virtual void Fetch() = 0;         // asks for it; quick, also when it is here or on its way
    virtual void Drop() = 0;          // nobody uses it any more

private:
    friend class Use;
    int _users = 0;
};

// One user of a resident. While it exists, the resident stays or comes.
class Use {
public:
    Use() = default;
    explicit Use(Resident* resident);
    Use(const Use& other) : Use(other._resident.Get()) {}
    Use(Use&& other) noexcept { std::swap(_resident, other._resident); }
    Use& operator=(Use other) noexcept {
        std::swap(_resident, other._resident);
        return *this;
    }
    ~Use();

    bool IsHere() const { return !_resident || _resident->IsHere(); }

private:
    Ref<Resident> _resident;
};

// An asset that stands for something large names it here; loads and scenes hold it for as long as they need it.
class HeavyAsset : public Asset {
public:
    virtual Resident* GetResident() = 0;
};

}  // namespace Engine
