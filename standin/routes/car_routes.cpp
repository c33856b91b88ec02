// Buying, upgrading, painting and selling cars.

#include "data/rules/cars/finishes.h"
#include "data/rules/cars/garage.h"
#include "data/rules/chests/drawn_rewards.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

template <Rules::Change (*rule)(const Shared<PlayerData>&, const BuyCarPackRequest&, DateTime)>
BuyCarPackResponse Buy(Account& account, const BuyCarPackRequest& request) {
    auto complete = request;
    complete.InstanceId = account.InstanceIdOr(request.InstanceId);
    return {account.Keep(rule(account.Player, complete, DateTime::UtcNow())).NewCars.FirstOrDefault()};
}

/// The client draws the car's quality and stats.
Shared<Bytes> MergeCarFragments(Account& account, const MergeCarFragmentRequest& request) {
    const auto car = Rules::AcceptMergedCar(*request.CarData);
    Require(static_cast<bool>(car), ReturnCode::InvalidArguments);
    car->InstanceID = account.InstanceIdOr(car->InstanceID);
    account.Keep(Rules::MergeCarFragment(account.Player, {car}));
    return Wire(New<MergeCarFragmentResponse>({car}));
}

}  // namespace

Routes CarRoutes() {
    return {
        On(ApiList::BuyCarPack, Buy<Rules::BuyCarPack>),
        On(ApiList::BuyCar, Buy<Rules::BuyCar>),
        On(ApiList::MergeCarFragment, MergeCarFragments),
        On(ApiList::UpgradeCar, Rules::UpgradeCar),
        On(ApiList::EquipCar, Rules::EquipCar),
        On(ApiList::LockCar, Rules::LockCar),
        On(ApiList::ChangeCarSubName, Rules::ChangeCarSubName),
        On(ApiList::SellCar, Rules::SellCars),
        On(ApiList::BuyCarBodySurface, Rules::BuyCarBodySurface),
        On(ApiList::BuyCarRimSurface, Rules::BuyCarRimSurface),
        On(ApiList::BuyCarGlassSurface, Rules::BuyCarGlassSurface),
        On(ApiList::BuyDecal, Rules::BuyDecal),
        On(ApiList::ChangeCarBodySurface, Rules::ChangeCarBodySurface),
        On(ApiList::ChangeCarRimSurface, Rules::ChangeCarRimSurface),
        On(ApiList::ChangeCarGlassSurface, Rules::ChangeCarGlassSurface),
        On(ApiList::EquipDecal, Rules::EquipDecal),
    };
}

}  // namespace standin
