/*
 * Tests the quests from the computed board up to the open screen. QuestTest writes a small design
 * of its own into the config and joins it with made-up progress, to check the order, the score and
 * the milestones; it also covers the fill of the reward bar and a name that slides in its frame.
 * QuestScreenTest opens the daily quests and raises the update event to see who follows it.
 */
#include "net/store/progress/quests.h"

#include "data/config/config_store.h"
#include "data/config/progression_queries.h"
#include "data/records/roots/car_config.h"
#include "menu/progression/open.h"
#include "menu/progression/quests/quest_board.h"
#include "menu/progression/quests/quest_reward_progress.h"
#include "menu/shared/quests/quest_destination.h"
#include "menu/shared/quests/quest_item.h"
#include "menu/shared/texts/moving_text.h"
#include "services/events/store_events.h"
#include "tests/menu/shell/shell_test.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

using testing::ElementsAre;

class QuestTest : public test::WithRoot<test::GuiTest> {
protected:
    // The score is ten times the id, so a total tells which quests were counted. A raceId of 0
    // means that no race has to be unlocked first.
    static Shared<QuestConfigItem> Quest(int id, int target, int raceId = 0, bool canSkip = false) {
        return New<QuestConfigItem>({.QuestId = id,
                                     .TargetAmount = target,
                                     .Score = 10 * id,
                                     .KeyID = static_cast<int>(QuestKeyType::FinishRace),
                                     .CanSkip = canSkip,
                                     .QuestUnlockCondition = raceId ? New<QuestUnlockCondition>({raceId}) : nullptr});
    }
    static Shared<QuestData> Done(int id, float progress, bool isClaimed = false) {
        return New<QuestData>({.ID = id, .CurrentProgress = progress, .IsClaimed = isClaimed});
    }
    // Returns the config's own list by reference, so assigning to it replaces the design that the
    // board is built from.
    static List<Shared<QuestConfigItem>>& Daily() {
        return ConfigData::GetConfigData()->QuestConfigs->DailyQuestConfigItems;
    }
};

TEST_F(QuestTest, TheListBeginsWithWhatCanBeClaimedAndEndsWithWhatIsDone) {
    Daily() = {Quest(1, 3), Quest(2, 3, 4), Quest(3, 3), Quest(4, 3, 0, true),
               Quest(5, 3), Quest(6, 3, 2), Quest(7, 9)};
    Daily()[6]->RandomGroupID = 1;  // Not dealt.
    const auto quests = New<GetQuestsResponseData>(
        {.DailyQuestDatas = {Done(1, 3, true), Done(2, 9), Done(3, 2.9f), Done(5, 3)}, .DailyRewardMilestones = {1}});
    ConfigData::GetConfigData()->QuestConfigs->MilestoneDailyQuests = {
        New<MileStoneQuestConfigItem>({.ID = 1, .Score = 99}), New<MileStoneQuestConfigItem>({.ID = 2, .Score = 10}),
        New<MileStoneQuestConfigItem>({.ID = 3, .Score = 11})};

    const auto board = QuestBoard::Of(QuestType::DailyQuest, quests);
    std::vector<std::tuple<int, int, QuestState>> shown;
    for (const auto& quest : board.Quests) shown.emplace_back(quest.ID, quest.Progress, quest.QuestState);
    using enum QuestState;
    // Claimable quests lead, then the unfinished ones, with the skippable quest 4 ahead of 3 and
    // the one bound to a race, 6, behind it; the claimed quest 1 comes last. Progress is capped at
    // the target, so 9 of 3 shows 3, and it is rounded down: 2.9 shows 2 and is not yet finished.
    // Quests 4 and 6 have no data and count as 0.
    EXPECT_THAT(shown, ElementsAre(std::tuple(5, 3, CanClaim), std::tuple(2, 3, CanClaim), std::tuple(4, 0, None),
                                   std::tuple(3, 2, None), std::tuple(6, 0, None), std::tuple(1, 3, Claimed)));
    // Only the claimed quest 1 adds its score, while 5 and 2 are finished but not yet claimed. Ten
    // points reach the second milestone exactly and miss the third by one.
    EXPECT_EQ(board.Score, 10);
    // It is claimed because the answer lists its id, although its score of 99 is far above the ten
    // points.
    EXPECT_EQ(board.Milestones[0].MileStoneState, MileStoneState::Claimed);
    EXPECT_EQ(board.Milestones[1].MileStoneState, MileStoneState::CanClaim);
    EXPECT_EQ(board.Milestones[2].MileStoneState, MileStoneState::Locked);
    // Without an answer there is no score, so the milestone at 10 that could be claimed above is
    // locked.
    EXPECT_EQ(QuestBoard::Of(QuestType::DailyQuest, nullptr).Milestones[1].MileStoneState, MileStoneState::Locked);
}

TEST_F(QuestTest, TheBarGrowsBetweenMilestonesInProportion) {
    const std::vector<RewardProgressItemData> milestones{{.Score = 20}, {.Score = 50}, {.Score = 50}, {.Score = 100}};
    // Four milestones give each a quarter of the bar. A score of 35 is halfway from 20 to 50,
    // hence 0.25 + 0.125 = 0.375. At 50 two milestones are reached at once and the bar jumps to
    // 0.75, and beyond the last it stays full.
    const std::pair<int, float> fills[] = {{0, 0},      {10, 0.125f}, {20, 0.25f}, {35, 0.375f},
                                           {50, 0.75f}, {75, 0.875f}, {100, 1},    {999, 1}};
    for (const auto& [score, fill] : fills)
        EXPECT_FLOAT_EQ(NewQuestRewardProgress::FillOf(milestones, score), fill) << score;
    EXPECT_EQ(NewQuestRewardProgress::FillOf({}, 5), 0);
}

TEST_F(QuestTest, ALongNameSlidesToItsEndAndBack) {
    const auto screen = ShowScreen(
        "{name: Frame, anchor: center, size: [200, 60], children: {name: Name, anchor: left, text: {text: '', wrap: "
        "false}, "
        "AutoMovingText_PingPong: {speed: 100}}}");
    const auto name = screen->FindInChildren<AutoMovingText_PingPong>();
    const auto rect = RectTransform::Of(name);
    name->SetText("A name that is a good deal longer than its frame is wide");
    const float beyond = rect->Width() - 200;
    // The slide takes beyond / 100 seconds, so this makes sure that it lasts longer than a second
    // before the timings below are relied on.
    ASSERT_GT(beyond, 100);
    RunSeconds(0.4);
    // The name rests at its beginning for a while before it moves, and after 0.4 seconds it is
    // still there.
    EXPECT_EQ(rect->AnchoredPosition().x, 0);
    RunSeconds(0.6 + beyond / 100);
    // One second has gone in rests and the remaining time in sliding, so the name now rests with
    // its end at the frame's edge.
    EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, -beyond);
    RunSeconds(0.6 + beyond / 100);
    // The way back need not be over to the last unit: 15 units are 0.15 seconds of sliding.
    EXPECT_NEAR(rect->AnchoredPosition().x, 0, 15);

    rect->ParentRect()->SetWidth(150);  // As when a list lays its rows out.
    RunSeconds(0.8 + (beyond + 50) / 100);
    // The frame lost 50 units, so the name has to go 50 further, which shows that the width is
    // measured again while it moves.
    EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, -beyond - 50);

    name->SetText("Short");
    RunSeconds(2);
    // A name that fits does not move, and the offset left by the long one must be gone.
    EXPECT_EQ(rect->AnchoredPosition().x, 0);
}

class QuestScreenTest : public ShellTest {};

TEST_F(QuestScreenTest, OnlyAScreenInViewFollowsTheQuests) {
    auto design = ConfigData::GetQuestConfigItems(QuestType::DailyQuest);
    // Leaves a single quest, so the first row found below is certain to be the one that is
    // reported on.
    design.RemoveAll([](const auto& quest) { return quest->QuestId != 2; });  // To finish three races.
    int heard = 0;
    EventManager::OnQuestUpdated += [&] { ++heard; };
    const auto races = New<QuestData>({.ID = 2});
    // Changes the same object that the answer holds and then raises the event, as nothing is
    // fetched again. Inactive rows are included because the row is also read after its screen has
    // gone out of view.
    const auto report = [&](float progress) {
        races->CurrentProgress = progress;
        EventManager::OnQuestUpdated.Raise();
        RunFrames();
        return Scenes::FindAll<QuestItem>(Inactive::Include).front()->FindInChildren<Slider>()->Value();
    };
    DataManagerStatic::SetGetQuestsResponseOverride(New<GetQuestsResponseData>({.DailyQuestDatas = {races}}),
                                                    ReturnCode::OK);
    Settle(ShowDailyMissionLayer());
    EXPECT_FLOAT_EQ(report(1), 1.0f / 3);

    Settle(QuickShowStack({LayerType::GarageLayer}, ShowLayerType::Root));  // As a go button does.
    // The progress is 2 by now, but the hidden screen has kept the bar as it was at 1 of 3.
    EXPECT_FLOAT_EQ(report(2), 1.0f / 3);
    Destroy(LayerManager::Instance()->GetLayer(LayerType::DailyQuestLayer)->GetObject());
    // Gives the destruction time to be carried out before the event is raised again.
    RunFrames(2);
    heard = 0;
    EventManager::OnQuestUpdated.Raise();
    // Raising the event after the layer is gone must still reach the listener that remains,
    // exactly once.
    EXPECT_EQ(heard, 1);
}

}  // namespace
}  // namespace menu
