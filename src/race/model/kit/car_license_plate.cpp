/*
 * Writes a car's name on its number plate and shrinks the text to fit, either when the plate
 * starts or when a caller gives another name.
 */
#include "race/model/kit/car_license_plate.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/scene/transform.h"
#include "engine/text/strings.h"
#include "race/blackboard/blackboard.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(CarLicensePlate, FIELD(carNumber).Optional(), FIELD(_width));

void CarLicensePlate::SetCarNumber(const std::string& number) {
    if (number.empty() || !carNumber) return;

    carNumber->SetText(EscapeRichText(Strings::ToUpper(number)));
    const float width = carNumber->TextSize().x;
    // The text only ever shrinks: at a width of 0.76 with 0.38 allowed it gets the scale 0.5,
    // while at 0.2 it keeps 1.
    carNumber->GetTransform()->SetLocalScale(Vector3(width > _width ? _width / width : 1));
}

void CarLicensePlate::WhenStarted() {
    if (const auto car = GetObject()->Root()->Find<IBlackboardHolder>()) {
        SetCarNumber(car->Data().GetValue(BlackboardKeys::Name));
    }
}

}  // namespace race
