#include "race/model/kit/car_license_plate.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/strings.h"
#include "race/blackboard/blackboard.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(CarLicensePlate, FIELD(carNumber).Optional());

void CarLicensePlate::SetCarNumber(const std::string& number) {
    if (!number.empty() && carNumber) carNumber->SetText(EscapeRichText(Strings::ToUpper(number)));
}

void CarLicensePlate::WhenStarted() {
    if (const auto car = GetObject()->Root()->Find<IBlackboardHolder>()) {
        SetCarNumber(car->Data().GetValue(BlackboardKeys::Name));
    }
}

}  // namespace race
