#include "menu/garage/shop_link.h"

#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shop/open.h"

namespace menu {

DESCRIBE(ShopLink, FIELD(tab), METHOD(Open));

void ShopLink::Open() {
    if (!LockTab::TellIfLocked(LockTab::Tab::Shop)) ShowShopCashLayer({.TabType = tab});
}

}  // namespace menu
