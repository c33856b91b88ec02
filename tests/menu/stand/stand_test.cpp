#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/customisation_queries.h"
#include "engine/math/rotation.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/scene/hidden.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/rewards/open.h"
#include "menu/stand/cameras/car_gara_camera.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/stand/cameras/planar_reflection.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "menu/stand/pictures/screen_shot_camera.h"
#include "menu/stand/room/car_custom_helper.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "services/events/screen_events.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

class Stand : public test::WithRoot<test::GuiTest, RootLayer::Menu> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        DataManagerStatic::SetPlayerData(
            New<PlayerData>({.NickName = "Tess", .AccountId = "me", .CarDatas = {Kestrel, Comet}}));
        AddTemplates(
            "Prefabs/Layers/MainPvPLayer: {use: ui/Layer, LayerBase: {}, children: {use: stand/View}}\n"
            "Prefabs/Layers/MarketLayer: {use: ui/Layer, LayerBase: {}, children: {use: stand/View, name: Other}}\n");
        LoadObjects("[{use: stand/Garage}, {use: ui/LayerHost}]");
        EventManager::OnChangeCarSuccess += Bind(Weak(&Changes), [this] { ++Changes.Count; });
    }

    void Show(const Shared<CarData>& car) {
        EventManager::OnChangeCar.Raise(car);
        RunFrames(30);
    }
    static std::vector<std::string> ShownModels() {
        std::vector<std::string> models;
        for (const auto& car : Scenes::FindAll<CarGarageHolderData>()) models.push_back(car->Name());
        return models;
    }
    static Weak<SceneObject> PartAt(AccessoryType type) {
        return Scenes::Find<CarBodySetup>()->GetParent(type)->Child(0)->GetObject();
    }
    static Shared<CarData> Owned(int design, String id) {
        return New<CarData>(
            {.Id = design, .InstanceID = id, .Level = 1, .BodyKitId = -1, .DecalId = -1, .Quality = Quality::Rare});
    }

    struct Counter : Tracked {
        int Count = 0;
    };
    Shared<CarData> Kestrel = Owned(101, "kestrel");
    Shared<CarData> Comet = Owned(301, "comet");
    Counter Changes;
};

TEST_F(Stand, OfOverlappingChangesOnlyTheLastShowsItsCar) {
    EventManager::OnChangeCar.Raise(Kestrel);
    EventManager::OnChangeCar.Raise(Comet);
    RunFrames(30);
    EXPECT_THAT(ShownModels(), testing::ElementsAre(testing::HasSubstr("HyperCar_Comet")));
    EXPECT_THAT(PartAt(AccessoryType::Hood)->Name(), testing::HasSubstr("HyperCar_Comet"));
    EXPECT_EQ(Changes.Count, 1);

    Show(Kestrel);
    Show(Comet);
    EXPECT_THAT(ShownModels(), testing::SizeIs(1));
    EXPECT_EQ(Scenes::FindAll<CarGarageHolderData>(Inactive::Include).size(), 2U) << "a model was loaded twice";

    const auto countObjects = [] { return Scenes::FindAll<Transform>(Inactive::Include).size(); };
    const auto objects = countObjects();
    for (int round = 0; round < 5; ++round) {
        Show(Kestrel);
        Show(Comet);
    }
    EXPECT_EQ(countObjects(), objects);
}

TEST_F(Stand, ACarThatIsShownAgainDoesNotVanishForAFrame) {
    Kestrel->DecalId = 10102;
    for (const auto& car : {Kestrel, Comet, Kestrel}) {
        Show(car);
        EventManager::OnChangeCar.Raise(car);
        EXPECT_THAT(ShownModels(), testing::SizeIs(1));
    }
}

TEST_F(Stand, APresentedCarIsGoneBeforeTheScreenBeneathIsSeen) {
    Show(Kestrel);
    const auto camera = Named<Camera>("Camera3D");
    const auto place = camera->GetTransform()->Position();
    Await(EventManager::OnChangeCarAsync(Comet->Id));
    PlayAnimRewardCar(Comet->Id);
    RunSeconds(0.5);
    EXPECT_FALSE(Approximately(camera->GetTransform()->Position(), place));

    EventManager::OnStopAnimRewardCar.Raise();
    EventManager::OnHidePopupRewardCar.Raise();
    EXPECT_TRUE(Approximately(camera->GetTransform()->Position(), place));
    EXPECT_THAT(ShownModels(), testing::IsEmpty());
}

TEST_F(Stand, ABodyKitBringsItsPartsInPlaceOfTheStockOnes) {
    ConfigData::GetBodyKit(101)->AccessoryIds = {{AccessoryType::Hood, 10172}};
    Kestrel->BodyKitId = 101;
    Show(Kestrel);
    EXPECT_THAT(PartAt(AccessoryType::Hood)->Name(), testing::HasSubstr("Hood_2"));
    EXPECT_THAT(PartAt(AccessoryType::Spoiler)->Name(), testing::HasSubstr("Spoiler_0"));
}

TEST_F(Stand, AChangeThatFailsStillLiftsTheBlockOfTheScreen) {
    Show(Owned(999, "unknown"));
    EXPECT_EQ(Changes.Count, 1);
}

TEST_F(Stand, ACarWearsItsOwnPartsAndGetsTheStockOneBack) {
    DataManagerStatic::PlayerData()->AccessoryDatas = {New<AccessoryData>(
        {.instanceId = "wing", .itemId = 10142, .carDataEquipId = "kestrel", .Type = AccessoryType::Spoiler})};
    DataManagerStatic::UpdateListAccessoryData();
    Show(Kestrel);
    EXPECT_THAT(PartAt(AccessoryType::Spoiler)->Name(), testing::HasSubstr("Spoiler_2"));
    EXPECT_THAT(PartAt(AccessoryType::Hood)->Name(), testing::HasSubstr("Hood_0"));

    EventManager::OnCarGaragePreviewAccessory(ConfigData::GetAccessoryById(10174));
    RunFrames(5);
    EXPECT_THAT(PartAt(AccessoryType::Hood)->Name(), testing::HasSubstr("Hood_4"));
    EventManager::OnResetCarGarageEquipAccessory.Raise(AccessoryType::Hood);
    RunFrames(5);
    EXPECT_THAT(PartAt(AccessoryType::Hood)->Name(), testing::HasSubstr("Hood_0"));

    EventManager::OnCarGaragePreviewAccessory(ConfigData::GetAccessoryById(10144));
    RunFrames(5);
    EXPECT_THAT(PartAt(AccessoryType::Spoiler)->Name(), testing::HasSubstr("Spoiler_4"));
    Await(CarGarageHolder::Instance()->ResetCarModel());
    EXPECT_THAT(PartAt(AccessoryType::Spoiler)->Name(), testing::HasSubstr("Spoiler_2"));
}

TEST_F(Stand, OnlyTheRimsOfTheCarThatWasEquippedChange) {
    Show(Kestrel);
    const auto rims = [] {
        return SurfaceRenderers::Rims(*Scenes::Find<CarGarageHolderData>())
            .Live()
            .at(0)
            ->SharedMaterial()
            ->GetColor("_Base");
    };
    const auto own = rims();
    EventManager::OnEquipRimSurfaceDone.Raise("comet", 10102);
    EXPECT_EQ(rims(), own);
    EventManager::OnEquipRimSurfaceDone.Raise("kestrel", 10102);
    EXPECT_NE(rims(), own);
}

TEST_F(Stand, TheEngineTabOpensTheLidAndAnotherClosesIt) {
    for (const auto& [car, type, angles] :
         {std::tuple{Kestrel, CarboType::Hood, Euler(-27, 0, 0)}, {Comet, CarboType::Spoiler, Euler(54, 0, 0)}}) {
        Show(car);
        const auto lid = CarGarageHolder::Instance()->GetCarCarboByType(type);
        EventManager::OnChangeTabGara.Raise(GarageTurningTab::Engine, false);
        RunSeconds(1.1);
        EXPECT_TRUE(Approximately(lid->LocalRotation(), angles));
        EventManager::OnChangeTabGara.Raise(GarageTurningTab::Rim, false);
        RunSeconds(1.1);
        EXPECT_TRUE(Approximately(lid->LocalRotation(), NoRotation));
    }
}

TEST_F(Stand, ADragTurnsTheViewAndNeverBelowTheFloor) {
    Await(QuickShowStack({LayerType::MainPvPLayer}, ShowLayerType::Root));
    RunSeconds(0.6);
    Scenes::Find<CarGarageRenderTexture>()->OnInit();
    Show(Kestrel);
    const auto pivot = Scenes::Find<CarGaraCamera>()->GetTransform();
    const float before = pivot->LocalEulerAngles().y;
    Drag(Vector2{400, 900}, Vector2{600, 900});
    RunSeconds(1);
    EXPECT_GT(std::abs(pivot->LocalEulerAngles().y - before), 20);

    EventManager::OnChangeTabGara.Raise(GarageTurningTab::FrontBumper, false);
    RunSeconds(1.1);
    for (const float end : {100.0f, 1800.0f}) {
        Drag(Vector2{500, 900}, Vector2{500, end});
        EXPECT_GE(pivot->LocalEulerAngles().x, 7.9f);
        EXPECT_LE(pivot->LocalEulerAngles().x, 60.1f);
    }
}

TEST_F(Stand, AScreenTakesTheCameraBackFromOneThatHasClosed) {
    const auto camera = Named<Camera>("Camera3D");
    const auto open = [&](LayerType screen, ShowLayerType showType, std::string_view view) {
        Await(QuickShowStack({screen}, showType));
        Named<CarGarageRenderTexture>(view)->OnInit();
        RunFrames(2);
        return camera->Target;
    };
    const auto below = open(LayerType::MainPvPLayer, ShowLayerType::Root, "View");
    const auto above = open(LayerType::MarketLayer, ShowLayerType::PopupFullScreen, "Other");
    EXPECT_NE(above, below);
    EventManager::OnShowOnlyCameraBase();  // As a popup with the garage behind it ends.
    Await(CloseTopLayer());
    RunSeconds(0.6);
    const auto shown = Named<Image>("View");
    EXPECT_TRUE(shown->IsEnabled());
    EXPECT_EQ(camera->Target, shown->GetTexture());
    EXPECT_TRUE(camera->IsActiveAndEnabled());
    EXPECT_FALSE(IsHidden(*camera));

    Await(QuickShowStack({LayerType::PopupHowToPlay}, ShowLayerType::PopupFullScreen));
    RunSeconds(0.6);
    EXPECT_TRUE(IsHidden(*camera)) << "it films for nobody";
    EXPECT_FALSE(camera->Target) << "a picture that nobody sees takes memory";
}

TEST_F(Stand, PicturesAreOfTheCarAskedForAndOutliveTheRun) {
    const auto folder = Platform::PersistentFolder() / "ScreenShots" / "me";
    Show(Kestrel);
    const auto camera = ScreenShotCamera::Instance();
    const auto light = Scenes::Find<Lighting>()->GetTransform();
    const auto place = light->Position();
    const auto first = camera->SaveImage("kestrel", false);
    const auto other = camera->SaveImage("comet", false);  // It is not on the stand.
    Await(first);
    Await(other);
    EXPECT_TRUE(Files::Exists(folder / "kestrel.png"));
    EXPECT_TRUE(Files::Exists(folder / "kestrel_FullCar.png"));
    EXPECT_FALSE(Files::Exists(folder / "comet.png"));
    EXPECT_TRUE(Approximately(light->Position(), place));

    RestartGame();
    DataManagerStatic::SetPlayerData(New<PlayerData>({.AccountId = "me"}));
    const auto load = [&](std::string key) {
        const auto task = ScreenShotCamera::LoadImage(std::move(key));
        Await(task);
        return task.Result();
    };
    ASSERT_TRUE(load("kestrel"));
    EXPECT_EQ(load("kestrel")->Source->Width(), 512);
    Files::Write(folder / "comet.png", std::string_view("no picture"));
    EXPECT_FALSE(load("comet"));
}

TEST_F(Stand, AnAccountOrAKeyCannotLeadOutOfTheFolder) {
    EXPECT_FALSE(ScreenShotCamera::GetScreenShotPath("../kestrel"));
    for (const char* account : {"..", "", "a/b"}) {
        DataManagerStatic::PlayerData()->AccountId = account;
        EXPECT_FALSE(ScreenShotCamera::GetScreenShotPath("kestrel")) << account;
    }
}

TEST_F(Stand, EachSpecialRimIconKeepsItsColours) {
    ShowScreen("[{name: Icon1, size: 90, Image: {}}, {name: Icon2, size: 90, Image: {}}]");
    const auto colorOf = [&](std::string_view name, int surface) {
        const auto icon = Named<Image>(name);
        Scenes::Find<CarCustomHelper>()->SetupRewardIcon(RewardItem::Granted(RewardType::RimSurface, surface, 1), icon);
        return icon;
    };
    const auto a = colorOf("Icon1", 11001), b = colorOf("Icon2", 11002);
    EXPECT_NE(a->GetMaterial()->GetColor("_Base"), b->GetMaterial()->GetColor("_Base"));
}

TEST_F(Stand, TheMirrorImageHasTheShapeOfThePicture) {
    const auto floor = Scenes::Find<PlanarReflection>();
    const auto camera = floor->GetReflectionCameraTransform()->Find<Camera>();
    for (const auto& [size, mirrored] :
         {std::pair{Vector2{540, 960}, Vector2{540, 960}}, {{1080, 1921}, {719, 1280}}}) {
        floor->SetRenderTexture(size.x, size.y);
        EXPECT_EQ(camera->Target->Size(), mirrored);
    }
}

}  // namespace
}  // namespace menu
