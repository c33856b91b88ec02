#include "menu/campaign/power/popup_notify_car_tier.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "menu/campaign/power/power_advice.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "menu/tuning/open.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

constexpr int AboveTheBars = 50;  ///< They lie over the map, and below the next screen.

/// The player's cars of a model, as far as none is of a better quality.
List<Shared<CarData>> BestCopiesOf(int carId) {
    const auto copies = DataManagerStatic::CarDataOwnerList().Where([&](const auto& car) { return car->Id == carId; });
    if (copies.IsEmpty()) return copies;

    const auto best = (*std::ranges::max_element(copies, {}, &CarData::Quality))->Quality;
    return copies.Where([&](const auto& car) { return car->Quality == best; });
}

}  // namespace

DESCRIBE(PopupNotifyCarTier, FIELD(carTierItemSource), FIELD(_container), FIELD(_goGarageButton),
         FIELD(_goBluePrintButton), METHOD(Close), METHOD(GoToGarageItem), METHOD(GoToBluePrint));

void PopupNotifyCarTier::WhenEnabled() {
    Find<Canvas>()->SetSortingOrder(GetObject()->Parent()->FindInParents<Canvas>()->SortingOrder() + AboveTheBars);
    const auto required = ConfigData::GetCarIDRequiresByMapIndex(UserData::MapSelectedOnSectionIndex(),
                                                                 UserData::LevelSelectedOnSection());
    if (required.IsNull()) return;

    if (_monoPool.Holder().empty()) _monoPool = MonoPool<CarTierItem>(carTierItemSource, _container);
    _carConfig = nullptr;
    _instanceIDCarOwned = {};
    _monoPool.BeginSetup();
    for (const int id : required) {
        const auto design = ConfigData::GetCarById(id);
        if (!design) {
            Log::Error("Chua config car id:{}", id);
            continue;
        }
        if (!_carConfig) _carConfig = design;

        const auto copies = BestCopiesOf(id);
        String shown;
        if (!copies.IsEmpty()) {
            shown = (*std::ranges::max_element(copies, {}, &PowerAdvice::PowerOf))->InstanceID;
            if (_instanceIDCarOwned.IsNullOrEmpty()) _instanceIDCarOwned = copies.First()->InstanceID;
        }
        _monoPool.Get()->LoadCarTierData({.CarInstanceID = shown,
                                          .CarID = id,
                                          .CarSpritePath = IconKeys::OfCar(*design),
                                          .CarName = design->Name.Str(),
                                          .ClassName = TUtilitis::GetCategoryTxt(design->Category)});
    }
    _monoPool.EndSetup();
    const bool ownsOne = !_instanceIDCarOwned.IsNullOrEmpty();
    _goGarageButton->GetObject()->SetActive(ownsOne);
    _goBluePrintButton->GetObject()->SetActive(!ownsOne && _carConfig);
}

void PopupNotifyCarTier::Close() {
    GetObject()->SetActive(false);
}

void PopupNotifyCarTier::GoToGarageItem() {
    Close();
    ShowUpgradeCarLayer(
        {.CarInstanceId = _instanceIDCarOwned},
        {.LayerTypes = {LayerType::MainMenuLayer, LayerType::UpgradeCarLayer}, .CarInstanceId = _instanceIDCarOwned});
}

void PopupNotifyCarTier::GoToBluePrint() {
    ShowPopupBluePrintPreview(New<BlueprintDataObject>(_carConfig, DataManagerStatic::PlayerData()));
    Close();
}

}  // namespace menu
