#include "race/blackboard/game_world.h"
#include "race/loop/core_updaters.h"
#include "spare/race/loop/tick_waits.h"
#include "tests/support/engine_test.h"

namespace race {

namespace {

using testing::ElementsAre;
using testing::FloatNear;

struct TickProbe : Tracked, ICore {
    explicit TickProbe(Action<float> tick) : Tick(std::move(tick)) {}
    void TickUpdate(float dt) override { Tick(dt); }

    Action<float> Tick;
};

using GameCoreTest = test::EngineTest;

TEST_F(GameCoreTest, CutsAFrameIntoShortSteps) {
    std::vector<float> steps;
    TickProbe probe([&](float dt) { steps.push_back(dt); });
    GameCore::Add(&probe);
    for (const float frame : {0.06f, 0.05f, 0.0f}) LocalUpdater::Instance()->Process(frame);
    EXPECT_THAT(steps, ElementsAre(0.025f, 0.025f, FloatNear(0.01f, 1e-6f), 0.025f, 0.025f, 0));
}

TEST_F(GameCoreTest, TicksTheLatestFirstAndSurvivesRemovalsAndErrors) {
    std::string order;
    TickProbe a([&](float) { order += 'a'; });
    TickProbe b([&](float) { order += 'b'; });
    TickProbe c([&](float) {
        order += 'c';
        GameCore::Remove(&b);
        throw Error("node failed");
    });
    for (auto* node : {&a, &b, &c}) GameCore::Add(node);
    GameCore::Process(0.02f);
    EXPECT_EQ(order, "ca");
    Errors.Expect("node failed");
}

TickRoutine CountStages(int* stage) {
    *stage = 1;
    co_yield WaitForTicks(3);
    *stage = 2;
    co_yield WaitForTickSeconds(0.06f);
    *stage = 3;
}

TEST_F(GameCoreTest, ARoutineFollowsTheStepsAndPausesWithItsOwner) {
    const auto owner = Spawn<GameCoreUpdater>();
    int stage = 0;
    std::string seen;
    const auto routine = GameCore::StartTickCoroutine(owner, CountStages(&stage));
    for (int step = 0; step < 8; ++step) {
        owner->SetEnabled(step >= 2);
        GameCore::Process(0.025f);
        seen += std::to_string(stage);
    }
    EXPECT_EQ(seen, "11112223");
    EXPECT_FALSE(routine->IsActive());
}

TEST_F(GameCoreTest, TheBlackboardSharesListsAndRefusesAnotherType) {
    auto& board = GameWorld::Data();
    EXPECT_EQ(BlackboardKey("abc").Hash(), 440920331);
    board.SetValue(BlackboardKeys::Rank, 3);
    EXPECT_FALSE(board.TryGetValue(TypedKey<float>(board.GetOrRegisterKey("rank"))));
    Errors.Expect("Type miss match");
    EXPECT_EQ(board.GetValue(BlackboardKeys::Rank), 3);

    const auto items = GameWorldBlackboard::GetItems();
    GameWorldBlackboard::AddItem({});
    EXPECT_EQ(items.Count(), 1);
    board.Clear();
    EXPECT_TRUE(GameWorldBlackboard::GetItems().IsEmpty());
}

}  // namespace

}  // namespace race
