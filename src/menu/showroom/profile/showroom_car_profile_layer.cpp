#include "menu/showroom/profile/showroom_car_profile_layer.h"

#include "data/display/profile_views.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "menu/profile/open.h"
#include "menu/showroom/accessories/accessory_selection.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"
#include "menu/stand/events.h"
#include "net/store/garage/accessories.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

List<Shared<AccessoryData>> PartsOf(const CarDetailData& detail) {
    if (!detail.IsPlayerProfile) return detail.Accessories;
    auto parts = List<Shared<AccessoryData>>::New();
    for (const auto& [type, part] : DataManagerStatic::GetAccessoryDataEquipByCar(detail.carData->InstanceID))
        parts.Add(part);
    return parts;
}

}  // namespace

DESCRIBE(ShowRoomCarProfileLayer, FIELD(ScreenOrientationUIList), FIELD(_safe), METHOD(OnLayerOpen),
         METHOD(OnLayerClose));

void ShowRoomCarProfileLayer::WhenCreated() {
    for (auto& element : ScreenOrientationUIList) element.RememberPortrait();
    Screen::OnResized() += Bind(this, &ShowRoomCarProfileLayer::FollowScreen);
}

void ShowRoomCarProfileLayer::OnLayerOpen() {
    FollowScreen();
    ShowStand(true);
}

void ShowRoomCarProfileLayer::FollowScreen() {
    const bool isUpright = Screen::Height() >= Screen::Width();
    for (const auto& element : ScreenOrientationUIList) element.Place(isUpright);
    _safe->SetWide(!isUpright);
}

void ShowRoomCarProfileLayer::ShowStand(bool isOn) {
    EventManager::ActiveGaraCarContainer.Raise(isOn);
    ShowRoomEventManager::ActiveCharacterCamera.CallIfSet(!isOn);
}

Task<> ShowShowRoomCarProfileLayer(Shared<CarDetailData> carDetailData, Action<> onDone) {
    const auto showParts = [carDetailData, onDone] {
        const auto layer = LayerManager::Instance()->GetLayer(LayerType::ShowRoomCarProfileLayer);
        layer->FindInChildren<ShowRoomCarAccessories>()->SetupData(PartsOf(*carDetailData));
        onDone();
    };
    return ShowProfileCarDetailLayer(carDetailData, showParts, LayerType::ShowRoomCarProfileLayer);
}

}  // namespace menu
