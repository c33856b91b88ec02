#pragma once

#include "data/records/customisation/customisation_messages.h"
#include "net/http/api_call.h"

/// Buying a car's paint, rims, glass and decals, and fitting them.
namespace net::ApiManager {

ApiCall<> BuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request);
ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request);
ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request);
ApiCall<> BuyCarDecal(Shared<BuyDecalRequest> request);

ApiCall<> ChangeCarBodySurface(Shared<ChangeCarBodySurfaceRequest> request);
ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request);
ApiCall<> EquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request);
ApiCall<> EquipDecal(Shared<EquipDecalRequest> request);
ApiCall<> RemoveAllBodyKit();

}  // namespace net::ApiManager
