/*
 * Buys and fits the four kinds of car decoration: paint, rims, glass and decals. One Look per kind
 * holds what differs between them, so that buying and fitting are each written once and the public
 * calls merely choose the Look and the server call. Perform runs the given change on the reply; a
 * purchase then settles its price through PayFor, adds the item to the player's list and fits it
 * to the car. Fitting also keeps paint and certain decals from being on a car together.
 */
#include "net/store/customisation.h"

#include <string>
#include <string_view>

#include "data/config/customisation_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/records/values/price.h"
#include "net/api/customisation_calls.h"
#include "net/api/developer_calls.h"
#include "net/store/ad_unlocks.h"
#include "net/store/cars.h"
#include "net/store/operation.h"
#include "net/store/quests.h"
#include "services/events/garage_car_events.h"

namespace net::DataManagerStatic {
namespace {

// Marks an empty place on a car; FitLook writes it when one item pushes another off.
constexpr int NothingFitted = -1;

/// What tells the four kinds of item apart.
struct Look {
    // Points at the list in the player record that holds the ids owned of this kind.
    List<int> data::PlayerData::* Owned;
    // Points at the field of a car that holds the one id fitted.
    int CarData::* Fitted;
    Shared<Price> (*PriceOf)(int id);
    // Together with the item's id, finds the ads still owed for it, as ids of different kinds may
    // be equal.
    AdUnlockType Kind;
    // Labels the spending in analytics.
    std::string_view Route;
    // If set, a purchase without a configured price is refused as not found. Otherwise a missing
    // price means that the item is free.
    bool NeedsPrice = false;
};

constexpr Look Paint{&data::PlayerData::BodySurfaceOwned, &CarData::BodySurfaceId, ConfigData::GetBodySurfacePrice,
                     AdUnlockType::BodySurface, ApiList::BuyCarBodySurface};
constexpr Look Rims{&data::PlayerData::RimSurfaceOwned, &CarData::RimSurfaceId,    ConfigData::GetRimSurfacePrice,
                    AdUnlockType::RimSurface,           ApiList::BuyCarRimSurface, true};
constexpr Look Glass{&data::PlayerData::GlassSurfaceOwned, &CarData::GlassSurfaceId,
                     ConfigData::GetGlassSurfacePrice,     AdUnlockType::GlassSurface,
                     ApiList::BuyCarGlassSurface,          true};
constexpr Look Decal{&data::PlayerData::DecalOwned, &CarData::DecalId, ConfigData::GetDecalPrice, AdUnlockType::Decal,
                     ApiList::BuyDecal};

void FitLook(const Look& look, int id, const String& carInstanceId) {
    const auto car = GetCarDataById(carInstanceId);
    // Without the car nothing is fitted and the decoration mission does not advance. A purchase
    // has by then already added the item to the player's list.
    if (!car) return;

    (*car).*look.Fitted = id;
    // Must follow the assignment above: for a decal this has to test the new one, for paint the
    // one already on the car. If it is an extended decal, the item fitted last wins: new paint
    // takes the decal off, and such a decal takes the paint off. Rims and glass leave both alone.
    if (ConfigData::GetDecalExtend(car->DecalId)) {
        if (look.Kind == AdUnlockType::BodySurface) car->DecalId = NothingFitted;
        if (look.Kind == AdUnlockType::Decal) car->BodySurfaceId = NothingFitted;
    }
    UpdateQuestResponseData({QuestKeyType::CarDecoration});
}

ApiCall<> BuyLook(ApiCall<> call, const Look& look, int id, PriceType paidWith, const String& carInstanceId) {
    return Perform(call, [=](const ApiReply<>& reply) {
        const auto price = look.PriceOf(id);
        if (!price && look.NeedsPrice) {
            // The refusal is written into the reply itself, so the caller sees a failed purchase
            // although the server accepted the call. Nothing is paid or added.
            reply->returnCode = ReturnCode::NotFound;
        } else if (PayFor({price, look.Kind, id, look.Route, std::to_string(id)}, paidWith)) {
            OfPlayer(look.Owned).Add(id);
            FitLook(look, id, carInstanceId);
        }
    });
}

}  // namespace

List<int> RimSurfaceOwned() {
    return OfPlayer(Rims.Owned);
}

List<int> CarDecalOwned() {
    // This is the player's own list and not a copy; GetCarDecalAll relies on that when it adds to
    // it.
    return OfPlayer(Decal.Owned);
}

ApiCall<> OnBuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return BuyLook(ApiManager::BuyCarBodySurface(request), Paint, request->surfaceId, request->priceType,
                   request->carInstanceId);
}

ApiCall<> OnBuyDecal(Shared<BuyDecalRequest> request) {
    return BuyLook(ApiManager::BuyCarDecal(request), Decal, request->decalId, request->priceType,
                   request->carInstanceId);
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return BuyLook(ApiManager::OnBuyRimSurface(request), Rims, request->surfaceId, request->priceType,
                   request->carInstanceId);
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return BuyLook(ApiManager::OnBuyGlassSurface(request), Glass, request->surfaceId, request->priceType,
                   request->carInstanceId);
}

// The id of the car is taken by value, because it is used again after the wait for the server,
// when the caller's own string may be gone. The screenshot is reloaded after the fitting, so that
// it can show the new paint.
ApiCall<> OnEquipCarBodySurface(int surfaceId, String carInstanceId) {
    const auto request = New<ChangeCarBodySurfaceRequest>({GetCarDataById(carInstanceId)->InstanceID, surfaceId});
    co_return co_await Perform(ApiManager::ChangeCarBodySurface(request), [=] {
        FitLook(Paint, surfaceId, carInstanceId);
        EventManager::ReloadScreenShotImg.Raise(carInstanceId);
    });
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Perform(
        ApiManager::EquipRimSurface(request), [=] { FitLook(Rims, request->surfaceId, request->carInstanceId); },
        Save::UnlessLocal);
}

ApiCall<> OnEquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Perform(
        ApiManager::EquipGlassSurface(request), [=] { FitLook(Glass, request->surfaceId, request->carInstanceId); },
        Save::UnlessLocal);
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    const auto apply = [=](const auto& reply) {
        // A local reply changes nothing here, so the decoration mission is not counted by this
        // callback either. The callbacks for rims and glass make no such distinction.
        if (!reply->isLocal) FitLook(Decal, request->decalId, request->carInstanceId);
    };
    return Perform(ApiManager::EquipDecal(request), apply, Save::UnlessLocal);
}

ApiCall<> GetCarBodySurfaceAllAsync() {
    // Adds every configured paint to those owned, without a price or a mission. This call asks for
    // no save of the result.
    return Perform(
        ApiManager::GetCarBodySurfaceAll(), [] { OfPlayer(Paint.Owned).AddRange(ConfigData::GetBodySurfaceIds()); },
        Save::Never);
}

ApiCall<> GetCarDecalAll() {
    return Perform(ApiManager::GetDecalAll(), [] { CarDecalOwned().AddRange(ConfigData::GetDecalIds()); }, Save::Never);
}

}  // namespace net::DataManagerStatic
