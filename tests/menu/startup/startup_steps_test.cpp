#include <gmock/gmock.h>

#include "common/variables/variable_object.h"
#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/game_flags.h"
#include "data/device/config.h"
#include "data/device/config_files.h"
#include "data/records/account/account.h"
#include "data/records/api/http_response.h"
#include "data/records/player/player_data.h"
#include "data/records/player/setting_config.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/content/pack.h"
#include "engine/content/scene_loading.h"
#include "engine/core/copy.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "menu/shared/events/chat_events.h"
#include "menu/startup/account_choice.h"
#include "menu/startup/bundle_fonts.h"
#include "menu/startup/config_update.h"
#include "menu/startup/device_quality.h"
#include "menu/startup/events.h"
#include "menu/startup/first_screen.h"
#include "menu/startup/open.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/user_data.h"
#include "services/voice/voice_chat_manager.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

/// With no network, and with slots in place of the menu's screens.
class StartupTest : public test::WithRoot<test::GuiTest, RootLayer::Menu> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        Device::SetNetworkReachability(Reachability::None);
        MenuFeatures::ShowCampaignHorizontalLayerAsync.Set([this] { return Open("campaign", {}); });
        MenuFeatures::ShowGarageSelectLayer.Set([this](auto onDone) { Open("garage", onDone); });
        MenuFeatures::ShowMainPvpLayerAsync.Set(
            [this](auto onDone, bool isShow) { return Open(isShow ? "main" : "hidden, ", onDone); });
    }
    Task<> Open(std::string screen, Action<MenuFeatures::Response> onDone) {
        Opened += screen;
        onDone(New<ShowLayerResponse>());
        return {};
    }
    void RunStartUp() {
        Scenes::Load("gallery/permission");
        RunSeconds(4);
    }

    std::string Opened;
};

TEST_F(StartupTest, ANewPlayerGoesToTheTutorialBehindTheStartUpScreen) {
    AddContent({{"test.scenes.yaml", "Tutorial: [{name: Lesson}]"}});
    RunStartUp();
    EXPECT_TRUE(Scenes::Named("Tutorial"));
    EXPECT_FALSE(Scenes::Named("scene_Feature"));
    EXPECT_TRUE(ScreenReader::Find("TutorialTextObj"));
    EXPECT_EQ(Opened, "");

    Destroy(GameCache::Current().RootDowloadDataLayerObj);
    DataManagerStatic::PlayerData()->HasCompletedTutorialOne = true;
    RunStartUp();
    EXPECT_EQ(Opened, "main");
    EXPECT_FALSE(Scenes::FindByName("DownloadDataLayer"));
    EXPECT_FALSE(Scenes::FindByName("StartUp/Background"));
}

TEST_F(StartupTest, TheBuiltInDesignGivesWayToAStoredUpdateUnlessItIsAskedFor) {
    Config::Current().BattleVersion = "update";
    ConfigHelper::WriteBinaryToFile(Config::NameFileBattleData,
                                    ProtobufSerializer::Serialize(New<BattleConfig>({.Version = "update"})));
    for (const bool isBuiltInAskedFor : {false, true}) {
        ConfigData::Flags().LocalConfig = isBuiltInAskedFor;
        Await(CheckFileConfig(New<GetVersionRequestData>()));
        EXPECT_EQ(ConfigData::GetConfigData()->BattleConfig->Version != "update", isBuiltInAskedFor);
    }
}

TEST_F(StartupTest, ADesignThatMakesNoSenseGivesWayToTheBuiltInOne) {
    AddContent({{"test.scenes.yaml", "Tutorial: [{name: Lesson}]"}});
    const auto versions = New<VersionData>();
    versions->dataVersion = "0.0.3.4.0";  // What the game looks for without a server.
    const auto withoutCars = DeepCopy(ConfigData::GetConfigData());
    withoutCars->VersionConfig = versions;
    withoutCars->Cars = {};
    for (const auto& design : {New<CarConfig>({.VersionConfig = versions}), withoutCars}) {
        ConfigData::Flags().LocalConfig = false;
        ConfigHelper::WriteBinaryToFile(Config::NameFileSharedData, ProtobufSerializer::Serialize(design));
        RunStartUp();
        EXPECT_TRUE(Scenes::Named("Tutorial"));
        EXPECT_TRUE(ConfigData::GetCarAccountNewInfo());
        Errors.Expect("Start-up with an updated design");
    }
    Errors.Expect("ConfigInfo");
}

TEST_F(StartupTest, TheSavedCameraModeAndQualityTakeEffect) {
    AddContent({{"test.scenes.yaml", "Tutorial: [{name: Lesson}]"}});
    RunStartUp();
    Destroy(GameCache::Current().RootDowloadDataLayerObj);
    const int otherMode = 1 - Content::Load<IntegerVariable>("CameraMode")->Value();
    UserData::SetCameraMode(otherMode);
    UserData::SetQuality(SettingQuality::Low);

    RunStartUp();
    EXPECT_EQ(Content::Load<IntegerVariable>("CameraMode")->Value(), otherMode);
    EXPECT_EQ(Graphics::QualityLevel(), 0);
}

TEST_F(StartupTest, AWithheldMicrophoneAsksThePlayerToOpenTheSettings) {
    LoadObjects(
        "{name: Voice, AudioSource: {}, VoiceChatManager: {JoinChannelAudioClip: ui_confirm, LeaveChannelAudioClip: "
        "ui_back}}");
    Config::Current().IsPlayed = true;
    Scenes::Load("scene_Feature", LoadMode::Additive);
    RunSeconds(1);

    VoiceChatManager::Instance()->OnShowPopupOpenAppSettings.Raise([this] { Opened += ", settings"; });
    RunSeconds(1);
    Tap("OkButton");
    RunSeconds(1);
    EXPECT_EQ(Opened, "campaign, settings");
}

TEST_F(StartupTest, TheRememberedScreenOpens) {
    using enum OutGameLayer;
    MultiplayEventManager::StartConnectToServer += [&](PVPSection section) { Opened += ", " + EnumName(section); };
    MultiplayEventManager::Call_Disconnect += [&] { Opened += ", disconnect"; };
    const std::tuple<OutGameLayer, const char*, bool> cases[]{
        {CampaignLayer, "campaign", true},     {GarageLayer, "garage", true},
        {MainMenuLayer, "main", true},         {PVPRankLayer, "main, Rank", true},
        {PVPCustomLayer, "main, Lobby", true}, {LobbyRoomLayer, "hidden, main, disconnect", false}};

    for (const auto& [screen, opened, isReady] : cases) {
        MenuEntry::Current().LayerToShowOnExit = screen;
        EXPECT_EQ(Await(ShowLayerDefaultOverride()), isReady);
        RunFrames(2);
        EXPECT_EQ(std::exchange(Opened, ""), opened);
    }
}

TEST_F(StartupTest, TheAccountIsTheSignedInOneOrElseTheFirst) {
    const auto choose = [&](int count, const char* signIn) {
        const List<Shared<UserInfo>> accounts{New<UserInfo>({.AccountID = "a", .GoogleID = "ga"}),
                                              New<UserInfo>({.AccountID = "b", .GoogleID = "gb"}),
                                              New<UserInfo>({.AccountID = "c"})};
        const auto bytes = ProtobufSerializer::Serialize(New<GetAccountsResponseData>({accounts.Slice(0, count)}));
        DataManagerStatic::Account().getAccountsResponseData =
            New<HttpResponse<Shared<Bytes>>>(ReturnCode::OK, nullptr, New<Bytes>(bytes));
        Config::SetAccountID("");
        Config::SetGoogleID(signIn, "");
        return Await(ChooseAccount()) ? "the player's choice" : Config::Current().AccountID;
    };
    MenuFeatures::ShowSelectAccountLayer.Clear();
    EXPECT_EQ(choose(0, "gb"), "");
    EXPECT_EQ(choose(3, "gb"), "b");
    EXPECT_EQ(choose(3, "unknown"), "a");
    EXPECT_EQ(choose(3, ""), "a");

    MenuFeatures::ShowSelectAccountLayer.Set([] {});
    EXPECT_EQ(choose(1, ""), "a");
    EXPECT_EQ(choose(2, "gb"), "the player's choice");
}

TEST_F(StartupTest, ALanguageGetsItsFontsFromTheBundleOrGivesWayToTheFirst) {
    const auto chooseBundleLanguage = [] {
        for (int language = 1; language < 20 && !UserData::IsLanguageLoadInBundle(); ++language)
            UserData::SetLanguageIndex(language);
        ASSERT_TRUE(UserData::IsLanguageLoadInBundle());
    };
    chooseBundleLanguage();
    Await(LoadBundleFonts({}, {}));
    EXPECT_EQ(UserData::SettingData()->LanguageIndex, 0);

    const auto fileOf = [](const char* font) { return Content::ReadEntries(font, EntryKind::Font).back().Payload; };
    const ContentEntry fonts[]{
        {.Key = "Narrow", .Kind = EntryKind::Font, .Payload = fileOf("fonts/title")},
        {.Key = "Wide", .Kind = EntryKind::Font, .Payload = fileOf("fonts/text"), .Labels = {"Font"}}};
    Files::Write(Platform::PersistentFolder() / "o_font_assets_all.bundle", Pack::Encode(fonts));
    UserData::Current().IsBundleComplete = [](String) { return true; };

    chooseBundleLanguage();
    Await(LoadBundleFonts({}, {{"Narrow"}}));
    EXPECT_TRUE(UserData::IsLanguageLoadInBundle());
    EXPECT_EQ(Content::Load<Font>("Narrow")->FaceFor(U'✓', false), Content::Load<Font>("Wide")->Face());
}

TEST_F(StartupTest, TheRatingSurvivesARestartButNotDamage) {
    LoadObjects("{name: Info, PlayerInfo: {}}");
    EXPECT_FALSE(EventManager::GetRate());
    EventManager::SaveRate.Raise(true);

    RestartGame();
    LoadObjects("{name: Info, PlayerInfo: {}}");
    EXPECT_TRUE(EventManager::GetRate());

    Files::Write(Platform::PersistentFolder() / "PlayerInfo.dat", "damaged");
    LoadObjects("{name: Info, PlayerInfo: {}}");
    Errors.Expect("PlayerInfo.dat");
    EXPECT_FALSE(EventManager::GetRate());
}

TEST(DeviceQuality, GoesByTheMemoryInWholeGigabytes) {
    using enum SettingQuality;
    const std::tuple<int, SettingQuality, SettingQuality> cases[]{
        {3072, Low, Low}, {3073, Medium, Medium}, {5120, Medium, Medium}, {5121, High, Medium}, {7169, High, High}};
    for (const auto& [megabytes, generous, usual] : cases) {
        EXPECT_EQ(QualityForMemory(megabytes, 1), generous) << megabytes;
        EXPECT_EQ(QualityForMemory(megabytes, 2), usual) << megabytes;
    }

    const test::TemporaryFolder folder;
    Files::Write(folder.Path() / "table", "MemFree: 1 kB\nMemTotal: many\nMemTotal: \t  3880000 kB\n");
    EXPECT_EQ(GetMemoryFromProc(folder.Path() / "table"), 3789);
}

}  // namespace
}  // namespace menu
