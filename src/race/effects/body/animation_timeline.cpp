/*
 * Registers the timeline types and their fields, and turns both animation enums into animator
 * states. One `StateOf` builds the name from the enum's number, the other looks it up in a fixed
 * table. Both depend on the order of the enum's values, so a value that is inserted or moved needs
 * the same change in the tables here.
 */
#include "race/effects/body/animation_timeline.h"

#include <array>

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(VehicleAnimationPhases, None, BackFlip, Fishtail, FrontFlip, PushStrong, Spin, SportRoll, Wiggle);
DESCRIBE_ENUM(VehicleAnimationNew, BackFlipLeftStart, BackFlipLeftLoop, BackFlipLeftEnd, BackFlipRightStart,
              BackFlipRightLoop, BackFlipRightEnd, FishtailLeftStart, FishtailLeftLoop, FishtailLeftEnd,
              FishtailRightStart, FishtailRightLoop, FishtailRightEnd, FrontFlipLeftStart, FrontFlipLeftLoop,
              FrontFlipLeftEnd, FrontFlipRightStart, FrontFlipRightLoop, FrontFlipRightEnd, PushStrongLeftStart,
              PushStrongLeftLoop, PushStrongLeftEnd, PushStrongRightStart, PushStrongRightLoop, PushStrongRightEnd,
              SpinLeftStart, SpinLeftLoop, SpinLeftEnd, SpinRightStart, SpinRightLoop, SpinRightEnd, SportRollLeftStart,
              SportRollLeftLoop, SportRollLeftEnd, SportRollRightStart, SportRollRightLoop, SportRollRightEnd,
              WiggleLeftStart, WiggleLeftLoop, WiggleLeftEnd, WiggleRightStart, WiggleRightLoop, WiggleRightEnd);
DESCRIBE(AnimationTimeline, FIELD(EndTimeline), FIELD(AnimationPhase), FIELD(AnimationLeft), FIELD(AnimationRight));
DESCRIBE(AnimationPhases, FIELD(IsRight), FIELD(Start), FIELD(Loop), FIELD(End));
DESCRIBE(AnimationTimelineData, FIELD(ForceDefault), FIELD(ForceMultiplier), FIELD(AnimationTimelineItem),
         FIELD(AnimationPhases), FIELD(ItemLoopCountMax));
DESCRIBE(AnimationLength, FIELD(AnimationLengths), FIELD(ScaleBase));

AnimatorId StateOf(VehicleAnimationNew animation) {
    constexpr std::array Phases{"back_flip", "fishtail", "front_flip", "push_strong", "spin", "sport_roll", "wiggle"};
    constexpr std::array Stages{"left_start", "left_loop", "left_end", "right_start", "right_loop", "right_end"};
    // Seven phases of six stages cover the numbers 0 to 41. `SpinRightLoop` is 28: 28 / 6 = 4
    // picks "spin" and 28 % 6 = 4 picks "right_loop", which gives "car_anim_spin_right_loop".
    const auto index = static_cast<std::size_t>(animation);
    // `at` throws for a number past the last phase. The remainder is below six, so the second
    // lookup needs no check.
    return fmt::format("car_anim_{}_{}", Phases.at(index / Stages.size()), Stages[index % Stages.size()]);
}

// The enum's number is the place in the table. Values 0 and 1 share "Idle", and a number of 24 or
// more makes `at` throw.
AnimatorId StateOf(VehicleAnimation animation) {
    // clang-format off
    static constexpr std::array<AnimatorId, 24> Hash{
        "Idle", "Idle", "CollideMiddleForward", "CollideLeftForward", "CollideRightForward", "CollideLeftMiddle",
        "CollideRightMiddle", "CollideMiddleBack", "CollideLeftBack", "CollideRightBack", "Back Flip Left",
        "Back Flip Right", "Front Bounce", "Front Flip Left", "Front Flip Right", "Fishtail Left", "Fishtail Right",
        "Spin Left", "Spin Right", "Sport_Brake_Start", "Sport_Brake_Stop", "Back Bounce", "Back Bounce Strong",
        "Front Bounce Strong"};
    // clang-format on
    return Hash.at(static_cast<std::size_t>(animation));
}

}  // namespace race
