/*
 * Opens the reward popups with sample rewards, most of them written out in the table. NewCar makes
 * the car that three of the popups present, so they show the same design and quality. The
 * accessory popup is the exception, as it takes its part from the player's own data.
 */
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/rules/cars/new_car.h"
#include "menu/shared/rewards/open.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

// Each call makes a separate object, but with the same fixed InstanceID. Quality is set after
// generation and replaces whatever the generator chose.
Shared<CarData> NewCar() {
    const auto car = CarHelper::GenerateCarDataByCarID(303);
    car->Quality = Quality::Legendary;
    car->InstanceID = "presented";
    return car;
}

void ShowRewards() {
    // The car's entry repeats design 303 and the id "presented", which have to match what NewCar
    // returns. The other entries cover two currencies, energy, experience and blueprints.
    PopupReward::Show(
        {.rewardItems = {RewardItem::Granted(RewardType::Currency, 1, 1'250),
                         RewardItem::Granted(RewardType::Currency, 2, 48'000),
                         RewardItem::Granted(RewardType::Car, 303, 1, "presented", NewCar(), {}, 4),
                         RewardItem::Granted(RewardType::Energy, 1, 5), RewardItem::Granted(RewardType::Exp, 1, 300),
                         RewardItem::Granted(RewardType::Blueprint, 202, 12, {}, {}, {}, 3)}});
}

// The accessory entry calls First, so the player must own at least one accessory when it runs.
const ScreenSet rewardScreens{
    {LayerType::PopupRewardLayer, ShowRewards},
    {LayerType::PopupCarRewardLayer, [] { ShowPopupCarRewardLayerInShop(NewCar(), {}); }, "OkButton"},
    {LayerType::PopupPackDetailCar, [] { ShowPopupPackDetailCar({.CarData = NewCar()}); }},
    {LayerType::PopupPackDetailAccessory,
     [] { ShowPopupPackDetailAccessory({.AccessoryData = DataManagerStatic::PlayerData()->AccessoryDatas.First()}); }},
    {LayerType::PopupPackDetailReward,
     [] { ShowPopupPackDetailReward({.RewardItem = RewardItem::Granted(RewardType::Currency, 1, 500)}); }},
    {LayerType::PopupRewardTutorialLayer, [] { ShowPopupRewardTutorial({.ExtraCash = 500}); }},
    {LayerType::PopupPossibleCarLayer, [] { ShowPopupPossibleCar({{101, 102, 201, 203, 301, 302, 303}}); }},
    {LayerType::PopupLocatorLayer,
     [] { ShowPopupLocator({LayerType::CampaignHorizontalLayer, LayerType::GarageLayer, LayerType::MarketLayer}); }},
};

}  // namespace
}  // namespace driver
