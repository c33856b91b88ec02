/*
 * Checks that the persistent root survives a scene change and that settings resolve in order:
 * command line, then file, then built-in value.
 */
#include "common/events/static_event_broker.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "services/race/game_static.h"
#include "services/settings/deployment.h"
#include "tests/support/game/root_test.h"

namespace services {
namespace {

using PersistentRoot = test::RootTest;

TEST_F(PersistentRoot, OutlivesASingleLoadAndHasFilledTheLowerSlots) {
    // A single load replaces the current scene, so whatever is still found afterwards lives
    // outside it.
    Scenes::Activate("Race", LoadMode::Single, {});
    RunFrames(3);
    EXPECT_TRUE(Root);
    EXPECT_TRUE(Scenes::FindByName("PersistentRoot/Services"));
    EXPECT_TRUE(Broker().IsDefaultSetting());
}

TEST_F(PersistentRoot, TheFileOverridesABuiltInSettingAndTheCommandLineTheFile) {
    EXPECT_EQ(GameStatic::Setting()->MatchmakerPort, 0);
    Files::Write(Platform::PersistentFolder() / "settings.json", R"({"MatchmakerPort": 77, "ServerUrl": "file"})");
    // A changed settings file takes effect after a restart.
    RestartGame();
    EXPECT_EQ(GameStatic::Setting()->MatchmakerPort, 77);
    EXPECT_EQ(Deployment::Get(Deployment::ServerUrl), "file");

    // An override applies at once, without a restart.
    Deployment::Override(Deployment::ServerUrl, "line");
    EXPECT_EQ(Deployment::Get(Deployment::ServerUrl), "line");
    // A name that is not a known setting throws, so a typing error cannot pass for an empty value.
    EXPECT_THROW(Deployment::Get("Misspelt"), KeyError);
}

}  // namespace
}  // namespace services
