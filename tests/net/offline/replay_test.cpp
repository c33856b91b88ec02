/*
 * Checks that calls made without a connection are queued on disk and later sent to the server. The
 * tests fill the queue through ApiManager or QueueCall, go online with Connect, and start a pass
 * with SendLocalData2 or CheckAccessToken. They then compare the requests the server received with
 * the routes still queued. The scripted answers decide which calls leave the queue, and a restart
 * shows that the queue on disk agrees.
 */
#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "engine/json/json_convert.h"
#include "engine/text/base64.h"
#include "engine/text/encoding.h"
#include "net/api/car_calls.h"
#include "net/api/chest_calls.h"
#include "net/api/currency_calls.h"
#include "net/api/race_calls.h"
#include "net/api/session.h"
#include "net/api/tutorial_calls.h"
#include "tests/net/support/offline_test.h"

namespace net::LocalDatabaseManager {
namespace {

using testing::ElementsAre;

class ReplayTest : public test::OfflineTest {
protected:
    void Connect() {
        SetOnline(true);
        Await(ApiManager::GetAccessToken());
        // Drops the request for the token, so that a test finds just what it causes later. Getting
        // the token does not yet send the queue.
        Server.TakeRequests();
    }

    static void QueueAll(std::initializer_list<std::string_view> routes) {
        for (const auto route : routes) QueueCall(route);
    }
};

TEST_F(ReplayTest, OfflinePlaySurvivesARestartAndArrivesOnceInOrder) {
    const auto lock = New<LockCarRequest>({.CarInstanceID = CarId(), .IsLocked = true});
    const auto lockBody = ToJson(lock);
    const auto chest = New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = "6"});
    EXPECT_TRUE(Await(ApiManager::LockCar(lock))->isLocal);
    // Changes the request after the call. The replay must still send the body as it was when the
    // call was made, which lockBody holds.
    lock->IsLocked = false;
    Await(ApiManager::ConsumeEnergy(New<ConsumeEnergyRequest>()));
    Await(ApiManager::UpdateRaceResultPvP(New<UpdateRaceResultRequestPvP>({.FinishPosition = 2})));
    Await(ApiManager::OpenChest(chest));
    Await(ApiManager::OnSkipGarageTutorial());
    const int energy = Player()->EnergyData->Amount;

    RestartOffline();
    EXPECT_LT(energy, 30);
    EXPECT_EQ(Player()->EnergyData->Amount, energy);

    Connect();
    // Two checks at once must share one pass; if each ran its own, calls would arrive twice.
    Await(WhenAll({ApiManager::CheckAccessToken(), ApiManager::CheckAccessToken()}));
    const auto sent = List(Server.TakeRequests());
    ASSERT_THAT(
        sent.Select([](const auto& each) { return each.Verb + " " + each.Target; }).Items(),
        ElementsAre("POST api/Car/LockCar", "POST api/Account/ConsumeEnergy", "POST api/account/UpdateRaceResultPvP",
                    "POST api/Account/OpenChest", "GET api/Account/SkipGarageTutorial"));
    // Parsed and written again, so that the comparison does not depend on the layout of the JSON.
    EXPECT_EQ(ToJson(FromJson<Shared<LockCarRequest>>(sent[0].Body)), lockBody);
    // Unlike the lock request, this one travels as a JSON string with the serialized bytes in
    // Base64.
    EXPECT_EQ(FromJson<String>(sent[3].Body), ToBase64(*ConfigHelper::ProtobufSerialize(chest)));

    RestartOffline();
    EXPECT_FALSE(IsNeedUpdate());
}

// The race may go on for a while after the player's finish.
TEST_F(ReplayTest, ARankedResultThatWasPutByIsSentOnceAndOnlyWhenTheRaceIsOver) {
    // Runs a whole pass and returns the finishing places of the ranked results it sent, in order.
    const auto placesSent = [&] {
        Await(SendLocalData2());
        std::vector<int> places;
        for (const auto& sent : Server.TakeRequests()) {
            if (sent.Target == ApiList::UpdateRaceResultPvP)
                places.push_back(FromJson<Shared<UpdateRaceResultRequestPvP>>(sent.Body)->FinishPosition);
        }
        return places;
    };
    ApiManager::KeepRaceResultPvP(New<UpdateRaceResultRequestPvP>({.FinishPosition = 3}));
    Connect();
    // The result is put by while the race still runs, so a pass must leave it alone even with a
    // connection.
    EXPECT_THAT(placesSent(), ElementsAre());

    SetOnline(false);
    Await(ApiManager::UpdateRaceResultPvP(New<UpdateRaceResultRequestPvP>({.FinishPosition = 2})));
    SetOnline(true);
    // The final result replaces the one put by: place 2 is sent and place 3 is not.
    EXPECT_THAT(placesSent(), ElementsAre(2));

    ApiManager::KeepRaceResultPvP(New<UpdateRaceResultRequestPvP>({.FinishPosition = 4}));
    // No race goes on across a restart, so the result put by now counts as final and place 4 is
    // sent.
    RestartOffline();
    Connect();
    EXPECT_THAT(placesSent(), ElementsAre(4));
}

TEST_F(ReplayTest, EverySendOfACallHasItsIdAlsoAfterARestart) {
    const auto idsOfLocks = [&] {
        std::vector<std::string> ids;
        for (const auto& sent : Server.TakeRequests()) {
            if (sent.Target == ApiList::LockCar) ids.push_back(sent.RequestId);
        }
        return ids;
    };
    Connect();
    // With each answer a failure, the calls are retried, then answered locally and queued.
    Server.SetDefault(test::Answer::Http(500));
    const auto lock = New<LockCarRequest>({.CarInstanceID = CarId()});
    for (int call = 0; call < 2; ++call) EXPECT_TRUE(Await(ApiManager::LockCar(lock))->isLocal);
    const auto sent = idsOfLocks();

    RestartOffline();
    Server.SetDefault(test::Answer::Code(ReturnCode::OK));
    Connect();
    Await(SendLocalData2());
    const auto replayed = idsOfLocks();
    ASSERT_EQ(replayed.size(), 2);
    EXPECT_NE(replayed[0], replayed[1]);
    // The ids seen before the restart must be among the two replayed ones. At least four sends
    // thus share two ids, by which repeats of one call can be told from a second call.
    for (const auto& id : sent) EXPECT_THAT(replayed, testing::Contains(id));
    EXPECT_GE(sent.size(), 4);
}

TEST_F(ReplayTest, ADeadServerLosesNothing) {
    QueueAll({"a", "b", "c", "d"});
    Connect();
    // Stopped after connecting, so the game still takes itself to be online when it makes the next
    // call. That call must line up behind the four older ones.
    Server.Stop();
    EXPECT_TRUE(Await(ApiManager::EquipCar(New<EquipCarRequest>({CarId()})))->isLocal);
    RestartOffline();
    EXPECT_THAT(QueuedRoutes(), ElementsAre("a", "b", "c", "d", "api/Car/EquipCar"));
}

TEST_F(ReplayTest, AFailedCallIsPassedOverAndThreeInARowEndThePass) {
    QueueAll({"lost", "refused", "lost", "lost", "fine", "lost", "lost", "lost", "unreached"});
    Server.Script("lost", {test::Answer::Http(500)});
    Server.Script("refused", {test::Answer::Code(ReturnCode::NotEnoughGold)});
    Connect();
    Await(SendLocalData2());
    // An answered call leaves the queue, even if refused, and ends a run of failures. The failures
    // run 1, then 1 and 2 after "refused", then 1, 2 and 3 after "fine", where the pass stops. Six
    // lost calls and the unreached one stay.
    EXPECT_THAT(QueuedRoutes(), ElementsAre("lost", "lost", "lost", "lost", "lost", "lost", "unreached"));
}

TEST_F(ReplayTest, ACallWithARecordOfAnotherVersionIsLostAlone) {
    QueueAll({"one"});
    // The record's type is not known on loading. That call is dropped, and the ones before and
    // after it must still be read.
    QueueCall("gone", New<UnknownRecord>({"RecordOfLater"}));
    QueueAll({"two"});
    RestartOffline();
    EXPECT_THAT(QueuedRoutes(), ElementsAre("one", "two"));
}

TEST_F(ReplayTest, AServerAtFaultEmptiesNoQueue) {
    QueueAll({"a", "malformed", "b"});
    Connect();
    // When all calls get the same error, even 400, the fault is taken to be the server's and the
    // queue stays whole.
    for (const int code : {400, 500, 503}) {
        Server.SetDefault(test::Answer::Code(static_cast<ReturnCode>(code)));
        Await(SendLocalData2());
        EXPECT_THAT(QueuedRoutes(), ElementsAre("a", "malformed", "b")) << code;
    }
    Server.SetDefault(test::Answer::Code(ReturnCode::OK));
    // Here the other calls succeed, so the 400 is blamed on this call, which is dropped and not
    // kept for ever.
    Server.Script("malformed", {test::Answer::Code(ReturnCode::BadRequest)});
    Await(SendLocalData2());
    EXPECT_THAT(QueuedRoutes(), testing::IsEmpty());
}

TEST_F(ReplayTest, AnInterruptedPassKeepsWhatItHasNotSent) {
    QueueAll({"a", "b", "c", "d"});
    Connect();
    SendLocalData2();
    // Calls leave the queue one by one during the pass. Stopping at two left means a and b are
    // done, and the restart cuts the pass off there.
    RunUntil([] { return Queue().Count() == 2; });
    RestartOffline();
    EXPECT_THAT(QueuedRoutes(), ElementsAre("c", "d"));
}

TEST_F(ReplayTest, AChangeOfAccountEndsThePass) {
    Config::SetAccountID("ann");
    QueueAll({"a", "b"});
    Connect();
    const auto pass = SendLocalData2();
    // The pass is not awaited first, so the account changes while "a" is under way. That call
    // still has to leave ann's queue, and "b" must not be sent under bob.
    Config::SetAccountID("bob");
    Await(pass);
    EXPECT_THAT(Server.TakeTargets(), ElementsAre("a"));
    Config::SetAccountID("ann");
    EXPECT_THAT(QueuedRoutes(), ElementsAre("b"));
}

TEST_F(ReplayTest, ANewAccountIsHandedOverOnce) {
    const auto tokenRequest = [&] {
        RestartGame();
        SetOnline(true);
        Await(ApiManager::GetAccessToken());
        // Read from the first request after the start, which is the one for the token; at() throws
        // if nothing was sent.
        const auto body = New<Bytes>(BytesOf(Server.TakeRequests().at(0).Body));
        return ConfigHelper::ProtobufDeserialize<Shared<GetAccessTokenRequestData>>(body);
    };
    EXPECT_THAT(Player()->NickName.Str(), testing::EndsWith("No1"));
    EXPECT_THAT(CarId().Str(), testing::StartsWith(Config::Current().DeviceId));

    const auto first = tokenRequest();
    EXPECT_TRUE(first->isNew);
    EXPECT_THAT(first->dataLocal->CarInstanceIds.Items(), ElementsAre(CarId()));

    // The first request was answered, so the account now counts as handed over. Sending the local
    // data again would offer the server the same new account twice.
    const auto second = tokenRequest();
    EXPECT_FALSE(second->isNew);
    EXPECT_FALSE(second->dataLocal);
}

}  // namespace
}  // namespace net::LocalDatabaseManager
