#include "spare/menu/shell/bars/topbar_buttons.h"

#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"

namespace menu {

DESCRIBE(TopbarUIControll, FIELD(ShowEnergy).Optional(), FIELD(CashShopCash).Optional(),
         FIELD(GoldShopCash).Optional());

void TopbarUIControll::WhenCreated() {
    EventManager::GetTopBarLayer.Set(Bind(this, [this] { return Weak(this); }));
    const auto press = [](const Weak<Button>& button, TopBarButtonType type) {
        if (button) button->OnClick += [type] { EventManager::InvokeButtonActionByType.Raise(type); };
    };
    press(ShowEnergy, TopBarButtonType::Energy);
    press(CashShopCash, TopBarButtonType::Cash);
    press(GoldShopCash, TopBarButtonType::Gold);
}

void TopbarUIControll::WhenDestroyed() {
    EventManager::GetTopBarLayer.Clear();
}

}  // namespace menu
