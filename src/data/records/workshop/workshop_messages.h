#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct AccessoryData;
struct WorkShop;

/// Tries to turn an accessory into its better version. The ingredients are spent either way.
struct FuseAccessoryRequest {
    DESCRIBED(FuseAccessoryRequest);

    String AccessoryFuse{};      ///< The instance id of the accessory to fuse.
    List<String> Ingredients{};  ///< Instance ids.
    bool IsOffline{};
    String AccessoryInstanceId{};
};

struct FuseAccessoryResponse {
    DESCRIBED(FuseAccessoryResponse);

    Shared<data::AccessoryData> AccessoryData{};  ///< Absent when the fusion failed.
    Shared<data::WorkShop> WorkShop{};
};

struct UpgradeWorkShopRequest {
    DESCRIBED(UpgradeWorkShopRequest);

    data::PriceType PriceType{};
    bool IsOffline{};
};

/// Makes an accessory from a recipe.
struct SchematicAccessoryRequest {
    DESCRIBED(SchematicAccessoryRequest);

    int RecipeId{};
    List<String> Ingredients{};
};

struct SchematicAccessoryResponse {
    DESCRIBED(SchematicAccessoryResponse);

    Shared<data::AccessoryData> AccessoryData{};
    Shared<data::WorkShop> WorkShop{};
};

/// Buys a guide's accessory and fits it to a car.
struct BuyAccessoryGuideRequest {
    DESCRIBED(BuyAccessoryGuideRequest);

    data::PriceType PriceType{};
    int AccessoryGuideId{};
    String CarInstanceId{};
    bool IsOffline{};
    String AccessoryInstanceId{};  ///< Set only offline: the id that the device gave the accessory.
};

struct BuyAccessoryGuideResponse {
    DESCRIBED(BuyAccessoryGuideResponse);

    Shared<data::AccessoryData> AccessoryData{};
};

}  // namespace data
