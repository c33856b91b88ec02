/*
 * Sends the purchase and fitting of paints, decals, rims and glass, each paired with the rule that
 * makes the same change to the player's data. Most calls hand the request, its `ApiList` entry and
 * the rule to `Write`. Fitting a paint takes the longer way through `Perform`, because the car's
 * picture has to follow. The two calls that grant everything add to the owned lists directly.
 */
#include "net/store/garage/customisation.h"

#include "data/config/customisation_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/rules/cars/finishes.h"
#include "net/api/customisation_calls.h"
#include "net/api/developer_calls.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/progress/quests.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
List<int> RimSurfaceOwned() {
    return OfPlayer(Rules::RimFinish.Owned);
}

// Hands out the list itself, not a copy. `GetCarDecalAll` relies on this when it adds to the
// result, and any other caller that changes it changes what the player owns.
List<int> CarDecalOwned() {
    return OfPlayer(Rules::DecalFinish.Owned);
}

ApiCall<> OnBuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return Write(ApiManager::BuyCarBodySurface(request), ApiList::BuyCarBodySurface, Rules::BuyCarBodySurface, request);
}

ApiCall<> OnBuyDecal(Shared<BuyDecalRequest> request) {
    return Write(ApiManager::BuyCarDecal(request), ApiList::BuyDecal, Rules::BuyDecal, request);
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return Write(ApiManager::OnBuyRimSurface(request), ApiList::BuyCarRimSurface, Rules::BuyCarRimSurface, request);
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return Write(ApiManager::OnBuyGlassSurface(request), ApiList::BuyCarGlassSurface, Rules::BuyCarGlassSurface,
                 request);
}

ApiCall<> OnEquipCarBodySurface(int surfaceId, String carInstanceId) {
    // The car is looked up before anything is sent, so an id that the player does not own never
    // reaches the server.
    const auto request = New<ChangeCarBodySurfaceRequest>({GetCarDataById(carInstanceId)->InstanceID, surfaceId});
    co_return co_await Perform(ApiManager::ChangeCarBodySurface(request), [=] {
        Announce(Rules::ChangeCarBodySurface(PlayerData(), *request), ApiList::ChangeCarBodySurface);
        // Comes after the rule, so that whoever renews the picture finds the new paint already on
        // the car's record.
        Tell(EventManager::ReloadScreenShotImg, carInstanceId);
    });
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Write(ApiManager::EquipRimSurface(request), ApiList::ChangeCarRimSurface, Rules::ChangeCarRimSurface,
                 request);
}

ApiCall<> OnEquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Write(ApiManager::EquipGlassSurface(request), ApiList::ChangeCarGlassSurface, Rules::ChangeCarGlassSurface,
                 request);
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    return Write(ApiManager::EquipDecal(request), ApiList::EquipDecal, Rules::EquipDecal, request);
}

// The granted ids come from the device's own configuration, and the reply is not read for them.
// `Save::Never` keeps this call from saving the grant.
ApiCall<> GetCarBodySurfaceAllAsync() {
    return Perform(
        ApiManager::GetCarBodySurfaceAll(),
        [] { OfPlayer(Rules::BodyFinish.Owned).AddRange(ConfigData::GetBodySurfaceIds()); }, Save::Never);
}

// Works as the grant of paints does: the ids are those of the configuration, added to the player's
// own list and not saved by this call.
ApiCall<> GetCarDecalAll() {
    return Perform(ApiManager::GetDecalAll(), [] { CarDecalOwned().AddRange(ConfigData::GetDecalIds()); }, Save::Never);
}

}  // namespace net::DataManagerStatic
