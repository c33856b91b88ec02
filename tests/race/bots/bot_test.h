#pragma once

#include <set>
#include <string>

#include "engine/content/content.h"
#include "race/blackboard/game_world.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/bots/director/director.h"
#include "race/bots/settings/director_data.h"
#include "race/track/race_track.h"
#include "services/race/game_static.h"
#include "tests/race/support/car_test.h"

namespace race {

/// The game's director and brains on the coast. The cars race in the order in which they were added.
class BotTest : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadTrack();
        LoadObjects("[{SpatialManager: {GameItemSpatial: GameItemSpatial}}, {use: race/Director, active: true}]");
        TheDirector = Scenes::Find<Director>();
        TheDirector->Data()->BotBehaviourProfile = Profile = Asset::Create<BotBehaviourProfile>();
    }

    Weak<CarController> Enter(Weak<CarController> car, Weak<UtilityCarAI> brain = nullptr) {
        Cars.Add(car);
        Brains.push_back(brain);
        return car;
    }
    Weak<CarController> AddBot(float distance, float offset = 0, const char* brain = "brains/Steady") {
        return Enter(AddCar(distance, offset), Content::Load<UtilityCarAI>(brain));
    }

    /// With only the `Natural` method the bots neither swerve nor ram.
    void Start(BotBehaviourMethods method) {
        const auto data = TheDirector->Data();
        data->BotStatsAndBehaviourMethod = Asset::Create<BotStatsAndBehaviourMethods>();
        data->BotStatsAndBehaviourMethod->BotsBehaviourMethod = method;
        data->BrainSet->SetValue(Brains);
        GameWorldBlackboard::SetVehicleList(Cars);
        StartRace();
    }

    /// Loads an object on the road. `keys` are its components in YAML.
    static Weak<SceneObject> Place(float distance, float offset, const std::string& keys) {
        const auto object = LoadObjects("{active: false, " + keys + "}");
        MoveTo(object, distance, offset);
        object->SetActive(true);
        return object;
    }
    static void MoveTo(Weak<SceneMember> object, float distance, float offset) {
        const auto point = RaceTrack::Instance()->Path()->GetDirectionalPointAtDistance(distance);
        object->GetTransform()->SetPositionAndRotation(point.Position + point.Right() * offset, point.Rotation());
    }

    static Weak<UtilityCarAI> BrainOf(Weak<BaseCarController> car) { return car->FindAttachment<UtilityCarAI>(); }

    /// Runs until the car is that far along the path, and gives the actions that its brain chose on the way.
    std::set<std::string> DriveTo(Weak<BaseCarController> car, float distance) {
        const auto hasArrived = [&] { return std::abs(car->DistanceOnPath() - distance) < 1; };
        std::set<std::string> actions;
        for (int frame = 0; frame < 6000 && !hasArrived(); ++frame) {
            RunFrames();
            if (const auto brain = BrainOf(car)) actions.emplace(brain->CurrentActionName());
        }
        EXPECT_TRUE(hasArrived());
        return actions;
    }

    Weak<Director> TheDirector;
    Weak<BotBehaviourProfile> Profile;
    CarList Cars;
    std::vector<Weak<UtilityCarAI>> Brains;
};

}  // namespace race
