#include "menu/tuning/finish_kind.h"

#include <array>

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "menu/shared/events/car_events.h"
#include "menu/stand/events.h"
#include "net/store/garage/customisation.h"
#include "race/model/decals/vehicle_painter.h"
#include "race/model/paint/car_material_setup.h"

namespace menu {
namespace {

template <List<Shared<CarSurface>> (CarMaterialSetup::*list)() const>
List<FinishItem> Surfaces(const String& model) {
    const auto paint = EventManager::GetCarMaterialSetup.CallIfSet(model);
    if (!paint) return nullptr;
    return ((*paint).*list)().Select(
        [](const Shared<CarSurface>& surface) { return FinishItem{surface->SurfaceId, surface->Type, surface}; });
}

List<FinishItem> Decals(const String& model) {
    const auto painter = EventManager::GetVehiclePainter.CallIfSet(model);
    if (!painter) return nullptr;
    return painter->GetCarDecals().Select(
        [](const Shared<CarDecal>& decal) { return FinishItem{decal->Id, decal->Type, nullptr, decal->Icon}; });
}

/// A paint and a decal that covers the body take each other off, so both are told.
void AnnouncePaint(const CarData& car, int id) {
    EventManager::OnChangeCarSurfaceDone.Raise(id);
    EventManager::OnEquipDecalDone.Raise(car.DecalId);
}
void AnnounceDecal(const CarData& car, int id) {
    EventManager::OnEquipDecalDone.Raise(id);
    EventManager::OnChangeCarSurfaceDone.Raise(car.BodySurfaceId);
}

const std::array Kinds{
    FinishKind{
        .Kind = CustomizeKind::BodySurface,
        .Rule = Rules::BodyFinish,
        .Stock = &Car::BodySurfaceIdDefault,
        .View = GarageTurningTab::Paint,
        .SlotName = "Paint",
        .Word = "bodysurface",
        .ShortfallId = "103_1__13d_",
        .Placement = RewardedVideoType::ad_free_surface_paint,
        .Icon = "surface_icons[body]",
        .Items = Surfaces<&CarMaterialSetup::GetBodySurfaceList>,
        .Preview = [](CarGarageHolder&, int id) { EventManager::OnApplyCarMaterialBody.CallIfSet(id); },
        .Buy =
            [](int id, String car, PriceType priceType) {
                return DataManagerStatic::OnBuyCarBodySurface(
                    New<BuyCarBodySurfaceRequest>({.surfaceId = id, .priceType = priceType, .carInstanceId = car}));
            },
        .Wear = [](int id, String car) { return DataManagerStatic::OnEquipCarBodySurface(id, car); },
        .AnnounceBought =
            [](const CarData& car, const FinishItem& item) {
                EventManager::OnBuyCarSurfaceDone.Raise(item.Surface);
                AnnouncePaint(car, item.Id);
            },
        .AnnounceWorn = AnnouncePaint,
    },
    FinishKind{
        .Kind = CustomizeKind::RimSurface,
        .Rule = Rules::RimFinish,
        .Stock = &Car::RimSurfaceIdDefault,
        .View = GarageTurningTab::RimSurface,
        .SlotName = "Rim",
        .Word = "rimsurface",
        .ShortfallId = "103_1__13b_",
        .Placement = RewardedVideoType::ad_free_rim,
        .Icon = "surface_icons[rim]",
        .Items = Surfaces<&CarMaterialSetup::GetRimSurfaceList>,
        .Preview = [](CarGarageHolder& stand, int id) { stand.SetupRimColor(id); },
        .Buy =
            [](int id, String car, PriceType priceType) {
                return DataManagerStatic::OnBuyRimSurface(
                    New<BuyCarRimSurfaceRequest>({.surfaceId = id, .priceType = priceType, .carInstanceId = car}));
            },
        .Wear =
            [](int id, String car) {
                return DataManagerStatic::EquipRimSurface(New<ChangeCarRimSurfaceRequest>({car, id}));
            },
        .AnnounceBought =
            [](const CarData& car, const FinishItem& item) {
                EventManager::OnBuyRimSurfaceDone.Raise(car.InstanceID, item.Id);
            },
        .AnnounceWorn = [](const CarData& car,
                           int id) { EventManager::OnEquipRimSurfaceDone.Raise(car.InstanceID, id); },
    },
    FinishKind{
        .Kind = CustomizeKind::Decal,
        .Rule = Rules::DecalFinish,
        .Stock = nullptr,
        .View = GarageTurningTab::Decal,
        .SlotName = "Decal",
        .Word = "decal",
        .ShortfallId = "103_1__13a_",
        .Placement = RewardedVideoType::ad_free_decal,
        .Icon = {},
        .Items = Decals,
        .Preview = [](CarGarageHolder& stand, int id) { stand.SetupDecal(id, -1); },
        .Buy =
            [](int id, String car, PriceType priceType) {
                return DataManagerStatic::OnBuyDecal(
                    New<BuyDecalRequest>({.decalId = id, .priceType = priceType, .carInstanceId = car}));
            },
        .Wear = [](int id, String car) { return DataManagerStatic::EquipDecal(New<EquipDecalRequest>({car, id})); },
        .AnnounceBought =
            [](const CarData& car, const FinishItem& item) {
                EventManager::OnBuyDecalDone.Raise(item.Id);
                EventManager::OnChangeCarSurfaceDone.Raise(car.BodySurfaceId);
            },
        .AnnounceWorn = AnnounceDecal,
    },
    FinishKind{
        .Kind = CustomizeKind::GlassSurface,
        .Rule = Rules::GlassFinish,
        .Stock = &Car::GlassSurfaceDefaultId,
        .View = GarageTurningTab::GlassSurface,
        .SlotName = "GlassSurface",
        .Word = "glasssurface",
        .ShortfallId = "103_1__13c_",
        .Placement = RewardedVideoType::ad_free_surface_glass,
        .Icon = "surface_icons[glass]",
        .Items = Surfaces<&CarMaterialSetup::GetGlassSurfaceList>,
        .Preview = [](CarGarageHolder& stand, int id) { stand.SetupGlassColor(id); },
        .Buy =
            [](int id, String car, PriceType priceType) {
                return DataManagerStatic::OnBuyGlassSurface(
                    New<BuyCarGlassSurfaceRequest>({.surfaceId = id, .priceType = priceType, .carInstanceId = car}));
            },
        .Wear =
            [](int id, String car) {
                return DataManagerStatic::OnEquipGlassSurface(New<ChangeCarGlassSurfaceRequest>({car, id}));
            },
        .AnnounceBought =
            [](const CarData& car, const FinishItem& item) {
                EventManager::OnBuyGlassSurfaceDone.Raise(car.InstanceID, item.Id);
            },
        .AnnounceWorn = [](const CarData& car,
                           int id) { EventManager::OnEquipGlassSurfaceDone.Raise(car.InstanceID, id); },
    },
};

}  // namespace

DESCRIBE(FinishPicture, FIELD(Icon), FIELD(Background), FIELD(Material), FIELD(Backgrounds));

const FinishKind& FinishKind::Of(CustomizeKind kind) {
    return *std::ranges::find(Kinds, kind, &FinishKind::Kind);
}

const FinishKind& FinishKind::Of(GarageTurningTab view) {
    return *std::ranges::find(Kinds, view, &FinishKind::View);
}

void FinishPicture::Show(const FinishKind& kind, const FinishItem& item) {
    Background->SetSprite(Backgrounds.at(static_cast<std::size_t>(item.Rarity)));
    Icon->SetSprite(item.Surface ? Content::Find<Sprite>(kind.Icon) : item.Picture);
    if (!item.Surface) return Icon->SetMaterial(nullptr);

    if (!_cloneMaterial) _cloneMaterial = Instantiate(Material);
    _cloneMaterial->SetColor("_Base", item.Surface->Base);
    _cloneMaterial->SetColor("_Color", item.Surface->Color);
    Icon->SetMaterial(_cloneMaterial);
}

}  // namespace menu
