#include "menu/shared/bundles/missing_bundles.h"

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "menu/downloads/open.h"
#include "net/download/download_bundle_helper.h"

namespace menu {

List<String> MissingBundlesOfAllCars(const List<String>& keys) {
    auto names = List<String>::New();
    for (const auto& car : ConfigData::GetCarList()) DownloadBundleHelper::AddCarBundleNames(names, car->Id);
    DownloadBundleHelper::AddBundleNames(names, keys);
    return DownloadBundleHelper::FilterMissingBundles(names);
}

bool OfferDownload(const List<String>& missing, Action<> goOn) {
    if (!DownloadBundleHelper::HasBundleMissing(missing)) return false;

    DownloadBundleHelper::ShowDownloadPopup(missing, std::move(goOn), {}, {}, false);
    return true;
}

}  // namespace menu
