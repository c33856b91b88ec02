#pragma once

#include "data/records/race/race_result.h"
#include "data/records/rank/rank_config.h"
#include "net/http/api_call.h"
#include "race/results/result_records.h"

namespace race {

/// Makes one finished race count. It notes the race as it is made.
class RaceResultReport : public Tracked {
public:
    RaceResultReport(Shared<PersonalResult> player, float metresDriven);

    /// For a ranked race in which others are still on their way: should the game end now, it counts like this.
    void KeepForNextStart() const;
    /// Pays the race and puts it on its way to the server. It is the player's when this returns, whatever comes then.
    void SendResultRequestToServer();
    /// Claims what the advert adds. Only a campaign race has such a bonus, and only the server grants it.
    Task<> SendWatchAdsRequestToServer();

    /// The rank to which a ranked race has lifted the player, if it has.
    Shared<RankTypeConverter> rankTypeConverter;

private:
    void SendResultRequestToServer_PvE();
    void SendResultRequestToServer_PvP();
    Shared<UpdateRaceResultRequestPvP> RankedRequest() const;
    Shared<RaceInfo> GetRaceInfo(float metresDriven) const;
    void TakeRewards();

    Shared<PersonalResult> _player;
    bool _isPvP;
    bool _isRanked;
    CampaignModeType _campaignMode;
    std::string _stageId;  ///< Labels the grants.
    Shared<RaceInfo> _race;
    Shared<UpdateRaceResultRequest> _requestEndGame;
    ApiCall<> _answer;
    List<Shared<RewardItem>> _rewards;
};

}  // namespace race
