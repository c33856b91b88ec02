#pragma once

#include "data/records/cars/car_data.h"
#include "ui/icons/icon_tables.h"

// How each quality and tier is framed and coloured. What a table lacks has a blank entry.
namespace ui {

struct CarQualityDisplayData {
    DESCRIBED(CarQualityDisplayData);

    Quality quality = Quality::None;
    Weak<Sprite> backGround;
    Color ColorPrice = Colors::Clear;
    Weak<Sprite> backGround_collection;
    Color ColorText_collection = Colors::Clear;
};

/// The game's is the asset `CarQualityDisplaySO`.
class CarQualityDisplaySO : public Asset {
public:
    DESCRIBED(CarQualityDisplaySO);

    CarQualityDisplayData GetQualityDisplay(Quality quality) const {
        return EntryOrBlank(carQualityDisplayData, &CarQualityDisplayData::quality, quality);
    }
    Color GetColor(Quality quality) const { return GetQualityDisplay(quality).ColorPrice; }

private:
    std::vector<CarQualityDisplayData> carQualityDisplayData;
};

struct CarTierDisplayData {
    DESCRIBED(CarTierDisplayData);

    int tierId = 0;
    Weak<Sprite> backGround;
    Color colorPrice = Colors::Clear;
};

/// The game's is the asset `CarTierDisplaySO`.
class CarTierDisplaySO : public Asset {
public:
    DESCRIBED(CarTierDisplaySO);

    CarTierDisplayData GetQualityDisplay(int tierId) const {
        return EntryOrBlank(carTierDisplayData, &CarTierDisplayData::tierId, tierId);
    }

private:
    std::vector<CarTierDisplayData> carTierDisplayData;
};

struct AccessoryQualityDisplayData {
    DESCRIBED(AccessoryQualityDisplayData);

    Quality quality = Quality::None;
    Weak<Sprite> backGround;
    Weak<Sprite> subBackGround;
    Weak<Sprite> textBackGround;
    Color ColorPrice = Colors::Clear;
};

/// The game's is the asset `AccessoryQualityDisplaySO`.
class AccessoryQualityDisplaySO : public Asset {
public:
    DESCRIBED(AccessoryQualityDisplaySO);

    AccessoryQualityDisplayData GetQualityDisplay(Quality quality) const {
        return EntryOrBlank(accessoryQualityDisplayData, &AccessoryQualityDisplayData::quality, quality);
    }
    Color GetColor(Quality quality) const { return GetQualityDisplay(quality).ColorPrice; }

private:
    std::vector<AccessoryQualityDisplayData> accessoryQualityDisplayData;
};

}  // namespace ui

namespace data::QuorUtils {

Weak<Sprite> GetCarQualityBG(Weak<ui::CarQualityDisplaySO> table, const Shared<CarData>& car);
// These go by the design's quality, and throw without a design.
Weak<Sprite> GetAccessoryQualityBG(Weak<ui::AccessoryQualityDisplaySO> table, const Shared<AccessoryData>& accessory);
Weak<Sprite> GetAccessoryQualityTextBG(Weak<ui::AccessoryQualityDisplaySO> table,
                                       const Shared<AccessoryData>& accessory);

}  // namespace data::QuorUtils
