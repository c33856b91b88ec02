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

using SurfaceList = List<Shared<CarSurface>> (CarMaterialSetup::*)() const;

List<FinishItem> Surfaces(const Car& design, SurfaceList list, Weak<Sprite> picture,
                          Weak<Material> material = Content::Find<Material>("surface_preview")) {
    const auto paint = EventManager::GetCarMaterialSetup.CallIfSet(design.Model);
    if (!paint) return nullptr;
    return ((*paint).*list)().Select([&](const Shared<CarSurface>& surface) {
        return FinishItem{surface->SurfaceId, surface->Type, surface, picture, material};
    });
}

List<FinishItem> Paints(const Car& design) {
    return Surfaces(design, &CarMaterialSetup::GetBodySurfaceList, Content::Find<Sprite>("surface_icons[body]"));
}

List<FinishItem> Rims(const Car& design) {
    const auto rim = Content::Load<CustomizeRimIconSO>("CustomizeRimIconSO")->GetRimIcon(design.Id);
    return Surfaces(design, &CarMaterialSetup::GetRimSurfaceList, rim.Icon, rim.Material);
}

List<FinishItem> Tints(const Car& design) {
    return Surfaces(design, &CarMaterialSetup::GetGlassSurfaceList, Content::Find<Sprite>("surface_icons[glass]"));
}

List<FinishItem> Decals(const Car& design) {
    const auto painter = EventManager::GetVehiclePainter.CallIfSet(design.Model);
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
        .Items = Paints,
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
        .Items = Rims,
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
        .Items = Tints,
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

DESCRIBE(RimIcon, FIELD(Icon), FIELD(Material));
DESCRIBE(CustomizeRimIconSO, FIELD(RimIconDict), FIELD(Default));
DESCRIBE(FinishPicture, FIELD(Icon), FIELD(Background), FIELD(Backgrounds));

const FinishKind& FinishKind::Of(CustomizeKind kind) {
    return *std::ranges::find(Kinds, kind, &FinishKind::Kind);
}

const FinishKind& FinishKind::Of(GarageTurningTab view) {
    return *std::ranges::find(Kinds, view, &FinishKind::View);
}

void FinishPicture::Show(const FinishItem& item) {
    Background->SetSprite(Backgrounds.at(static_cast<std::size_t>(item.Rarity)));
    Icon->SetSprite(item.Picture);
    Release();
    _cloneMaterial = item.Material ? Instantiate(item.Material) : nullptr;
    Icon->SetMaterial(_cloneMaterial);
    if (!_cloneMaterial) return;

    _cloneMaterial->SetColor("_Base", item.Surface->Base);
    _cloneMaterial->SetColor("_Color", item.Surface->Color);
}

}  // namespace menu
