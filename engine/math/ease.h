#pragma once

namespace Engine {

// How a tween runs from its start to its end. The numbers are stored in data.
enum class Ease {
    Custom = -1,
    Default = 0,  // OutQuad
    Linear = 1,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};

// The eased progress for t in 0..1; the back eases overshoot by `overshoot`. Exactly 0 at 0 and 1 at 1.
float Eased(Ease ease, float t, float overshoot = 1.70158f);

}  // namespace Engine
