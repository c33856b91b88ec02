/*
 * Checks the numbers, names and profile facts that the display helpers derive from the sample
 * design. The fixture installs that design for each test, and the names also depend on the loaded
 * terms and the chosen language. The expected literals therefore change with the sample's ranges
 * or the translations, not just with the code.
 */
#include <gmock/gmock.h>

#include "data/display/item_facts.h"
#include "data/display/profile_views.h"
#include "data/display/stat_labels.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/rules/cars/accessory_stats.h"
#include "engine/content/terms.h"
#include "tests/support/content/content_test.h"
#include "tests/support/game/sample_design.h"

namespace data {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::Not;

class DisplayTest : public test::ContentTest {
protected:
    // The base class is constructed first, so its set-up comes before the design is installed.
    DisplayTest() { test::InstallSampleDesign(); }
};

TEST_F(DisplayTest, RollsPickAValueInTheDesignsRange) {
    // A rare spoiler: speed 0.4 to 0.6, durability 10 to 15.
    const auto spoiler =
        New<AccessoryData>({.itemId = 10142, .speed = 0.5f, .acceleration = -1, .durable = 2, .nitro = -1});
    // A stored roll is a fraction of the range: 0.5 of 0.4 to 0.6 gives 0.5. A durability roll of
    // 2 is capped at the top, 15, and the stats with a roll of -1 show 0.
    EXPECT_EQ(QuorUtils::GetAccessoryBaseIndexStat(spoiler), (std::array{0.5f, 0.0f, 15.0f, 0.0f}));
    EXPECT_EQ(TUtilitis::GetAccessoryIndexByType(spoiler, StatType::Durability), 15);
    // No cap here: the same durability roll gives 10 + 2 * 5 = 20.
    EXPECT_EQ(AccessoryHelper::GetAccessoryStatValue(spoiler).Values(), (List<float>{0.5f, 0, 20, 0}));
    // 2.125 is exact in binary, so this is a true tie, and rounding halves up would give 2.13.
    EXPECT_EQ(TUtilitis::FormatIndexStat(2.125f, StatType::Speed), "2.12");
    EXPECT_EQ(TUtilitis::FormatIndexStat(1, CarIndexType::None), "-");
}

// Higher quality comes first, then the higher id within a quality, so the legendary 7 precedes the
// legendary 2.
TEST_F(DisplayTest, AccessoriesSortBestFirstAndBlanksLast) {
    const auto part = [](Quality quality, int id) { return New<AccessoryData>({.itemId = id, .Quality = quality}); };
    List<Shared<AccessoryData>> parts = {nullptr, part(Quality::Common, 5), part(Quality::Legendary, 2),
                                         part(Quality::Legendary, 7)};
    // Sort wants a strict "comes before", hence the comparison with 0; using <= would claim that
    // equal items precede each other.
    parts.Sort([](const auto& x, const auto& y) { return AccessoryHelper::CompairAccessoryDataObject(x, y) < 0; });
    EXPECT_EQ(parts.Select([](const auto& each) { return each ? each->itemId : 0; }), (List<int>{7, 2, 5, 0}));
}

TEST_F(DisplayTest, NamesAreTranslatedOrFallBack) {
    // The trailing space and the plural are both dropped.
    EXPECT_EQ(TUtilitis::FormatAccessoryName(New<Accessory>({.Type = AccessoryType::Hood, .Name = "Twin Hoods "})),
              "Twin Hood");
    EXPECT_EQ(TUtilitis::FormatNumberedAccessoryName("Hoods 3"), "Hood 3");
    // The numbered form is translated when the type's word is all that stands before the number;
    // with "Twin" in front, the text stays as it is.
    EXPECT_EQ(TUtilitis::FormatNumberedAccessoryName("Twin Hoods 3"), "Twin Hoods 3");
    EXPECT_EQ(TUtilitis::GetCategoryTxt(CarCategory::ClassB, true), "<color=#00A1FC>Class B</color>");
    // A term that doesn't exist is shown as its own key, without the sub-rank.
    EXPECT_EQ(TUtilitis::GetRankName(New<RankTypeConverter>({.RankName = "no_such_rank", .SubRankId = 2})),
              "no_such_rank");

    // In Portuguese the type comes before the name, so replacing words where they stand would not
    // do. All three ways in must agree.
    Terms::SetLanguage("Portuguese");
    EXPECT_EQ(TUtilitis::FormatAccessoryName(New<Accessory>({.Type = AccessoryType::Skirt, .Name = "Vesper Skirt"})),
              "Saia lateral Vesper");
    EXPECT_EQ(TUtilitis::FormatNumberedAccessoryName("Vesper Skirt"), "Saia lateral Vesper");
    EXPECT_EQ(TUtilitis::FormatAccessoryName("Vesper Skirt"), "Saia lateral Vesper");
}

TEST_F(DisplayTest, ProfileFactsComeFromTheDesignAndTheCampaign) {
    const auto decorations = QuorUtils::DecorateDataOf({});
    // An avatar is locked in one way: 3 by gold and 6 by ads, and neither may turn up in the
    // other's list.
    EXPECT_THAT(decorations.LockGoldIdAvatars, AllOf(Contains(3), Not(Contains(6))));
    EXPECT_THAT(decorations.LockAdsIdAvatars, AllOf(Contains(6), Not(Contains(3))));
    EXPECT_THAT(decorations.LockObtainIdFrames, Contains(3));

    const auto map = [](List<int> places) {
        return New<MapProcessData>({.MatchProcessData = places.Select(
                                        [](int place) { return New<MatchProcessData>({.RaceResultValue = place}); })});
    };
    // The first number is the map's place counted from 1. The null map at the end is passed over,
    // so the second map is the latest.
    EXPECT_EQ(QuorUtils::GetLatestMapProcess({map({0}), map({5, 2, 7}), nullptr}), std::pair(2, 2));
    EXPECT_EQ(QuorUtils::GetLatestMapProcess({map({4, -1})}), std::pair(1, 0));
}

}  // namespace
}  // namespace data
