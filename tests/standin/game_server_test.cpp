/*
 * Drives a game server through its HTTP calls and checks replies, return codes and stored state
 * together. The fixture signs in the device "phone" to the account "me", which begins with one
 * car, "car", and 2000 cash. A test usually prepares the account through Server.Change, sends
 * calls with Code or Post, then compares Player() or State() with what the rules allow. Token,
 * RequestId and FrameSeconds are fixture members that later calls read, so a test that alters one
 * must set it again before it relies on the usual value. Time moves by RunFrames and LetPass, so
 * days and months can go by within a test.
 */
#include "tests/standin/game_server_test.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/pvp_queries.h"
#include "data/records/account/meta_file.h"
#include "data/records/account/upload.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car_messages.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/race/race_result.h"
#include "data/records/shop/energy.h"
#include "data/records/workshop/workshop_messages.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/race/race_limits.h"
#include "data/rules/showroom/income.h"
#include "standin/showroom/showrooms.h"

namespace standin {
namespace {

using enum ReturnCode;

// TokenFor gives an empty string on refusal. The three refusals are a wrong secret, an account
// that is not linked to the device, and a request that names neither device nor account.
TEST_F(GameServerTest, ATokenNeedsTheSecretAndALinkedDeviceAndDoesNotLastForEver) {
    EXPECT_EQ(TokenFor({.deviceId = "phone", .secretKey = "guess"}), "");
    EXPECT_EQ(TokenFor({.deviceId = "stranger", .accountId = "me"}), "");
    EXPECT_EQ(TokenFor({}), "");
    // The route mixes capitals and small letters in its own way, and still has to reach the
    // profile call.
    EXPECT_EQ(Code("API/ACCOUNT/getprofile"), OK);

    // The stranger names no account, so it gets one of its own. With its token, SelectAccount is
    // refused although the body names the linked "phone": the token decides which device is
    // asking, not the body. "car" is not found either, as it belongs to "me".
    const auto own = std::exchange(Token, TokenFor({.deviceId = "stranger"}));
    EXPECT_EQ(Code(ApiList::SelectAccount, R"({"AccountId": "me", "DeviceId": "phone"})"), NotLinked);
    EXPECT_EQ(Code(ApiList::EquipCar, R"({"CarInstanceId": "car"})"), NotFound);

    // An empty token and a real one with a character too many are both refused at the HTTP level,
    // with 401 and not with a return code.
    for (const auto& bad : {std::string(), own + "0"}) {
        Token = bad;
        EXPECT_EQ(Post(ApiList::GetProfile, "").Status, 401);
    }
    Token = own;
    // A frame is now one hour long, so LifeHours frames age the token by exactly its whole life.
    FrameSeconds = 3600;
    RunFrames(Tokens::LifeHours);
    EXPECT_EQ(Post(ApiList::GetProfile, "").Status, 401);
}

TEST_F(GameServerTest, ADeviceHasAFewTokensHoweverManyItAsksFor) {
    const auto first = std::exchange(Token, "");
    std::string before, last;
    // After ten requests "last" holds the tenth token and "before" the ninth. These two newest
    // still work, while the one from before the loop has been pushed out.
    for (int request = 0; request < 10; ++request) before = std::exchange(last, TokenFor({.deviceId = "phone"}));
    for (const auto& [token, isValid] : {std::pair(last, true), {before, true}, {first, false}}) {
        Token = token;
        EXPECT_EQ(Post(ApiList::GetProfile, "").Status == 200, isValid);
    }
}

TEST_F(GameServerTest, ASignInBringsItsAccountToAnotherDevice) {
    // Type 2 ties "vera" to the account as a Google identity: further down the same name opens it
    // as googleId but not as gameCenterId.
    EXPECT_EQ(Code(ApiList::LinkDeviceToSocial, R"({"SocialID": "vera", "ConnectSocialType": 2})"), OK);
    TokenFor({.deviceId = "tablet"});  // It has begun an account of its own.
    EXPECT_EQ(TokenFor({.deviceId = "tablet", .accountId = "me"}), "");
    // The tablet gets in only when the account's id comes with the identity linked to it. No
    // identity, a wrong one, and the right name from the wrong service are refused in turn.
    EXPECT_EQ(TokenFor({.deviceId = "tablet", .accountId = "me", .googleId = "somebody"}), "");
    EXPECT_EQ(TokenFor({.deviceId = "tablet", .accountId = "me", .gameCenterId = "vera"}), "");
    EXPECT_NE(TokenFor({.deviceId = "tablet", .accountId = "me", .googleId = "vera"}), "");
    // The tablet keeps the account it began and gains "me", which makes two.
    EXPECT_EQ(Server->Store().AccountsOf("tablet").size(), 2U);
}

TEST_F(GameServerTest, AHandOverThatIsRepeatedMakesOneAccountAndADeletedOneIsGone) {
    // A hand-over carries an account begun offline, here with the car "second", for the server to
    // take in.
    const GetAccessTokenRequestData handOver{
        .deviceId = "phone", .isNew = true, .dataLocal = New<NewDataLocal>({{"second"}})};
    // One more cash makes "me" an account that has been played. Left untouched, it would be
    // replaced by the hand-over, and the list below would hold one account and not two.
    Server.Change("me", [](Account& account) { account.Player->Cash += 1; });
    TokenFor(handOver);
    // The same request again has to find the account that the first one made. The token of this
    // second reply is used below to prove that it leads to the car "second".
    Token = TokenFor(handOver);
    EXPECT_EQ(Server->Store().AccountsOf("phone").size(), 2);
    EXPECT_EQ(Code(ApiList::EquipCar, R"({"CarInstanceId": "second"})"), OK);

    // Deletion takes the account off the device's list and ends its token as well, while "me"
    // stays.
    EXPECT_EQ(Code(ApiList::DeleteAccount), OK);
    EXPECT_THAT(Server->Store().AccountsOf("phone"), testing::ElementsAre("me"));
    EXPECT_EQ(Post(ApiList::GetProfile, "").Status, 401);
}

TEST_F(GameServerTest, ADeviceDoesNotChooseItsAccountsId) {
    // A new device gets its token and one account, but under an id that the server picks. No
    // account may turn up under the wished id.
    for (const auto* const wish : {"resident-917x", "AcceptAll"}) {
        const std::string device = std::string("device of ") + wish;
        EXPECT_NE(TokenFor({.deviceId = device, .accountId = wish, .isNew = true}), "");
        EXPECT_FALSE(Server.Account(wish));
        EXPECT_EQ(Server->Store().AccountsOf(device).size(), 1U);
    }
    // Without isNew an unknown id is refused, and no fresh account is begun in its place.
    EXPECT_EQ(TokenFor({.deviceId = "phone", .accountId = "gone"}), "") << "It is to go on offline";
}

TEST_F(GameServerTest, AnAccountThatNobodyHasPlayedMakesWayForTheOneThatTheGameBegan) {
    // Nothing has changed "me" before this hand-over, so the offline data takes its place. The id
    // stays "me", and the list does not grow.
    Token = TokenFor({.deviceId = "phone", .isNew = true, .dataLocal = New<NewDataLocal>({{"begun offline"}})});
    EXPECT_THAT(Server->Store().AccountsOf("phone"), testing::ElementsAre("me"));
    EXPECT_EQ(Code(ApiList::EquipCar, R"({"CarInstanceId": "begun offline"})"), OK);
}

TEST_F(GameServerTest, ARefusedOrMalformedCallChangesNothing) {
    // With no cash or gold, purchases fail on their price. The accessories set up one refusal each
    // or more: "foreign" does not fit the car, "worn" is in use and can be neither sold nor fused,
    // and "fender" waits for its slot.
    Server.Change("me", [](Account& account) {
        account.Player->Cash = account.Player->Gold = 0;
        account.AddAccessory({.instanceId = "spoiler", .itemId = 10141});
        account.AddAccessory({.instanceId = "foreign", .itemId = 20141});
        account.AddAccessory({.instanceId = "worn", .itemId = 10151, .carDataEquipId = "car"});
        account.AddAccessory({.instanceId = "fender", .itemId = 10131});  // Its slot opens at level 5.
    });
    // The snapshot has to follow the preparations above, as each refused call is compared with it.
    const auto before = State();

    // Since no row may change the account, rows do not depend on their order. Several sit at a
    // limit: 2147483647 is the largest 32-bit int, so adding to it would overflow, and a nickname
    // of a megabyte is stopped with OutOfRange, while one of 81 characters gets as far as
    // InvalidNickname.
    const struct {
        std::string_view Route;
        std::string Body;
        ReturnCode Expected;
    } calls[] = {
        {ApiList::UpgradeCar, R"({"CarInstanceId": "car", "LevelUpgrade": 2, "PriceType": 1})", NotEnoughCash},
        {ApiList::UpgradeCar, R"({"CarInstanceId": "other", "LevelUpgrade": 2, "PriceType": 1})", NotFound},
        {ApiList::UpgradeCar, R"({"CarInstanceId": "car", "LevelUpgrade": 2147483647, "PriceType": 1})", MaxUpgrade},
        {ApiList::BuyCarPack, R"({"PackId": 101, "PriceType": 1})", PurchaseCancel},  // Everybody begins with it.
        {ApiList::BuyCar, R"({"PackId": 102, "PriceType": 1})", NotEnoughCash},
        {ApiList::BuyCar, R"({"PackId": 102, "PriceType": 4})", InvalidArguments},
        {ApiList::BuyCarPack, R"({"PackId": 102, "PriceType": 1})", LockedItem},
        {ApiList::BuyCarPack, R"({"PackId": 302, "PriceType": 2})", LockedItem},
        {ApiList::UpgradeWorkShop, R"({"PriceType": 2})", NotEnoughGold},
        {ApiList::UpgradeWorkShop, R"({"PriceType": 1})", InvalidArguments},
        {ApiList::BuyEnergy, R"({"PriceType": 2})", NotEnoughGold},
        {ApiList::BuyEnergy, R"({"PriceType": 3})", FullEnergy},
        {ApiList::OpenChest, R"({"ChestId": "2001", "ChestAmount": 1})", NotEnoughGold},
        {ApiList::OpenChest, R"({"ChestId": "9", "ChestAmount": 1})", LimitReceivedPerDay},
        {ApiList::OpenChest, R"({"ChestId": "7", "ChestAmount": 100})", LimitReceivedPerDay},
        {ApiList::OpenChest, R"({"ChestId": "2001", "ChestAmount": -5})", InvalidArguments},
        {ApiList::OpenChest, R"({"ChestId": "6", "ChestAmount": 50})", AmountOutOfBounds},
        {ApiList::OpenChest, R"({"ChestId": "5001", "ChestAmount": 1, "IsOffline": true})", NotAllowed},
        {ApiList::OpenMultipleChests, R"({"ChestDatas": {"2001": 1}})", CannotGetReward},
        {ApiList::OpenNowBattleChest, "{}", NotFound},
        {ApiList::ChangeCarBodySurface, R"({"carInstanceId": "car", "surfaceId": 10107})", LockedItem},
        {ApiList::ChangeCarBodySurface, R"({"carInstanceId": "car", "surfaceId": 20101})", UnsatisfyCondition},
        {ApiList::BuyDecal, R"({"carInstanceId": "car", "decalId": 20101, "priceType": 1})", UnsatisfyCondition},
        {ApiList::ChangeCarSubName, R"({"CarInstanceId": "car", "SubName": "<b>Fast</b>"})", InvalidArguments},
        {ApiList::EquipAccessory, R"({"carDataInstanceId": "car", "accessoryId": "foreign"})", UnsatisfyCondition},
        {ApiList::EquipAccessory, R"({"carDataInstanceId": "car", "accessoryId": "fender"})", LockedItem},
        {ApiList::BuyAccessoryGuide, R"({"CarInstanceId": "car", "AccessoryGuideId": 2011, "PriceType": 1})",
         UnsatisfyCondition},
        {ApiList::SellAccessories, R"({"AccessoryIDSells": ["worn"]})", LockedItem},
        {ApiList::FuseAccessory, R"({"AccessoryFuse": "spoiler", "Ingredients": ["spoiler"]})", NotFound},
        {ApiList::FuseAccessory, R"({"AccessoryFuse": "spoiler", "Ingredients": ["worn"]})", UnsatisfyCondition},
        {ApiList::SellCar, R"({"CarIDSells": ["car"]})", LockedItem},
        {ApiList::MergeCarFragment, R"({"CarData": {"Id": 303}})", InvalidArguments},
        {ApiList::UpLevelAndClaimReward, "{}", NotEnoughCondition},
        {ApiList::SetCompleteMainMenuTutorial, R"({"Type": 12345, "Section": 1})", OutOfRange},
        {ApiList::ClaimQuestMilestone, R"({"MileStoneID": 1})", UnfinishedQuest},
        {ApiList::ClaimCampaignReward, "{}", NotEnoughCondition},
        {ApiList::ClaimDailyGift, R"({"Day": 99999, "rewardItems": [{}]})", InvalidArguments},
        {ApiList::ClaimDailyGift, R"({"Day": 1, "rewardItems": [{}]})", InvalidArguments},
        {ApiList::ChangeNickName, R"({"newName": ")" + std::string(1 << 20, 'x') + "\"}", OutOfRange},
        {ApiList::ChangeNickName, R"({"newName": ")" + std::string(81, 'x') + "\"}", InvalidNickname},
        {ApiList::UpdateRaceResult, R"({"RaceInfo": {"MapIndex": 99}})", NotFound},
        {ApiList::UpdateRaceResult, R"({"RaceInfo": {"MapIndex": 2, "LevelIndex": 5}})", NotEnoughCondition},
        {ApiList::UpdateRaceResult, R"({"RaceInfo": {"RaceResultValue": 0}, "Qualified": true})", InvalidArguments},
        {ApiList::UpdateRaceResult, R"({"RaceInfo": {"LevelIndex": 1, "RaceResultValue": 4}, "Qualified": true})",
         InvalidArguments},
        {ApiList::UpdateRaceResult,
         R"({"RaceInfo": {"RaceResultValue": 1, "AchivementResults": [{"Id": "NITRO", "Units": 2e9}]}})",
         InvalidArguments},
        {ApiList::UpdateRaceResult, "{}", BadRequest},
        {ApiList::UpdateRaceResult, R"({"RaceInfo": {"RaceResultValue": 1, "ItemsUsedInGame": [null]}})", BadRequest},
        {ApiList::EquipCar, "null", BadRequest},
        {ApiList::EquipCar, "{", BadRequest},
        {ApiList::EquipCar, "[1]", BadRequest},
        {ApiList::EquipCar, R"("not Base64!")", BadRequest},
        {ApiList::GetCashAndGold, "null", NotAllowed},
        {ApiList::RemoveAllShowRoomRankData, "null", NotImplemented},
        {ApiList::GetVersion, R"({"Pass": "guess"})", NotAllowed},
    };
    for (const auto& call : calls) {
        // One body is a megabyte long, so the trace shows only its first 100 characters.
        SCOPED_TRACE(std::string(call.Route) + " " + call.Body.substr(0, 100));
        EXPECT_EQ(Code(call.Route, call.Body), call.Expected);
        // This one is an ASSERT because a change would stay in the account, and the comparison
        // would then fail for the rows after it too.
        ASSERT_EQ(State(), before);
    }
    // The flag marks a body in binary form. These bytes do not decode as a message and get the
    // same BadRequest as broken JSON.
    EXPECT_EQ(Code(ApiList::OpenChest, "\xff\xff\xff", true), BadRequest);
}

TEST_F(GameServerTest, ARaceCountsOnceInWhateverFormAndHoweverOftenItArrives) {
    // Code stays the same while the report is sent again and again, and is raised further down to
    // make it another call.
    const auto report = New<UpdateRaceResultRequest>({
        .RaceInfo = New<RaceInfo>(
            {.RaceResultValue = 1, .RaceTime = 61.3f, .RaceDistance = 2, .HasWonLevel = true, .NumberOfLaps = 2}),
        .Code = 1'741'608'000'123,
        .Qualified = true,
    });
    EXPECT_EQ(Code(ApiList::BUpdateRaceResult, TextOf(*Wire(report)), true), OK);
    // The account began with 2000 cash, so the rest is this race's pay. The sums below are
    // multiples of it and need no figures from the configuration.
    const auto pay = Player()->Cash - 2000;
    EXPECT_GT(pay, 0);
    const auto counted = State();

    // The repeats come after a restart, so the server must know the race from its store and not
    // from memory. They arrive as binary, as plain JSON, and as the binary form wrapped in a JSON
    // string.
    RestartForDevelopers();
    EXPECT_EQ(Code(ApiList::BUpdateRaceResult, TextOf(*Wire(report)), true), OK);
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(Wire(report))), OK);
    EXPECT_EQ(State(), counted);

    // The sample's ad doubles the pay, once.
    for (int ad = 0; ad < 2; ++ad, ++report->Code) EXPECT_EQ(Code(ApiList::AdsRewardEndGame, ToJson(report)), OK);
    // Code goes up after each ad, so the second ad is not a mere repeat of the first call. It
    // still pays nothing, because the race has had its ad: 2000 + pay + pay.
    EXPECT_EQ(Player()->Cash, 2000 + 2 * pay);

    // The same race run again counts, but a stage pays only until it is won.
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    // Code is now two above that of the first report, which makes this a second race. It adds to
    // the count, but its stage is already won, so the cash stays as it was.
    EXPECT_EQ(Player()->TotalRaceFinished, 2);
    EXPECT_EQ(Player()->Cash, 2000 + 2 * pay);
}

TEST_F(GameServerTest, AnAdDoublesItsRaceAlsoWhenTheRaceIsReportedLater) {
    // The race ends in place 4 and is not qualified. It is still paid, and can be paid again, as
    // the stage is never won in this test.
    const auto report = New<UpdateRaceResultRequest>({
        .RaceInfo = New<RaceInfo>({.RaceResultValue = 4, .RaceTime = 61.3f, .RaceDistance = 2, .NumberOfLaps = 2}),
        .Code = 1'741'608'000'123,
    });
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    const auto pay = Player()->Cash - 2000;
    EXPECT_GT(pay, 0);
    EXPECT_EQ(Code(ApiList::AdsRewardEndGame, ToJson(report)), OK);
    EXPECT_EQ(Player()->Cash, 2000 + 2 * pay);

    // Nobody watches the second race's ad, which the third one's must not pay in its place.
    ++report->Code;
    // The second race brings the total to three times the pay: two for the first race with its ad,
    // and one for this.
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    ++report->Code;
    // The other time tells the third race from the second. Its ad arrives before its report, so
    // nothing is paid yet and the total stays at three.
    ++report->RaceInfo->RaceTime;
    EXPECT_EQ(Code(ApiList::AdsRewardEndGame, ToJson(report)), OK);
    EXPECT_EQ(Player()->Cash, 2000 + 3 * pay);
    // The late report brings its own pay and the doubling that the ad has earned, so three becomes
    // five.
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    EXPECT_EQ(Player()->Cash, 2000 + 5 * pay);

    ++report->Code;
    EXPECT_EQ(Code(ApiList::UpdateRaceResult, ToJson(report)), OK);
    // The report above made it six. With RaceAdTime at zero the ad must still double the latest
    // race, which makes seven.
    Server.Change("me", [](Account& account) { account.RaceAdTime = 0; });  // As an earlier server has left it.
    EXPECT_EQ(Code(ApiList::AdsRewardEndGame, ToJson(report)), OK);
    EXPECT_EQ(Player()->Cash, 2000 + 7 * pay);
}

TEST_F(GameServerTest, ARepeatedCallGetsItsFirstReplyAndChangesNothing) {
    // The account-changes header is part of what is compared, so a repeat must bring back the
    // first call's header and not a current one.
    const auto buyCar = [&](const std::string& requestId, int packId = 102) {
        RequestId = requestId;
        const auto response = Post(ApiList::BuyCar, fmt::format(R"({{"PackId": {}, "PriceType": 1}})", packId));
        return response.Body + response.Headers.at("account-changes");
    };
    Server.Change("me", [](Account& account) { account.Player->Cash = 100'000; });
    const auto reply = buyCar("first");
    const auto bought = State();
    // The extra gold moves the account on, so a reply made afresh could differ from the kept one.
    // It is taken back below so that State() can be compared with the moment after the purchase.
    Server.Change("me", [](Account& account) { account.Player->Gold += 1; });
    // The kept reply has to outlast a restart and a new token: it belongs to the account and the
    // request id, not to the session.
    Server.Start();
    Token = TokenFor({.deviceId = "phone"});
    EXPECT_EQ(buyCar("first"), reply);
    Server.Change("me", [](Account& account) { account.Player->Gold -= 1; });
    EXPECT_EQ(State(), bought);

    // A new id is a new purchase. The count of three is the first car, 102 and 202.
    EXPECT_NE(buyCar("second", 202), reply);
    EXPECT_EQ(Player()->CarDatas.Count(), 3);

    // A refusal is no reply to keep: what was missing may have come.
    Server.Change("me", [](Account& account) { account.Player->Cash = 0; });
    // This purchase fails for want of cash. The same id with cash at hand has to run anew and
    // bring the fourth car, and not repeat the refusal.
    buyCar("third", 103);
    Server.Change("me", [](Account& account) { account.Player->Cash = 100'000; });
    buyCar("third", 103);
    EXPECT_EQ(Player()->CarDatas.Count(), 4);

    // Request ids are chosen by the device, so two accounts may use the same one. "first" from
    // another account must run as a call of its own.
    Token = TokenFor({.deviceId = "other phone"});
    EXPECT_NE(buyCar("first"), reply) << "Another account's reply was given away";

    RequestId = "deletion";
    // The second send arrives when the account is already gone. It still gets OK, so this reply
    // has to outlive its account.
    for (int send = 0; send < 2; ++send) EXPECT_EQ(Code(ApiList::DeleteAccount), OK);
}

// Two devices with one account would otherwise fetch it by turns.
TEST_F(GameServerTest, LookingAtAnAccountChangesNothing) {
    // Three points leave the tank refilling, so a look that wrote the refill back would show up in
    // State().
    Server.Change("me", [](Account& account) { account.Player->EnergyData->Amount = 3; });
    // One look comes before the snapshot, so that whatever the first one settles is not held
    // against the calls below.
    Post(ApiList::GetPlayerData, "{}");
    const auto before = State();
    for (const auto route :
         {ApiList::GetPlayerData, ApiList::GetOtherPlayerData, ApiList::GetCollectionData, ApiList::GetProfile,
          ApiList::GetRoutineTriggerAll, ApiList::GetQuestsData, ApiList::GetDailyGiftData, ApiList::GetCurrentExp,
          ApiList::GetFriend, ApiList::GetMails, ApiList::GetMySellData, ApiList::GetPVPSeasonInfo}) {
        // The twelve looks are spread over about 8.4 seconds. A call that stored the current time
        // or a partly filled tank would be seen.
        LetPass(0.7f);
        EXPECT_EQ(Code(route, "{}"), OK) << route;
        EXPECT_EQ(State(), before) << route;
    }
}

TEST_F(GameServerTest, ARepliesCopyGoesWhenNoDeviceRepeatsItsCall) {
    // Sums the bytes of the kept replies, not their rows, as a row may stay behind with its data
    // emptied. coalesce turns the null sum of an empty table into 0.
    const auto keptBytes = [&] { return Server->Store().Run("SELECT coalesce(sum(length(data)), 0) FROM replies"); };
    const auto race =
        std::string(ApiList::UpdateRaceHistory) + "?updatedLastRaceResult=false&result=Win&raceLevelName=";
    // The second round repeats the twenty ids of the first. The history stays at 20 entries, so
    // the repeats are recognised even though no reply bytes are left at the end.
    for (int repeat = 0; repeat < 2; ++repeat) {
        for (int number = 0; number < 20; ++number) {
            RequestId = std::to_string(number);
            EXPECT_EQ(Code(race + RequestId), OK);
        }
    }
    EXPECT_EQ(Player()->RaceHistory.Count(), 20);
    EXPECT_EQ(keptBytes(), (std::vector<SqlRow>{{"0"}})) << "The whole history has been kept with each";

    RequestId = "a purchase";
    Server.Change("me", [](Account& account) { account.Player->Cash = 100'000; });
    EXPECT_EQ(Code(ApiList::BuyCar, R"({"PackId": 102, "PriceType": 1})"), OK);
    // After 200 days without a call the purchase's reply is still there, even after a new sign-in.
    // Age alone does not remove it while no later call has followed.
    LetPass(200 * 24 * 3600.0f);
    Token = TokenFor({.deviceId = "phone"});
    EXPECT_NE(keptBytes(), (std::vector<SqlRow>{{"0"}})) << "The device may have been off all the time";

    // A further call shows that the device has moved on. After it and the next sign-in only the
    // newer reply is left.
    RequestId = "another";
    EXPECT_EQ(Code(ApiList::BuyCar, R"({"PackId": 202, "PriceType": 1})"), OK);
    TokenFor({.deviceId = "phone"});
    EXPECT_EQ(Server->Store().Run("SELECT request FROM replies"), (std::vector<SqlRow>{{"another"}}));

    // This reply is dated 100 days ahead, as if the clock had been set back since. The sign-in
    // must remove neither it nor "another", so two rows remain.
    const auto ahead = DateTime::UtcNow().AddDays(100).Ticks();
    Server->Store().Run("INSERT INTO replies (account, request, data, time) VALUES ('me', 'ahead', '', ?)", {ahead});
    TokenFor({.deviceId = "phone"});
    EXPECT_EQ(Server->Store().Run("SELECT count(*) FROM replies"), (std::vector<SqlRow>{{"2"}}));
}

TEST_F(GameServerTest, GoesOnWhenItCannotReadItsCounts) {
    // Renaming the table makes the server's query fail in earnest. The call answers 500 and logs
    // an error, which Errors.Expect accounts for.
    Server->Store().Run("ALTER TABLE account_changes RENAME TO elsewhere");
    EXPECT_EQ(Post(ApiList::GetProfile, "null").Status, 500);
    Errors.Expect("account_changes");
    Server->Store().Run("ALTER TABLE elsewhere RENAME TO account_changes");
    // Once the table is back the same server answers again, without a restart.
    EXPECT_EQ(Code(ApiList::GetProfile), OK);
}

TEST_F(GameServerTest, AStageBringsItsChestOnce) {
    // As for a game that is killed each time before it reports the race.
    const auto openAgainAndAgain = [&](const List<String>& chests) {
        // Tries each chest three times and counts the successes. The rewards are drawn anew for
        // each attempt, as they depend on the player, whom a chest opened before has changed.
        int opened = 0;
        for (const auto& chest : chests) {
            for (int attempt = 0; attempt < 3; ++attempt) {
                OpenChestRequestData request{.ChestAmount = 1, .ChestId = chest, .IsOffline = true};
                request.ChestRewards = Rules::GenerateChestRewards(*Player(), request, "phone");
                opened += Code(ApiList::OpenChest, ToJson(request)) == OK;
            }
        }
        return opened;
    };
    // No race has been won yet, so the ranked chest must not open even once.
    EXPECT_EQ(openAgainAndAgain({std::to_string(ConfigData::GetPvPEndGameChestReward()->ItemId)}), 0)
        << "A ranked chest takes two wins before";

    // "won" counts stages that bring a chest, "opened" the chests that did open. The openings come
    // before the stage's race is reported, so the server has to allow a chest slightly ahead of
    // its win without allowing it again and again.
    int won = 0, opened = 0;
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level) {
            const auto chests = Rules::ChestsForWinning(CampaignModeType::Normal, map, level);
            won += !chests.IsEmpty();
            opened += openAgainAndAgain(chests);
            const auto race =
                New<RaceInfo>({.MapIndex = map, .LevelIndex = level, .RaceResultValue = 1, .RaceTime = 60});
            EXPECT_EQ(
                Code(ApiList::UpdateRaceResult, ToJson(UpdateRaceResultRequest{.RaceInfo = race, .Qualified = true})),
                OK);
        }
    }
    // Without this floor, a configuration with hardly a chest would pass the next check without
    // testing anything.
    EXPECT_GT(won, 6);
    EXPECT_LE(opened, won + 2) << "One more of each of the two kinds";
}

TEST_F(GameServerTest, ReportsMayComeOutOfOrderAndALostRaceOpensNothing) {
    // The time is 60 seconds plus the level, so a stored time shows which report it came from: 60
    // for stage 0 and 62 for stage 2.
    const auto report = [&](int level, bool isWon, int place = 1) {
        return Code(
            ApiList::UpdateRaceResult,
            ToJson(UpdateRaceResultRequest{
                .RaceInfo = New<RaceInfo>({.LevelIndex = level, .RaceResultValue = place, .RaceTime = 60.0f + level}),
                .Qualified = isWon}));
    };
    // Stage 2 is reported before stages 0 and 1, and must be accepted all the same.
    EXPECT_EQ(report(2, true), OK);
    EXPECT_EQ(report(0, true), OK);
    EXPECT_EQ(report(1, false, 2), OK);  // A duel.
    const auto stages = Player()->CampaignProcess[0]->MatchProcessData;
    // Stage 1 has an entry because stage 2 was won, but it shows place 4 and time 0. The lost duel
    // left neither its place 2 nor its 61 seconds there.
    EXPECT_THAT(stages.Select(&MatchProcessData::RaceResultValue), testing::ElementsAre(1, 4, 1));
    EXPECT_THAT(stages.Select(&MatchProcessData::RaceTime), testing::ElementsAre(60, 0, 62)) << "The duel was lost";
    EXPECT_EQ(report(1, true, 2), OK) << "An earlier design may have had another mode there.";
    // Taken after the stage has been won in place 2, so the better place that follows may be
    // recorded but must not be paid.
    const auto cash = Player()->Cash;
    EXPECT_EQ(report(1, true, 1), OK);
    EXPECT_EQ(Player()->Cash, cash) << "The stage was won before.";
}

TEST_F(GameServerTest, AChestOpenedOfflineGivesOnlyWhatItsDrawCanGive) {
    // Grants chest "9", draws its rewards fairly and lets "forge" alter the first one before
    // sending. The chest is granted anew on each call, so a refusal comes from the altered reward
    // and not from a missing chest.
    const auto open = [&](auto forge) {
        Server.Change("me", [](Account& account) { account.WonChests.Set("9", 1); });
        OpenChestRequestData request{.ChestAmount = 1, .ChestId = "9", .IsOffline = true};
        request.ChestRewards = Rules::GenerateChestRewards(*Player(), request, "phone");
        forge(*request.ChestRewards[0]);
        return Code(ApiList::OpenChest, ToJson(request));
    };
    using Forgery = void (*)(ChestReward&);
    // Each entry spoils one thing in an honest draw: another car, a higher quality, a raised
    // limit, a doubled combat item, no car at all, or a blueprint or accessory added to it.
    const Forgery refused[] = {
        [](auto& reward) { reward.CarData->Id = 303; },
        [](auto& reward) { reward.CarData->Quality = Quality::Legendary; },
        [](auto& reward) { reward.CarData->IndexMaxValue->Speed = 2; },
        [](auto& reward) { reward.CarData->CombatItemLevels.Add(reward.CarData->CombatItemLevels[0]); },
        [](auto& reward) { reward.CarData = nullptr; },
        [](auto& reward) { reward.CarBlueprint = New<CarBlueprint>({101, 2'000'000'000}); },
        [](auto& reward) { reward.AccessoryDatas = {New<AccessoryData>({.itemId = 10141})}; },
    };
    // The pointer difference prints the index of the forgery that got through.
    for (const auto& forge : refused) EXPECT_EQ(open(forge), InvalidArguments) << &forge - refused;
    EXPECT_EQ(Player()->CarDatas.Count(), 1);

    // Levels and the extra reward item do not lead to a refusal but are not believed either. The
    // car arrives at level 1 with its combat item at level 1, and Gold stays at 100.
    EXPECT_EQ(open([](auto& reward) {
                  reward.CarData->Level = 99;
                  reward.CarData->CombatItemLevels[0]->Level = 99;
                  reward.RewardItem = RewardItem::Granted(RewardType::Currency, 1, 1'000'000);
              }),
              OK);
    EXPECT_EQ(Player()->CarDatas.Last()->Level, 1);
    EXPECT_EQ(Player()->CarDatas.Last()->CombatItemLevels[0]->Level, 1);
    EXPECT_EQ(Player()->Gold, 100);
}

TEST_F(GameServerTest, NeitherIdleNorEndlessConnectionsHoldUpACall) {
    // Opens a bare TCP connection to the server on the loopback address and sends nothing, which
    // an HTTP client would not do. The caller has to close the socket.
    const auto connect = [&] {
        const int client = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<std::uint16_t>(Server->Port()));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(::connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        return client;
    };
    // The server drops each after five seconds, so one that served only a few at a time would be busy for a minute.
    std::vector<int> idle;
    while (idle.size() < 100) idle.push_back(connect());
    // This call is made while the hundred silent connections are still open, so it must not wait
    // for their time to run out.
    EXPECT_EQ(Code(ApiList::GetProfile), OK);
    for (const int client : idle) close(client);

    const int client = connect();
    const std::string line(1 << 20, 'x');
    // Sends a line that never ends, a megabyte at a time, until the server hangs up. MSG_NOSIGNAL
    // makes a send to a closed connection return an error, where SIGPIPE would end the test
    // program. The limit of 100 keeps the loop finite if the server goes on reading.
    int megabytes = 0;
    while (megabytes < 100 && send(client, line.data(), line.size(), MSG_NOSIGNAL) > 0) ++megabytes;
    EXPECT_LT(megabytes, 100);
    close(client);
}

TEST_F(GameServerTest, DailyQuestsEndAtMidnightAndWeeklyOnesOnSunday) {
    // Counts the quests that carry the progress of 1000 set below, which marks them as those of
    // the first day. Freshly dealt quests do not have it.
    const auto markedAmong = [](const List<Shared<QuestData>>& quests) {
        return quests.Sum([](const auto& quest) { return quest->CurrentProgress >= 1000 ? 1 : 0; });
    };
    // Frames of a day each bring the clock to a Friday, in six steps at most.
    FrameSeconds = 24 * 3600;
    while (DateTime::UtcNow().Weekday() != DayOfWeek::Friday) RunFrames();
    // Signs in anew on each visit, as a token has a limited life and the clock moves by whole days
    // in between.
    const auto visit = [&] {
        Token = TokenFor({.deviceId = "phone"});
        EXPECT_EQ(Code(ApiList::GetQuestsData), OK);
        return Server.Account("me")->Quests;
    };
    // Short frames again, or the calls of a single visit would take days.
    FrameSeconds = 0.1;
    visit();
    Server.Change("me", [](Account& account) {
        account.CountForQuests(QuestKeyType::FinishRace, 1000);
        account.Quests->DailyRewardMilestones = {1};
        account.Quests->WeeklyRewardMilestones = {1};
    });

    // The rows are Friday, Saturday and Sunday. Saturday loses the daily quests and milestones but
    // keeps the weekly ones, and Sunday has lost both.
    const struct {
        bool HasDaily, HasWeekly;
    } days[] = {{true, true}, {false, true}, {false, false}};
    for (const auto& day : days) {
        SCOPED_TRACE(&day - days);
        const auto quests = visit();
        EXPECT_EQ(markedAmong(quests->DailyQuestDatas) > 0, day.HasDaily);
        EXPECT_EQ(quests->DailyRewardMilestones.Contains(1), day.HasDaily);
        EXPECT_EQ(markedAmong(quests->WeeklyQuestDatas) > 0, day.HasWeekly);
        EXPECT_EQ(quests->WeeklyRewardMilestones.Contains(1), day.HasWeekly);
        // One frame of 24 hours leads to the next weekday, then the frames are short again for the
        // next visit.
        FrameSeconds = 24 * 3600;
        RunFrames();
        FrameSeconds = 0.1;
    }
}

TEST_F(GameServerTest, AClockThatWasAheadHoldsNothingUpBeyondTheDay) {
    // Leaves the account as a clock 30 days ahead would have: quest day, free gold, daily gift, a
    // chest being unlocked and a car on show all carry dates to come.
    Server.Change("me", [](Account& account) {
        const auto ahead = DateTime::UtcNow().AddDays(30);
        account.QuestDay = account.Player->LastTimeGetFreeGold = ahead;
        account.Player->DailyGiftRewardDay.Add(ConfigData::GetTotalDay() + 30);
        account.Quests->DailyRewardMilestones = {1};
        *account.Player->BattleChestInfo->ChestItems[0] = {.UnlockTime = ahead, .State = BattleChestState::InProgress};
        *ShowRooms::Of(account)->ShowRoomCarSlots[0] = {.State = ShowRoomSlotState::Actived,
                                                        .Data = New<ShowRoomItemData>({.InstanceId = "car"}),
                                                        .StartActiveTime = Rules::ToUnixMilliseconds(ahead)};
    });
    EXPECT_EQ(Code(ApiList::GetQuestsData), OK);
    // On the same day the gift counts as claimed, so the wrong clock does not earn a second one.
    EXPECT_EQ(Code(ApiList::ClaimDailyGift, "{}"), ReturnCode::AlreadyClaimRewards);

    // 25 hours are sure to reach the next day. From then on the gift, the gold, the chest and the
    // showroom must be free, although their stored dates are still about 29 days off.
    LetPass(25 * 3600);
    Token = TokenFor({.deviceId = "phone"});
    EXPECT_EQ(Code(ApiList::ClaimDailyGift, "{}"), OK);
    EXPECT_EQ(Code(ApiList::GetFreeGold), OK);
    EXPECT_EQ(Code(ApiList::UpdateBattleChestStatus, R"({"UpdateState": 1})"), OK);
    const auto account = Server.Account("me");
    EXPECT_TRUE(account->Quests->DailyRewardMilestones.IsEmpty());
    EXPECT_EQ(ShowRooms::Of(*account)->ShowRoomCarSlots[0]->State, ShowRoomSlotState::Claimable);
}

TEST_F(GameServerTest, AGiftOfEnergyAddsToATankThatHasFilledOverNight) {
    const auto today = std::to_string(ConfigData::GetTotalDay());
    // The first claim is made online, the second is the form for a gift already taken offline,
    // with its day and rewards. Both have to give the same energy.
    for (const auto& claim : {std::string("{}"), R"({"rewardItems": [{}], "Day": )" + today + "}"}) {
        SCOPED_TRACE(claim);
        // The stored 24 is 20 hours old, and the tank has filled to its 30 since. The gift of ten
        // goes on top, which makes 40. Added to the stored figure it would give 34, and the refill
        // would be lost.
        Server.Change("me", [](Account& account) {
            auto& player = *account.Player;
            player.DailyGiftRewardDay = {1, 2};  // The third gift is ten points of energy.
            *player.EnergyData = {.Amount = 24, .LastTimeGetEnergy = DateTime::UtcNow().AddHours(-20), .MaxEnergy = 30};
        });
        EXPECT_EQ(Code(ApiList::ClaimDailyGift, claim), OK);
        Post(ApiList::GetPlayerData, "{}");
        EXPECT_EQ(Player()->EnergyData->Amount, 40);
    }

    // The offline claim of an evening, after a day on which the tank has filled.
    const auto yesterday = DateTime::UtcNow().Date().AddDays(-1);
    // The tank starts filling at yesterday's midnight and the claim is dated 20:00 the same day.
    // It was full by then, so the gift again leads to 30 + 10 = 40.
    Server.Change("me", [&](Account& account) {
        account.Player->DailyGiftRewardDay = {1, 2};
        *account.Player->EnergyData = {.LastTimeGetEnergy = yesterday, .MaxEnergy = 30};
    });
    const auto claim = New<ClaimDailyGiftsRequestData>(
        {.Day = ConfigData::GetTotalDay() - 1, .Date = yesterday.AddHours(20), .rewardItems = {New<RewardItem>()}});
    EXPECT_EQ(Code(ApiList::ClaimDailyGift, ToJson(claim)), OK);
    Post(ApiList::GetPlayerData, "{}");
    EXPECT_EQ(Player()->EnergyData->Amount, 40);

    // Races that followed the offline claim are replayed after it, and the tank has been filling since.
    Server.Change("me", [](Account& account) { account.Player->EnergyData->Amount = 2; });
    // The amount was lowered to 2 as races would do it. It is back at 30 because the refill counts
    // from the claim at 20:00 yesterday, at least four hours ago, and not from the moment the
    // claim arrived.
    Post(ApiList::GetPlayerData, "{}");
    EXPECT_EQ(Player()->EnergyData->Amount, 30);
}

TEST_F(GameServerTest, TheEnergyOfALevelAddsToATankThatHasFilledUntilTheClaim) {
    const auto hoursAgo = [](int hours) { return Rules::ToUnixMilliseconds(DateTime::UtcNow().AddHours(-hours)); };
    // The tank was last counted 20 hours ago at 5 of 30, and the level gives five. Claimed now or
    // 10 hours ago, the gift finds a full tank: 30 + 5 = 35. Claimed 19 hours ago, after one hour
    // of filling, it is taken up by the refill, which stops at 30. A time still to come counts
    // like now, and a time of zero gives 30.
    const struct {
        std::int64_t ClaimedAt;
        int Energy;
    } claims[]{{hoursAgo(0), 35}, {hoursAgo(10), 35}, {hoursAgo(19), 30}, {hoursAgo(-10), 35}, {0, 30}};
    for (const auto& [claimedAt, energy] : claims) {
        SCOPED_TRACE(claimedAt);
        Server.Change("me", [](Account& account) {
            auto& player = *account.Player;
            // The level rises with each claim, so the experience needed is looked up again for the
            // next one.
            player.Exp = ConfigData::GetLevelUpExpOfLevel(player.Level + 1);
            *player.EnergyData = {.Amount = 5, .LastTimeGetEnergy = DateTime::UtcNow().AddHours(-20), .MaxEnergy = 30};
        });
        EXPECT_EQ(Code(ApiList::UpLevelAndClaimReward, ToJson(LevelUpRequestData{.ClaimedAt = claimedAt})), OK);
        Post(ApiList::GetPlayerData, "{}");
        EXPECT_EQ(Player()->EnergyData->Amount, energy);
    }
}

TEST_F(GameServerTest, ARecipeUsesUpItsIngredients) {
    // Prepares exactly what recipe 101 takes: four pieces of 10141 and two of 10142.
    Server.Change("me", [](Account& account) {
        for (const auto* const id : {"a", "b", "c", "d"}) account.AddAccessory({.instanceId = id, .itemId = 10141});
        for (const auto* const id : {"e", "f"}) account.AddAccessory({.instanceId = id, .itemId = 10142});
    });
    const auto make = [&](List<String> ingredients) {
        return Code(ApiList::SchematicAccessory,
                    ToJson(SchematicAccessoryRequest{.RecipeId = 101, .Ingredients = ingredients}));
    };
    // Five of the six pieces are not enough, and the failed attempt must not use them up, as the
    // next one needs the same pieces.
    EXPECT_EQ(make({"a", "b", "c", "d", "e"}), NotEnoughMaterial);
    EXPECT_EQ(make({"a", "b", "c", "d", "e", "f"}), OK);
    // Only the product is left, so the six ingredients are gone.
    EXPECT_THAT(Player()->AccessoryDatas.Select(&AccessoryData::itemId), testing::ElementsAre(10143));
}

TEST_F(GameServerTest, GrantsAndUploadsAreOnlyForDevelopers) {
    // Sends the right version password, so the 403 below shows that the password alone does not
    // open uploads.
    const auto upload = [&](Bytes bytes) {
        const UploadRequestData request{New<Bytes>(bytes), UploadFileType::MetaData, "",
                                        Server.Options.VersionPassword};
        return Post(ApiList::UploadFileData, ToJson(request)).Status;
    };
    const auto table = *Wire(New<MetaFileCollection>({.version = "7"}));
    // Bodies and order are chosen so that each grant changes something when it is allowed. The
    // calls that remove accessories and body kits come after those that add them, or they would
    // find nothing to remove.
    const std::pair<std::string_view, std::string> grants[] = {
        {ApiList::GetCashAndGold, "null"},
        {ApiList::UnlockSelectedMap, R"({"MapIndex": 0, "MatchIndex": 2})"},
        {ApiList::UnlockAllMap, "null"},
        {ApiList::UnlockAllCar, "null"},
        {ApiList::UpMaxLevelAllCar, "null"},
        {ApiList::GetBlueprint, R"({"BlueprintUnlock": {"102": 3}})"},
        {ApiList::GetRandomBlueprint, "null"},
        {ApiList::UnlockAccessToMarket, "null"},
        {ApiList::SpawnFullLockedBattleChests, "null"},
        {ApiList::GetCarBodySurfaceAll, "null"},
        {ApiList::GetDecalAll, "null"},
        {ApiList::AddCarAccessoryAll, "101"},
        {ApiList::RemoveAllAccessory, "null"},
        {ApiList::AddAccessoryAll, "null"},
        {ApiList::BuyBodyKitAll, "null"},
        {ApiList::RemoveAllBodyKit, "null"},
        {ApiList::SetAccountLevel, "12"},
        {ApiList::SetDayPlay, "9"},
        {ApiList::UnlockListEmotes, "[5]"},
        {ApiList::FinishAllQuest, "1"},
        {ApiList::UpsertEvent, R"({"EventID": 1, "SubID": 2, "EventType": 5})"},
    };
    for (const auto& [route, body] : grants) EXPECT_EQ(Code(route, body), NotAllowed) << route;
    EXPECT_EQ(upload(table), 403);

    // The same calls are repeated with a server that is run for developers, where they must
    // succeed.
    RestartForDevelopers();
    EXPECT_EQ(Code(ApiList::GetProfile), OK);  // The first call deals the quests.
    // The snapshot is taken anew for each grant, so an OK without an effect is noticed for the
    // very route that gave it.
    for (const auto& [route, body] : grants) {
        const auto before = State();
        EXPECT_EQ(Code(route, body), OK) << route;
        EXPECT_NE(State(), before) << route;
    }
    // The car that the account began with is not given twice, so the count matches the
    // configuration's list exactly.
    EXPECT_EQ(Player()->CarDatas.Count(), ConfigData::GetCarList().Count());

    EXPECT_EQ(upload(table), 200);
    // Bytes that do not decode are refused with 400. The version read afterwards is still "7", so
    // they have not replaced the good table.
    EXPECT_EQ(upload({0xff, 0xff}), 400);
    const auto versions =
        Post(ApiList::GetVersion, ToJson(GetVersionRequestData{.Pass = Server.Options.VersionPassword}));
    EXPECT_EQ(Json::Parse(versions.Body)["data"]["versionData"]["metaVersion"], "7");
}

TEST_F(GameServerTest, BundlesComeInRangesAndOnlyFromTheirFolder) {
    // Ten bytes whose values are their own positions, so a returned part shows at once which range
    // it came from.
    Files::Write(Server.Options.DataFolder / "bundles/android/cars", "0123456789");
    // An empty range sends no Range header and so asks for the whole file.
    const auto fetch = [&](const std::string& name, const std::string& range = "",
                           Http::Method verb = Http::Method::Get) {
        Http::Request request{.Url = Server.Url() + "/bundles/" + name};
        request.Verb = verb;
        if (!range.empty()) request.Headers["Range"] = "bytes=" + range;
        return Await(Http::Send(request));
    };

    // HEAD has to state the full length and that ranges are accepted, which a client needs to know
    // before it resumes a download.
    const auto head = fetch("android/cars", "", Http::Method::Head);
    EXPECT_EQ(head.Headers.at("content-length"), "10");
    EXPECT_EQ(head.Headers.at("accept-ranges"), "bytes");
    EXPECT_EQ(fetch("android/cars").Body, "0123456789");

    // Both ends of a range are included, so "4-6" is three bytes. "7-" runs to the end, "8-99" is
    // cut at the last byte, and "-2" means the last two bytes.
    for (const auto& [range, body] : {std::pair{"4-6", "456"}, {"7-", "789"}, {"8-99", "89"}, {"-2", "89"}}) {
        const auto part = fetch("android/cars", range);
        EXPECT_EQ(part.Status, 206) << range;
        EXPECT_EQ(part.Body, body) << range;
    }
    // The header names the range that was really sent, 8-9 of 10, and not the 8-99 that was asked
    // for.
    EXPECT_EQ(fetch("android/cars", "8-99").Headers.at("content-range"), "bytes 8-9/10");
    // The last byte is number 9, so a range from 10 on has nothing to send and gets 416.
    EXPECT_EQ(fetch("android/cars", "10-").Status, 416);

    // %2e is a dot and %2f a slash, so the first two names lead out of the bundles folder to the
    // database once decoded. The others are a null byte after a real name, a folder, and a file
    // that does not exist. They all get the same 404.
    for (const auto* name :
         {"%2e%2e/server.sqlite", "android/..%2f..%2fserver.sqlite", "android/cars%00", "android/.", "android/none"}) {
        EXPECT_EQ(fetch(name).Status, 404) << name;
    }
}

}  // namespace
}  // namespace standin
