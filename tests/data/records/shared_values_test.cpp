#include <gmock/gmock.h>

#include "data/records/api/http_response.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "spare/data/records/api/proto_data.h"
#include "spare/data/records/player/distribution_cam_view.h"
#include "spare/data/records/rank/mode_reward.h"
#include "tests/support/content/content_test.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

TEST(Price, ShowsAdsFirstButPaysInCashFirst) {
    EXPECT_EQ((Price{.Cash = 100, .Gold = 5}.GetIntPrice()), 5);
    EXPECT_EQ((Price{.Cash = 100, .Gold = 5}.GetCurrencyId()), CurrencyId::Cash);
    EXPECT_EQ((Price{.Gold = 5, .Ads = 3}.GetIntPrice()), 3);
    EXPECT_EQ(Price{.Ads = 3}.GetCurrencyId(), CurrencyId::Money);
}

TEST(Price, ArithmeticTruncatesAndKeepsOnlyTheAmounts) {
    const auto price = New<Price>({.Cash = 5, .Gold = -7, .LimitDailyAds = 2});
    const auto text = [](const Shared<Price>& result) { return ToJson(result, {.OmitDefaults = true}); };
    EXPECT_EQ(text(price + price), R"({"Cash":10,"Gold":-14})");
    EXPECT_EQ(text(price * 0.5f), R"({"Cash":2,"Gold":-3})");
    EXPECT_EQ(text(price / 2), R"({"Cash":2,"Gold":-3})");
    EXPECT_EQ(text(price / 0), "{}");
}

TEST(RewardItem, ACopySharesTheCarAndACloneSharesNothing) {
    const RewardItem reward{.Quantity = 7, .RewardFromChest = true, .Base = {{1, 2}}, .CarData = New<CarData>()};
    const auto copy = reward.Copy();
    EXPECT_TRUE(copy->CarData == reward.CarData && !copy->RewardFromChest && copy->Base.IsNull());
    const auto clone = reward.Clone();
    EXPECT_EQ(ToJson(clone), ToJson(reward));
    EXPECT_FALSE(clone->CarData == reward.CarData || clone->Base.IsSameAs(reward.Base));
    EXPECT_EQ(reward.DividedBy(2)->Quantity, 3);
}

TEST(HttpResponse, CarriesAWireMessageAsBase64) {
    using Reply = HttpResponse<Shared<Bytes>>;
    const Reply sent(ReturnCode::OK, nullptr, New<Bytes>(ProtoData(Price{.Gold = 150}).Data));
    EXPECT_EQ(sent.ToJsonText(), R"({"returnCode":200,"message":null,"data":"EJYB"})");
    EXPECT_EQ(*Reply::Parse(R"({"ReturnCode":200,"DATA":"EJYB"})")->data, *sent.data);
    EXPECT_THROW(Reply::Parse("[]"), FormatError);
    EXPECT_FALSE(Reply::Parse(R"({"returnCode":200,"isLocal":true})")->isLocal);
}

TEST(HttpResponse, OnlyOkAndOfflineSucceed) {
    for (const auto& [text, succeeds] : {std::pair(R"({"returnCode":200,"data":{"any":1}})", true),
                                         {R"({"returnCode":641})", true},
                                         {R"({"returnCode":201})", false},
                                         {"{}", false},
                                         {"null", false}}) {
        EXPECT_EQ(IsSuccess(HttpResponse<>::Parse(text)), succeeds) << text;
    }
}

using RankRewardTest = test::ContentTest;

TEST_F(RankRewardTest, MovesOnToTheNextPhaseOnceEarned) {
    auto& track = Content::Find<ModeRewardSO>("rewards/ModeTrack")->RankReward();
    EXPECT_EQ(track.GetReward(0), 10);
    for (auto& phase : track.RewardPhase()) {
        phase.RankPoint()[0].Earn();
        EXPECT_EQ(track.GetReward(0), 5);
    }
    EXPECT_EQ(track.GetReward(1), 20);
    EXPECT_EQ(track.GetReward(7), 6);
    EXPECT_EQ(RankReward().GetReward(0), 0);
}

using DistributionCamViewTest = test::EngineTest;

TEST_F(DistributionCamViewTest, AlternatesAfterARandomStart) {
    EXPECT_THAT(DistributionCamView::GetNewAccountCamView(), testing::AnyOf(-1, -2));
    for (const int view : {-1, -2, -1}) EXPECT_EQ(DistributionCamView::GetNewAccountCamView(), view);
}

}  // namespace
}  // namespace data
