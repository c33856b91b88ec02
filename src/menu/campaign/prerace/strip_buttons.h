#pragma once

#include <string>

#include "menu/layer.h"
#include "ui/layers/menu_place.h"
#include "ui/layers/play_match_layer_data.h"

namespace menu {

/// What is open, and what the player is about to do, as far as it decides which buttons the strip shows.
struct StripSituation {
    /// Of the screens that are open now. `data` is what the strip was opened with.
    static StripSituation Now(const PlayMatchLayerData& data);

    /// On the way to a race the player may change the car.
    bool IsBeforeRace() const {
        return Race != RaceAhead::None && (CurrentUpgrade || CurrentSatisfy) && !InTutorial && !FromQuest;
    }
    bool CanPlay() const { return IsBeforeRace() && Race == RaceAhead::Stage; }
    bool IsShowFindMatch() const { return IsBeforeRace() && Race == RaceAhead::Ranked; }
    bool IsInLobby() const { return IsBeforeRace() && Race == RaceAhead::Room; }
    bool CanEquip() const { return (FromMarket || FromGarage || FromLockedStage) && CurrentUpgrade; }

    std::string Report() const;

    RaceAhead Race = RaceAhead::None;  ///< None also for one that the player has not unlocked.
    bool FromLockedStage = false;      ///< The map shows the cars for those too.
    bool FromGarage = false;
    bool FromMarket = false;
    bool CurrentUpgrade = false;  ///< The car screen is on top.
    bool CurrentSatisfy = false;  ///< The popup that asks for more power is.
    bool InTutorial = false;
    bool FromQuest = false;
};

}  // namespace menu
