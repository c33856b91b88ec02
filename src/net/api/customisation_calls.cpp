#include "net/api/customisation_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

ApiCall<> BuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarBodySurface, request), MissingTwin("BuyCarBodySurface", request));
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarRimSurface, request), MissingTwin("BuyCarRimSurface", request));
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return Call(Post(ApiList::BuyCarGlassSurface, request), MissingTwin("BuyCarGlassSurface", request));
}

ApiCall<> BuyCarDecal(Shared<BuyDecalRequest> request) {
    return Call(Post(ApiList::BuyDecal, request), MissingTwin("BuyCarDecal", request));
}

ApiCall<> ChangeCarBodySurface(Shared<ChangeCarBodySurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarBodySurface, request), MissingTwin("ChangeBodyCarSurface", request));
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarRimSurface, request), MissingTwin("OnEquipRimSurface", request));
}

ApiCall<> EquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Call(Post(ApiList::ChangeCarGlassSurface, request), MissingTwin("OnEquipGlassSurface", request));
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    return Call(Post(ApiList::EquipDecal, request), MissingTwin("EquipDecal", request));
}

ApiCall<> RemoveAllBodyKit() {
    return Call(Post(ApiList::RemoveAllBodyKit).With(Retry::Never));
}

}  // namespace net::ApiManager
