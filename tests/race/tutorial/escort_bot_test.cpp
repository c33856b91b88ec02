/*
 * Checks the rule by which an escort bot picks its speed from its behaviour, the player's place
 * and the player's control. It is a plain function call per row, without a scene, and neighbouring
 * rows such as -54 and -55 sit on either side of a threshold.
 */
#include "race/tutorial/escort_bot.h"

#include <gtest/gtest.h>

namespace race {
namespace {

TEST(EscortBot, ChoosesItsSpeedByWhereThePlayerIs) {
    using enum EscortBehaviour;
    using enum SpeedState;
    // Becomes two flags below: Plain sets neither, Held sets both, and LetGo sets only the first.
    enum Control { Plain, Held, LetGo };
    const struct {
        EscortBehaviour Behaviour;
        float PlayerAhead;  ///< Metres.
        Control Driving;
        SpeedState Expected;
    } cases[] = {
        {FrontPlayer, 57, Plain, IncreaseWithSfxVfx},
        {FrontPlayer, -54, Plain, Increase},
        {FrontPlayer, -55, Plain, Keep},
        {FrontPlayer, -60, Plain, Keep},
        {FrontPlayer, -61, Plain, Reduce},
        {FrontPlayer, -74, LetGo, Increase},
        {FrontPlayer, -75, LetGo, Stop},
        {FrontPlayer, -81, Held, Reduce},
        {BehindPlayer, -22, Plain, ReduceWithoutSfxVfx},
        {BehindPlayer, 19, Plain, ReduceWithoutSfxVfx},
        {BehindPlayer, 25, Plain, Keep},
        {BehindPlayer, 26, Held, Increase},
        {BehindPlayer, 26, LetGo, Stop},
        {BehindAwayPlayer, 100, Plain, Keep},
        {BehindAwayPlayer, 100, Held, ReduceWithoutSfxVfx},
        {KeepSpeed, 300, Plain, Keep},
        {KeepSpeed, 300, LetGo, Stop},
    };
    for (const auto& [behaviour, ahead, driving, expected] : cases) {
        // The distance is passed squared, so its sign survives only in the first flag: -55 becomes
        // false and 3025.
        EXPECT_EQ(GetStateUpdate(behaviour, {ahead > 0, ahead * ahead, driving != Plain, driving == Held}), expected)
            << "behaviour " << static_cast<int>(behaviour) << " at " << ahead;
    }
}

}  // namespace
}  // namespace race
