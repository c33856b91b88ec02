// The server knows of less money than the device, as after purchases on another one. Every screen then offers the rest,
// and shows what the player really has.

#include <sstream>

#include "data/records/shop/energy.h"
#include "net/store/changes.h"
#include "standin/game_server.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

class CheckoutJourney : public MenuJourney {
protected:
    /// On the server, while the device does not know of it.
    void GiveMoney(int each) {
        ChangeOnServer([=](standin::Account& account) { account.Player->Cash = account.Player->Gold = each; });
    }
};

TEST_F(CheckoutJourney, WhoeverTheServerTurnsAwayForLackOfMoneyIsOfferedTheRest) {
    constexpr int rich = 90'000;
    Begin({.Level = 30, .Cash = rich, .Gold = rich, .Cars = {202}, .Parts = 20, .Maps = 2}, [](auto& account) {
        account.Player->EnergyData->Amount = 3;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
        account.Player->ChangeNameTimes = 1;
    });
    const struct {
        const char* Way;
        std::string_view Button;
    } purchases[] = {
        {"open GarageLayer\ntap PackCarTab", "CashButton"},
        {"open ShopCashLayer", "OpenChestWithPrice"},
        {"open ShopCashLayer\ntap CashTab", "BuyButton"},
        {"open EnergyLayer", "BuyEnergyButton"},
        {"open PopupUpgradeWorkShop", "UpgradeGoldButton"},
        {"open PopupBuyMoreSellSlot", "BuyButton"},
        {"open ProfileChangeNameLayer", "GoldButton"},
        {"open UpgradeCarLayer\ntap UpgradeToggle", "UpgradeCarButton"},
        {"open UpgradeCarLayer\ntap CustomizeToggle\nseconds 1\ntap FinishCell", "CashButton"},
    };
    for (const auto& [way, button] : purchases) {
        SCOPED_TRACE(way);
        std::istringstream script(std::string(way) + "\nseconds 1");
        RunScript(Game, script, "way");
        GiveMoney(1);
        Go({button});
        Game.RunSeconds(1);
        EXPECT_TRUE(Driver::Visible("MissingText"));
        EXPECT_EQ(Player().Cash + Player().Gold, 2);
        ExpectAgreement(Game);

        LayerManager::Instance()->HideAllLayer(false);
        Game.RunSeconds(1);
        GiveMoney(rich);
        const auto refill = DataManagerStatic::CatchUpWithServer();
        Game.WaitUntil("the money", [&] { return refill.IsDone(); });
    }
}

}  // namespace
}  // namespace driver
