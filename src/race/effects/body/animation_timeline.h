#pragma once

#include "engine/animation/animator_controller.h"
#include "engine/core/asset.h"
#include "engine/core/dictionary.h"
#include "engine/core/tracked.h"
#include "race/basics/ability.h"
#include "race/basics/car_enums.h"
#include "race/layer.h"

namespace race {

enum class VehicleAnimationPhases { None, BackFlip, Fishtail, FrontFlip, PushStrong, Spin, SportRoll, Wiggle };
DESCRIBED_ENUM(VehicleAnimationPhases);

/// The start, loop and end state of each phase, to the left and to the right.
enum class VehicleAnimationNew {
    // clang-format off
    BackFlipLeftStart, BackFlipLeftLoop, BackFlipLeftEnd,
    BackFlipRightStart, BackFlipRightLoop, BackFlipRightEnd,
    FishtailLeftStart, FishtailLeftLoop, FishtailLeftEnd,
    FishtailRightStart, FishtailRightLoop, FishtailRightEnd,
    FrontFlipLeftStart, FrontFlipLeftLoop, FrontFlipLeftEnd,
    FrontFlipRightStart, FrontFlipRightLoop, FrontFlipRightEnd,
    PushStrongLeftStart, PushStrongLeftLoop, PushStrongLeftEnd,
    PushStrongRightStart, PushStrongRightLoop, PushStrongRightEnd,
    SpinLeftStart, SpinLeftLoop, SpinLeftEnd,
    SpinRightStart, SpinRightLoop, SpinRightEnd,
    SportRollLeftStart, SportRollLeftLoop, SportRollLeftEnd,
    SportRollRightStart, SportRollRightLoop, SportRollRightEnd,
    WiggleLeftStart, WiggleLeftLoop, WiggleLeftEnd,
    WiggleRightStart, WiggleRightLoop, WiggleRightEnd,
    // clang-format on
};
DESCRIBED_ENUM(VehicleAnimationNew);
constexpr int VehicleAnimationNewCount = static_cast<int>(VehicleAnimationNew::WiggleRightEnd) + 1;

/// The animator's state, such as "car_anim_push_strong_right_loop".
AnimatorId StateOf(VehicleAnimationNew animation);
AnimatorId StateOf(VehicleAnimation animation);

/// What a hit of up to `EndTimeline` seconds plays: its phase, or without one a single state.
struct AnimationTimeline {
    DESCRIBED(AnimationTimeline);

    float EndTimeline = 0;
    VehicleAnimationPhases AnimationPhase{};
    VehicleAnimation AnimationLeft{};
    VehicleAnimation AnimationRight{};
};

/// One side of a phase.
struct AnimationPhases {
    DESCRIBED(AnimationPhases);

    bool IsRight = false;
    VehicleAnimationNew Start{};
    VehicleAnimationNew Loop{};
    VehicleAnimationNew End{};
};

/// How a car's body reacts to each item.
class AnimationTimelineData : public Asset {
public:
    DESCRIBED(AnimationTimelineData);

    // A blast throws the car up at (ForceDefault + ForceMultiplier * loops) * the loop's length, in m/s.
    float ForceDefault = 10;
    float ForceMultiplier = 1;
    Dictionary<Ability::Identity, List<AnimationTimeline>> AnimationTimelineItem;  ///< Tried in order.
    Dictionary<VehicleAnimationPhases, List<race::AnimationPhases>> AnimationPhases;
    Dictionary<Ability::Identity, int> ItemLoopCountMax;  ///< An item that is not listed has no limit.
};

/// Scales how long each state of a timeline is shown.
class AnimationLength : public Asset {
public:
    DESCRIBED(AnimationLength);

    float ScaleOf(VehicleAnimationNew state) const {
        return AnimationLengths.ContainsKey(state) ? AnimationLengths[state] : ScaleBase;
    }

    Dictionary<VehicleAnimationNew, float> AnimationLengths;
    float ScaleBase = 1;  ///< For a state that is not listed.
};

}  // namespace race
