#include "menu/showroom/profile/showroom_car_profile_layer.h"

#include "engine/core/describe.h"
#include "menu/profile/open.h"
#include "menu/showroom/open.h"
#include "services/events/garage_car_events.h"
#include "services/events/showroom_events.h"

namespace menu {

DESCRIBE(ShowRoomCarProfileLayer, METHOD(OnLayerOpen), METHOD(OnLayerClose));

void ShowRoomCarProfileLayer::ShowStand(bool isOn) {
    EventManager::ActiveGaraCarContainer.Raise(isOn);
    ShowRoomEventManager::ActiveCharacterCamera.CallIfSet(!isOn);
}

Task<> ShowShowRoomCarProfileLayer(Shared<CarDetailData> carDetailData, Action<> onDone) {
    return ShowProfileCarDetailLayer(std::move(carDetailData), std::move(onDone), LayerType::ShowRoomCarProfileLayer);
}

}  // namespace menu
