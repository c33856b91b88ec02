#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_group.h"
#include "ui/layer.h"

namespace ui {

/// Hides its panel when the player presses anywhere but on some controls.
class AutoDisableToggleObject : public Component {
public:
    DESCRIBED(AutoDisableToggleObject);

private:
    void EachFrame() override;

    std::vector<Weak<SceneObject>> validTrans;  ///< The controls that keep it open.
    std::vector<Weak<SceneObject>> hideTrans;   ///< Hidden too when the press was on no control at all.
};

enum class MenuItemType { DailyGift, DailyQuest, Chat, Mail, Friend, Setting };
DESCRIBED_ENUM(MenuItemType);

struct MenuItemSprite {
    DESCRIBED(MenuItemSprite);

    MenuItemType Type = MenuItemType::DailyGift;
    Weak<Image> Sprite;
};

/// One button of a `Menu_Panel`.
class Menu_Item : public Component {
public:
    DESCRIBED(Menu_Item);

    Weak<Button> GetButton() const { return _button; }

private:
    Weak<Button> _button;
    std::vector<MenuItemSprite> _menuItemSprites;
};

/// A column of buttons that a toggle unrolls.
class Menu_Panel : public Component {
public:
    DESCRIBED(Menu_Panel);

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void OnExtendToggleValueChanged(bool value);

    std::vector<Weak<Menu_Item>> _listMenuItem;
    Weak<RectTransform> _menuItemRectTransform;  ///< Every item is as high as this.
    Weak<RectTransform> _menuItemExtendRecttransform;
    Weak<Toggle> _extendToggle;
    Weak<ColumnLayout> _verticalLayoutGroup;

    float _maxMainMenuExtendHeight = 0;
    Tween _extending;
};

}  // namespace ui
