/*
 * Gathers the open screens and the race ahead into a set of flags, and prints such a set as text.
 * Now asks the layer manager, the menu place, the progress of the player and the data of the
 * strip; the rules in the struct then work on the flags alone. Report prints those flags and the
 * results of the rules, but looks up the root screen afresh, so that part shows the moment of the
 * call and not that of the snapshot.
 */
#include "menu/campaign/prerace/strip_buttons.h"

#include "menu/campaign/campaign_helper.h"
#include "menu/shared/locks/lock_tab.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"

namespace menu {

StripSituation StripSituation::Now(const PlayMatchLayerData& data) {
    const auto top = LayerManager::Instance()->GetLastStackLayerType();
    const auto place = MenuPlace::Now();
    // The state of the selected stage is asked for only when a stage is ahead, so a locked stage
    // does not count on the way to ranked play or a room.
    const bool isStageLocked = place.Race == RaceAhead::Stage &&
                               CampaignHelper::GetMatchState(UserData::SelectedStage()) == MatchState::Locked;
    // Ranked play depends on its tab and a stage on its own lock. A room has no lock here and
    // stays open.
    const bool isRaceOpen = place.Race == RaceAhead::Ranked ? LockTab::IsUnlocked(LockTab::Tab::PvP) : !isStageLocked;
    // A locked stage gives Race None with FromLockedStage set: IsBeforeRace is then false, while
    // CanEquip still holds as long as the car screen is on top.
    return {.Race = isRaceOpen ? place.Race : RaceAhead::None,
            .FromLockedStage = isStageLocked,
            .FromGarage = MenuPlace::Root().Screen == LayerType::GarageLayer,
            .FromMarket = place.Screen == LayerType::MarketLayer,
            .CurrentUpgrade = top.Contains(LayerType::UpgradeCarLayer),
            .CurrentSatisfy = top.Contains(LayerType::PopupSatisfyPowerLayer),
            .InTutorial = GarageTutorialData::Current().IsInTutorial,
            .FromQuest = data.LayerTypes.Contains(LayerType::DailyQuestLayer)};
}

std::string StripSituation::Report() const {
    // Race is None for ranked play that is still locked, so this is false then too.
    const bool isOnline = Race == RaceAhead::Ranked || Race == RaceAhead::Room;
    const struct {
        std::string_view Term;
        bool Value;
    } lines[] = {{"[Check isShowFindMatch] = ", IsShowFindMatch()},
                 {"    └─ isShowChangeCar                      : ", IsBeforeRace()},
                 {"        └─ fromCampaign                     : ", Race == RaceAhead::Stage},
                 {"            └─ rootStack != null            : ", MenuPlace::Root().Screen != LayerType::None},
                 {"            └─ rootStack.Contains(Campaign) : ",
                  MenuPlace::Root().Screen == LayerType::CampaignHorizontalLayer},
                 {"        └─ GameStatic.Network == PvP        : ", isOnline},
                 {"        └─ !fromMarket                      : ", !FromMarket},
                 {"            └─ showedLayer.Contains(Market) : ", FromMarket},
                 {"        └─ (currentUpgrade || currentSatisfy): ", CurrentUpgrade || CurrentSatisfy},
                 {"            └─ currentUpgrade               : ", CurrentUpgrade},
                 {"                └─ currentStack.Contains(Upgrade): ", CurrentUpgrade},
                 {"            └─ currentSatisfy               : ", CurrentSatisfy},
                 {"                └─ currentStack.Contains(Satisfy): ", CurrentSatisfy},
                 {"        └─ !GarageTutorialData.IsInTutorial : ", !InTutorial},
                 {"        └─ !fromQuest                       : ", !FromQuest},
                 {"            └─ _data.Contains(Quest)        : ", FromQuest},
                 {"\n    └─ GameStatic.Network == PvP            : ", isOnline},
                 {"    └─ PVPMenuLayer.SelectTab == Rank       : ", Race == RaceAhead::Ranked}};
    std::string report;
    // Each row brings its own line break in front, so the report starts on a new line of the log.
    // The row whose term begins with another break gets an empty line before it.
    for (const auto& [term, value] : lines) report += fmt::format("\n{}{}", term, value ? "True" : "False");
    return report;
}

}  // namespace menu
