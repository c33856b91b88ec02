/*
 * Raises the acceleration of the cars at the back of the ranking. The manager compares each ranked
 * car's place with the profile's limit, attaches a buff instance to cars that drop into the range
 * and removes it from cars that climb out. `CurrentCarsBuffedAccel` records who has one, so it
 * must change together with the attachments.
 */
#include "race/bots/director/competitors_buff.h"

#include "engine/core/describe.h"
#include "race/bots/director/director.h"
#include "race/bots/settings/bot_behaviour_profile.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(AccelerationBreakthroughBuff);
DESCRIBE(DirectorCompetitorsBuff, FIELD(RaceLevelDirector), FIELD(AccelerationBuffAttachment));

void AccelerationBreakthroughBuff::Buff() {
    if (!_target) return;

    // The modifier is built with a factor of 0, so the factor has to be set before it is added.
    _AccelBuffScaler->Value = CarAccelerationScaler;
    _target->Machine->MaxAcceleration.AddModify(_AccelBuffScaler);
}

void AccelerationBreakthroughBuff::Debuff() {
    if (_target) Detach();
}

void AccelerationBreakthroughBuff::WhenDisabled() {
    if (_target && _target->Machine) _target->Machine->MaxAcceleration.RemoveModify(_AccelBuffScaler);
}

void DirectorCompetitorsBuff::BuffAccelerationBottomPositions() {
    const auto& ranking = RaceLevelDirector->SoftedRankingVehicle();
    // With 8 cars and a setting of 3 this is 5, so places 5, 6 and 7, counted from 0, are due.
    const int firstBuffed =
        ranking.Count() - RaceLevelDirector->ThisLevelBehaviourProfile()->BottomPositionsHaveAccelBuff;
    for (int place = 0; place < ranking.Count(); ++place) {
        const auto car = ranking[place];
        const bool isDue = place >= firstBuffed;
        if (isDue != CurrentCarsBuffedAccel.Contains(car)) isDue ? Buff(car) : Debuff(car);
    }
}

void DirectorCompetitorsBuff::BuffAccelerationBottomPositionsNotInOrdered() {
    RaceLevelDirector->ReloadRanking();
    BuffAccelerationBottomPositions();
}

void DirectorCompetitorsBuff::GiveRandomItemToBottomPosition() {
    const auto& cars = RaceLevelDirector->Vehicles();
    const auto player = Player::CurrentCar();
    const bool isBelowPlayer = RaceLevelDirector->ThisLevelBehaviourProfile()->OnlyGiveItemsToCarsBelowPlayer;
    // With the player at index 2 of the list the first candidate is index 3.
    for (int index = isBelowPlayer ? cars.IndexOf(player) + 1 : 2; index < cars.Count(); ++index) {
        if (cars[index] && cars[index] != player) cars[index]->OnReceiveMisteryBox.Raise();
    }
}

// Ends only because `Debuff` takes the car off the list even when the car itself is gone.
void DirectorCompetitorsBuff::RemoveAllBuffes() {
    while (!CurrentCarsBuffedAccel.IsEmpty()) Debuff(CurrentCarsBuffedAccel.Last());
}

void DirectorCompetitorsBuff::Buff(Weak<BaseCarController> car) {
    // A setting of 25 gives 25 / 100 + 1 = 1.25; the cast keeps the division from dropping the
    // fraction.
    const auto percent = static_cast<float>(RaceLevelDirector->ThisLevelBehaviourProfile()->AccelerationPercentageBuff);
    const auto buff = AccelerationBuffAttachment->AttachInstance(car).As<AccelerationBreakthroughBuff>();
    buff->SetAccelerationBuffValue(percent / 100 + 1);
    buff->Buff();
    CurrentCarsBuffedAccel.Add(car);
}

void DirectorCompetitorsBuff::Debuff(Weak<BaseCarController> car) {
    if (const auto buff = car ? car->FindAttachment<AccelerationBreakthroughBuff>() : nullptr) buff->Debuff();
    CurrentCarsBuffedAccel.Remove(car);
}

}  // namespace race
