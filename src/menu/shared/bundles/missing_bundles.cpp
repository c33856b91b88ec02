/*
 * Gathers the bundle names of one car or of all configured cars, keeps those that are missing, and
 * offers their download. The two bool results point in opposite directions: OfferDownload returns
 * true when something is missing, CheckCarBundles when nothing is.
 */
#include "menu/shared/bundles/missing_bundles.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "menu/downloads/open.h"
#include "net/download/download_bundle_helper.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {

List<String> MissingBundlesOfAllCars(const List<String>& keys) {
    auto names = List<String>::New();
    for (const auto& car : ConfigData::GetCarList()) DownloadBundleHelper::AddCarBundleNames(names, car->Id);
    DownloadBundleHelper::AddBundleNames(names, keys);
    return DownloadBundleHelper::FilterMissingBundles(names);
}

List<String> MissingBundlesOfCar(int carId) {
    auto names = List<String>::New();
    DownloadBundleHelper::AddCarBundleNames(names, carId);
    return DownloadBundleHelper::FilterMissingBundles(names);
}

bool OfferDownload(const List<String>& missing, Action<> goOn, Action<> goWithout) {
    if (!DownloadBundleHelper::HasBundleMissing(missing)) return false;

    DownloadBundleHelper::ShowDownloadPopup(missing, std::move(goOn), {}, std::move(goWithout), false);
    return true;
}

// On true, `goOn` has not been used and the caller carries on by itself. On false the caller must
// stop: `goOn` may run later, after the download, but without a connection it is dropped and the
// player has to try again.
bool CheckCarBundles(int carId, Action<> goOn) {
    const auto missing = MissingBundlesOfCar(carId);
    if (missing.IsEmpty()) return true;

    if (NoInternetHelper::CheckNoInternet()) {
        ShowPopupNotify({.Content = UITextContent::GetI2("ui_garage_buycar_offline_noti"),
                         .OkAction = [] {},
                         .CancelAction = [] {}});
    } else {
        OfferDownload(missing, std::move(goOn));
    }
    return false;
}

}  // namespace menu
