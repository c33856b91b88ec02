#pragma once

#include "data/records/race/race_result.h"
#include "data/records/rank/rank_config.h"
#include "race/results/reward_strategies.h"

namespace race {

/// Tells the server of one finished race, and grants its rewards when the server, or its offline twin, has accepted.
/// It notes the race as it is made, so that it can be sent after the player has left.
class RaceResultReport : public Tracked {
public:
    RaceResultReport(Shared<PersonalResult> player, float metresDriven);

    Task<> SendResultRequestToServer();
    /// Claims what the advert adds. Only a campaign race has such a bonus, and only the server grants it.
    Task<> SendWatchAdsRequestToServer();

    /// Absent when they could not be worked out.
    Shared<RewardEndGameStategy> Rewards;
    /// The rank to which a ranked race lifts the player, if it does. It is known before the server answers.
    Shared<RankTypeConverter> rankTypeConverter;

private:
    Task<> SendResultRequestToServer_PvE();
    Task<> SendResultRequestToServer_PvP();
    Shared<RaceInfo> GetRaceInfo(float metresDriven) const;
    /// Counts the race in the player's profile.
    void UpdateProfile() const;
    /// The lines that give anything.
    List<Shared<RewardItem>> EarnedRewards() const;
    /// For the menu's flying rewards.
    void CacheRewards() const;

    Shared<PersonalResult> _player;
    bool _isPvP;
    bool _isRanked;
    CampaignModeType _campaignMode;
    std::string _stageId;  ///< Labels the grants.
    Shared<RaceInfo> _race;
    Shared<UpdateRaceResultRequest> _requestEndGame;
};

}  // namespace race
