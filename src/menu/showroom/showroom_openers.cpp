#include "menu/shared/bundles/missing_bundles.h"
#include "menu/showroom/open.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {

void GoToOwnShowRoom() {
    if (OfferDownload(MissingBundlesOfAllCars({"video", "Showroom"}), &GoToOwnShowRoom)) return;

    if (DataManagerStatic::PlayerData()) {
        ShowRoomUtilities::OnGotoShowRoom(DataManagerStatic::AccountID(), true);
    } else {
        NoInternetHelper::CheckNoInternet({}, {}, {}, true);
    }
}

Task<> ShowShowroomLayer(ShowroomLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(LayerType::ShowRoomLayer, ShowLayerType::Root), {}, std::move(onDone));
}

}  // namespace menu
