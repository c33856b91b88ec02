#include "data/records/enums/progression_enums.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(GameMode, PvE, PvP);
DESCRIBE_ENUM(ModePlay, Standard, Solo, Elimination, Rocket, CheckPoint, TimeTrial);
DESCRIBE_ENUM(CampaignModeType, Normal, NonLinear);
DESCRIBE_ENUM(DifficultType, Easy, Normal, Hard);
DESCRIBE_ENUM(RankType, Bronze, Iron, Silver, Gold, Platinum, Emerald1, Rubi, Diamond, VeteranAce, GrandAce,
              GrandMasterAce, SpeedDemon, UltimateRacer, UnrealMaster);
DESCRIBE_ENUM(QuestType, DailyQuest, WeeklyQuest);
DESCRIBE_ENUM(MeasuringUnits, None, Finish, Frequency, Meter, Second);
DESCRIBE_ENUM(UnlockMethod, None, Level, Progression, Map, ItemKey);

}  // namespace data
