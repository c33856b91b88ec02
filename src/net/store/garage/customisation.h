#pragma once

#include "data/records/customisation/customisation_messages.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// A car's paint, rims, glass and decal. A paint and an extended decal, which covers the body, exclude each other.

// The player's own lists.
List<int> RimSurfaceOwned();
List<int> CarDecalOwned();

// Buying also fits the item. One that costs ads comes with the last of them.
ApiCall<> OnBuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request);
ApiCall<> OnBuyDecal(Shared<BuyDecalRequest> request);
ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request);
ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request);

// Fitting what is owned. To take an item off, fit the design's default, or the decal -1.
/// Throws for a car that the player does not own.
ApiCall<> OnEquipCarBodySurface(int surfaceId, String carInstanceId);
ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request);
ApiCall<> OnEquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request);
ApiCall<> EquipDecal(Shared<EquipDecalRequest> request);

// For developers: these grant every paint and every decal.
ApiCall<> GetCarBodySurfaceAllAsync();
ApiCall<> GetCarDecalAll();

}  // namespace net::DataManagerStatic
