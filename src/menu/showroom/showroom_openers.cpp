#include "menu/shared/bundles/missing_bundles.h"
#include "menu/showroom/open.h"
#include "net/store/player.h"
#include "ui/popups/no_internet.h"

namespace menu {

void GoToOwnShowRoom() {
    if (OfferDownload(MissingBundlesOfAllCars({"video", "Showroom"}), &GoToOwnShowRoom)) return;

    if (DataManagerStatic::PlayerData()) {
        ShowRoomUtilities::OnGotoShowRoom.CallIfSet(DataManagerStatic::AccountID(), true);
    } else {
        NoInternetHelper::CheckNoInternet({}, {}, {}, true);
    }
}

}  // namespace menu
