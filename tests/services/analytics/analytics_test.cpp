/*
 * Sends events through the Firebase wrappers and reads them back as recorded lines. The first
 * tests run against a started game and cover the pooled event builder, the splitting of long id
 * lists, and the reporting of scenes and push tokens. The last swaps in a service that fails its
 * first two checks, then follows the retries until initialization succeeds and the attribution
 * data set beforehand is sent.
 */
#include "services/analytics/analytics.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/chest_config.h"
#include "data/records/values/reward_item.h"
#include "services/analytics/chest_tracking.h"
#include "services/remote/remote_config.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/root_test.h"

namespace services::FirebaseManager {
namespace {

using Analytics = test::RootTest;
using test::AnalyticsLines;

TEST_F(Analytics, APooledBuilderSendsOnceAndComesBackEmpty) {
    const auto builder = FirebaseEvent("lap");
    builder->AddParameter("track", "coast").AddParameter("number", 2).AddParameter("seconds", 1.5f).LogEvent();
    // Sending hands the builder back to the pool, so a holder that keeps using it must get an
    // error rather than alter somebody else's event.
    EXPECT_THROW(builder->LogEvent(), InvalidOperationError);
    EXPECT_THROW(builder->AddParameter("late", 1), InvalidOperationError);

    // Passing false keeps the builder out of the pool after sending, which is why it can be logged
    // twice below.
    const auto next = FirebaseEvent("finish", false);
    EXPECT_EQ(next, builder);
    next->LogEvent();
    next->LogEvent();
    EXPECT_EQ(AnalyticsLines("lap").at(0).ToString(), R"({"track":"coast","number":2,"seconds":1.5})");
    // The reused builder carries nothing over from the lap event.
    EXPECT_EQ(AnalyticsLines("finish").at(1).ToString(), "{}");
}

TEST_F(Analytics, AChestsIdsAreSplitIntoPiecesOfAHundredCharacters) {
    const auto reward = New<ChestReward>(
        {.CarData = New<CarData>({.Id = 101}), .RewardItem = RewardItem::Granted(RewardType::Decal, 8, 1)});
    for (int id = 1000; id < 1030; ++id) reward->AccessoryDatas.Add(New<AccessoryData>({.itemId = id}));
    LogTrackingOpenChestLayer(New<ChestItem>(), List<Shared<ChestReward>>{reward}, 1, "");

    const auto event = AnalyticsLines("crate_open").at(0);
    // One car, one decal and 30 accessories make 32.
    EXPECT_EQ(event["crate_item_amount"], 32);
    EXPECT_EQ(event["car_1"], "101");
    EXPECT_EQ(event["decal_1"], "8");
    // A kind of reward that is absent from the chest is still sent, with an empty text.
    EXPECT_EQ(event["Blueprint_1"], "");
    // Twenty ids of four digits with 19 commas take 99 characters. A twenty-first would need 104,
    // so 1020 opens the second piece.
    EXPECT_EQ(event["accessory_1"].AsText().size(), 99u);
    EXPECT_THAT(event["accessory_2"].AsText(), testing::StartsWith("1020,"));
}

TEST_F(Analytics, ReportsScenesAndHandsOnThePushTokenWithoutShowingIt) {
    Scenes::Activate("Garage", LoadMode::Single, {});
    AnalyticsServices::Current().Analytics->OnTokenReceived.Raise("s3cret");

    EXPECT_EQ(AnalyticsLines("scene_load").at(0)["scene_name"], "Garage");
    EXPECT_EQ(AnalyticsLines("uninstall_measurement", "start").size(), 1u);
    EXPECT_EQ(Errors.CountMessages("s3cret"), 0);
    EXPECT_THAT(Files::ReadText(Platform::PersistentFolder() / AnalyticsFileName),
                testing::Not(testing::HasSubstr("s3cret")));
}

/// Fails its first check, and is unavailable at its second.
class SlowAnalytics : public LocalAnalytics {
    Task<DependencyStatus> CheckAndFixDependencies() override {
        // The co_return below makes this a coroutine, so the exception goes to the task's promise
        // instead of straight to the caller.
        if (++_checks == 1) throw IoError("No luck");
        co_return _checks == 2 ? DependencyStatus::UnavailableOther : DependencyStatus::Available;
    }

    int _checks = 0;
};

using AnalyticsStart = test::ContentTest;

TEST_F(AnalyticsStart, TriesEveryMinuteAndThenAppliesTheWaitingAttribution) {
    FrameSeconds = 0.25;
    AnalyticsServices::Current().Analytics = New<SlowAnalytics>();
    // Set before Firebase is ready, so the data has to be kept until initialization succeeds.
    SetConversionDataDictionary({{"media_source", "poster"}});
    LoadObjects("{name: Analytics, FirebaseManager: {}}");
    // The checks fall at about 0, 60 and 120 seconds. At 119 two have failed and the third, which
    // succeeds, is still to come.
    RunSeconds(119);
    FirebaseLogEventWithoutParam("login");
    // Before initialization a config value reads as 0 and an event is reported as an error.
    EXPECT_EQ(GetRemoteConfigIntValue("smoke_effect"), 0);
    EXPECT_EQ(Errors.Expect("InitFirebaseApp failed."), 1);
    EXPECT_EQ(Errors.Expect("Could not resolve"), 1);
    Errors.Expect("FirebaseLogEvent not avaiable login");

    RunSeconds(2);
    EXPECT_TRUE(FirebaseInitialized());
    // A second manager must not start the services or send the attribution again, so both counts
    // stay at 1.
    LoadObjects("{name: Second, FirebaseManager: {}}");
    EXPECT_EQ(AnalyticsLines("media_source", "property").size(), 1u);
    EXPECT_EQ(AnalyticsLines("collection", "start").size(), 1u);
}

}  // namespace
}  // namespace services::FirebaseManager
