/*
 * Loads scenes built from nested templates and follows their objects through creation, frames,
 * events and unloading. The fixture mounts the templates and scenes once per test, and the bells'
 * journal records in which order things happened. The tests cover replacing a scene, holding an
 * additive one before activation, failed loads, and repeated reloading without growth in memory.
 */
#include "tests/engine/content/sample_classes.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/content_test.h"

namespace sample {
namespace {

using testing::ElementsAre;

class ContentSceneTest : public test::ContentTest {
protected:
    ContentSceneTest() {
        // Chime takes a pitch that defaults to 1. Porch uses it twice with pitches 2 and 8, and
        // the listeners of Push name the two bells by path.
        AddTemplates(R"(
Chime: {params: {pitch: 1}, Bell: {Pitch: $pitch, Volume: 5}}
Porch:
  children:
    - {use: Chime, name: Low, pitch: 2}
    - {use: Chime, name: High, pitch: 8}
    - {name: Push, Doorbell: {OnPressed: [Low/Bell.Ring, High/Bell.RingTimes]}}
)");
        // House reaches into the nested template with set, changing High but not Low. Broken has a
        // valid first object, but its BellTower needs a Bell and finds none, so the whole scene
        // fails.
        AddScenes(R"(
House:
  - use: Porch
    set: {High: {Bell: {Volume: 9, enabled: false}}}
  - {name: Guest, BellRinger: {Target: Porch/Low, Melody: {Beats: 3}}}
Shed: [{name: Tool, Bell: }]
Broken: [{name: Early, Bell: }, {BellTower: }]
)");
    }

    // Empties the journal while returning it, so each check sees the entries since the last one.
    static std::vector<std::string> TakeJournal() { return std::exchange(Journal(), {}); }
};

TEST_F(ContentSceneTest, NestedTemplatesOverridesAndEventsComeToLifeInOrder) {
    Scenes::Load("House");
    // High is written with enabled: false, so it is created but not enabled, and later it neither
    // starts nor takes part in frames.
    EXPECT_THAT(TakeJournal(), ElementsAre("Low created", "Low enabled", "High created"));
    EXPECT_EQ(Named<Bell>("Low")->Volume, 5);
    EXPECT_EQ(Named<Bell>("High")->Volume, 9);
    EXPECT_EQ(Named<Bell>("High")->Pitch, 8);
    EXPECT_EQ(Named<BellRinger>("Guest")->Target, Named("Low"));

    RunFrames();
    EXPECT_THAT(TakeJournal(), ElementsAre("Low started", "Low frame", "Low late"));

    Named<Doorbell>("Push")->OnPressed.Raise(3);
    // A disabled component still hears events: High rings 3 times, the value raised, while
    // Low.Ring takes no argument.
    EXPECT_THAT(TakeJournal(), ElementsAre("Low rang", "High rang 3"));

    Scenes::Load("Shed");
    // The old scene is torn down before the new one comes to life. High was never enabled, so it
    // is destroyed without a disabled entry.
    EXPECT_THAT(TakeJournal(),
                ElementsAre("Low disabled", "Low destroyed", "High destroyed", "Tool created", "Tool enabled"));
}

TEST_F(ContentSceneTest, AHeldSceneStaysLifelessUntilItIsActivated) {
    Scenes::Load("House");
    const auto load = SceneLoad::Begin("Shed", LoadMode::Additive);
    EXPECT_EQ(load->Progress(), 0);
    Await(load->Ready());
    // Further frames must not wake a scene that is ready but held; its progress stays at
    // ReadyProgress until Activate.
    RunFrames(5);
    EXPECT_EQ(load->Progress(), SceneLoad::ReadyProgress);
    EXPECT_THAT(Journal(), testing::Not(testing::Contains("Tool created")));

    EXPECT_EQ(Await(load->Activate())->Name(), "Shed");
    EXPECT_EQ(load->Progress(), 1);
    EXPECT_THAT(Journal(), testing::Contains("Tool created"));
    EXPECT_TRUE(Await(Scenes::UnloadAsync("House")));
    EXPECT_TRUE(Named("Tool"));
}

TEST_F(ContentSceneTest, AFailedLoadReachesTheAwaiterAndSparesTheOldScene) {
    Await(Scenes::LoadAsync("Shed"));
    EXPECT_THROW(Await(Scenes::LoadAsync("Nowhere")), KeyError);
    EXPECT_THROW(Await(Scenes::LoadAsync("Broken")), ContentError);
    EXPECT_TRUE(Scenes::Named("Shed"));
    // Early stands before the faulty object in the scene, yet it was not created either, so a
    // failing scene leaves no half-built objects.
    EXPECT_THAT(Journal(), testing::Not(testing::Contains("Early created")));
}

TEST_F(ContentSceneTest, AThousandReloadsLeaveNothingBehind) {
    const auto reload = [&](int times) {
        for (int count = 0; count < times; ++count) {
            Await(Scenes::LoadAsync("House"));
            Await(SceneLoad::Begin("Shed", LoadMode::Additive)->Ready());  // Dropped while it is held.
            RunFrames();
            Journal().clear();
        }
    };
    // Lets caches and pools reach their working size first, so that the count afterwards shows
    // growth per reload and not the first use.
    reload(10);
    const auto melody = Named<BellRinger>("Guest")->Melody;
    const test::AllocationCounter memory;
    reload(1000);
    EXPECT_LE(memory.Growth(), 0);
    // The melody is written inside the scene, yet a thousand loads later the reference still
    // equals the first one, so the asset isn't made anew per load.
    EXPECT_EQ(Named<BellRinger>("Guest")->Melody, melody);
}

}  // namespace
}  // namespace sample
