#pragma once
#include "engine/scene/component.h"

namespace EBooks {

// Something on a page that comes alive when the narrator reaches its word.
class TimeCodeTrigger : public Engine::Component {
public:
    virtual void Select(bool playVO) = 0;  // playVO: it may speak itself, as a child has pressed it
    virtual void Deselect() = 0;
};

}  // namespace EBooks
