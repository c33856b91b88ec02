#include "net/store/garage/customisation.h"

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
#include "data/rules/cars/finishes.h"
#include "net/api/customisation_calls.h"
#include "net/api/developer_calls.h"
#include "net/store/economy/ad_unlocks.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/progress/quests.h"
#include "services/events/garage_car_events.h"

namespace net::DataManagerStatic {
namespace {

void FitFinish(const Rules::Finish& finish, int id, const String& carInstanceId) {
    const auto car = GetCarDataById(carInstanceId);
    if (!car) return;

    finish.PutOn(*car, id);
    UpdateQuestResponseData({QuestKeyType::CarDecoration});
}

/// What a purchase of an item without a price comes to.
enum class Unpriced { Free, NotFound };

template <class Request>
ApiCall<> BuyFinish(ApiCall<> call, std::string_view route, const Rules::Finish& finish, int id,
                    const Shared<Request>& request, Unpriced unpriced) {
    return Perform(call, [=](const ApiReply<>& reply) {
        const auto price = finish.PriceOf(id);
        if (!price && unpriced == Unpriced::NotFound) {
            reply->returnCode = ReturnCode::NotFound;
        } else if (PayFor({price, finish.AdKind, id, route, std::to_string(id)}, request->priceType)) {
            OfPlayer(finish.Owned).Add(id);
            FitFinish(finish, id, request->carInstanceId);
        }
    });
}

}  // namespace

List<int> RimSurfaceOwned() {
    return OfPlayer(Rules::RimFinish.Owned);
}

List<int> CarDecalOwned() {
    return OfPlayer(Rules::DecalFinish.Owned);
}

ApiCall<> OnBuyCarBodySurface(Shared<BuyCarBodySurfaceRequest> request) {
    return BuyFinish(ApiManager::BuyCarBodySurface(request), ApiList::BuyCarBodySurface, Rules::BodyFinish,
                     request->surfaceId, request, Unpriced::Free);
}

ApiCall<> OnBuyDecal(Shared<BuyDecalRequest> request) {
    return BuyFinish(ApiManager::BuyCarDecal(request), ApiList::BuyDecal, Rules::DecalFinish, request->decalId, request,
                     Unpriced::Free);
}

ApiCall<> OnBuyRimSurface(Shared<BuyCarRimSurfaceRequest> request) {
    return BuyFinish(ApiManager::OnBuyRimSurface(request), ApiList::BuyCarRimSurface, Rules::RimFinish,
                     request->surfaceId, request, Unpriced::NotFound);
}

ApiCall<> OnBuyGlassSurface(Shared<BuyCarGlassSurfaceRequest> request) {
    return BuyFinish(ApiManager::OnBuyGlassSurface(request), ApiList::BuyCarGlassSurface, Rules::GlassFinish,
                     request->surfaceId, request, Unpriced::NotFound);
}

ApiCall<> OnEquipCarBodySurface(int surfaceId, String carInstanceId) {
    const auto request = New<ChangeCarBodySurfaceRequest>({GetCarDataById(carInstanceId)->InstanceID, surfaceId});
    co_return co_await Perform(ApiManager::ChangeCarBodySurface(request), [=] {
        FitFinish(Rules::BodyFinish, surfaceId, carInstanceId);
        Tell(EventManager::ReloadScreenShotImg, carInstanceId);
    });
}

ApiCall<> EquipRimSurface(Shared<ChangeCarRimSurfaceRequest> request) {
    return Perform(
        ApiManager::EquipRimSurface(request),
        [=] { FitFinish(Rules::RimFinish, request->surfaceId, request->carInstanceId); }, Save::UnlessLocal);
}

ApiCall<> OnEquipGlassSurface(Shared<ChangeCarGlassSurfaceRequest> request) {
    return Perform(
        ApiManager::EquipGlassSurface(request),
        [=] { FitFinish(Rules::GlassFinish, request->surfaceId, request->carInstanceId); }, Save::UnlessLocal);
}

ApiCall<> EquipDecal(Shared<EquipDecalRequest> request) {
    return Perform(ApiManager::EquipDecal(request),
                   [=] { FitFinish(Rules::DecalFinish, request->decalId, request->carInstanceId); });
}

ApiCall<> GetCarBodySurfaceAllAsync() {
    return Perform(
        ApiManager::GetCarBodySurfaceAll(),
        [] { OfPlayer(Rules::BodyFinish.Owned).AddRange(ConfigData::GetBodySurfaceIds()); }, Save::Never);
}

ApiCall<> GetCarDecalAll() {
    return Perform(ApiManager::GetDecalAll(), [] { CarDecalOwned().AddRange(ConfigData::GetDecalIds()); }, Save::Never);
}

}  // namespace net::DataManagerStatic
