#include <gmock/gmock.h>

#include "common/events/channels.h"
#include "common/loops/discrete_updater.h"
#include "engine/content/content.h"
#include "engine/render/graphics.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/model/car_model_builder.h"
#include "race/model/car_model_controller.h"
#include "race/model/car_wheel_model.h"
#include "race/model/model_pusher.h"
#include "race/model/vehicle_model_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/rev/rev.h"
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"
#include "tests/support/content/render_test.h"

namespace race {
namespace {

class RaceModel : public test::RenderTest {
protected:
    /// A race car that stays switched off, as it is while the race builds it.
    static Weak<BaseCarController> NewCar() { return Instantiate(Content::Load<BaseCarController>("RaceCar")); }

    Weak<SceneObject> Build(Weak<BaseCarController> car, std::string model, List<String> parts = {}, int paint = 0,
                            int decal = 0) {
        return Await(car->Find<BaseCarBuilder>()->Build(std::move(model), parts, paint, 0, 0, decal));
    }

    static List<String> PartsOfStyle(const std::string& model, int style) {
        List<String> parts{""};
        for (const auto* slot : {"FrontBumper", "RearBumper", "Fender", "Spoiler", "Rim", "Engine", "Hood", "Skirt"}) {
            parts.Add(fmt::format("{}_{}_{}", model, slot, style));
        }
        return parts;
    }

    /// Takes the model off its car, so that it can be drawn without a race.
    static void Exhibit(Weak<SceneObject> model, Vector3 position) {
        DestroyNow(model->FindDescendant("EffectRoot"));
        model->SetParent(nullptr);
        model->GetTransform()->SetPositionAndRotation(position, Euler(0, 25, 0));
    }
};

TEST_F(RaceModel, EveryCarBuildsWithEveryKitInEightDrawCalls) {
    LoadObjects(R"([{use: gallery/car_stage},
        {name: Camera, tag: MainCamera, Camera: {FieldOfView: 40}, position: [0, 15, -29], rotation: [27, 0, 0]}])");
    const std::pair<std::string, int> cars[] = {
        {"Sport_Kestrel", 101},  {"Sport_Vesper", 102},    {"Sport_Zenith", 103},   {"Sport_Merlin", 104},
        {"HyperCar_Comet", 301}, {"HyperCar_Pulsar", 302}, {"HyperCar_Nova", 303},  {"Special_Aether", 110},
        {"Pickup_Bison", 201},   {"Pickup_Boulder", 202},  {"Pickup_Mammoth", 203}, {"Pickup_Tusker", 205}};
    for (int index = 0; const auto& [name, id] : cars) {
        const int style = index % 5;
        const auto model = Await(NewCar()->Find<BaseCarBuilder>()->Build(
            name, PartsOfStyle(name, style), id * 100 + index % 8, id * 100 + index % 4, id * 100 + index % 3,
            id * 100 + 1 + index % 6));
        ASSERT_TRUE(model) << name;
        model->Find<VehicleTransformer>()->Transform(style - 2);
        Exhibit(model, {(index % 4 - 1.5f) * 3.6f, 0, (index / 4 - 1) * 6});
        ++index;
    }
    RunFrames(2);
    Draw("race_cars");
    constexpr int skyAndGround = 2;
    EXPECT_LE(Graphics::Statistics().DrawCalls, std::ssize(cars) * 8 + skyAndGround);
}

TEST_F(RaceModel, APresetNeedsNoBundle) {
    EXPECT_TRUE(Build(NewCar(), "HyperCar_Suijin_Preset_01", PartsOfStyle("HyperCar_Comet", 2), 30115, 30103));
    EXPECT_TRUE(Build(NewCar(), "HyperCar_Suijin_Preset_01", {}, 3061, 3060)) << "as online";
}

TEST_F(RaceModel, TwoCarsOfOneModelKeepTheirOwnPaintAndDecalWhereverTheyWereBuilt) {
    LoadObjects("{name: Camera, tag: MainCamera, Camera: {}, position: [0, 9, 0], rotation: [90, 0, 0]}");
    const auto striped = NewCar(), plain = NewCar();
    striped->GetTransform()->SetPositionAndRotation({300, 5, -80}, Euler(0, 70, 0));
    const auto left = Build(striped, "Sport_Kestrel", {}, 10100, 10101);
    const auto right = Build(plain, "Sport_Kestrel", {}, 10102);
    Exhibit(left, {-1.4f, 0, 0});
    Exhibit(right, {1.4f, 0, 0});
    RunFrames(2);

    const auto roofOf = [&](Weak<SceneObject> model, float x) {
        return PixelOver(model->GetTransform()->TransformPoint({x, 1.36f, -0.25f})).ToColor();
    };
    Draw();
    EXPECT_GT(roofOf(left, 0.48f).r, roofOf(left, 0.48f).b + 0.3f) << "red";
    EXPECT_GT(roofOf(left, 0.17f).g, 0.7f) << "a white stripe";
    EXPECT_GT(roofOf(right, 0.17f).b, roofOf(right, 0.17f).r + 0.3f) << "cyan";

    const float unlit = roofOf(right, 0.17f).r;
    const auto paint = plain->Data().GetValue(BlackboardKeys::MainMaterial);
    paint->SetColor("_NitroColor", Colors::Red);
    paint->SetFloat("_NitroEnd", -0.1f);
    Draw();
    EXPECT_GT(roofOf(right, 0.17f).r, unlit + 0.4f);
}

TEST_F(RaceModel, ABuildHandsTheCarItsModelAndMovesItsAnchors) {
    const auto car = NewCar();
    const auto model = Build(car, "Sport_Kestrel");

    EXPECT_TRUE(car->BodyTrans->GetObject()->IsWithin(model));
    EXPECT_EQ(car->Data().GetValue(BlackboardKeys::Renderers).Count(), 6);  // Body, plate, wheels.
    EXPECT_TRUE(car->Data().GetValue(BlackboardKeys::ColliderMesh));
    EXPECT_EQ(car->SubComponents.Count(), 1);
    EXPECT_EQ(Named("JetEngineParent")->FindAllInChildren<IRevEffect>().size(), 2u);
    EXPECT_FALSE(Named("JetEngineSource")->IsActiveSelf());
    EXPECT_TRUE(Named("EffectRoot")->IsWithin(model));
    EXPECT_TRUE(Approximately(Named<Transform>("TailLeft")->Position(), {-0.52f, 0.74f, -2.22f}));
}

TEST_F(RaceModel, AReplacedPartIsNotMergedIn) {
    const auto verticesWith = [&](List<String> parts) {
        const auto car = NewCar();
        Build(car, "Sport_Kestrel", parts);
        return car->Data().GetValue(BlackboardKeys::Renderers)[0].As<MeshRenderer>()->SharedMesh()->VertexCount();
    };
    EXPECT_EQ(verticesWith(PartsOfStyle("Sport_Kestrel", 0)), verticesWith({}));
}

TEST_F(RaceModel, TheMergeGroupsByMaterialAndLeavesOutBrakesAndOddParts) {
    AddContent({{"test.materials.yaml", "Disc_Brake: {shader: lit}"}});
    const auto body = LoadObjects(R"({name: Shell, children: [
        {mesh: cube, materials: paint}, {mesh: cube}, {mesh: cube, materials: paint, position: [3, 0, 0]},
        {name: Disc, mesh: cube, materials: Disc_Brake}, {name: Odd, mesh: cube, materials: [lit, glass]}]})");
    VehicleModelCombiner combiner;
    combiner.CombineMeshes(body->GetTransform());

    EXPECT_THAT(combiner.Materials(),
                testing::ElementsAre(Content::Load<Material>("paint"), Content::Load<Material>("lit")));
    EXPECT_EQ(combiner.FinalMesh()->Data().SubMeshes.at(0).size(), 72u);
    EXPECT_FLOAT_EQ(combiner.FinalMesh()->GetBounds().Max().x, 3.5f);
    EXPECT_FALSE(Named<MeshRenderer>("Disc")->IsEnabled());
    EXPECT_TRUE(Named<MeshRenderer>("Odd")->IsEnabled());
}

TEST_F(RaceModel, FailuresAreLoggedAndOnlySomeEndTheBuild) {
    EXPECT_FALSE(Build(NewCar(), "Tractor"));
    Errors.Expect("R_Tractor");

    EXPECT_FALSE(Build(NewCar(), "Sport_Kestrel", {"", "", "", "", "", "", "", "", "", "Sail"}));
    Errors.Expect("no accessory slot 9");

    const auto model = Build(NewCar(), "Sport_Kestrel", {"", "", "", "", "Sail"}, 7, 8);
    EXPECT_EQ(model->FindDescendant("Spoiler")->ChildCount(), 0);
    EXPECT_EQ(Errors.CountMessages("Replace Spoiler by null"), 1);
    for (const auto* text : {"R_Sail", "Can't find surface with id 7", "Can't find decal with id 8"})
        Errors.Expect(text);
}

TEST_F(RaceModel, TheCheapShadersSpareTheFirstCar) {
    FirebaseManager::Remote().UserRemoteConfig.ChangeMatcap = 1;
    GameStatic::SetRace({.Stage = {0, 0}});
    LoadObjects("{name: Camera, tag: MainCamera, Camera: {}, position: [0, 2, -8]}");
    for (const auto* shader : {"CarSurfaceNitro", "CarSurfaceCheap"}) {
        const auto model = Build(NewCar(), "Pickup_Bison");
        EXPECT_EQ(model->FindInChildren<VehicleModelController>()->bodyMaterial->GetShader()->Name(), shader);
        Exhibit(model, {});
    }
    Draw();
}

TEST_F(RaceModel, WheelsSpinAtACappedRateUntilTheLastDrift) {
    const auto car = NewCar();
    const auto wheel = Build(car, "Sport_Kestrel")->FindInChildren<CarWheelModel>();
    Exhibit(wheel->GetObject(), {});
    car->Machine->ForwardSpeed = 50;
    wheel->Process(0.01f);
    // 13.33 m/s for 0.02 s on a circumference of 2.388 m.
    EXPECT_NEAR(wheel->GetTransform()->Child(0)->LocalEulerAngles().x, 40.2f, 0.1f);

    car->OnStartDriftEndGame.Raise();
    EXPECT_FALSE(wheel->IsEnabled());
}

TEST_F(RaceModel, ShadersSpinTheWheelsOfAModelWithTyresOnceLoadingIsComplete) {
    const auto car = NewCar();
    const auto model = Build(car, "Sport_Kestrel")->FindInChildren<VehicleModelController>();
    model->tireMaterial = Instantiate(model->rimMaterial);
    const auto spinner = LoadObjects("{name: Spinner, use: gallery/spinning_wheels}");
    model->GetObject()->SetParent(spinner);
    const auto machine = Named<BaseCarController>("Spinner")->Machine;
    machine->MaxSpeed.Update();
    machine->CurrentSpeed = machine->MaxSpeed.FinalStat() / 2;

    RunFrames();
    EXPECT_EQ(model->tireMaterial->GetFloat("_RotationSpeed"), 0);
    ChannelCenter::Invoke(Channels::CompleteLoading);
    RunFrames();
    EXPECT_FLOAT_EQ(model->tireMaterial->GetFloat("_RotationSpeed"), -180);
}

TEST_F(RaceModel, ThePusherLiftsASunkenModelWithoutAddingUp) {
    const auto car = LoadObjects(R"([
        {name: Car, position: [0, -0.28, 0], children: [{use: R_Sport_Kestrel, name: Sunken}, {name: Lifter, ModelPusher: {}}]},
        {name: Road, layer: Road, BoxCollider: {center: [0, -0.5, 0], size: [20, 1, 20]}}])");
    RunFrames(3);
    for (int frame = 0; frame < 3; ++frame) Named<ModelPusher>("Lifter")->Process(0);
    EXPECT_NEAR(Named<Transform>("Sunken")->LocalPosition().y, 0.23f, 1e-3);

    car->GetTransform()->SetPosition({});
    Named<ModelPusher>("Lifter")->Process(0);
    EXPECT_NEAR(Named<Transform>("Sunken")->LocalPosition().y, 0, 1e-5);
}

}  // namespace

}  // namespace race
