/*
 * Tests the daily gifts in two ways. WeekOf is called directly with a made-up player and answer,
 * to check which seven days are shown, their states and their rewards. The screen test opens the
 * layer itself, raises the event for claiming a chest and counts the days the player has claimed
 * afterwards.
 */
#include "data/config/progression_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/chest_config.h"
#include "engine/platform/device.h"
#include "menu/progression/gifts/daily_gift_layer.h"
#include "menu/progression/open.h"
#include "menu/shared/events/reward_events.h"
#include "net/store/economy/free_rewards.h"
#include "tests/menu/shell/shell_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

using GiftTest = test::RootTest;

/// A week's days: claimed, to claim, next, or later.
std::string Look(int claimedDays, bool isClaimedToday) {
    PlayerData player;
    for (int day = 0; day < claimedDays; ++day) player.DailyGiftRewardDay.Add(day);
    const auto week = DailyGiftLayer::WeekOf(player, {.RewardDay = claimedDays, .Claimed = isClaimedToday});
    auto look = std::to_string(week.front().Number) + " ";
    // The order of the choices matters: a claimed day is marked as such whatever else is set on
    // it, and only then do "to claim" and "next" count.
    for (const auto& day : week) look += day.IsClaimed ? 'x' : day.IsAction ? '!' : day.IsComingSoon ? '>' : '.';
    return look;
}

TEST_F(GiftTest, TheWeekInViewIsTheOneOfTodaysGift) {
    EXPECT_EQ(Look(0, false), "1 !>.....");
    EXPECT_EQ(Look(1, true), "1 x>.....");
    EXPECT_EQ(Look(1, false), "1 x!>....");
    // Seven claimed days end the first week, but it stays in view for as long as today's gift is
    // the one just claimed. Once a new gift is open, the week from day 8 takes its place.
    EXPECT_EQ(Look(7, true), "1 xxxxxxx");
    EXPECT_EQ(Look(7, false), "8 !>.....");
    EXPECT_EQ(Look(13, true), "8 xxxxxx>");
    // Forty days are five full weeks and five days more. The week therefore begins at 5 * 7 + 1 =
    // 36, with five days claimed and the sixth open.
    EXPECT_EQ(Look(40, false), "36 xxxxx!>");
}

TEST_F(GiftTest, AnOwnedCarGivesWayToItsBackupUnlessThatDayBroughtIt) {
    const int carDay = 14;
    PlayerData player;
    // With seven days behind, the week runs from 8 to 14, so index 6 is the day of the car.
    const auto first = [&] { return DailyGiftLayer::WeekOf(player, {.RewardDay = 7})[6].Rewards.First()->RewardType; };
    const auto own = [&] {
        const auto gift = ConfigData::GetDailyGiftReward(carDay, false).First();
        player.CarDatas.Add(New<CarData>({.Id = gift->ItemId, .Quality = gift->CarData->Quality}));
    };
    EXPECT_EQ(first(), RewardType::Car);
    own();
    EXPECT_EQ(first(), RewardType::Chest);
    // Now day 14 is claimed too. A single copy may be the one that day gave, so the car is shown;
    // the second copy added below must have come from elsewhere and brings the backup back.
    for (int day = 0; day < carDay; ++day) player.DailyGiftRewardDay.Add(day);
    EXPECT_EQ(first(), RewardType::Car);
    own();
    EXPECT_EQ(first(), RewardType::Chest);

    // The claim has said what it gave, whatever the player owns by now.
    const GetDailyGiftResponseData claimed{
        .RewardDay = carDay,
        .Claimed = true,
        .Given = {{carDay, New<DailyGiftReward>({{New<RewardItem>({.RewardType = RewardType::Currency})}})}}};
    EXPECT_EQ(DailyGiftLayer::WeekOf(player, claimed)[6].Rewards.First()->RewardType, RewardType::Currency);
}

class GiftScreenTest : public ShellTest {};

TEST_F(GiftScreenTest, OnlyTodaysChestAnswersTheClaimOfItsContents) {
    const auto chest = New<ChestItem>({.ChestId = "7"});  // The seventh day's.
    const auto player = DataManagerStatic::PlayerData();
    // Adds to the player's list without clearing it, so the call with 6 relies on the earlier one
    // having claimed nothing.
    const auto claimedDays = [&](int before) {
        for (int day = 1; day <= before; ++day) player->DailyGiftRewardDay.Add(day);
        DataManagerStatic::SetDailyGiftResponseOverride(New<GetDailyGiftResponseData>({.RewardDay = before}));
        Settle(ShowDailyGiftLayer());
        EventManager::OnClaimChestDailyGift.Raise(chest);
        Settle();
        return player->DailyGiftRewardDay.Count();
    };
    Device::SetNetworkReachability(Reachability::None);
    // Today is the first day here, so the seventh day's chest is not the one to claim and the
    // event changes nothing.
    EXPECT_EQ(claimedDays(0), 0);
    // Six days entered by hand and one by the claim, which goes through without a network.
    EXPECT_EQ(claimedDays(6), 7);
}

}  // namespace
}  // namespace menu
