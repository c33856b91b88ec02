/*
 * Opens and closes panels. `AutoDisableToggleObject` checks each new press against the selected
 * control, while `Menu_Panel` works out its full height once at the start and then animates
 * between that and 0 as its toggle changes.
 */
#include "spare/ui/toggles/drop_panels.h"

#include <algorithm>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"

namespace ui {

DESCRIBE(AutoDisableToggleObject, FIELD(validTrans), FIELD(hideTrans));
DESCRIBE_ENUM(MenuItemType, DailyGift, DailyQuest, Chat, Mail, Friend, Setting);
DESCRIBE(MenuItemSprite, FIELD(Type).Named("MenuItemType"), FIELD(Sprite));
DESCRIBE(Menu_Item, FIELD(_button), FIELD(_menuItemSprites));
DESCRIBE(Menu_Panel, FIELD(_listMenuItem), FIELD(_menuItemRectTransform), FIELD(_menuItemExtendRecttransform),
         FIELD(_extendToggle), FIELD(_verticalLayoutGroup));

namespace {

constexpr float MenuExtendSeconds = 1;

}  // namespace

void AutoDisableToggleObject::EachFrame() {
    if (!Input::PointerWentDown()) return;

    const auto selected = PointerRouter::Selected();
    if (selected && std::ranges::count(validTrans, selected) > 0) return;
    GetObject()->SetActive(false);
    // A press on some other control closes this object alone and leaves `hideTrans` as they are.
    if (selected) return;
    for (const auto& object : hideTrans) object->SetActive(false);
}

void Menu_Panel::WhenCreated() {
    // Set before subscribing, so that this does not start an animation.
    _extendToggle->SetIsOn(false);
    _extendToggle->OnValueChanged += Bind(this, &Menu_Panel::OnExtendToggleValueChanged);
}

void Menu_Panel::WhenStarted() {
    const float spacing = _verticalLayoutGroup->Spacing();
    const auto count = static_cast<float>(_listMenuItem.size());
    // The last item has no gap after it: three items of 80 with a spacing of 10 give 3 * 90 - 10 =
    // 260. An empty list would give -10, hence the floor of 0.
    _maxMainMenuExtendHeight = std::max(0.0f, count * (_menuItemRectTransform->Height() + spacing) - spacing);
    _menuItemExtendRecttransform->SetHeight(0);
}

void Menu_Panel::OnExtendToggleValueChanged(bool value) {
    // Otherwise a quick second press would leave two tweens writing the same height.
    _extending.Kill();
    _extending =
        Tweens::Resize(_menuItemExtendRecttransform, Along::Y, value ? _maxMainMenuExtendHeight : 0, MenuExtendSeconds)
            .With(Ease::OutQuint);
}

}  // namespace ui
