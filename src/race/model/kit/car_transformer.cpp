/*
 * Captures and applies local poses, from which a menu car gets its stances. An id selects an entry
 * in one of two lists, one for the wheels and one for the body, and the entry's poses are written
 * to the transforms of CarBodyData. The Add methods go the other way and read the car's present
 * pose into a new entry. Both directions use local values, so a stance doesn't depend on where the
 * car stands.
 */
#include "race/model/kit/car_transformer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace race {

DESCRIBE(CarTransformData, FIELD(position), FIELD(rotation), FIELD(scale));
DESCRIBE(CarWheelsTransformData, FIELD(id), FIELD(wheelBL), FIELD(wheelBR), FIELD(wheelFL), FIELD(wheelFR));
DESCRIBE(LowerCarData, FIELD(Id), FIELD(Data));
DESCRIBE(CarTransformer, FIELD(carBodyData), FIELD(carWheelsTransformDatas), FIELD(lowerCarDatas),
         FIELD(_carWheelsDefault), FIELD(_lowerCarDataDefault));

// A null transform gives no offset, no rotation and the scale 1, so applying the result doesn't
// shrink anything to nothing.
CarTransformData::CarTransformData(Weak<Transform> transform) : scale(Vectors::One) {
    if (!transform) {
        Log::Warning("Can't create CarTransformData from null transform");
        return;
    }
    position = transform->LocalPosition();
    rotation = transform->LocalEulerAngles();
    scale = transform->LocalScale();
}

void CarTransformData::Setup(Weak<Transform> transform) const {
    if (!transform) return Log::Warning("Can't setup CarTransformData from null transform");
    transform->SetLocalPosition(position);
    transform->SetLocalEulerAngles(rotation);
    transform->SetLocalScale(scale);
}

void CarTransformer::ChangeCarWheelsTran(int id) {
    // The listed stances are reached from id 1 on: 0 puts the default back, while 7 without an
    // entry leaves the wheels as they are.
    if (id < 1) return SetupWheelTrans(_carWheelsDefault);
    const auto stance = std::ranges::find(carWheelsTransformDatas, id, &CarWheelsTransformData::id);
    if (stance != carWheelsTransformDatas.end()) SetupWheelTrans(*stance);
}

void CarTransformer::SetupWheelTrans(const CarWheelsTransformData& data) {
    data.wheelBL.Setup(carBodyData->wheelBL);
    data.wheelBR.Setup(carBodyData->wheelBR);
    data.wheelFL.Setup(carBodyData->wheelFL);
    data.wheelFR.Setup(carBodyData->wheelFR);
}

void CarTransformer::ChangeCarBodyTran(int id) {
    if (id < 1) return SetupBodyTrans(_lowerCarDataDefault);
    const auto stance = std::ranges::find(lowerCarDatas, id, &LowerCarData::Id);
    if (stance != lowerCarDatas.end()) SetupBodyTrans(*stance);
}

void CarTransformer::SetupBodyTrans(const LowerCarData& data) {
    const CarBodyData& body = *carBodyData;
    // The boot, the head light and the wheels aren't moved. An absent point costs a warning in
    // Setup, and the others still get the pose.
    for (const auto& point :
         {body.bumperF, body.bumperR, body.engine, body.fenders, body.hood, body.main, body.skirts, body.spoiler}) {
        data.Data.Setup(point);
    }
}

CarTransformData CarTransformer::GetLowerCarValueById(int id) const {
    const auto stance = std::ranges::find(lowerCarDatas, id, &LowerCarData::Id);
    return stance == lowerCarDatas.end() ? CarTransformData() : stance->Data;
}

void CarTransformer::AddCarWheelsTransformData(int id) {
    // A taken id keeps its first entry, so a stance can't be overwritten from here.
    if (std::ranges::count(carWheelsTransformDatas, id, &CarWheelsTransformData::id) > 0) return;
    const CarBodyData& body = *carBodyData;
    carWheelsTransformDatas.push_back({id, CarTransformData(body.wheelBL), CarTransformData(body.wheelBR),
                                       CarTransformData(body.wheelFL), CarTransformData(body.wheelFR)});
}

void CarTransformer::AddCarBodyTransformData(int id) {
    if (std::ranges::count(lowerCarDatas, id, &LowerCarData::Id) > 0) return;
    // The front bumper stands for the whole body, as SetupBodyTrans gives its points one pose. If
    // it lies at (0, -0.1, 0), the stance later puts the hood and the rest there too.
    lowerCarDatas.push_back({id, CarTransformData(carBodyData->bumperF)});
}

}  // namespace race
