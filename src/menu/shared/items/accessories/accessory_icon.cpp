#include "menu/shared/items/accessories/accessory_icon.h"

#include "common/loading/loading_helper.h"
#include "data/config/bundle_queries.h"
#include "data/display/icon_keys.h"
#include "net/download/download_bundle_helper.h"
#include "ui/icons/item_pictures.h"

namespace menu {

void ShowAccessoryIcon(Weak<Image> image, const Accessory& accessory, const String& carModel,
                       CancellationSource& latestLoad) {
    const auto key = IconKeys::OfAccessory(accessory);
    const auto missing = DownloadBundleHelper::FilterMissingBundles(ConfigData::GetBundleNames(carModel));
    if (missing.IsEmpty()) return ui::ShowLatest(image, key, latestLoad);

    latestLoad.Cancel();
    image->SetEnabled(true);
    LoadingHelper::LoadSpriteAsync(image, carModel, key, missing);
}

}  // namespace menu
