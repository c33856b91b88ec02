#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/energy.h"
#include "net/store/player.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/layer_manager.h"

namespace menu {

/// The game's own bars, over stand-ins for the screens that they lead to.
class ShellTest : public test::WithRoot<test::GuiTest, RootLayer::Menu> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        std::string screens;
        for (const auto& screen : StandIns)
            screens += fmt::format(
                "Prefabs/Layers/{0}: {{use: ui/Layer, LayerBase: {{}}, children: {{name: {0}Mark, "
                "anchor: center, size: 200, box: $slate}}}}\n",
                screen);
        AddTemplates(screens);
        DataManagerStatic::SetPlayerData(
            New<PlayerData>({.NickName = "Tess",
                             .Level = 30,
                             .Gold = 1'000,
                             .Cash = 20'000,
                             .EnergyData = New<EnergyData>({.Amount = 30, .MaxEnergy = 30}),
                             .CampaignProcess = {New<MapProcessData>()},
                             .AccountId = "me"}));
        LoadObjects("[{NotificationSystem: {}}, {use: ui/LayerHost}]");
    }

    /// The screens that are only marked by a box. Change the list before `SetUp`.
    std::vector<std::string> StandIns{"MainPvPLayer",  "CampaignHorizontalLayer", "GarageLayer",       "ShopCashLayer",
                                      "WorkShopLayer", "PlayMatchLayer",          "RewardEndGameLayer"};

    void Settle(Task<> show = {}) {
        Await(show);
        RunSeconds(0.6);
    }
    void TapAndWait(std::string_view name) {
        Tap(name);
        Settle();
    }
    void TapText(std::string_view text) {
        Tap(ScreenReader::PressPoint(ScreenReader::FindText(text)).value());
        Settle();
    }
    static bool ShowsText(std::string_view text) { return static_cast<bool>(ScreenReader::FindText(text)); }
    /// The screen on top.
    static LayerType Screen() { return LayerManager::Instance()->GetLastStackLayerType().First(); }
};

}  // namespace menu
