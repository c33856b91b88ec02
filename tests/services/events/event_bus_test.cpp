// Every group is included, so that the build sees each header and any name that two of them share.
#include "engine/scene/scene.h"
#include "menu/pvp/events.h"
#include "menu/startup/events.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/player_events.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/load_scene_data.h"
#include "tests/support/engine_test.h"

namespace services {
namespace {

using EventBus = test::EngineTest;

TEST_F(EventBus, RaisesNewestFirstAndKeepsSlotsOfOneTypeApart) {
    std::string heard;
    EventManager::OnAvatarChange += [&](int id) { heard += "A" + std::to_string(id); };
    EventManager::OnAvatarChange += [&](int id) { heard += "B" + std::to_string(id); };
    // This slot also takes an int. It must stay silent when the avatar slot is raised, so slots
    // cannot be told apart by their signature alone.
    EventManager::OnBorderChange += [&](int) { heard += "border"; };

    EventManager::OnAvatarChange.Raise(7);
    // The handler added last runs first, so B comes before A.
    EXPECT_EQ(heard, "B7A7");
}

TEST_F(EventBus, AProviderIsReplacedAndEndsWithItsObject) {
    // Calling a provider that is not set throws, while CallIfSet returns an empty result that the
    // caller can test.
    EXPECT_THROW(EventManager::GetRate(), MissingError);
    EXPECT_FALSE(EventManager::GetRate.CallIfSet());

    const auto owner = SceneObject::Create("Owner");
    EventManager::GetRate.Set([] { return false; });
    // Set replaces the earlier provider instead of adding to it, so the answer changes from false
    // to true. Bind ties the new one to the life of its owner.
    EventManager::GetRate.Set(Bind(owner, [] { return true; }));
    EXPECT_TRUE(EventManager::GetRate());

    // A single load destroys the owner along with its scene, which leaves the provider unset.
    Scenes::Activate("Next", LoadMode::Single, {});
    EXPECT_FALSE(EventManager::GetRate);
}

TEST_F(EventBus, OutlivesScenesButNotTheEngine) {
    int raises = 0;
    EventManager::OnShowLayerComplete += [&](Shared<ui::ShowLayerData>) { ++raises; };
    EventManager::OnShowRankModeInfo += [&](Weak<menu::RankModeItem>) { ++raises; };
    Scenes::Activate("Race", LoadMode::Single, {});
    // The handlers ignore their argument, so null is enough here.
    EventManager::OnShowLayerComplete.Raise(nullptr);
    EventManager::OnShowRankModeInfo.Raise(nullptr);
    Restart();
    EventManager::OnShowLayerComplete.Raise(nullptr);
    // The two raises after the scene load are counted. The one after the engine restart finds no
    // handler.
    EXPECT_EQ(raises, 2);
}

TEST_F(EventBus, TheBridgeCallsOldestFirstAndAnswersWithTheLast) {
    int asked = 0;
    // Unlike the providers above, an unset bridge answers with a default value instead of
    // throwing.
    EXPECT_EQ(MultiplayEventManager::GetClientPeerId(), 0);
    MultiplayEventManager::GetClientPeerId += [&] { return asked = 1; };
    MultiplayEventManager::GetClientPeerId += [&] { return asked + 10; };
    // The older handler sets asked to 1 and the newer returns 1 + 10. In the reverse order the
    // answer would be 1, so 11 proves both the order and whose answer counts.
    EXPECT_EQ(MultiplayEventManager::GetClientPeerId(), 11);
}

}  // namespace
}  // namespace services
