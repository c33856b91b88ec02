#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/text/text.h"
#include "engine/render/sprite.h"
#include "ui/rewards/reward_item_view.h"

// The cards for what goes to the garage. Each `Setup` ignores an absent record.
namespace ui {

/// The card for what a car wears. It lies beside the tables of decals and paints, as `race::RewardItemOther`.
class IRewardItemOther {
public:
    virtual void Setup(Shared<data::RewardItem> reward) = 0;

    Shared<data::RewardItem> RewardItem;

protected:
    ~IRewardItemOther() = default;
};

struct QualityBg {
    DESCRIBED(QualityBg);

    data::Quality Quality = data::Quality::None;
    Weak<engine::Sprite> Sprite;
};
using AccessoryQualityBg = QualityBg;
using CarQualityBg = QualityBg;

class RewardItemAccessory : public RewardItemView {
public:
    DESCRIBED(RewardItemAccessory);
    RewardItemAccessory() : RewardItemView(0) {}

    void Setup(Shared<data::AccessoryData> accessory);
    void TriggerEffect() override { FlyToGarage(RewardType::Accessory, AccessoryData->itemId); }

    Shared<data::AccessoryData> AccessoryData;

private:
    Weak<Image> iconAccessory;
    Weak<Image> background;
    Weak<Image> carIcon;
    Weak<Text> nameText;  ///< Optional.
    std::vector<AccessoryQualityBg> accessoryQualityBackgrounds;
};

class RewardItemBlueprint : public RewardItemView {
public:
    DESCRIBED(RewardItemBlueprint);
    RewardItemBlueprint() : RewardItemView(0) {}

    void Setup(Shared<data::CarBlueprint> blueprint);
    void TriggerEffect() override { FlyToGarage(RewardType::Blueprint, CarBlueprint->CarId); }

    Shared<data::CarBlueprint> CarBlueprint;

private:
    Weak<Image> iconCar;
    Weak<Text> carName;  ///< Optional.
    Weak<Text> amount;
};

class RewardItemCar : public RewardItemView {
public:
    DESCRIBED(RewardItemCar);
    RewardItemCar() : RewardItemView(BlurLinger) {}

    void Setup(Shared<data::CarData> carData);
    void TriggerEffect() override { FlyToGarage(RewardType::Car, CarData->Id); }

    Shared<data::CarData> CarData;

private:
    Weak<Text> carNameText;     ///< The car's type.
    Weak<Text> carSubNameText;  ///< Its name.
    Weak<Image> carIconImage;
    Weak<Image> backgroundImage;
    std::vector<CarQualityBg> carQualityBackgrounds;
};

}  // namespace ui
