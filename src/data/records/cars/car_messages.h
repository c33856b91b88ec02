#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

// `IsOffline` marks a request that was answered on the device and is now being replayed to the server.

namespace data {

struct AccessoryData;
struct Car;
struct CarBlueprint;
struct CarData;

/// Raises a car to a level.
struct UpgradeCarRequest {
    DESCRIBED(UpgradeCarRequest);

    String CarInstanceId{};
    int LevelUpgrade{};  ///< The target level.
    data::PriceType PriceType{};
    bool IsOffline{};
};

/// Chooses the car to race with.
struct EquipCarRequest {
    DESCRIBED(EquipCarRequest);

    String CarInstanceId{};
};

struct LockCarRequest {
    DESCRIBED(LockCarRequest);

    String CarInstanceID{};
    bool IsLocked{};
};

/// Renames a car.
struct ChangeCarSubNameRequest {
    DESCRIBED(ChangeCarSubNameRequest);

    String CarInstanceId{};
    String SubName{};
};

/// Turns blueprint fragments into a car, which the client generates.
struct MergeCarFragmentRequest {
    DESCRIBED(MergeCarFragmentRequest);

    Shared<data::CarData> CarData{};
    bool IsOffline{};
};

/// The car as the server stored it.
struct MergeCarFragmentResponse {
    DESCRIBED(MergeCarFragmentResponse);

    Shared<data::CarData> CarData{};
};

/// Names a car of another player.
struct GetCarDataRequest {
    DESCRIBED(GetCarDataRequest);

    String CarInstanceId{};
    String AccountId{};
};

/// Asks for the cars of the other racers.
struct GetCarDatasRequest {
    DESCRIBED(GetCarDatasRequest);

    List<Shared<GetCarDataRequest>> DataRequests{};
};

/// Another player's car with its fitted accessories.
struct GetCarDataResponse {
    DESCRIBED(GetCarDataResponse);

    String AccountId{};
    Shared<data::CarData> CarData{};
    List<Shared<AccessoryData>> AccessoryDatas{};
};

struct GetCarDatasResponse {
    DESCRIBED(GetCarDatasResponse);

    List<Shared<GetCarDataResponse>> DataResponses{};
};

/// For developers: grants the cars of the local configuration.
struct GetCarByLocalDataRequest {
    DESCRIBED(GetCarByLocalDataRequest);

    Dictionary<Shared<Car>, Shared<CarData>> CarConfigRequests{};
};

/// For developers: grants blueprint fragments.
struct GetBlueprintRequestData {
    DESCRIBED(GetBlueprintRequestData);

    Dictionary<int, int> BlueprintUnlock{};  ///< Fragments by car id.
};

struct GetInventoryResponseData {
    DESCRIBED(GetInventoryResponseData);

    List<Shared<CarBlueprint>> CarFragments{};
};

struct SellCarsRequest {
    DESCRIBED(SellCarsRequest);

    List<String> CarIDSells{};  ///< Instance ids.
    bool IsOffline{};
};

}  // namespace data
