#include "common/collections/random_picks.h"
#include "common/collections/set_order.h"
#include "common/collections/spatial_hashing.h"
#include "common/components/hierarchy.h"
#include "engine/core/frame_time.h"
#include "spare/common/collections/bidirectional_mapper.h"
#include "spare/common/collections/quad_tree.h"
#include "spare/common/collections/sequences.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;
using CollectionsTest = test::ContentTest;

TEST_F(CollectionsTest, TheGridAnswersFromNineCellsInTheirOrder) {
    const auto grid = Asset::Create<SpatialHashing<Transform>>();
    const auto add = [&](float x, float z) {
        const auto item = SceneObject::Create("Box")->GetTransform();
        item->SetPosition({x, 0, z});
        grid->Add(item);
        return item;
    };
    const auto left = add(-1.5f, 0), right = add(1.5f, 0), own = add(-0.5f, 0), far = add(2.5f, 0);
    grid->PrecalculateSurroundingKeys();
    EXPECT_THAT(grid->GetInRange({0.5f, 0, 0}), ElementsAre(own, right, left));
    EXPECT_THAT(grid->GetInRange({3.5f, 0, 1}), ElementsAre(far));
    EXPECT_FALSE(grid->GetClosest({4.5f, 0, 0}));

    grid->InjectCompareCondition([](Weak<Transform> item) { return -std::abs(item->Position().x); });
    EXPECT_EQ(grid->GetClosest({}), right);
    grid->InjectSelectCondition([](Weak<Transform>) { return false; });
    EXPECT_EQ(grid->GetClosest({}), own);
}

TEST_F(CollectionsTest, AQuadTreeSplitsUntilItsDepthRunsOut) {
    QuadTree tree({0, 0, 10, 10}, 2, 1);
    for (const float at : {6.0f, 1.0f, 7.0f, 8.0f}) EXPECT_TRUE(tree.Insert({at, at, 0}));
    EXPECT_FALSE(tree.Insert({10, 5, 0}));

    std::vector<Vector3> found;
    tree.FindClosest({9, 9, 0}, found);
    EXPECT_THAT(found, ElementsAre(Vector3(6, 6, 0), Vector3(7, 7, 0)));
}

TEST_F(CollectionsTest, ALowerPriorityCannotOverwrite) {
    SetOrder<String> time;
    EXPECT_EQ(time.ToString(), "[unset]");
    EXPECT_TRUE(time.SetValue("10", 1000) && time.SetValue("7", 1000));
    EXPECT_FALSE(time.SetValue("3", 1));
    EXPECT_EQ(time.ToString(), "7");
}

TEST_F(CollectionsTest, AMapperReadsBothWaysAndLogsAMiss) {
    const BidirectionalMapper<std::uint8_t, std::string> names(
        Dictionary<std::string, std::uint8_t>{{"A", 0}, {"B", 1}});
    EXPECT_EQ(names.GetType2(1), "B");
    EXPECT_EQ(names.GetType1("B"), 1);
    EXPECT_EQ(names.GetType1("C"), 0);
    Errors.Expect("Type2 C not found in the map");
}

TEST_F(CollectionsTest, ShufflesKeepTheItemsAndTheFixedPlaces) {
    Random::Seed(1);
    const List<int> items{1, 2, 3, 4};
    int moved = 0;
    for (int round = 0; round < 20; ++round) {
        const auto except = Helper::ShuffleExceptIndex(items, 2), from = Helper::ShuffleFromIndex(items, 2);
        EXPECT_EQ(except[2], 3);
        EXPECT_EQ(from.Slice(0, 2), items.Slice(0, 2));
        moved += except != items && from != items;
        for (const auto& shuffled :
             {except, from, Helper::Shuffle(items.Copy()), TorvicExtensions::GetUniqueRandomPartialList(items, 4)}) {
            EXPECT_THAT(shuffled.Items(), UnorderedElementsAre(1, 2, 3, 4));
        }
    }
    EXPECT_GT(moved, 0);
    EXPECT_THROW(Helper::ShuffleFromIndex(items, 4), ArgumentError);
    EXPECT_TRUE(TorvicExtensions::GetUniqueRandomPartialList(items, 5).IsNull());
}

TEST_F(CollectionsTest, PicksAndSearchesHandleTheirEdges) {
    const List<int> odd{1, 3, 5, 7}, none;
    EXPECT_EQ(Helper::GetClamp(odd, 99), 7);
    EXPECT_EQ(Helper::GetRepeat(odd, 5), 3);
    EXPECT_THROW(Helper::GetRepeat(odd, -1), RangeError);
    EXPECT_EQ(Helper::Random(none), 0);
    EXPECT_THROW(TorvicExtensions::GetRandomValue(none), InvalidOperationError);
    EXPECT_EQ(TorvicExtensions::GetSpetificPartialList(odd, {3, 0, 3}), List<int>({7, 1, 7}));
    EXPECT_THAT(TorvicExtensions::GetUniqueRandomArray(3, -1, 1).Items(), UnorderedElementsAre(-1, 0, 1));
    EXPECT_TRUE(TorvicExtensions::GetUniqueRandomArray(4, -1, 1).IsNull());
    EXPECT_EQ(MathKit::BinarySearch(odd, 5), 2);
    EXPECT_EQ(MathKit::BinarySearch(odd, 4), -1);

    Dictionary<int, char> steps{{1, 'a'}, {5, 'b'}};
    QuorUtilGP::AddManyPairs(QuorUtilGP::AddReturn(steps, 5, 'x'), {{10, 'c'}});
    EXPECT_EQ(MathKit::GetSmallerClosest(steps, 7), 'b');
    EXPECT_EQ(MathKit::GetSmallerClosest(steps, 0), 'a');
}

struct Halved {
    int Convert() const { return Value / 2; }
    Shared<Halved> Clone() const { return New<Halved>({Value}); }
    int Value = 0;
};

TEST_F(CollectionsTest, RecordsAreClonedConvertedAndAwaitedInOrder) {
    const List<Shared<Halved>> records{New<Halved>({4}), New<Halved>({6})};
    const auto clones = TorvicExtensions::Clone(records);
    EXPECT_EQ(TorvicExtensions::IndexOf(records, clones[1]), -1);
    EXPECT_EQ(TorvicExtensions::Convert(Dictionary<int, Halved>{{1, {8}}})[1], 4);

    Await(TorvicExtensions::ForEachAsync(TorvicExtensions::Convert(clones),
                                         [](int frames) { return AsTask(WaitFrames(frames)); }));
    EXPECT_EQ(Time::FrameCount(), 5);
}

TEST_F(CollectionsTest, HierarchySearchesGoDepthFirstThroughInactiveObjects) {
    const auto root =
        LoadObjects("{name: Car, children: [{name: A, active: false, children: [{name: Wheel1}]}, {name: Wheel2}]}");
    EXPECT_EQ(Helper::FindTransformInChildrenStartWith(root, "Wheel")->Name(), "Wheel1");
    EXPECT_EQ(Helper::FindTransformInChildrenWithName(root, "Car"), root->GetTransform());
    EXPECT_FALSE(QuorUtilGP::FindDeepChild(root, "Car"));
    EXPECT_EQ(Helper::FindComponentInChildren<Transform>(root)->Name(), "A");
    EXPECT_EQ(Helper::FindAllInChildren<Transform>(root).size(), 3U);

    const auto onTheCar = [](Weak<Transform> node) { return node->Parent()->Name() == "Car"; };
    const auto found = Helper::FindAll(root, onTheCar, [](Weak<Transform> node) { return node->GetObject(); });
    EXPECT_THAT(found, ElementsAre(Named("A"), Named("Wheel2")));
}

}  // namespace
}  // namespace common
