#include "menu/shared/players/racer_car_icon.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "engine/text/strings.h"
#include "race/model/paint/car_surface.h"

namespace menu {

DESCRIBE(RacerCarIcon, FIELD(carPaint));

void RacerCarIcon::Show(const NetVehicleInfo& car) {
    // A model that stands by for one that is not on the device has its picture.
    const auto name = Strings::Replace(Strings::Replace(car.BaseModel.Str(), "_Preset_", "_"), "_01", "");
    const std::pair shown(name, car.BodySurfaceId);
    if (std::exchange(_shown, shown) == shown) return;

    const auto token = _latest.Restart();
    carPaint->SetEnabled(false);
    LoadingHelper::LoadSpriteAsync(Find<Image>(), fmt::format("Sprite/IconCar/I_{0}[I_{0}]", name),
                                   Bind(this, [=, this, id = car.BodySurfaceId] { Paint(name, id, token); }), token);
}

Task<> RacerCarIcon::Paint(std::string model, int surfaceId, CancellationToken token) {
    const auto paints =
        co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<CarSurfaceSetup>("cars/" + model + "/paints");
    const auto paint = paints ? paints->FindSurface(surfaceId) : nullptr;
    // The picture has the paint that the car comes with, which is the first.
    if (!paint || paint == paints->CarSurfaces().First()) co_return;

    const auto sprite = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<Sprite>(
        fmt::format("Sprite/IconCar/P_{0}[P_{0}]", model));
    if (token.IsCancelled() || !sprite || !carPaint) co_return;
    carPaint->SetSprite(sprite);
    carPaint->SetColor(paint->Base);
    carPaint->SetEnabled(true);
}

}  // namespace menu
