#include "menu/campaign/prerace/strip_buttons.h"

#include "services/cache/garage_tutorial_data.h"
#include "services/multiplayer/pvp_selection.h"
#include "services/race/game_static.h"
#include "ui/layers/layer_manager.h"

namespace menu {

StripSituation StripSituation::Now(const PlayMatchLayerData& data) {
    const auto manager = LayerManager::Instance();
    const auto stack = manager->GetShowedLayerStack();
    const auto root = stack.Find([](const auto& entry) { return entry->ShowType == ShowLayerType::Root; });
    const auto rootHas = [&](LayerType layer) { return root && root->LayerTypes.Contains(layer); };
    const auto top = manager->GetLastStackLayerType();
    const auto tab = PvPSelection::SelectTab();
    return {.HasRootStack = !!root,
            .FromCampaign = rootHas(LayerType::CampaignHorizontalLayer),
            .FromGarage = rootHas(LayerType::GarageLayer),
            .FromMarket = manager->GetShowingLayerType().Contains(LayerType::MarketLayer),
            .CurrentUpgrade = top.Contains(LayerType::UpgradeCarLayer),
            .CurrentSatisfy = top.Contains(LayerType::PopupSatisfyPowerLayer),
            .InTutorial = GarageTutorialData::Current().IsInTutorial,
            .FromQuest = data.LayerTypes.Contains(LayerType::DailyQuestLayer),
            .IsPvP = GameStatic::Network() == GameMode::PvP,
            .IsRankTab = tab == PVPSection::Rank,
            .IsLobbyTab = tab == PVPSection::Lobby};
}

std::string StripSituation::Report() const {
    const struct {
        std::string_view Term;
        bool Value;
    } lines[] = {{"[Check isShowFindMatch] = ", IsShowFindMatch()},
                 {"    └─ isShowChangeCar                      : ", IsBeforeRace()},
                 {"        └─ fromCampaign                     : ", FromCampaign},
                 {"            └─ rootStack != null            : ", HasRootStack},
                 {"            └─ rootStack.Contains(Campaign) : ", FromCampaign},
                 {"        └─ GameStatic.Network == PvP        : ", IsPvP},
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
                 {"\n    └─ GameStatic.Network == PvP            : ", IsPvP},
                 {"    └─ PVPMenuLayer.SelectTab == Rank       : ", IsRankTab}};
    std::string report;
    for (const auto& [term, value] : lines) report += fmt::format("\n{}{}", term, value ? "True" : "False");
    return report;
}

}  // namespace menu
