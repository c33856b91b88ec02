/*
 * Follows the loading screen through scene changes, failures and overlapping calls to show and
 * hide it. Scenes are supplied as small pieces of content, a load is requested through an event,
 * and frames are run so that the work can proceed. Loading the scene does not by itself take the
 * screen down; a separate completion event does.
 */
#include "menu/loading/loading_manager.h"

#include "common/events/static_event_broker.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/sprite.h"
#include "engine/scene/hidden.h"
#include "services/events/loading_events.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

class LoadingManagerTest : public test::WithRoot<test::GuiTest, RootLayer::Menu> {
protected:
    void Load(const char* scene, LoadMode mode, const char* tip = nullptr) {
        EventManager::LoadNewScene(New<LoadSceneData>({.SceneName = scene, .Tip = tip, .LoadSceneMode = mode}));
        // Loading is spread over frames, so its result can be checked only after some have run.
        RunFrames(10);
    }
    void AddScene(const std::string& name) { AddContent({{"test.scenes.yaml", name + ": [{name: Thing}]"}}); }
    static bool IsUp() { return LoadingManager::Instance()->GetObject()->IsActiveSelf(); }
};

TEST_F(LoadingManagerTest, TheScreenStaysUntilTheNewSceneSaysThatItIsReady) {
    AddScene("First");
    AddScene("Second");
    Scenes::Activate("scene_Feature", LoadMode::Single, {});
    Scenes::Activate("Other", LoadMode::Additive, {});

    // Even an additive load replaces the feature scene, while "Other" stays. The single load
    // further down leaves nothing but its own scene.
    Load("First", LoadMode::Additive);
    EXPECT_TRUE(Scenes::Named("Other"));
    EXPECT_FALSE(Scenes::Named("scene_Feature"));

    Load("Second", LoadMode::Single, "tip_rev");
    EXPECT_EQ(Scenes::Loaded(), std::vector{Scenes::Named("Second")});
    EXPECT_TRUE(IsUp());

    Broker().OnCompleteLoadingMatch.Raise();
    RunFrames(2);
    EXPECT_FALSE(IsUp());
}

TEST_F(LoadingManagerTest, TheOldSceneStaysInSightUntilThePictureIsThere) {
    AddScene("New");
    Scenes::Activate("Old", LoadMode::Single, {});
    const auto camera = SceneObject::Create("Camera")->Add<Camera>();
    const auto poster = Content::Load<Sprite>("Sprite/BackgroundLoading/Loading_snow");
    // Lets frames be drawn although the test has no window; the switch to the picture depends on
    // drawing.
    Graphics::SetDrawsWithoutWindow(true);
    RunFrames(1);

    EventManager::LoadNewScene(New<LoadSceneData>({.LoadingImage = poster, .SceneName = "New"}));
    // Checked before another frame runs: the old camera must still be visible, or the player would
    // see a gap until the picture appears.
    EXPECT_FALSE(IsHidden(*camera));
    EXPECT_FALSE(ScreenReader::Find("LoadingBg"));
    RunFrames(10);
    EXPECT_TRUE(ScreenReader::Find("LoadingBg"));
    EXPECT_EQ(Scenes::Loaded(), std::vector{Scenes::Named("New")});
}

TEST_F(LoadingManagerTest, AFailedLoadKeepsTheOldSceneOutOfSightAndCanBeTriedAgain) {
    Scenes::Activate("Old", LoadMode::Single, {});
    const auto camera = SceneObject::Create("Camera")->Add<Camera>();
    // This scene has not been added yet, so the load fails. The old scene stays loaded but hidden,
    // and the expected error is claimed below so that it does not fail the test.
    Load("Late", LoadMode::Single);
    Errors.Expect("Loading Late");
    EXPECT_TRUE(Scenes::Named("Old"));
    EXPECT_TRUE(IsHidden(*camera));

    AddScene("Late");
    RunSeconds(1);
    Tap("RetryButton");
    RunFrames(10);
    EXPECT_EQ(Scenes::Loaded(), std::vector{Scenes::Named("Late")});
}

TEST_F(LoadingManagerTest, TheTutorialsFormLingersAndTheShowroomsFadesWithoutATip) {
    const auto screen = LoadingManager::Instance();
    screen->ShowloadingTutorialScene();
    screen->HideLoadingScene();
    // The hide request takes effect late here: the tutorial text is still up after one second and
    // gone after two. The showroom's form below is up after two frames and gone within a second.
    RunSeconds(1);
    EXPECT_TRUE(ScreenReader::Find("TutorialText"));
    EXPECT_FALSE(ScreenReader::Find("TipText"));
    RunSeconds(1);
    EXPECT_FALSE(IsUp());

    screen->ShowLoadingShowRoomScene();
    screen->Hide();
    RunFrames(2);
    EXPECT_TRUE(IsUp());
    EXPECT_FALSE(ScreenReader::Find("Tip"));
    RunSeconds(1);
    EXPECT_FALSE(IsUp());
}

TEST_F(LoadingManagerTest, ANewShowingOutlastsAHidingAndGrowsTheTipOnce) {
    const auto screen = LoadingManager::Instance();
    screen->ShowLoadingScene(nullptr, "tip_rev");
    const auto tip = Named<RectTransform>("Tip");
    const float plain = tip->Height();

    // Both ways of hiding are requested and then overtaken by new showings. A hide still under way
    // must not close the screen later, which the second of waiting would reveal.
    screen->HideLoadingScene();
    screen->Hide();
    screen->ShowLoadingScene(nullptr, "tip_nitro");
    screen->ShowLoadingScene(Content::Load<Sprite>("Sprite/BackgroundLoading/Loading_snow"), "tip_items");
    RunSeconds(1);
    EXPECT_TRUE(IsUp());
    // The height was first read after one showing without a picture. Two more showings have
    // followed, yet the tip may have grown by 150 once, not by 300.
    EXPECT_EQ(tip->Height(), plain + 150);

    // The tip's height is restored at once, with no frame run in between.
    screen->HideLoadingScene();
    EXPECT_EQ(tip->Height(), plain);
}

}  // namespace
}  // namespace menu
