#include "menu/shop/offers/button_show_shop_cash.h"

#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shop/open.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE(ButtonShowShopCash, FIELD(ShopType), FIELD(isWithBack), FIELD(LayerTracking), METHOD(OnMoreButtonClick));

void ButtonShowShopCash::LoadData(const std::any&) {
    GetObject()->SetActive(true);
    GetObject()->SetAsLastSibling();
}

void ButtonShowShopCash::OnMoreButtonClick() {
    if (LayerTracking == LayerType::WorkShopLayer)
        FirebaseManager::FirebaseUITrackingLog("ui_workshop", "ui_workshop_getmore");
    if (ShopType == ShopCashTabType::CHEST && LockTab::TellIfLocked(LockTab::Tab::Chest)) return;

    if (isWithBack) {
        ShowShopCashWithBackLayer({ShopType}, {.LayerTypeAdds = {LayerType::ShopCashLayer}});
    } else {
        ShowShopCashLayer({ShopType});
    }
}

}  // namespace menu
