#pragma once

#include <optional>

#include "data/records/enums/economy_enums.h"
#include "data/records/values/reward_item.h"
#include "services/race/campaign_stage.h"

namespace services {

/// The screen that the menu opens with.
enum class OutGameLayer { CampaignLayer, GarageLayer, MainMenuLayer, LobbyRoomLayer, PVPRankLayer, PVPCustomLayer };
DESCRIBED_ENUM(OutGameLayer);

/// With what the player comes into the menu. Each race begins a new record and fills it; the menu goes by it when it
/// has loaded, and takes out what it has shown. It lasts for the run.
struct MenuEntry {
    /// The stage of a campaign race.
    struct RacedStage {
        CampaignStage Stage;
        int PlaceBefore = 0;  ///< The best place there before this race; 0 for none.
    };

    static MenuEntry& Current();

    /// Logs the change.
    void SetLayerToShowOnExit(OutGameLayer layer);
    /// How much of a currency the counters leave out.
    int HeldBack(data::CurrencyId currency) const;

    OutGameLayer LayerToShowOnExit = OutGameLayer::CampaignLayer;
    std::optional<RacedStage> Raced;            ///< Until the map has shown what the race has changed.
    List<Shared<RewardItem>> Rewards;           ///< Until they have flown to the counters.
    int RankScoreBefore = -1;                   ///< The rank menu counts up from it; negative when there is nothing to.
    bool IsReturningFromFirstTutorial = false;  ///< Until the car of that race has been shown.
    bool IsSkipTutorial = false;                ///< It was left early, which pays nothing.
};

}  // namespace services
