#include "menu/shared/players/racer_car_icon.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/rules/cars/finishes.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "engine/text/strings.h"
#include "race/model/paint/car_surface.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(RacerCarIcon, FIELD(carPaint));

void RacerCarIcon::Show(const NetVehicleInfo& car) {
    // A model that stands by for one that is not on the device has its picture.
    ShowDesign(Strings::Replace(Strings::Replace(car.BaseModel.Str(), "_Preset_", "_"), "_01", ""), car.BodySurfaceId);
}

Task<> RacerCarIcon::Show(Shared<CarData> car, std::string photographKey) {
    const auto token = _latestCar.Restart();
    const auto photograph =
        photographKey.empty() ? Weak<Sprite>() : co_await ui::LoadStoredCarPicture.CallIfSet(photographKey);
    if (token.IsCancelled() || !carPaint) co_return;
    if (!photograph)
        co_return co_await ShowDesign(ConfigData::GetCarById(car->Id)->Model.Str(), Rules::SurfacesOf(*car).Body);

    _latest.Cancel();
    _shown = {};
    ShowPicture(photograph);
}

/// The picture waits for its paint, or the car would change its colour before the player's eyes.
Task<> RacerCarIcon::ShowDesign(std::string model, int surfaceId) {
    using LoadingHelper::AssetBundleLoadDataByKeyAsync;
    const std::pair shown(model, surfaceId);
    const auto before = std::exchange(_shown, shown);
    if (before == shown) co_return;

    const auto token = _latest.Restart();
    if (before.first != model) {
        _isShown = false;
        for (const auto& image : {Find<Image>(), carPaint}) image->SetEnabled(false);
    }

    const auto paints = Content::Find<CarSurfaceSetup>("cars/" + model + "/paints");
    const auto paint = paints ? paints->FindSurface(surfaceId) : nullptr;
    // The picture has the paint that the car comes with, which is the first.
    const bool isPainted = paint && paint != paints->CarSurfaces().First();
    // Both at once: each takes a frame, in which a cell that is used again shows no car, or another's colour.
    const auto loadingPicture =
        AssetBundleLoadDataByKeyAsync<Sprite>(fmt::format("Sprite/IconCar/I_{0}[I_{0}]", model));
    const auto loadingLayer =
        AssetBundleLoadDataByKeyAsync<Sprite>(isPainted ? fmt::format("Sprite/IconCar/P_{0}[P_{0}]", model) : "");
    const auto picture = co_await loadingPicture;
    const auto layer = co_await loadingLayer;
    if (token.IsCancelled() || !carPaint || !picture) co_return;

    ShowPicture(picture);
    if (!layer) co_return;

    carPaint->SetSprite(layer);
    carPaint->SetColor(paint->Base);
    carPaint->SetEnabled(true);
}

void RacerCarIcon::ShowPicture(Weak<Sprite> sprite) {
    const auto picture = Find<Image>();
    picture->SetSprite(sprite);
    picture->SetEnabled(true);
    carPaint->SetEnabled(false);
    _isShown = true;
}

}  // namespace menu
