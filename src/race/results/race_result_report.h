#pragma once

#include "data/records/race/race_result.h"
#include "data/records/rank/rank_config.h"
#include "race/results/reward_strategies.h"

namespace race {

/// Tells the server of one finished race, and grants its rewards when the server, or its offline twin, has accepted.
class RaceResultReport : public Tracked {
public:
    /// `rewards` is absent when they could not be worked out.
    RaceResultReport(Shared<PersonalResult> player, Shared<RewardEndGameStategy> rewards, float metresDriven);

    Task<> SendResultRequestToServer();
    /// Claims what the advert adds. Only a campaign race has such a bonus, and only the server grants it.
    Task<> SendWatchAdsRequestToServer();

    /// The rank to which a ranked race lifts the player, if it does. It is known before the server answers.
    Shared<RankTypeConverter> rankTypeConverter;

private:
    Task<> SendResultRequestToServer_PvE();
    Task<> SendResultRequestToServer_PvP();
    /// Also counts the race in the player's profile.
    Shared<RaceInfo> GetRaceInfo() const;
    /// The lines that give anything.
    List<Shared<RewardItem>> EarnedRewards() const;
    /// For the menu's flying rewards.
    void CacheRewards() const;

    Shared<PersonalResult> _player;
    Shared<RewardEndGameStategy> _rewards;
    float _metresDriven;
    std::string _stageId;  ///< Labels the grants. Kept, since the next race may be selected before the reply.
    Shared<UpdateRaceResultRequest> _requestEndGame;
};

}  // namespace race
