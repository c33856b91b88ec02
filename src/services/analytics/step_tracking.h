#pragma once

#include "data/layer.h"
#include "engine/core/described.h"
#include "engine/core/string.h"

// The analytics of the first race and of the profile screens. Neither lets an error out.
namespace data::QuorUtils {

/// The names and numbers are sent as they stand.
enum class GamePlayTutStep {
    skip_tut = -1,
    None,
    PromptSwipteHand,
    PromptGuideline,
    PromptNitro,
    PromptQuickNitro,
    PromptItemBox,
    PromtUseItem,
    PromptDodgeRocket,
    PromptFullQuickNitro,
    Final,
    RewardCarPopup,
    PressRecieveCarBtn,
    ReceivedRewardCar,
    Press1stPlayBtn,
    Press2ndPlayBtn,
    FirstLevelLoaded,
};
DESCRIBED_ENUM(GamePlayTutStep);

void LogGamePlayTut(GamePlayTutStep step);
/// Nothing is sent for a null `content`.
void LogFirebaseProfileSafe(const String& content);

}  // namespace data::QuorUtils
