#include "net/api/call_sequence.h"

#include "data/device/config.h"
#include "data/records/api/single_values.h"
#include "engine/core/frame_time.h"
#include "engine/platform/preferences.h"
#include "net/api/account_calls.h"
#include "net/api/account_changes.h"
#include "net/api/chest_calls.h"
#include "net/api/collection_calls.h"
#include "net/api/developer_calls.h"
#include "net/api/emote_calls.h"
#include "net/api/profile_calls.h"
#include "net/api/quest_calls.h"
#include "net/api/race_calls.h"
#include "net/api/session.h"
#include "net/api/startup_calls.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_calls.h"
#include "net/offline/pending_queue.h"
#include "services/events/loading_events.h"
#include "services/settings/deployment.h"
#include "tests/net/support/api_test.h"

namespace net::ApiManager {
namespace {

using test::Answer;
using testing::ElementsAre;

class CallSequenceTest : public test::ApiTest {
protected:
    std::vector<std::string> TakeAuthorizations() {
        std::vector<std::string> values;
        for (const auto& request : Server.TakeRequests()) values.push_back(request.Authorization);
        return values;
    }
};

TEST_F(CallSequenceTest, RenewsAnExpiredTokenOnce) {
    Await(EventManager::InitApiAsync());
    const auto login =
        ProtobufSerializer::Deserialize<Shared<GetAccessTokenRequestData>>(BytesOf(Server.TakeRequests().at(0).Body));
    EXPECT_EQ(login->deviceId, Config::Current().DeviceId);
    EXPECT_EQ(login->secretKey, "pelwarno47");

    Server.Script(ApiList::GetCurrentExp, {Answer::Http(401), Answer::Code(ReturnCode::OK, 70), Answer::Http(401)});
    EXPECT_EQ(Await(GetCurrentExpFromServer())->data, 70);
    EXPECT_THAT(TakeAuthorizations(), ElementsAre("Bearer token-1", "", "Bearer token-2"));

    EXPECT_FALSE(Await(GetCurrentExpFromServer()));
    EXPECT_THAT(TakeAuthorizations(), ElementsAre("Bearer token-2", "", "Bearer token-3"));
}

TEST_F(CallSequenceTest, WaitsFiveSecondsAfterAFailedTokenRequest) {
    Server.Script(ApiList::GetToken, {Answer::Http(500), {.Body = R"("late")"}});
    Await(GetAccessToken());
    RunSeconds(2);
    Server.TakeRequests();

    Await(UnlockAllMap());
    EXPECT_FALSE(Await(OpenBattleChest(0)));
    EXPECT_EQ(Await(AddAccessoryAll())->returnCode, ReturnCode::NotFound);
    EXPECT_THAT(TakeAuthorizations(), ElementsAre(""));

    RunSeconds(3);
    Await(UnlockAllMap());
    EXPECT_THAT(TakeAuthorizations(), ElementsAre("", "Bearer late"));
}

TEST_F(CallSequenceTest, ATokenDoesNotOutliveItsAccountOrServer) {
    Await(GetAccessToken());
    Config::SetAccountID("first");
    EXPECT_EQ(GetAccessTokenLocal(), "token-1") << "Learning the account's id is no change of account";
    Config::SetAccountID("second");
    EXPECT_FALSE(CheckAccessToken2());

    Await(DeleteAccount());
    EXPECT_FALSE(CheckAccessToken2());

    Await(GetAccessToken());
    test::ScriptedServer development;
    Deployment::Override("ServerUrlDev", development.Url());
    Preferences::SetInt(ServerPreferenceKey, 2);
    ChooseServer();
    Await(GetVersion(MakeVersionRequest()));
    EXPECT_EQ(development.TakeRequests().at(0).Authorization, "");

    Preferences::SetInt(ServerPreferenceKey, 5);
    EXPECT_THROW(ChooseServer(), RangeError);
}

TEST_F(CallSequenceTest, NothingIsSentAgainInTheNameOfAnotherAccount) {
    for (const int status : {401, 500, 502}) {
        SCOPED_TRACE(status);
        Config::SetAccountID("first");
        Await(GetAccessToken());
        Server.TakeRequests();
        Server.Script("tap", {Answer::Http(status), Answer::Code(ReturnCode::OK)});
        const auto call = Call(Post("tap").OnTap());
        Config::SetAccountID("second");
        EXPECT_THROW(Await(call), CancelledError);
        EXPECT_THAT(Server.TakeTargets(), ElementsAre("tap"));
    }
}

// A claim's reply would be counted twice.
TEST_F(CallSequenceTest, APlayerThatComesBeforeTheReplyToAChangeIsFetchedAgain) {
    const auto fetch = [] {
        AccountChanges::Note("6-6", 5, true);
        AccountChanges::CatchUp();
    };
    fetch();
    EXPECT_FALSE(AccountChanges::HasGap());
    AccountChanges::Note("5-6", 5, false);
    EXPECT_TRUE(AccountChanges::HasGap());
    fetch();
    EXPECT_FALSE(AccountChanges::HasGap());
}

TEST_F(CallSequenceTest, ARepeatedCallHidesNoChangeOfAnotherDevice) {
    AccountChanges::Note("5-5", 0, true);
    AccountChanges::CatchUp();
    Server.Script("repeated", {Answer::Http(502),
                               {.Body = Answer::Code(ReturnCode::OK).Body, .Headers = {{"Account-Changes", "6-6"}}}});
    Await(Call(Get("repeated")));
    EXPECT_TRUE(AccountChanges::HasGap());

    AccountChanges::Note("7-7", 5, true);
    AccountChanges::CatchUp();
    AccountChanges::Note("8-9", 7, false);
    EXPECT_TRUE(AccountChanges::HasGap());
    EXPECT_FALSE(AccountChanges::Note("7-8", 7, false)) << "It is older than the other";
    EXPECT_FALSE(AccountChanges::HasGap());
    EXPECT_FALSE(AccountChanges::Note("7-8", 7, true)) << "The player is from before the last change";
}

TEST_F(CallSequenceTest, TheServersPortFollowsFromItsAddress) {
    const std::map<std::string, std::pair<std::string, int>> expected{
        {"http://127.0.0.1:8123", {"127.0.0.1", 8123}},
        {"https://game.example.org/v2/", {"game.example.org", 443}},
        {"http://[::1]:90", {"[::1]", 90}},
    };
    for (const auto& [url, place] : expected) {
        Deployment::Override(Deployment::ServerUrl, url);
        ChooseServer();
        EXPECT_EQ(ServerEndPoint(), place) << url;
    }
}

TEST_F(CallSequenceTest, AQueuedCallCountsAsSentOnlyWhenAReplyCame) {
    const auto request = New<IntegerRequestData>({.Value = 4});
    Server.SetDefault(Answer::Code(ReturnCode::NotEnoughGold));
    EXPECT_TRUE(Await(EventManager::GetApiAsync("queued")));
    EXPECT_TRUE(Await(EventManager::PostApiAsync(request, "queued")));
    EXPECT_EQ(Server.TakeRequests().back().Body, R"({"Value":4})");

    Server.Stop();
    EXPECT_FALSE(Await(EventManager::GetApiAsync("queued")));
    EXPECT_FALSE(Await(EventManager::PostApiAsync(request, "queued")));
}

TEST_F(CallSequenceTest, TheQueueGoesBeforeTheCallEvenWithAFreshToken) {
    LocalDatabaseManager::QueueCall("queued");
    Await(UnlockAllMap());
    EXPECT_THAT(Server.TakeTargets(), ElementsAre("api/Token/GetToken", "queued", "api/Account/UnlockAllMap"));
}

TEST_F(CallSequenceTest, TheTwinAnswersOnlyWhereItsRowAllows) {
    constexpr auto Local = ReturnCode::OfflineMode;
    constexpr auto Refused = ReturnCode::NotEnoughGold;
    constexpr ReturnCode None{};
    const struct {
        TwinAnswers When;
        ReturnCode Offline, Unanswered, Refusal;
    } rows[] = {
        {TwinAnswers::WithoutReply, Local, Local, Refused},
        {TwinAnswers::Offline, Local, None, Refused},
        {TwinAnswers::OnlineWithoutReply, None, Local, Refused},
        {TwinAnswers::UnlessOk, Local, Local, Local},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        const auto codeAfter = [&](std::vector<Answer> answers) {
            SetOnline(!answers.empty());
            Server.Script("route", answers);
            const auto twin = Twin([](ReturnCode code) { return New<HttpResponse<>>(code, nullptr, Json()); }, Local);
            const auto reply = Await(Call(Post("route").RetryUnless({ReturnCode::OK}).With(row.When), twin));
            return reply ? reply->returnCode : None;
        };
        EXPECT_EQ(codeAfter({}), row.Offline);
        EXPECT_EQ(codeAfter({Answer::Http(500)}), row.Unanswered);
        EXPECT_EQ(codeAfter({Answer::Code(Refused)}), row.Refusal);
        EXPECT_EQ(codeAfter({Answer::Code(Refused), Answer::Http(500)}), row.Refusal);
        EXPECT_EQ(codeAfter({Answer::Http(500), Answer::Code(ReturnCode::OK)}), ReturnCode::OK);
    }
}

/// What the server sees and the player reads when a tap is answered so.
class TapTest : public CallSequenceTest {
protected:
    void SetUp() override {
        CallSequenceTest::SetUp();
        Await(GetAccessToken());
        OnTapUnanswered += [this](bool mayBeDone) { Notices.push_back(mayBeDone); };
        Server.TakeRequests();
    }

    bool IsAnswered(const Endpoint& endpoint) { return static_cast<bool>(Await(Call(endpoint))); }

    /// Of the latest sends.
    std::vector<std::string> TakeIds() {
        std::vector<std::string> ids;
        for (const auto& request : Server.TakeRequests()) {
            if (request.Target.starts_with("tap")) ids.push_back(request.RequestId);
        }
        return ids;
    }

    std::vector<bool> Notices;
};

TEST_F(TapTest, IsSentAgainUnderTheSameIdUntilItIsAnswered) {
    Server.Script("tap", {Answer::Http(502), Answer::Http(502), Answer::Http(502), Answer::Code(ReturnCode::OK)});
    const float begunAt = Time::UnscaledNow();
    EXPECT_TRUE(IsAnswered(Post("tap").OnTap()));
    EXPECT_NEAR(Time::UnscaledNow() - begunAt, 1 + 2, 0.5);
    const auto ids = TakeIds();
    EXPECT_EQ(ids.size(), 4);
    EXPECT_THAT(ids, testing::Each(ids.front()));
    EXPECT_THAT(Notices, testing::IsEmpty());
    EXPECT_FALSE(IsNotConnected());
}

TEST_F(TapTest, TheSameTapIsTheSameCallUntilItIsAnswered) {
    const auto buy = [&](int item) { return IsAnswered(Post("tap", item).OnTap()); };
    const auto lose = [&](const auto& tap) {
        Server.Script("tap", {Answer::Http(500)});
        EXPECT_FALSE(tap());
        return TakeIds().front();
    };
    const auto first = lose([&] { return buy(1); });
    EXPECT_THAT(Notices, ElementsAre(true));
    Server.Script("tap", {Answer::Code(ReturnCode::OK)});
    for (const int item : {2, 1, 1}) EXPECT_TRUE(buy(item));
    const auto ids = TakeIds();
    EXPECT_NE(ids.at(0), first);
    EXPECT_EQ(ids.at(1), first);
    EXPECT_NE(ids.at(2), first);

    // Another choice has taken its place meanwhile.
    const auto choose = [&](int item) { return IsAnswered(Post("tap", item).OnChoice()); };
    const auto chosen = lose([&] { return choose(1); });
    Server.Script("tap", {Answer::Code(ReturnCode::OK)});
    for (const int item : {2, 1}) EXPECT_TRUE(choose(item));
    EXPECT_THAT(TakeIds(), testing::Not(testing::Contains(chosen)));

    const auto last = lose([&] { return buy(3); });
    TappedCalls::DropAll();
    Server.Script("tap", {Answer::Code(ReturnCode::OK)});
    EXPECT_TRUE(buy(3));
    EXPECT_NE(TakeIds().front(), last);
}

// The server may have made all of them, and a later answer tells of one.
TEST_F(TapTest, AChoiceInPlaceOfAnUnansweredOneLeavesTheDeviceUnsure) {
    const auto choose = [&](int item, const Answer& answer) {
        Server.Script("tap", {answer});
        return IsAnswered(Post("tap", item).OnChoice());
    };
    const struct {
        std::vector<int> Unanswered;
        bool IsUnsure;
    } rows[] = {{{}, false}, {{1}, false}, {{1, 1}, false}, {{2, 1}, true}, {{2, 3, 1}, true}};
    for (const auto& [unanswered, isUnsure] : rows) {
        SCOPED_TRACE(testing::PrintToString(unanswered));
        for (const int item : unanswered) EXPECT_FALSE(choose(item, Answer::Http(500)));
        EXPECT_TRUE(choose(1, Answer::Code(ReturnCode::OK)));
        EXPECT_EQ(TappedCalls::IsChangeLost(), isUnsure);
        TappedCalls::DropAll();
    }
}

TEST_F(TapTest, AServerThatCannotBeReachedCostsNoWait) {
    Server.Stop();
    const float begunAt = Time::UnscaledNow();
    EXPECT_FALSE(IsAnswered(Post("tap").OnTap()));
    EXPECT_TRUE(IsNotConnected());
    EXPECT_FALSE(IsAnswered(Post("tap").OnTap()));
    EXPECT_LT(Time::UnscaledNow() - begunAt, 0.5);
    EXPECT_THAT(Notices, ElementsAre(false, false));
}

TEST_F(CallSequenceTest, AfterOneTimeOutTheGameGoesOnOffline) {
    Server.SetDefault({.Hangs = true});
    EXPECT_FALSE(Await(Call(Get("route").Within(1).With(TokenStep::Skip).With(Retry::Never))));
    EXPECT_TRUE(IsNotConnected());
    Server.Stop();
}

TEST_F(CallSequenceTest, AServerThatFallsSilentIsAskedQuietlyUntilItIsBack) {
    Await(GetAccessToken());
    Server.SetDefault(Answer::Http(502));
    EXPECT_FALSE(Await(UnlockAllMap()));
    EXPECT_TRUE(IsNotConnected());
    LocalDatabaseManager::QueueCall("queued");
    RunSeconds(8);
    EXPECT_TRUE(IsNotConnected());

    Server.SetDefault(Answer::Code(ReturnCode::OK));
    Server.TakeRequests();
    RunSeconds(15);
    EXPECT_FALSE(IsNotConnected());
    EXPECT_THAT(Server.TakeTargets(), ElementsAre(ApiList::GetVersion, "queued"));
}

TEST_F(CallSequenceTest, ARefusalGrantsNothing) {
    constexpr auto Refused = ReturnCode::InvalidArguments;
    Server.SetDefault(Answer::Wire(New<ClaimQuestMilestoneResponse>({.RewardMileStoneClaimeds = {1}}), Refused));

    EXPECT_EQ(Await(ClaimAllCollectionCarRewards())->returnCode, Refused);
    EXPECT_EQ(Await(UpLevelAndClaimReward(false))->returnCode, Refused);
    EXPECT_FALSE(Await(OnFinishQuest(New<FinishQuestRequest>({.IsFinishBySkip = true}))));
    EXPECT_FALSE(Await(OnClaimDailyQuestProgressReward(New<ClaimQuestMilestoneRequest>())));
    Server.SetDefault(Answer::Code(Refused));
    EXPECT_EQ(Await(OpenChest(New<OpenChestRequestData>()))->returnCode, Refused);
}

TEST_F(CallSequenceTest, ARefusedRaceReportIsSentAgainWithTheSameStamp) {
    Await(GetAccessToken());
    Server.TakeRequests();
    Server.Script(ApiList::BUpdateRaceResult, {Answer::Code(ReturnCode::BadRequest), Answer::Code(ReturnCode::OK)});
    const auto report = New<UpdateRaceResultRequest>();

    EXPECT_EQ(Await(UpdateRaceResult(report))->returnCode, ReturnCode::OK);
    EXPECT_EQ(report->Code / 1000, 1'773'230'400) << "The virtual clock starts at noon on 11 March 2026";
    const auto sent = testing::Field(&test::ReceivedRequest::Body, TextOf(ProtobufSerializer::Serialize(report)));
    EXPECT_THAT(Server.TakeRequests(), ElementsAre(sent, sent));
}

TEST_F(CallSequenceTest, DecodesWireDataIntoANewEnvelope) {
    const auto garbage = Answer::Code(ReturnCode::OK, New<Bytes>(Bytes{0xFF}));
    Server.Script(ApiList::EquipEmote, {Answer::Wire(List<int>{5, 9}), garbage, Answer::Http(500)});

    const auto reply = Await(EquipEmote(9, 1));
    EXPECT_EQ(ToJson(reply->data), "[5,9]");
    EXPECT_TRUE(reply->message.IsNull());
    EXPECT_THROW(Await(EquipEmote(9, 1)), FormatError);
    EXPECT_FALSE(Await(EquipEmote(9, 1)));
    SetOnline(false);
    EXPECT_FALSE(Await(EquipEmote(9, 1)));
}

TEST_F(CallSequenceTest, DownloadsADesignFileWithProgress) {
    Server.Script(ApiList::GetBattleData, {{.Body = R"("AQID")"}});
    float progress = 0;
    const auto file = Await(GetBattleDataByte(MakeVersionRequest(), [&](float fraction) { progress = fraction; }));

    EXPECT_EQ(*file, (Bytes{1, 2, 3}));
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(Json::Parse(Server.TakeRequests().at(0).Body)["Pass"].AsText(), "Quartermaster");
}

}  // namespace
}  // namespace net::ApiManager
