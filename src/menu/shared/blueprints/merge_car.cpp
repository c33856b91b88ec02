/*
 * Asks the server to merge a car's fragments and, only once the reply is accepted, tells the
 * listeners and then shows the reward popup.
 */
#include "menu/shared/blueprints/merge_car.h"

#include "menu/shared/events/car_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/rewards/open.h"
#include "net/store/garage/garage.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

Task<> MergeCarFragments(int carId) {
    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::MergeCarFragment(carId);
    if (!CheckAccepted(reply)) {
        Log::Warning("Không mở khóa được xe mới");
        co_return;
    }
    const auto car = reply->data->CarData;
    // Both events go out before the popup is awaited, so listeners do not wait for it.
    EventManager::OnMergeCarFragmentDone.Raise(car);
    EventManager::OnNotifyBlueprintChange.Raise();
    co_await ShowPopupCarRewardLayer(car, {}, {}, ShowLayerType::PopupFullScreen);
}

}  // namespace menu
