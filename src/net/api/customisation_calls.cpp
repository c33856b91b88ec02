#include "net/api/customisation_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/car_twins.h"

namespace net::ApiManager {

ApiCall<> BuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarBodySurface, request), Twin(LocalDatabaseManager::BuyCarBodySurface, request));
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarRimSurface, request), Twin(LocalDatabaseManager::BuyCarRimSurface, request));
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarGlassSurface, request), Twin(LocalDatabaseManager::BuyCarGlassSurface, request));
}

ApiCall<> BuyCarDecal(Shared<BuyDecalRequest> request) {
    return Call(Post(ApiList::BuyDecal, request), Twin(LocalDatabaseManager::BuyCarDecal, request));
}

ApiCall<> ChangeCarBodySurface(Shared<ChangeCarBodySurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarBodySurface, request),
                Twin(LocalDatabaseManager::ChangeBodyCarSurface, request));
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarRimSurface, request), Twin(LocalDatabaseManager::OnEquipRimSurface, request));
}

ApiCall<> EquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarGlassSurface, request),
                Twin(LocalDatabaseManager::OnEquipGlassSurface, request));
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    return Call(Post(ApiList::EquipDecal, request), Twin(LocalDatabaseManager::EquipDecal, request));
}

ApiCall<> RemoveAllBodyKit() {
    return Call(Post(ApiList::RemoveAllBodyKit).With(Retry::Never));
}

}  // namespace net::ApiManager
