/*
 * Checks the helpers that menus share: texts for times, names and stats, market fees, sorting,
 * profile facts, some geometry and the guard against double taps. Most are plain calls with a
 * known result. Countdowns, the counting label and the guarded button depend on game time, so
 * these tests let seconds pass and look before and after.
 */
#include <gmock/gmock.h>

#include "data/display/item_facts.h"
#include "data/display/profile_views.h"
#include "data/display/stat_labels.h"
#include "data/extensions/placement_math.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/economy/market_fees.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "tests/support/game/root_test.h"
#include "tests/support/gui_test.h"
#include "ui/basics/widget_tools.h"
#include "ui/setters/safe_setters.h"

namespace ui {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::Not;

using MenuHelpersTest = test::WithRoot<test::GuiTest>;

TEST_F(MenuHelpersTest, EachTimeFormatDropsItsOwnParts) {
    // Each row holds the seconds and one text for each format. 93,784 is 86,400 + 7,200 + 180 + 4,
    // so every part is in use. The first format drops leading parts that are zero, but keeps a
    // zero between others, as in 02h:00m:05s, and has nothing left at 0. The last always shows
    // days, hours and minutes and leaves out the seconds.
    const std::pair<int, std::array<std::string, 4>> cases[] = {
        {93'784, {"1d:02h:03m:04s", "1:02:03:04", "1d:02h:03:04", "1d:02h:03m"}},
        {7205, {"02h:00m:05s", "02:00:05", "0d:02h:00:05", "0d:02h:00m"}},
        {184, {"03m:04s", "03:04", "0d:00h:03:04", "0d:00h:03m"}},
        {45, {"45s", "00:45", "00:45", "0d:00h:00m"}},
        {0, {"", "00", "0d:00h", "0d:00h:00m"}},
    };
    for (const auto& [seconds, texts] : cases) {
        for (int format = 0; format < 4; ++format)
            EXPECT_EQ(TUtilitis::FormatTime(TimeSpan::FromSeconds(seconds), TUtilitis::TimeDisplayFormat{format}),
                      texts[format]);
    }
}

TEST_F(MenuHelpersTest, ACountdownEndsOnceAndACancelledOneNever) {
    const auto end = RequestResponeHandler::UtcNow().AddSeconds(2.5);
    std::string shown;
    int ended = 0;
    CancellationSource source;
    TUtilitis::CountDownTask(end, [&](std::string text) { shown = text; }, [&] { ++ended; }, {});
    // Adds 10 instead of 1, so the sum tells which countdown ended: 1 means the first, once, and
    // this one not at all.
    TUtilitis::CountDownTask(end, {}, [&] { ended += 10; }, source.Token());
    // The first text is there at once, before a frame has run, and half a second is cut off.
    EXPECT_EQ(shown, "02s");

    source.Cancel();
    RunSeconds(4);
    EXPECT_EQ(shown, "00:00");
    EXPECT_EQ(ended, 1);
}

TEST_F(MenuHelpersTest, ASteppedCountdownIsCappedAndStaysAtZero) {
    const auto label = ShowScreen("{name: Label, text: ''}")->FindInChildren<Text>();
    bool isDone = false;
    // The end is an hour away, but the 2 caps what is shown, so the count starts there.
    label->StartRoutine(TUtilitis::CountDownTimeRoutine(
        RequestResponeHandler::UtcNow().AddHours(1), label, [&] { isDone = true; }, 2, true, "In "));
    EXPECT_EQ(label->GetText(), "In 00:00:02");
    RunSeconds(3.5);
    // The zero is held for a while: the end is told between 3.5 and 4.5 seconds after the start,
    // later than the two seconds shown.
    EXPECT_FALSE(isDone);
    RunSeconds(1);
    EXPECT_TRUE(isDone);
    EXPECT_EQ(label->GetText(), "In 00:00:00");
}

TEST_F(MenuHelpersTest, MarketFeesRoundUp) {
    using Fees = QuorUtils::ListingFees;
    // Even a price of 0 has a fee of 1, and what remains stops at 0 instead of going below.
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(0, true), (Fees{1, 10, 0}));
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(10, true), (Fees{1, 10, 9}));
    // A tenth of 95 is 9.5, which becomes 10 and leaves 85.
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(95, false), (Fees{10, 20, 85}));
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResult(100, false), (Fees{20, 2, 80}));
}

TEST_F(MenuHelpersTest, RollsPickAValueInTheDesignsRange) {
    // A rare spoiler: speed 0.4 to 0.6, durability 10 to 15.
    const auto spoiler =
        New<AccessoryData>({.itemId = 10142, .speed = 0.5f, .acceleration = -1, .durable = 2, .nitro = -1});
    // A roll is a share of the range: speed 0.4 + 0.5 * 0.2 = 0.5. The roll of 2 for durability is
    // held to 1 and gives 15, and -1 gives 0.
    EXPECT_EQ(QuorUtils::GetAccessoryBaseIndexStat(spoiler), (std::array{0.5f, 0.0f, 15.0f, 0.0f}));
    EXPECT_EQ(TUtilitis::GetAccessoryIndexByType(spoiler, StatType::Durability), 15);
    // This helper does not hold the roll to 1: 10 + 2 * 5 = 20.
    EXPECT_EQ(AccessoryHelper::GetAccessoryStatValue(spoiler).Values(), (List<float>{0.5f, 0, 20, 0}));
    // 2.125 lies exactly between two values of two digits, and the lower one is shown.
    EXPECT_EQ(TUtilitis::FormatIndexStat(2.125f, StatType::Speed), "2.12");
    EXPECT_EQ(TUtilitis::FormatIndexStat(1, CarIndexType::None), "-");
}

TEST_F(MenuHelpersTest, AccessoriesSortBestFirstAndBlanksLast) {
    const auto part = [](Quality quality, int id) { return New<AccessoryData>({.itemId = id, .Quality = quality}); };
    List<Shared<AccessoryData>> parts = {nullptr, part(Quality::Common, 5), part(Quality::Legendary, 2),
                                         part(Quality::Legendary, 7)};
    // The better quality comes first, and within the same quality the higher number, so 7 stands
    // before 2. The comparison has to cope with null, which goes last.
    parts.Sort([](const auto& x, const auto& y) { return AccessoryHelper::CompairAccessoryDataObject(x, y) < 0; });
    EXPECT_EQ(parts.Select([](const auto& each) { return each ? each->itemId : 0; }), (List<int>{7, 2, 5, 0}));
}

TEST_F(MenuHelpersTest, NamesAreTranslatedOrFallBack) {
    // Both the space at the end and the plural are dropped.
    EXPECT_EQ(TUtilitis::FormatAccessoryName(New<Accessory>({.Type = AccessoryType::Hood, .Name = "Twin Hoods "})),
              "Twin Hood");
    EXPECT_EQ(TUtilitis::FormatNumberedAccessoryName("Hoods 3"), "Hood 3");
    // A name it cannot match is given back as it came.
    EXPECT_EQ(TUtilitis::FormatNumberedAccessoryName("Twin Hoods 3"), "Twin Hoods 3");
    EXPECT_EQ(TUtilitis::GetCategoryTxt(CarCategory::ClassB, true), "<color=#00A1FC>Class B</color>");
    // With no translation for the rank, its bare name is shown, without the 2.
    EXPECT_EQ(TUtilitis::GetRankName(New<RankTypeConverter>({.RankName = "no_such_rank", .SubRankId = 2})),
              "no_such_rank");
}

TEST_F(MenuHelpersTest, ProfileFactsComeFromTheDesignAndTheCampaign) {
    const auto decorations = QuorUtils::DecorateDataOf({});
    EXPECT_THAT(decorations.LockGoldIdAvatars, AllOf(Contains(3), Not(Contains(6))));
    EXPECT_THAT(decorations.LockAdsIdAvatars, AllOf(Contains(6), Not(Contains(3))));
    EXPECT_THAT(decorations.LockObtainIdFrames, Contains(3));

    const auto map = [](List<int> places) {
        return New<MapProcessData>({.MatchProcessData = places.Select(
                                        [](int place) { return New<MatchProcessData>({.RaceResultValue = place}); })});
    };
    // Maps count from 1 and matches from 0, so this is the third match of the second map. The null
    // map is passed over.
    EXPECT_EQ(QuorUtils::GetLatestMapProcess({map({0}), map({5, 2, 7}), nullptr}), std::pair(2, 2));
    // A result of -1 does not count as a match driven, which leaves the first.
    EXPECT_EQ(QuorUtils::GetLatestMapProcess({map({4, -1})}), std::pair(1, 0));
}

TEST_F(MenuHelpersTest, IndicesWrapAndPointsFallOnTheirLine) {
    EXPECT_EQ(TUtilitis::ClampInfinity(-1, 0, 4), 4);
    // The bounds may come in either order. 0 to 4 are five values, and 11 wraps round to 1.
    EXPECT_EQ(TUtilitis::ClampInfinity(11, 4, 0), 1);
    const auto line = SceneObject::Create("Line")->GetTransform();
    // The line runs along z. The point is 3 away from it at z = 10, so the places at distance 5
    // lie 4 to either side, at 6 and 14, and the nearer to the start is taken.
    EXPECT_EQ(TUtilitis::GetPosOnLineWithDistance(*line, {3, 0, 10}, 5), Vector3(0, 0, 6));
    // Both lines rise by 1 for 1 and never meet, so there is no point to give.
    EXPECT_THROW(TUtilitis::FindIntersection({0, 0}, {1, 1}, {0, 1}, {1, 2}), ArgumentError);
}

TEST_F(MenuHelpersTest, ACountingLabelEndsOnItsTargetEvenWhenCutShort) {
    const auto label = ShowScreen("{name: Label, text: '10'}")->FindInChildren<Text>();
    const auto tween = TUtilitis::TextUpgradeTween(label, 110.5f, 1, true);
    RunSeconds(0.4);
    EXPECT_NE(label->GetText(), "10");
    EXPECT_GT(label->GetTransform()->LocalScale().x, 1.1f);

    // Stopping half way must not leave a number in between or an enlarged label: the target is
    // written, without its fraction, and the scale goes back to 1.
    tween.Kill();
    EXPECT_EQ(label->GetText(), "110");
    EXPECT_EQ(label->GetTransform()->LocalScale().x, 1);
}

TEST_F(MenuHelpersTest, AGuardedButtonTakesOneTapASecond) {
    const auto button = ShowScreen("{name: Buy, button: true}")->FindInChildren<Button>();
    int taps = 0;
    button->OnClick += [&] {
        ++taps;
        // Called from within the click, so the first tap is counted before the button is blocked.
        QuorUtils::PreventDoubleClick(button, button);
    };
    Tap("Buy");
    Tap(AreaOf("Buy").Center());
    EXPECT_EQ(taps, 1);
    // A little over the one second for which the button is blocked.
    RunSeconds(1.1);
    Tap("Buy");
    EXPECT_EQ(taps, 2);
}

}  // namespace
}  // namespace ui
