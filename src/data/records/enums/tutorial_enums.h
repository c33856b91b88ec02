#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The three tutorials.
enum class TutType : std::int32_t { GamePlayTut = 1, GarageTut = 2, WorkshopTut = 3 };
DESCRIBED_ENUM(TutType);

/// The main-menu tutorials.
enum class MenuTutorialType : std::int32_t { TapToStart = 0, Gara = 2, WorkShop = 4, PvP = 5, Chest = 6, Quest = 8 };
DESCRIBED_ENUM(MenuTutorialType);

/// The steps of the garage tutorial's two sections, as the server records them.
enum class GarageTutorialTabServer : std::int32_t {
    S1_GotoGarage = 1,
    S1_SelectAccessory = 2,
    S1_IntroCarIndex = 3,
    S1_SwitchSkillView = 4,
    S1_IntroCarSkill = 5,
    S1_TutEquipAccessory = 6,
    S2_GotoGarage = 7,
    S2_ToUpgrade = 8,
    S2_TutUpgrade = 9,
    Final = 10,
};
DESCRIBED_ENUM(GarageTutorialTabServer);

/// The steps of the race tutorial, as the server records them.
enum class GamePlayTutStepServer : std::int32_t {
    PromptSwipteHand = 1,
    PromptGuideline = 2,
    PromptNitro = 3,
    PromptQuickNitro = 4,
    PromptItemBox = 5,
    PromtUseItem = 6,
    PromptDodgeRocket = 7,
    PromptFullQuickNitro = 8,
    Final = 9,
};
DESCRIBED_ENUM(GamePlayTutStepServer);

}  // namespace data
