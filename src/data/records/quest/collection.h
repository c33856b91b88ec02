#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct AccessoryCollectionReward;
struct AccessoryData;
struct CarCollectionReward;
struct CarData;
struct RewardItem;

/// A car model that the player has collected in one quality. Those two are its identity.
struct CarCollectedData {
    DESCRIBED(CarCollectedData);

    /// A newly collected entry for the car.
    static Shared<CarCollectedData> From(const CarData& car);
    Shared<CarCollectedData> Clone() const { return New<CarCollectedData>(*this); }
    bool operator==(const CarCollectedData& other) const { return Id == other.Id && Quality == other.Quality; }
    bool operator==(const CarData& car) const;

    int Id{};
    data::Quality Quality{};
    bool IsNewlyCollected{};  ///< Until the player has seen it.
};

/// An accessory that the player has collected. Its id alone is its identity.
struct AccessoryCollectedData {
    DESCRIBED(AccessoryCollectedData);

    /// A newly collected entry for the accessory.
    static Shared<AccessoryCollectedData> From(const AccessoryData& accessory);
    Shared<AccessoryCollectedData> Clone() const { return New<AccessoryCollectedData>(*this); }
    bool operator==(const AccessoryCollectedData& other) const { return Id == other.Id; }
    bool operator==(const AccessoryData& accessory) const;

    int Id{};                 ///< The item id.
    bool IsNewlyCollected{};  ///< Until the player has seen it.
    data::Quality Quality{};
};

/// Everything that the player has ever collected.
struct CollectionData {
    DESCRIBED(CollectionData);

    List<Shared<CarCollectedData>> CarsCollected{};
    List<Shared<AccessoryCollectedData>> AccessoriesCollected{};
};

/// The rewards for collecting.
struct CollectionConfig {
    DESCRIBED(CollectionConfig);

    List<Shared<CarCollectionReward>> CarCollectionRewards{};
    List<Shared<AccessoryCollectionReward>> AccessoryCollectionRewards{};
};

/// The reward for collecting any car of a quality; `CarId` plays no part.
struct CarCollectionReward {
    DESCRIBED(CarCollectionReward);

    Shared<CarCollectionReward> Clone() const { return New<CarCollectionReward>({CarId, Quality, RewardItems.Copy()}); }

    int CarId{};
    data::Quality Quality{};
    List<Shared<RewardItem>> RewardItems{};
};

/// The reward for collecting any accessory of a quality; `AccessoryId` plays no part.
struct AccessoryCollectionReward {
    DESCRIBED(AccessoryCollectionReward);

    Shared<AccessoryCollectionReward> Clone() const { return New<AccessoryCollectionReward>(*this); }

    int AccessoryId{};
    data::Quality Quality{};
    List<Shared<RewardItem>> RewardItems{};
};

}  // namespace data

template <>
struct std::hash<data::CarCollectedData> {
    std::size_t operator()(const data::CarCollectedData& car) const noexcept {
        return static_cast<std::size_t>(car.Id) * 31 + static_cast<std::size_t>(car.Quality);
    }
};

template <>
struct std::hash<data::AccessoryCollectedData> {
    std::size_t operator()(const data::AccessoryCollectedData& accessory) const noexcept {
        return static_cast<std::size_t>(accessory.Id);
    }
};
