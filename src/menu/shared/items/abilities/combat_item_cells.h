#pragma once

#include "data/records/cars/car_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/icon_tables.h"

// The cells that show a combat item with its level.
namespace menu {

/// "7/10".
class CombatItemElement : public Component {
public:
    DESCRIBED(CombatItemElement);

    void SetupData(Shared<CombatItemLevel> combatItemLevel);
    void SetTextColor(Color color) { levelTxt->SetColor(color); }

    Color TextDefaultColor = Colors::White;
    Shared<CombatItemLevel> Data;

protected:
    void ShowLevel(int level, Color color);
    void ShowIcon();

private:
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> iconImg;
    Weak<Text> levelTxt;
};

/// One that can be tapped, and that shows a change of its level in green or red.
class UpgradeCombatItemElement : public CombatItemElement {
public:
    DESCRIBED(UpgradeCombatItemElement);

    void SetupData(Shared<CombatItemLevel> combatItemLevel, int levelAdd, Action<> clickAction);
    /// Colours the level against another car's.
    void SetComparedResult(int comparedLevel, Color betterColor, Color worstColor, Color equalColor);
    Weak<Image> BgImage() const { return bgImage; }

private:
    void WhenCreated() override;

    Weak<Button> mainButton;
    Weak<Image> bgImage;
    Action<> _clickAction;
};

/// One of a fixed row of items. It is green at its highest level.
class CarCombatItem : public Component {
public:
    DESCRIBED(CarCombatItem);

    struct Progress {
        int Current = 0;
        int Maximum = 0;
    };
    virtual void LoadLevelItem(Progress level);
    data::CombatItemType CombatItemType() const { return combatItemType; }

private:
    void WhenCreated() override;

    data::CombatItemType combatItemType = data::CombatItemType::Rocket;
    Weak<Image> _icon;
    Weak<Text> _levelText;
    Weak<CombatItemIconSO> combatItemIconSOData;
};

/// It lights up while the car has the item.
class CarCombatItemLevelExtend : public CarCombatItem {
public:
    DESCRIBED(CarCombatItemLevelExtend);

    void LoadLevelItem(Progress level) override;
    void LoadToggleValue(bool isOn) { _toggle->SetIsOn(isOn); }
    void LoadNoneData() { LoadToggleValue(false); }

private:
    Weak<Toggle> _toggle;
};

}  // namespace menu
