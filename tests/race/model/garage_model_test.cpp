#include <gmock/gmock.h>

#include "data/config/game_flags.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/render/graphics.h"
#include "engine/scene/instantiate.h"
#include "race/model/decals/vehicle_painter.h"
#include "race/model/kit/car_license_plate.h"
#include "race/model/kit/car_transformer.h"
#include "race/model/paint/car_material_property_setup.h"
#include "race/model/paint/jet_engine_setup.h"
#include "race/model/paint/vehicle_colorables.h"
#include "spare/race/model/decals/decal_texture.h"
#include "spare/race/model/meshes/car_combine_mesh.h"
#include "spare/race/model/paint/setup_car_editor.h"
#include "spare/race/model/preview_car_builder.h"
#include "spare/race/model/water_drop.h"
#include "tests/support/content/render_test.h"

namespace race {
namespace {

class GarageModel : public test::RenderTest {
protected:
    GarageModel() {
        Await(Scenes::LoadAsync("CarWorkshop"));
        Car = Named("Garage");
    }

    Color PaintOfBody() const { return SurfaceRenderers::Body(*Car).Live().at(0)->SharedMaterial()->GetColor("_Base"); }
    Color PaintNumber(int id) const { return Car->Find<CarMaterialSetup>()->GetPaintSurface(id)->Base; }
    static bool IsTransiting() { return ConfigData::Flags().IsCarSurfaceTransiting; }

    Weak<SceneObject> Car;
};

TEST_F(GarageModel, ALaterFadeTakesOverAndKeepsTheFlagUntilItEnds) {
    const auto setup = Car->Find<CarMaterialSetup>();
    setup->ChangeBodySurfaceImmediately(10100);
    setup->ChangeBodySurface(10101);
    RunFrames();
    setup->ChangeBodySurface(10102);
    RunSeconds(0.6);
    Draw("car_paint_fade");
    EXPECT_TRUE(IsTransiting());
    EXPECT_EQ(PaintOfBody(), PaintNumber(10100));

    RunSeconds(0.6);
    EXPECT_FALSE(IsTransiting());
    EXPECT_EQ(PaintOfBody(), PaintNumber(10102));
}

TEST_F(GarageModel, ACancelledFadeClearsTheFlag) {
    const auto setup = Car->Find<CarMaterialSetup>();
    const auto fadeByManager = [&] {
        Car->Find<VehicleColorManager>()->ApplyColorToSurface(VehicleSurfaceType::Body, 10103, true);
    };
    const auto fadeBySetup = [&] { setup->ChangeBodySurface(10103); };
    const std::pair<std::function<void()>, std::function<void()>> cases[] = {
        {fadeBySetup, [&] { setup->ChangeBodySurfaceImmediately(10104); }},
        {fadeByManager, [&] { Car->Find<BodyColorable>()->SetEnabled(false); }},
        {fadeBySetup, [&] { DestroyNow(Car); }}};
    for (const auto& [fade, cancel] : cases) {
        fade();
        RunFrames(2);
        ASSERT_TRUE(IsTransiting());
        cancel();
        RunFrames(2);
        EXPECT_FALSE(IsTransiting());
    }
}

TEST_F(GarageModel, AnUnknownSurfaceFallsBackInTheGarageAndClearsTheBlockInTheShowroom) {
    Car->Find<CarMaterialSetup>()->ChangeBodySurfaceImmediately(5);
    EXPECT_EQ(PaintOfBody(), PaintNumber(10100));

    Named<SetupCarEditor>("Stand")->Setup();
    const auto body = SurfaceRenderers::Body(*Car).Live().at(0);
    Car->Find<CarMaterialPropertySetup>()->ApplyPropertyBlockBody(10105);
    EXPECT_EQ(body->Overrides().GetColor("_Base"), PaintNumber(10105));
    Car->Find<CarMaterialPropertySetup>()->ApplyPropertyBlockBody(5);
    EXPECT_TRUE(body->Overrides().IsEmpty());
}

TEST_F(GarageModel, RimsAndJetsTakeTheRimSurface) {
    const Color gold = Car->Find<CarMaterialSetup>()->GetRimSurface(10102)->Base;
    for (const auto kind : {VehicleSurfaceType::Rim, VehicleSurfaceType::JetEngine}) {
        Car->Find<VehicleColorManager>()->ApplyColorToSurface(kind, 10102, false);
    }
    EXPECT_EQ(Car->Find<CarMaterialSetup>()->GetRimMaterial()->GetColor("_Base"), gold);
    EXPECT_EQ(Content::Load<Material>("additive")->GetColor("_BrightColor"), gold);
    EXPECT_NE(PaintOfBody(), gold);

    Car->Find<JetEngineSetup>()->ChangeColor(10102);
    EXPECT_FLOAT_EQ(Content::Load<Material>("additive")->GetFloat("_Boost"), 0.88f);
    EXPECT_FLOAT_EQ(Content::Load<Material>("blended")->GetFloat("_Boost"), 2);
}

TEST_F(GarageModel, APartReplacesWhatItsPointHeldAndNoPartChangesNothing) {
    const auto setup = Car->Find<CarBodySetup>();
    setup->SetSpoiler(nullptr, true);
    EXPECT_EQ(setup->Spoiler()->Child(0)->Name(), "Stock");

    setup->SetSpoiler(Content::Load<SceneObject>("G_Sport_Kestrel_Spoiler_2"), true);
    ASSERT_EQ(setup->Spoiler()->ChildCount(), 1);
    EXPECT_THAT(setup->Spoiler()->Child(0)->Name(), testing::HasSubstr("Spoiler_2"));
}

TEST_F(GarageModel, APartOverTheEngineCarriesTheLidWhereTheGarageTurnsIt) {
    const auto setup = Car->Find<CarBodySetup>();
    const auto lidOf = [](Weak<Transform> point) { return point->Child(0)->Child(0); };
    EXPECT_EQ(lidOf(setup->Hood())->Name(), "Lid");

    setup->SetHood(Content::Load<SceneObject>("G_Sport_Kestrel_Hood_4"), true);
    const auto lid = lidOf(setup->Hood());
    const float closed = lid->TransformPoint({0, 0, 0.9f}).y;
    lid->SetLocalEulerAngles({-27, 0, 0});
    EXPECT_NEAR(lid->TransformPoint({0, 0, 0.9f}).y - closed, 0.41f, 0.01f);
}

TEST_F(GarageModel, AnUnknownStanceKeepsTheLastAndZeroRestoresTheNormalOne) {
    for (const auto& [id, track] : {std::pair{1, 0.95f}, {9, 0.95f}, {0, 0.85f}}) {
        Car->Find<CarTransformer>()->ChangeCarWheelsTran(id);
        EXPECT_FLOAT_EQ(Car->Find<CarBodyData>()->wheelFR->LocalPosition().x, track);
    }
}

TEST_F(GarageModel, ADecalIsPlacedOnceAndTheLastRequestHolds) {
    const auto painter = Car->Find<VehiclePainter>();
    const auto isShown = [&] {
        return SurfaceRenderers::Body(*Car).Live().at(0)->SharedMaterial()->GetMatrix("_A") != Matrix4(0);
    };
    const auto overtaken = painter->PaintDecal(10101);
    painter->ClearDecal();
    Await(overtaken);
    EXPECT_FALSE(isShown());

    Await(painter->PaintDecal(10101));
    Await(painter->PaintDecal(3));
    Errors.Expect("Decal not found 3");
    EXPECT_TRUE(isShown());
    EXPECT_EQ(Named("DecalContainer")->ChildCount(), 1);
}

TEST_F(GarageModel, ADecalCanBeBaked) {
    const auto painter = Car->Find<VehiclePainter>();
    Await(painter->PaintDecal(10101));
    DecalTexture baker(painter->GetCarDecal(10101), Named<Transform>("DecalContainer")->Child(0));
    baker.ModelInstanceID = Car->GetTransform();
    baker.Initialize();
    baker.Paint();

    const Picture baked = baker.decalTexture->ReadPixels();
    int white = 0;
    for (int x = 0; x < baked.Width(); ++x) white += baked.At(x, 30).g > 200;
    EXPECT_GT(white, 20);
    EXPECT_LT(white, 400);
    baker.Dispose();
}

TEST_F(GarageModel, ThePlateShowsCapitalsAndHoldsALongName) {
    const auto text = Named<WorldText>("Plate");
    Named<CarLicensePlate>("Plate")->SetCarNumber("ace");
    Named<CarLicensePlate>("Plate")->SetCarNumber("");
    EXPECT_EQ(text->GetText(), "ACE");
    EXPECT_EQ(text->GetTransform()->LocalScale(), Vectors::One);

    Named<CarLicensePlate>("Plate")->SetCarNumber("mmmmmmmmmmmmmm");
    EXPECT_NEAR(text->TextSize().x * text->GetTransform()->LocalScale().x, 0.38f, 0.001f);
}

TEST_F(GarageModel, CombiningAPreviewSavesDrawCallsAndKeepsItsLook) {
    Await(Named<PreviewCarBuilder>("Preview")->AsyncBuild());
    const Vector3 spoiler(-2, 1.68f, -2.26f);
    Draw();
    const int calls = Graphics::Statistics().DrawCalls;
    const Color before = PixelOver(spoiler).ToColor();

    Named<CarCombineMesh>("Preview")->HandleCombineMesh();
    Draw();
    EXPECT_LT(Graphics::Statistics().DrawCalls, calls) << "its wheels shared calls before, too";
    EXPECT_THAT(PixelOver(spoiler), test::IsColor(before));
}

TEST_F(GarageModel, AWaterDropFallsForASecondInEveryFour) {
    RunSeconds(0.5);
    Named<PlayVFXWaterDrop>("Tap")->PlayWaterVFX();
    EXPECT_TRUE(Named("VfxWaterDrop")->IsActiveSelf());
    RunSeconds(0.7);
    EXPECT_FALSE(Named("VfxWaterDrop")->IsActiveSelf());
    RunSeconds(3);
    EXPECT_TRUE(Named("VfxWaterDrop")->IsActiveSelf());
}

}  // namespace

}  // namespace race
