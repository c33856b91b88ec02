#pragma once

#include "data/records/record.h"
#include "data/records/values/list_elements.h"

// Accessories and cars are named by their instance ids.

namespace data {

struct AccessoryData;

/// Fits an accessory to a car.
struct EquipAccessoryRequest {
    DESCRIBED(EquipAccessoryRequest);

    String carDataInstanceId{};
    String accessoryId{};
    String equipAccessoryId{};  ///< The one that it replaces; null when the slot was free.
};

/// Fits several accessories to a car.
struct EquipAccessoriesRequest {
    DESCRIBED(EquipAccessoriesRequest);

    String carDataInstanceId{};
    List<StringTuple> accessoryIds{};  ///< Each is the accessory to fit, then the one that it replaces.
};

/// An accessory to fit and the one that it replaces.
struct AccessoryReplaceData {
    DESCRIBED(AccessoryReplaceData);

    String accessoryId{};
    String equipAccessoryId{};
};

struct UnEquipAllAccessoryOnCarRequest {
    DESCRIBED(UnEquipAllAccessoryOnCarRequest);

    String CarInstanceId{};
};

/// Clears `isNew` of accessories that the player has seen.
struct ConfirmAccessoriesRequest {
    DESCRIBED(ConfirmAccessoriesRequest);

    List<String> accessoryIds{};
};

struct LockAccessoryRequest {
    DESCRIBED(LockAccessoryRequest);

    String accessoryId{};
    bool isLocked{};
};

struct LockAccessoryResponse {
    DESCRIBED(LockAccessoryResponse);

    Shared<AccessoryData> accessoryData{};
    bool isLocked{};
};

struct AddAccessoryRequest {
    DESCRIBED(AddAccessoryRequest);

    int accessoryId{};  ///< A design id.
};

struct DeleteAccessoryRequest {
    DESCRIBED(DeleteAccessoryRequest);

    int carId{};
    String accessoryId{};
};

struct GetAccessoriesResponse {
    DESCRIBED(GetAccessoriesResponse);

    List<Shared<AccessoryData>> accessoryDatas{};
};

struct SellAccessoriesRequest {
    DESCRIBED(SellAccessoriesRequest);

    List<String> AccessoryIDSells{};
    bool IsOffline{};
};

}  // namespace data
