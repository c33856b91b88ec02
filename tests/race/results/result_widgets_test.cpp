#include "data/config/campaign_queries.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "race/results/screen/achievement_widgets.h"
#include "race/results/screen/chest_progress.h"
#include "race/results/screen/reward_end_game.h"
#include "race/tutorial/overlays/tutorial_flourishes.h"
#include "tests/support/game/root_test.h"

namespace race {
namespace {

class ResultWidgets : public test::RootTest {
protected:
    template <class Widget>
    Weak<Widget> Show(const char* key) {
        const auto canvas = RectTransform::Create("Canvas");
        canvas->GetObject()->Add<Canvas>();
        return Instantiate(Content::Load<Widget>(key), canvas);
    }
};

TEST_F(ResultWidgets, ChestProgressRunsFromTheLastChestStageToTheNext) {
    // The sample's chests are on the third and the sixth stage of each map.
    const int lastMap = ConfigData::GetTotalMap() - 1;
    ConfigData::GetRaceLevel(lastMap, 5)->ChestReward = nullptr;
    struct Case {
        int Map, Level, Ratio, Remaining;
    };
    for (const auto [map, level, ratio, remaining] :
         {Case{0, 0, 33, 2}, {0, 1, 67, 1}, {0, 2, 100, 0}, {0, 3, 33, 2}, {1, 1, 67, 1}}) {
        const auto progress = ChestProgress::GetChestData(map, level);
        EXPECT_EQ(std::pair(progress.Ratio, progress.Remaining), std::pair(ratio, remaining)) << map << '-' << level;
    }
    EXPECT_FALSE(ChestProgress::GetChestData(lastMap, 3).Chest);
}

TEST_F(ResultWidgets, AnAdvertMultipliesOnlyCurrenciesAlsoBehindAnEmptyBonus) {
    const auto list = Show<RewardEndGame>("results/Rewards");
    const List<RewardItemEndGameData> rewards{{.Quantity = 7, .Type = RewardType::Currency},
                                              {.Quantity = 1200, .Type = RewardType::Exp},
                                              {.Type = RewardType::Currency, .IsRewardBonusByExcessPoint = true}};
    list->Init(rewards);
    list->AddRewardItem({.Quantity = 1, .Type = RewardType::Chest});
    list->AddBonusRewardUi(1.5f);

    EXPECT_EQ(rewards.Select(&RewardItemEndGameData::Quantity), List<int>({10, 1200, 0, 1}));
    std::vector<int> shown;
    for (const auto& item : list->FindAllInChildren<ItemRewardEndgame>()) shown.push_back(item->Data().Quantity);
    EXPECT_EQ(shown, std::vector({10, 1200, 1}));
}

TEST_F(ResultWidgets, AmountsReadByTheirUnit) {
    EXPECT_EQ(AchievementItem::GetFomatByType(MeasuringUnits::Frequency, 1), "1");
    EXPECT_EQ(AchievementItem::GetFomatByType(MeasuringUnits::Frequency, 2), "x2");
    EXPECT_EQ(AchievementItem::GetFomatByType(MeasuringUnits::Meter, 350), "350.00m");
}

TEST_F(ResultWidgets, TheTutorialsFlourishesComeAndGo) {
    const auto closing = Show<EndGameTutorial>("race/EndGameTutorial");
    closing->Show();
    RunSeconds(1);
    EXPECT_EQ(closing->FindInChildren<Text>()->GetColor().a, 1);
    RunSeconds(1.1f);
    EXPECT_EQ(closing->FindInChildren<Text>()->GetColor().a, 0);

    Time::SetScale(0);
    const auto mark = Show<CheckMark>("race/CheckMark");
    mark->Show();
    RunFrames(60);
    EXPECT_EQ(mark->FindInChildren<Image>()->GetTransform()->LocalScale().x, 1);
    RunFrames(60);
    EXPECT_EQ(mark->FindInChildren<Image>()->GetColor().a, 0);
}

}  // namespace
}  // namespace race
