#pragma once
#include <string>

#include "engine/draw/grouping.h"

namespace Engine {

// Lets its object and everything below it be sorted as one thing: nothing from outside comes between them. Groups may
// lie in groups.
class SortingGroup : public Grouping {
public:
    void Describe(Fields& field) override;
    void Apply(Surroundings& below) const override;

    std::string layer;
    int order = 0;
    bool sortsAtRoot = false;  // leaves the groups above it: for what is held by a finger
};

}  // namespace Engine
