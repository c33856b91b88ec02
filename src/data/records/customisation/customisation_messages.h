/*
 * Declares the requests to buy, change or equip surfaces, decals and body kits. Each request names
 * its car by a string instance id and its item by an integer id. Purchases add a price type, and
 * equipping a body kit also carries a list of accessory replacements.
 */
#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

// Buying a surface or a decal also applies it to the car.

namespace data {

// A declaration is enough here, because the list below holds it only through Shared.
struct AccessoryReplaceData;

struct ChangeCarBodySurfaceRequest {
    DESCRIBED(ChangeCarBodySurfaceRequest);

    String carInstanceId{};
    int surfaceId{};
};

struct ChangeCarRimSurfaceRequest {
    DESCRIBED(ChangeCarRimSurfaceRequest);

    String carInstanceId{};
    int surfaceId{};
};

struct ChangeCarGlassSurfaceRequest {
    DESCRIBED(ChangeCarGlassSurfaceRequest);

    String carInstanceId{};
    int surfaceId{};
};

// Names no part of the car, unlike the three requests above.
struct ChangeSurfaceRequest {
    DESCRIBED(ChangeSurfaceRequest);

    String carInstanceId{};
    int surfaceId{};
};

struct BuyCarBodySurfaceRequest {
    DESCRIBED(BuyCarBodySurfaceRequest);

    int surfaceId{};
    // Starts as 0, which is no named PriceType (they begin at 1), so the sender has to set it. The
    // same holds for the other purchases.
    PriceType priceType{};
    String carInstanceId{};
    bool IsOffline{};
};

struct BuyCarRimSurfaceRequest {
    DESCRIBED(BuyCarRimSurfaceRequest);

    int surfaceId{};
    PriceType priceType{};
    String carInstanceId{};
    bool IsOffline{};
};

struct BuyCarGlassSurfaceRequest {
    DESCRIBED(BuyCarGlassSurfaceRequest);

    int surfaceId{};
    PriceType priceType{};
    String carInstanceId{};
    bool IsOffline{};
};

struct BuyCarSurfaceRequest {
    DESCRIBED(BuyCarSurfaceRequest);

    int surfaceId{};
    PriceType priceType{};
    String carInstanceId{};
    bool IsOffline{};
};

struct BuyDecalRequest {
    DESCRIBED(BuyDecalRequest);

    int decalId{};
    PriceType priceType{};
    String carInstanceId{};
    bool IsOffline{};
};

struct EquipDecalRequest {
    DESCRIBED(EquipDecalRequest);

    String carInstanceId{};
    int decalId{};
};

struct BuyBodyKitRequest {
    DESCRIBED(BuyBodyKitRequest);

    int bodyKitId{};
    PriceType priceType{};
    String carInstanceId{};
};

struct EquipBodyKitRequest {
    DESCRIBED(EquipBodyKitRequest);

    String carInstanceId{};
    int bodyKitId{};
    List<Shared<AccessoryReplaceData>> accessoryReplaceDatas{};
};

// Carries no data, so there is no updated car to read from it.
struct EquipBodyKitResponse {
    DESCRIBED(EquipBodyKitResponse);
};

}  // namespace data
