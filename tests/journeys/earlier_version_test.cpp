// Players keep what they have when the game and the server are updated. docs/updates.md says how that is seen to.

#include <filesystem>

#include <SQLiteCpp/SQLiteCpp.h>
#include <gtest/gtest.h>

#include "data/extensions/extensions.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/social/chat.h"
#include "engine/platform/files.h"
#include "engine/platform/preferences.h"
#include "engine/text/base64.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/offline/pending_calls.h"
#include "net/store/player.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/journeys/menu_journey.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// Puts the device's files and the server's database where a game looks for them.
void PutInPlace(const std::filesystem::path& save, const std::filesystem::path& device) {
    // The .sql and .drive files of a save are not the device's own, so they stay behind.
    for (const auto& file : Files::InFolder(save)) {
        if (file.extension() != ".sql" && file.extension() != ".drive")
            std::filesystem::copy(file, device / file.filename());
    }
    std::filesystem::create_directories(device / "server");
    // The database is built anew from its text form. It has to be in place before StartServer, or
    // the server would not find the earlier players in it.
    SQLite::Database database(device / "server" / "server.sqlite", SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    database.exec(Files::ReadText(save / "server.sql"));
}

// On each device a race has been won without a network, and the server has yet to hear of it.
TEST(EarlierVersion, LeavesASaveWaitingCallsAndADatabaseThatPlayOn) {
    // The path is relative, so the tests have to run from the root of the repository. Each entry
    // in the folder is a save of its own, and a new one is covered without any change here.
    for (const auto& save : std::filesystem::directory_iterator("tests/journeys/saves")) {
        SCOPED_TRACE(save.path());
        constexpr int CashBeforeTheRace = 62'390;
        const test::TemporaryFolder device;
        PutInPlace(save, device.Path());
        Driver game({.Game = {.DataFolder = device.Path()}});
        game.StartServer();
        LaunchIntoMenu(game);
        game.RunSeconds(5);

        EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
        // More cash than before the race means that the prize won without a network has not been
        // lost in the update.
        EXPECT_GT(DataManagerStatic::PlayerData()->Cash, CashBeforeTheRace);
        EXPECT_EQ(DataManagerStatic::PlayerData()->CarDatas.Count(), 2);
        ExpectAgreement(game);
        // A file with this word in its name counts as one that the game could not read.
        for (const auto& file : Files::InFolder(device.Path()))
            EXPECT_EQ(file.string().find("unreadable"), std::string::npos) << file;
        game.Finish();
    }
}

using EarlierPreferences = MenuJourney;

// The alias gives these tests a suite name of their own with the fixture unchanged.
TEST_F(EarlierPreferences, SayWhichChatsHaveBeenRead) {
    Begin({.Level = 12});
    const String friendId = "a friend whom the player has";
    ChatItemData message{.TimeSend = DateTime(2026, 1, 2), .AccountId = friendId};
    message.receiveAccountId = DataManagerStatic::AccountID();
    // The name is worked out from the message, so both the sender and the receiver have to be set
    // first.
    const auto hubName = message.CalculateHubnamePrivateChat();
    const auto chats = New<GetAllPrivateChatDataResponseData>();
    chats->PrivateChatDatas.Add(hubName, {New<ChatItemData>(message)});
    // Written straight into the preferences, in Base64 under this key, to stand for what an
    // earlier game left there. Changing the key or the format would make players' read chats look
    // new.
    Preferences::SetString("GetAllPrivateChatDataResponseData", ToBase64(*Extensions::Serialize(chats)));

    const auto hasNews = [&](int day) {
        message.TimeSend = DateTime(2026, 1, day);
        return menu::FriendNotificationHelper::HasNews(friendId, {New<ChatItemData>(message)});
    };
    // The chat was last read up to 2 January. A message of that same time is no news, while one of
    // 3 January is.
    EXPECT_FALSE(hasNews(2));
    EXPECT_TRUE(hasNews(3));
}

}  // namespace
}  // namespace driver
