#pragma once

#include "common/components/game_layers.h"
#include "engine/physics/collider.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/game_world.h"
#include "race/items/skills/car_skill.h"
#include "race/items/vehicle_ability.h"
#include "race/track/race_track.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "tests/race/support/car_test.h"

namespace test {

/// A user and a rival of equal speed, in a race with items.
class ItemTest : public CarTest {
protected:
    using Item = race::Ability::Identity;

    /// The rival is `gap` metres ahead and `offset` to the right. Both are at speed when this returns.
    void Race(float gap, float offset = 0, bool rivalIsPlayer = false) {
        LoadTrack();
        User = UserIsPlayer ? AddPlayerCar(80) : AddCar(80);
        Rival = rivalIsPlayer ? AddPlayerCar(80 + gap, offset) : AddCar(80 + gap, offset);
        race::GameWorldBlackboard::SetVehicleList({User, Rival});
        race::GameWorld::Data().SetValue(race::BlackboardKeys::ListCarRank, {Rival, User});
        StartRace();
        RunSeconds(5);
    }

    static void Use(engine::Weak<race::BaseCarController> car, Item item, int level = 0) {
        car->CarAbilityControl->QuickReceiveBoxItem(engine::New<race::Ability>(item, level));
        car->OnUseAbility.Raise();
    }

    static void UseSkill(data::CarType type, engine::Weak<race::BaseCarController> car, int level = 1) {
        car->Data().SetValue(race::BlackboardKeys::SkillType, type);
        car->Data().SetValue(race::BlackboardKeys::SkillLevel, level);
        car->FindInChildren<race::VehicleSkill>()->Setup();
        car->OnUseSkill.Raise();
    }
    void UseSkill(data::CarType type) const { UseSkill(type, User); }

    /// Where a car will be after so many metres, if it keeps its lane.
    static engine::Vector3 Ahead(engine::Weak<race::BaseCarController> car, float distance, float height = 1.2f) {
        const auto point = car->Path()->GetDirectionalPointAtDistance(car->DistanceOnPath() + distance);
        return point.Position + point.Right() * car->Offset() + engine::Vectors::Up * height;
    }

    static engine::Weak<engine::SceneObject> Place(const char* key, engine::Vector3 position) {
        return engine::Instantiate(engine::Content::Load<engine::SceneObject>(key), position, engine::NoRotation);
    }

    template <class T>
    bool Gets(engine::Weak<race::BaseCarController> car, double seconds = 4) {
        return RunUntil([&] { return static_cast<bool>(car->FindAttachment<T>()); }, seconds);
    }

    /// Runs until all has worn off, and checks that nothing of it is left.
    void ExpectBothRecover() {
        RunSeconds(11);
        for (const auto& car : {User, Rival}) {
            EXPECT_FALSE(car->FindAttachment<race::SkillAttachment>());
            EXPECT_FALSE(car->CantSteer().FinalStat());
            EXPECT_FALSE(car->IsInvisible);
            EXPECT_EQ(car->Machine->SpeedUpCount, 0);
            EXPECT_FLOAT_EQ(car->Machine->MaxSpeed.FinalStat(), car->BaseMaxSpeed());
            EXPECT_EQ(car->PhysicCollider->GetObject()->Layer(), common::GameLayers::Car);
            EXPECT_GT(car->ForwardSpeed(), 40);
        }
        EXPECT_EQ(Respawns, 0);
    }

    /// Puts the rival back beside the user, at its speed.
    void Regroup(float gap, float offset = 0, float place = 250) {
        for (const auto& [car, ahead, across] : {std::tuple(Rival, gap, offset), std::tuple(User, 0.0f, 0.0f)}) {
            auto point = User->Path()->GetDirectionalPointAtDistance(place + ahead);
            point.Position += point.Right() * across;
            car->Blink(point);
            car->Find<race::VirtualAutoDrive>()->SetTargetOffset(across);
            car->OnCarBlinkSuccess.Raise(place + ahead - car->DistanceOnPath());
        }
        RunFrames(3);
    }

    bool UserIsPlayer = false;
    engine::Weak<race::CarController> User;
    engine::Weak<race::CarController> Rival;
};

}  // namespace test
