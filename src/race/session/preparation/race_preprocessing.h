#pragma once

#include "race/session/preparation/game_play_preprocessing.h"
#include "race/session/preparation/vehicle_information.h"

namespace data {
class ILobbyMember;
}  // namespace data

namespace race {

class BotNameData;
class BotRatioItem;
class BotStatsBalanceSetupV2;
class DirectorPreprocessing;
class LevelItemByRankBot;

/// Decides every car of the coming race, and writes them into `RaceInformation`. A failure goes back to the menu.
class RacePreprocessing : public Component, public IProcess {
public:
    DESCRIBED(RacePreprocessing);

    bool IsComplete() const override { return _isComplete; }

    /// A stand-by model's surface for a peer's: `baseValue` followed by the last digit but one of `addend`. -1 stays.
    static int AddSecondLastDigit(int baseValue, int addend);

private:
    /// Not on creation, which is when the director settles the difficulty.
    void WhenStarted() override;

    void SetupRaceInformation();
    void SetupPlayerVehicleInformation();

    // Campaign opponents.
    void SetupBotsVehicleInformation() { AddCampaignBots(false); }
    void SetupBotsVehicleInformationBasedOnPlayer_V2() { AddCampaignBots(true); }
    void SetupBotsVehicleInformation_RocketMode();
    void AddCampaignBots(bool isBalanced);
    void BalanceStats(VehicleInformation& bot) const;
    void LogBalancedStats(const VehicleInformation& bot) const;
    float DifficultyFactor() const;

    // Online ones.
    void SetupVehicleInformationPvP();
    Shared<VehicleInformation> DescribeMember(const Shared<ILobbyMember>& member) const;

    Weak<DirectorPreprocessing> _director;
    Weak<RaceInformation> _information;
    Weak<BotNameData> _listBotNames;
    Weak<BotRatioItem> _botRatioItem;
    Weak<LevelItemByRankBot> _levelItemByRankBot;
    Weak<BotStatsBalanceSetupV2> BotStatsBalancePresetV2;  ///< Without it, balanced bots keep their design's stats.
    bool _isComplete = false;
};

}  // namespace race
