/*
 * Checks the object pools and the small helpers around them: a priority queue, an event channel, a
 * singleton and a map of children. The pool tests make copies of one row template under a shared
 * parent, then count children and compare handles to see what was reused and what was made anew.
 * The remaining tests work on plain values or on tiny types declared here.
 */
#include "spare/ui/basics/children_dictionary.h"
#include "spare/ui/basics/priority_queue.h"
#include "spare/ui/basics/ui_event_channel.h"
#include "spare/ui/pools/addressable_item.h"
#include "spare/ui/pools/item_pool.h"
#include "spare/ui/pools/pool_controller.h"
#include "tests/support/content/content_test.h"
#include "ui/basics/singleton.h"
#include "ui/pools/mono_pool.h"

namespace ui {
namespace {

class TemplatePoolTest : public test::ContentTest {
protected:
    TemplatePoolTest() { AddTemplates("Row: {position: [1, 2, 3]}"); }

    Weak<SceneObject> Parent = SceneObject::Create("Parent");
};

TEST_F(TemplatePoolTest, APassReusesTheOldestRowsAndHidesTheRest) {
    MonoPool<Transform> pool(Content::Load<Transform>("Row"), Parent);
    // The passes ask for 3, 2 and 4 rows. The second hides the third row, and the last brings it
    // back and adds one, so four children exist in the end.
    for (const int rows : {3, 2, 4}) {
        pool.BeginSetup();
        for (int row = 0; row < rows; ++row) EXPECT_EQ(pool.Get()->GetObject()->SiblingIndex(), row);
        pool.EndSetup();
        EXPECT_EQ(Parent->Child(2)->IsActiveSelf(), rows > 2);
    }
    EXPECT_EQ(Parent->ChildCount(), 4);
    // Adds five more to what is there, whatever its number: 4 + 5 = 9.
    Await(pool.InitPoolAsync(5));
    EXPECT_EQ(Parent->ChildCount(), 9);
}

TEST_F(TemplatePoolTest, QueuesHandOutWhatHasWaitedLongest) {
    ItemPool<Transform> pool;
    Await(pool.CreatePool("Row", 2, Parent));
    EXPECT_EQ(pool.Pool.size(), 3U);
    const auto first = pool.GetItem(Parent);
    pool.ResetPool();
    EXPECT_FALSE(first->GetObject()->IsActiveSelf());
    // The reset puts the first item behind those still waiting, so another one is handed out.
    EXPECT_NE(pool.GetItem(Parent), first);

    PoolController<Transform> spare(first);
    const auto copy = spare.GetItem(Parent);
    spare.ReturnToPool(copy);
    // A returned copy is given out again before a new one is made.
    EXPECT_EQ(spare.GetItem(Parent), copy);

    AddressableItem<Transform> single({.PrefabName = "Row"});
    EXPECT_EQ(Await(single.GetItem(Parent)), Await(single.GetItem(Parent)));
}

TEST_F(TemplatePoolTest, ATaskEndsWithItsPool) {
    const auto prefab = Content::Load<Transform>("Row");
    auto rows = std::make_unique<MonoPool<Transform>>(prefab, Parent);
    auto queue = std::make_unique<ItemPool<Transform>>();
    auto single = std::make_unique<AddressableItem<Transform>>(AddressableSource{.PrefabName = "Row"});
    const std::vector<Task<>> tasks{rows->InitPoolAsync(3), rows->GetAsync(), queue->CreatePool("Row", 2, Parent),
                                    single->GetItem(Parent)};
    // The tasks are still under way when their owners go. Each must end with a cancellation, not
    // hang or touch the destroyed pool.
    rows.reset();
    queue.reset();
    single.reset();
    for (const auto& task : tasks) EXPECT_THROW(Await(task), CancelledError);
}

TEST(PriorityQueueTest, GivesTheSmallestFirst) {
    PriorityQueue<int> queue;
    for (const int number : {5, 1, 3}) queue.Enqueue(number);
    // The text shows the heap as it is stored, not sorted: 1 rises above 5, then 3 is added as the
    // second child of 1.
    EXPECT_EQ(queue.ToString(), "1 5 3 count = 3");
    for (const int number : {7, 0, 6, 2, 4}) queue.Enqueue(number);
    for (int number = 0; number < 8; ++number) EXPECT_EQ(queue.Dequeue(), number);
    EXPECT_THROW(queue.Peek(), InvalidOperationError);
}

struct NumberChannel : QuorUIEventSO<int> {
    int Payload() const override { return Stored; }
    void SetPayload(int payload) override { Stored = payload; }

    // The value sent by an Invoke without an argument.
    int Stored = 7;
};
struct NumberListener : EventListener<int> {};
struct LoneComponent : Singleton<LoneComponent> {};

using MenuBasicsTest = test::EngineTest;

TEST_F(MenuBasicsTest, AListenerJoinsLateAndEmptiesTheChannelWhenItLeaves) {
    const auto channel = Asset::Create<NumberChannel>();
    const auto listener = Spawn<NumberListener>();
    listener->EventSOInStance = channel;
    std::vector<int> heard;
    listener->Response += [&](int number) { heard.push_back(number); };

    channel->Invoke(1);
    // The listener takes a few frames to join, so the 1 sent before this is lost.
    RunFrames(6);
    channel->Invoke(2);
    // Sends the stored 7, which shows that the 2 sent just before was passed on without being
    // stored. The 3 comes after the listener has left.
    channel->Invoke();
    listener->SetEnabled(false);
    channel->Invoke(3);
    EXPECT_THAT(heard, testing::ElementsAre(2, 7));
}

TEST_F(MenuBasicsTest, ASingletonIsMadeOnDemandAndStepsDownWhenHidden) {
    const auto first = LoneComponent::Instance();
    EXPECT_EQ(LoneComponent::Instance(), first);
    first->GetObject()->SetActive(false);
    // A hidden instance no longer counts, so asking again makes a new one.
    EXPECT_NE(LoneComponent::Instance(), first);
}

TEST_F(MenuBasicsTest, ANewOwnerSharesItsListOfChildren) {
    List<int> children{1};
    ChildrenDictionary<int>::AddListChildren(7, children);
    // The list is shared, not copied, so the 2 added under owner 7 shows up in the local list too.
    ChildrenDictionary<int>::AddChildren(7, 2);
    EXPECT_THAT(children, testing::ElementsAre(1, 2));
}

}  // namespace
}  // namespace ui
