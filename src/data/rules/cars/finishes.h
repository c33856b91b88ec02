#pragma once

#include "data/config/customisation_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/customisation/customisation_messages.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/values/price.h"
#include "data/rules/change.h"

namespace data::Rules {

/// The id of a finish has its car model's in the hundreds.
inline constexpr int FinishesOfCar = 100;

/// What tells paint, rims, glass and decals apart. A finish is for one car model, which its id names.
struct Finish {
    /// With the last step of the purchase the car wears it, if the player has that car.
    Change Buy(const Shared<PlayerData>& player, int id, PriceType paidWith, const String& carInstanceId,
               DateTime now) const;
    /// One without a price is free to wear. An id below 1 takes it off.
    Change Wear(const Shared<PlayerData>& player, int id, const String& carInstanceId) const;

    AdUnlockType AdKind;
    Shared<Price> (*PriceOf)(int id);
    List<int> PlayerData::* Owned;
    int CarData::* Worn;

private:
    void PutOn(Change& change, CarData& car, int id) const;
};

inline constexpr Finish BodyFinish{AdUnlockType::BodySurface, ConfigData::GetBodySurfacePrice,
                                   &PlayerData::BodySurfaceOwned, &CarData::BodySurfaceId};
inline constexpr Finish RimFinish{AdUnlockType::RimSurface, ConfigData::GetRimSurfacePrice,
                                  &PlayerData::RimSurfaceOwned, &CarData::RimSurfaceId};
inline constexpr Finish GlassFinish{AdUnlockType::GlassSurface, ConfigData::GetGlassSurfacePrice,
                                    &PlayerData::GlassSurfaceOwned, &CarData::GlassSurfaceId};
inline constexpr Finish DecalFinish{AdUnlockType::Decal, ConfigData::GetDecalPrice, &PlayerData::DecalOwned,
                                    &CarData::DecalId};

/// Which one a request is about.
template <class Request>
int FinishIdOf(const Request& request) {
    if constexpr (requires { request.decalId; }) {
        return request.decalId;
    } else {
        return request.surfaceId;
    }
}

template <const Finish& finish, class Request>
Change BuyFinish(const Shared<PlayerData>& player, const Request& request, DateTime now) {
    return finish.Buy(player, FinishIdOf(request), request.priceType, request.carInstanceId, now);
}

template <const Finish& finish, class Request>
Change WearFinish(const Shared<PlayerData>& player, const Request& request) {
    return finish.Wear(player, FinishIdOf(request), request.carInstanceId);
}

inline constexpr auto BuyCarBodySurface = BuyFinish<BodyFinish, BuyCarBodySurfaceRequest>;
inline constexpr auto BuyCarRimSurface = BuyFinish<RimFinish, BuyCarRimSurfaceRequest>;
inline constexpr auto BuyCarGlassSurface = BuyFinish<GlassFinish, BuyCarGlassSurfaceRequest>;
inline constexpr auto BuyDecal = BuyFinish<DecalFinish, BuyDecalRequest>;
inline constexpr auto ChangeCarBodySurface = WearFinish<BodyFinish, ChangeCarBodySurfaceRequest>;
inline constexpr auto ChangeCarRimSurface = WearFinish<RimFinish, ChangeCarRimSurfaceRequest>;
inline constexpr auto ChangeCarGlassSurface = WearFinish<GlassFinish, ChangeCarGlassSurfaceRequest>;
inline constexpr auto EquipDecal = WearFinish<DecalFinish, EquipDecalRequest>;

/// The surfaces that a car shows, by id.
struct ShownSurfaces {
    int Body = 0;
    int Rim = 0;
    int Glass = 0;
};
/// Where the player has chosen none, the car has its livery's, or else what it came with. A livery always covers the
/// body.
ShownSurfaces SurfacesOf(const CarData& car);

}  // namespace data::Rules
