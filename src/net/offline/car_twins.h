#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/customisation/customisation_messages.h"
#include "data/records/shop/car_pack.h"
#include "net/http/api_call.h"

/// The offline twins of cars, paints and decals.
namespace net::LocalDatabaseManager {

ApiReply<> EquipCar(const Shared<EquipCarRequest>& request);
ApiReply<> SellCars(const Shared<SellCarsRequest>& request);
ApiReply<> UpgradeCar(const Shared<UpgradeCarRequest>& request);
ApiReply<Shared<MergeCarFragmentResponse>> MergeCarFragment(const Shared<MergeCarFragmentRequest>& request);
ApiReply<Shared<BuyCarPackResponse>> BuyCarPack(const Shared<BuyCarPackRequest>& request);
ApiReply<> BuyCarBodySurface(const Shared<BuyCarBodySurfaceRequest>& request);
ApiReply<> BuyCarRimSurface(const Shared<BuyCarRimSurfaceRequest>& request);
ApiReply<> BuyCarGlassSurface(const Shared<BuyCarGlassSurfaceRequest>& request);
ApiReply<> BuyCarDecal(const Shared<BuyDecalRequest>& request);
ApiReply<> ChangeBodyCarSurface(const Shared<ChangeCarBodySurfaceRequest>& request);

// These change the car themselves, and save.

ApiReply<> OnEquipRimSurface(const Shared<ChangeCarRimSurfaceRequest>& request);
ApiReply<> OnEquipGlassSurface(const Shared<ChangeCarGlassSurfaceRequest>& request);
ApiReply<> EquipDecal(const Shared<EquipDecalRequest>& request);
ApiReply<> LockCar(const Shared<LockCarRequest>& request);

/// Accepts also a car that the player does not own.
ApiReply<> ChangeCarSubName(const Shared<ChangeCarSubNameRequest>& request);

}  // namespace net::LocalDatabaseManager
