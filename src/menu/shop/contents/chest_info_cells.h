#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "menu/shop/contents/chest_info_data.h"
#include "ui/dynamic_list/element.h"
#include "ui/icons/icon_tables.h"

// The cells of a chest's contents.
namespace menu {

/// The odds of each quality in a section.
class InfoChestRate : public Component, public IDataLoader {
public:
    DESCRIBED(InfoChestRate);

    void LoadData(const std::any& data) override;

private:
    void SetChestRate(const ChestTabRateData& data);

    // A quality that the chest lacks has no text.
    Weak<Text> _commonText;
    Weak<Text> _rareText;
    Weak<Text> _epicText;
    Weak<Text> _legendaryText;
};

class ChestInfoCarItem : public Component, public IDataLoader {
public:
    DESCRIBED(ChestInfoCarItem);

    void LoadData(const std::any& data) override;

private:
    Weak<CarInfoItem> carInfoItem;
    Weak<Text> carRate;
};

class ChestInfoBluePrintItem : public Component, public IDataLoader {
public:
    DESCRIBED(ChestInfoBluePrintItem);

    void LoadData(const std::any& data) override;

private:
    Weak<CarInfoItem> carInfoItem;
    Weak<Text> carRate;
    Weak<Text> amountTxt;
};

/// A kind of accessory. A tap lists the cars that it may be for.
class ChestInfoAccessoryItem : public Component, public IDataLoader {
public:
    DESCRIBED(ChestInfoAccessoryItem);

    void LoadData(const std::any& data) override;
    void OnShowPopupPossibleCar();

private:
    Weak<AccessoryIconDefaultSO> accessoryIconDefaultSO;
    Weak<Text> accessoryName;
    Weak<Image> accessoryIcon;
    Weak<Text> accessoryRate;

    List<int> _possibleCars;
};

/// Claims the gift of the day, a `Shared<ChestItem>`.
class ButtonRewardDailyGift : public Component, public IDataLoader {
public:
    DESCRIBED(ButtonRewardDailyGift);

    void LoadData(const std::any& data) override;
    void OnClaimDailyChest();

private:
    Weak<Button> claimButton;
    Shared<ChestItem> _chestItem;
};

}  // namespace menu
