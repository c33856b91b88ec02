#include "net/api/customisation_calls.h"

#include "data/rules/cars/finishes.h"
#include "net/api/write.h"

namespace net::ApiManager {

ApiCall<> BuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return Write(ApiList::BuyCarBodySurface, Rules::BuyCarBodySurface, request);
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return Write(ApiList::BuyCarRimSurface, Rules::BuyCarRimSurface, request);
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return Write(ApiList::BuyCarGlassSurface, Rules::BuyCarGlassSurface, request);
}

ApiCall<> BuyCarDecal(Shared<BuyDecalRequest> request) {
    return Write(ApiList::BuyDecal, Rules::BuyDecal, request);
}

ApiCall<> ChangeCarBodySurface(Shared<ChangeCarBodySurfaceRequest> request) {
    return Write(ApiList::ChangeCarBodySurface, Rules::ChangeCarBodySurface, request);
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Write(ApiList::ChangeCarRimSurface, Rules::ChangeCarRimSurface, request);
}

ApiCall<> EquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Write(ApiList::ChangeCarGlassSurface, Rules::ChangeCarGlassSurface, request);
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    return Write(ApiList::EquipDecal, Rules::EquipDecal, request);
}

ApiCall<> RemoveAllBodyKit() {
    return Call(Post(ApiList::RemoveAllBodyKit).With(Retry::Never));
}

}  // namespace net::ApiManager
