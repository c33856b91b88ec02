#pragma once

#include <string>

#include "menu/layer.h"
#include "ui/layers/play_match_layer_data.h"

namespace menu {

/// What is open, and what the player is about to do, as far as it decides which buttons the strip shows.
struct StripSituation {
    /// Of the screens that are open now. `data` is what the strip was opened with.
    static StripSituation Now(const PlayMatchLayerData& data);

    /// On the way to a race the player may change the car.
    bool IsBeforeRace() const {
        return (FromCampaign || IsPvP) && !FromMarket && (CurrentUpgrade || CurrentSatisfy) && !InTutorial &&
               !FromQuest;
    }
    bool CanPlay() const { return IsBeforeRace() && !IsPvP; }
    bool IsShowFindMatch() const { return IsBeforeRace() && IsPvP && IsRankTab; }
    bool IsInLobby() const { return IsBeforeRace() && IsPvP && IsLobbyTab; }
    bool CanEquip() const { return (FromMarket || FromGarage) && CurrentUpgrade; }

    std::string Report() const;

    bool HasRootStack = false;
    bool FromCampaign = false;
    bool FromGarage = false;
    bool FromMarket = false;
    bool CurrentUpgrade = false;  ///< The car screen is on top.
    bool CurrentSatisfy = false;  ///< The popup that asks for more power is.
    bool InTutorial = false;
    bool FromQuest = false;
    bool IsPvP = false;
    bool IsRankTab = false;
    bool IsLobbyTab = false;
};

}  // namespace menu
