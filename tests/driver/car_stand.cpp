/*
 * Shows cars in the garage and the reward popup, so that a script can look at them and photograph
 * them. The commands mostly raise the menu's own events, then let time pass for the view to
 * settle. Fitting parts and taking a photograph work on the car that the stand shows, so one has
 * to be there first.
 */
#include "data/config/accessory_queries.h"
#include "data/rules/cars/new_car.h"
#include "engine/scene/scene.h"
#include "menu/shared/rewards/open.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "menu/stand/pictures/screen_shot_camera.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

using namespace menu;

void PutOnStand(Driver& driver, Words& words) {
    // The views are set up before the events are raised, so that they are ready when the car
    // changes.
    for (const auto& view : Scenes::FindAll<CarGarageRenderTexture>()) view->OnInit();
    EventManager::ShowCarOnlyCameraTexture.Raise(!!Scenes::FindByName("CarOnlyView"));
    EventManager::OnChangeCar.Raise(CarHelper::GenerateCarDataByCarID(static_cast<int>(words.Number())));
    driver.WaitUntil("the car", [] { return !CarGarageHolder::Instance()->IsChanging(); });
    driver.RunSeconds(1);
}

void DressCar(Driver& driver, Words& words) {
    const auto car = CarGarageHolder::Instance()->ShownCar();
    // A fraction is cut off, so 3.7 asks for quality 3.
    const auto look = static_cast<Quality>(static_cast<int>(words.Number()));
    for (const auto& part : ConfigData::GetCarAllAccessories(car->Id)) {
        if (part->Quality == look) EventManager::OnCarGaragePreviewAccessory(part);
    }
    driver.RunSeconds(0.5);
}

void ShowTab(Driver& driver, Words& words) {
    const auto tab = ParseEnum<GarageTurningTab>(words.Text());
    // Thrown before the event is raised, so an unknown name leaves the garage as it was.
    if (!tab) throw Failure("the garage has no such tab");
    EventManager::OnChangeTabGara.Raise(*tab, false);
    driver.RunSeconds(1.2);
}

void Photograph(Driver& driver, Words& words) {
    const auto key = CarGarageHolder::Instance()->ShownCar()->InstanceID.Str();
    const auto saved = ScreenShotCamera::Instance()->SaveImage(key, true);
    // The copy has to wait for this, or it could find no picture yet, or an earlier one.
    driver.WaitUntil("the photographs", [&] { return saved.IsDone(); });
    std::filesystem::copy_file(*ScreenShotCamera::GetScreenShotPath(key), words.Text(),
                               std::filesystem::copy_options::overwrite_existing);
}

void PresentCar(Driver& driver, Words& words) {
    ShowPopupCarRewardLayer(CarHelper::GenerateCarDataByCarID(static_cast<int>(words.Number())), {}, {},
                            ShowLayerType::PopupFullScreen);
    // Without a number, the script stays on the popup for 5 seconds.
    driver.RunSeconds(words.NumberOr(5));
}

const CommandSet standCommands{
    {"stand-car", "CAR", "put a new car of that design on the stand", PutOnStand},
    {"stand-parts", "QUALITY", "fit its parts of that quality, from 1 to 4", DressCar},
    {"stand-reward", "CAR [SECONDS]", "present a new car, with the garage behind the popup", PresentCar},
    {"stand-photo", "FILE", "photograph it for the garage's list, and save that picture here too", Photograph},
    {"stand-tab", "TAB", "look at it as that tab of the car screen does", ShowTab},
};

}  // namespace
}  // namespace driver
