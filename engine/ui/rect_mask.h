#pragma once
#include "engine/draw/grouping.h"

namespace Engine {

// Cuts everything below it to its rectangle: what lies outside is neither seen nor touched.
class RectMask : public Grouping {
public:
    void Apply(Surroundings& below) const override;
};

}  // namespace Engine
