#pragma once
#include <string>
#include <vector>

#include "engine/base/ref.h"

namespace Engine {

class Json;

// Something that the content offers under a key: a picture, a sound, a template, a data asset. There is one live
// instance of each, however it is reached, and it stays until the app ends; what it needs of memory (pixels, samples)
// comes and goes with its use.
class Asset : public Referable {
public:
    const std::string& Key() const { return _key; }
    int Id() const { return _id; }  // tells assets apart in messages

    // What it can't be used without: itself, or what its text names.
    virtual std::vector<Asset*> Needs() { return {this}; }

    virtual void OnMade(const Json& /*source*/) {}  // it can be found by now, also by those that it names
    virtual void OnDisabled() {}                    // when the app ends

private:
    friend class Content;
    std::string _key;
    int _id = 0;
};

}  // namespace Engine
