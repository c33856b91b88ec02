// Sends a player back to the races once the garage's tutorial has upgraded the car.

#include "data/records/cars/car_data.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/tutorial/tours/tour_step.h"
#include "net/store/garage/cars.h"
#include "services/cache/game_cache.h"

namespace menu {
namespace {

/// A tap anywhere sends the hint away.
class AfterGara_TapRace : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        const auto race = EventManager::GetButtonRaceTutorialPvE.CallIfSet();
        if (!IsShown(race)) return Stop();  // The player is not on the map.

        Dim(false);
        OnTapBeside([this] { Stop(); });
        OnTap(race, [this] { Stop(); });
        Allow(race);
        Hint(UiName::AfterGaraTapRace);
    }
    void Leave() override { EndTutorial(); }
};

class AfterGara_Sec1 : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        const auto car = DataManagerStatic::CarDataEquip();
        const bool isUpgraded = !GameCache::Current().IsNotLoadingTutGara && car && car->Level != 1;
        if (isUpgraded) {
            GoTo<AfterGara_TapRace>();
        } else {
            Quit();
        }
    }
    void Leave() override { Record(MenuTutorialType::Gara); }
};

}  // namespace

Tours::Step Tours::AfterGarage(Weak<Machine> machine) {
    return New<AfterGara_Sec1>(machine);
}

}  // namespace menu
