#include "menu/shared/bundles/missing_bundles.h"
#include "menu/showroom/open.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {

void GoToOwnShowRoom() {
    if (DataManagerStatic::PlayerData()) {
        GoToShowRoom(DataManagerStatic::AccountID());
    } else {
        NoInternetHelper::CheckNoInternet({}, {}, {}, true);
    }
}

void GoToShowRoom(String accountId) {
    const auto missing = MissingBundlesOfAllCars({"video", "Showroom"});
    if (OfferDownload(missing, [accountId] { GoToShowRoom(accountId); })) return;
    ShowRoomUtilities::OnGotoShowRoom(accountId, true);
}

Task<> ShowShowroomLayer(ShowroomLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(LayerType::ShowRoomLayer, ShowLayerType::Root), {}, std::move(onDone));
}

}  // namespace menu
