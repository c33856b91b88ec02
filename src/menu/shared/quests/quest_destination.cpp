#include "menu/shared/quests/quest_destination.h"

#include "data/records/cars/car_data.h"
#include "menu/campaign/open.h"
#include "menu/chat/open.h"
#include "menu/garage/open.h"
#include "menu/market/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/items/car_screen_state.h"
#include "menu/shared/rewards/open.h"
#include "menu/shop/open.h"
#include "menu/showroom/open.h"
#include "menu/tuning/open.h"
#include "menu/workshop/open.h"
#include "net/store/garage/cars.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

bool IsNonLinear(QuestKeyType type) {
    return type == QuestKeyType::WinNonLinearMode || type == QuestKeyType::OpenChestNonLinear;
}

Task<> ShowCampaign(CampaignModeType mode) {
    return ShowCampaignHorizontalLayer([mode] { EventManager::LoadMapItemByModeType.Raise(mode); });
}

/// The screens that open there lead back to the quests.
void UpgradeEquippedCar() {
    const auto car = DataManagerStatic::CarDataEquip();
    if (!car || !CheckCarBundles(car->Id, &UpgradeEquippedCar)) return;
    ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID},
                        {.LayerTypes = {LayerType::DailyQuestLayer}, .CarInstanceId = car->InstanceID});
}

}  // namespace

QuestDestination QuestDestination::Of(QuestKeyType type) {
    using enum QuestKeyType;
    switch (type) {
        case FinishRace:
        case WinNormalMode:
        case WinNonLinearMode:
        case UseItemRandom:
        case UseNitro:
        case OpenChestNonLinear:
        case UseItem: return {{LayerType::CampaignHorizontalLayer}};
        case CarDecoration: return {{LayerType::GarageLayer}, LockTab::Tab::Garage};
        case UpgradeAccessory: return {{LayerType::WorkShopLayer}, LockTab::Tab::Workshop};
        case UpgradeCar: return {{LayerType::UpgradeCarLayer}};
        case CarDisplayShowroom: return {{LayerType::ShowRoomLayer}, LockTab::Tab::Showroom};
        case MarketTransaction: return {{LayerType::MarketLayer}, LockTab::Tab::Market};
        case OpenChestFreeShop:
        case WatchAdsReward:
        case OpenChest: return {{LayerType::ShopCashLayer}, LockTab::Tab::Chest};
        case BuyEnergy: return {{LayerType::EnergyLayer}};
        case SendMessageChat: return {{LayerType::ChatLayer}, LockTab::Tab::Chat};
        case Login:
        case None: break;
    }
    return {};
}

void GoToQuestDestination(QuestKeyType type) {
    const auto place = QuestDestination::Of(type);
    if (place.Tab && LockTab::TellIfLocked(*place.Tab)) return;
    if (place.Screens.Count() > 1) {
        ShowPopupLocator(place.Screens);
        return;
    }
    switch (place.Screens.FirstOrDefault()) {
        case LayerType::CampaignHorizontalLayer:
            ShowCampaign(IsNonLinear(type) ? CampaignModeType::NonLinear : CampaignModeType::Normal);
            break;
        case LayerType::GarageLayer: ShowGarageSelectLayer(); break;
        case LayerType::ShopCashLayer: ShowShopCashLayer(); break;
        case LayerType::WorkShopLayer: ShowWorkShopLayer(); break;
        case LayerType::MarketLayer: ShowMarketLayer(); break;
        case LayerType::EnergyLayer: ShowEnergyLayer(); break;
        case LayerType::ChatLayer:
            CloseTopLayer();
            ShowChatLayer();
            break;
        case LayerType::UpgradeCarLayer: UpgradeEquippedCar(); break;
        case LayerType::ShowRoomLayer: GoToOwnShowRoom(); break;
        default: break;
    }
}

}  // namespace menu
