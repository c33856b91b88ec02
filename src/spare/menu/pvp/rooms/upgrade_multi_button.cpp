#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/button.h"
#include "menu/layer.h"
#include "menu/pvp/open.h"
#include "menu/stand/events.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "ui/layers/menu_place.h"
#include "ui/layers/open_layer.h"

namespace menu {

/// The buttons of the car screen on its way to an online race: back, and to drive the car that is shown or, from the
/// PvP menu, to look for a match.
class UpgradeMultiButton : public Component {
public:
    DESCRIBED(UpgradeMultiButton);

    /// Once the car screen has been opened.
    void OnInit() {
        const auto race = MenuPlace::Now().Race;
        _canShowEquip = race == RaceAhead::Room;
        findMatchButton->GetObject()->SetActive(race == RaceAhead::Ranked);
        OnChangeCar(_car);
    }

private:
    void WhenCreated() override { EventManager::OnChangeCar += Bind(this, &UpgradeMultiButton::OnChangeCar); }

    void OnChangeCar(Shared<CarData> car) {
        _car = std::move(car);
        const bool isOther = _car && !DataManagerStatic::IsCarEquipped(_car->InstanceID);
        equipButton->GetObject()->SetActive(_canShowEquip && isOther);
    }

    void OnBackButtonClicked() { CloseTopLayer(); }
    void FindMatchButtonClicked() { ShowFindMatchLayer(); }
    Task<> OnEquipButtonClicked() {
        const auto car = _car;
        if (!DataManagerStatic::IsResponseSuccess(co_await DataManagerStatic::EquipCar(car->InstanceID))) co_return;
        EventManager::OnEquipCarDone.Raise(car->InstanceID);
        if (IsAlive()) OnChangeCar(car);
    }

    Weak<Button> equipButton;
    Weak<Button> findMatchButton;
    bool _canShowEquip = true;
    Shared<CarData> _car;
};

DESCRIBE(UpgradeMultiButton, FIELD(equipButton), FIELD(findMatchButton), METHOD(OnInit), METHOD(OnBackButtonClicked),
         METHOD(OnEquipButtonClicked), METHOD(FindMatchButtonClicked));

}  // namespace menu
