#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// Whether a race is against bots or players.
enum class GameMode : std::int32_t { PvE = 1, PvP = 2 };
DESCRIBED_ENUM(GameMode);

/// The rules of a race.
enum class ModePlay : std::int32_t {
    Standard = 1,
    Solo = 2,
    Elimination = 3,
    Rocket = 4,
    CheckPoint = 5,
    TimeTrial = 6,
};
DESCRIBED_ENUM(ModePlay);

/// Whether the campaign is played in order or freely.
enum class CampaignModeType : std::int32_t { Normal = 0, NonLinear = 1 };
DESCRIBED_ENUM(CampaignModeType);

/// The difficulty of a campaign race.
enum class DifficultType : std::int32_t { Easy = 0, Normal = 1, Hard = 2 };
DESCRIBED_ENUM(DifficultType);

/// The PvP tiers, from lowest to highest.
enum class RankType : std::int32_t {
    Bronze = 1,
    Iron = 2,
    Silver = 3,
    Gold = 4,
    Platinum = 5,
    Emerald1 = 6,
    Rubi = 7,
    Diamond = 8,
    VeteranAce = 9,
    GrandAce = 10,
    GrandMasterAce = 11,
    SpeedDemon = 12,
    UltimateRacer = 13,
    UnrealMaster = 14,
};
DESCRIBED_ENUM(RankType);

/// How often a quest renews.
enum class QuestType : std::int32_t { DailyQuest = 0, WeeklyQuest = 1 };
DESCRIBED_ENUM(QuestType);

/// The unit of an achievement's target.
enum class MeasuringUnits : std::int32_t { None = 0, Finish = 1, Frequency = 2, Meter = 3, Second = 4 };
DESCRIBED_ENUM(MeasuringUnits);

/// How a feature tab is unlocked; `None` is always open.
enum class UnlockMethod : std::int32_t { None = -1, Level = 0, Progression = 1, Map = 2, ItemKey = 3 };
DESCRIBED_ENUM(UnlockMethod);

}  // namespace data
