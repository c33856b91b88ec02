/*
 * Describes the tutorial records for the wire, and includes the car and reward types that their
 * header only declares.
 */
#include "data/records/campaign/tutorial.h"

#include "data/records/cars/car_data.h"
#include "data/records/race/car_enemy.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

// Only the list of opponents has the SkipsNulls option; the rewards list does not.
DESCRIBE(TutorialConfig, WIRE(1, MapName), WIRE(2, PlayerCar), WIRE(3, EnemieCars).With(SkipsNulls), WIRE(4, TipKeyI2),
         WIRE(5, Rewards));
DESCRIBE(GarageTutorial, WIRE(1, SectionAmount), WIRE(2, RewardItems));
DESCRIBE(WorkShopTutorial, WIRE(1, LevelShowFuseTut));
DESCRIBE(MainMenuTutorial, WIRE(1, Level), WIRE(2, Type));
DESCRIBE(SetDoneTutorialRequestData, WIRE(1, TutIndex), WIRE(2, SkipTutorial));
DESCRIBE(CompleteGarageTutSectionRequestData, WIRE(1, Section));
// Type is a plain int here, but an enum in MainMenuTutorial.
DESCRIBE(TutorialCompleteData, WIRE(1, Type), WIRE(2, Section));

}  // namespace data
