/*
 * Covers weighted draws, copying of records, abandoned tasks and placement arithmetic. The draws
 * are tested with a given roll, which makes the boundaries between weights exact, and once with a
 * random roll to see what happens to the list.
 */
#include "data/extensions/extensions.h"

#include <gmock/gmock.h>

#include "data/config/weighted_random.h"
#include "data/extensions/placement_math.h"
#include "data/records/cars/car_data.h"
#include "data/rules/race/enemy_clone.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

using ExtensionsTest = test::EngineTest;
using namespace Extensions;

// Shares add up from the lightest, boundary included. With weights 6 and 2, item 2 owns the rolls
// up to 0.25 and 0.26 falls to item 1. Equal weights keep their order, and all-zero weights share
// evenly, so 0.5 picks the middle of three. A roll of 1e-9 must step over a weight of zero.
TEST_F(ExtensionsTest, ADrawWalksTheWeightsFromLightToHeavy) {
    const struct {
        Dictionary<int, float> Weights;
        double Roll;
        int Drawn;
    } cases[] = {
        {{{1, 6}, {2, 2}}, 0.25, 2},   {{{1, 6}, {2, 2}}, 0.26, 1},        {{{1, 50}, {2, 50}}, 0.5, 1},
        {{{1, 50}, {2, 50}}, 0.51, 2}, {{{1, 0}, {2, 0}, {3, 0}}, 0.5, 2}, {{{1, 5}, {2, 0}}, 1e-9, 1},
    };
    for (const auto& [weights, roll, drawn] : cases)
        EXPECT_EQ(GetRandomComponent(ConvertToRandomComponents(weights), roll).Type, drawn) << roll;

    const auto components = ConvertToRandomComponents(cases[0].Weights);
    GetRandomComponent(components);
    // 6 and 2 of 8 are 75 and 25 percent, still in the given order although the draw goes from
    // light to heavy.
    EXPECT_THAT(components.Select(&RandomComponent<int>::Value), testing::ElementsAre(75, 25));
    EXPECT_THROW(GetRandomComponent(List<RandomComponent<int>>()), InvalidOperationError);
}

TEST_F(ExtensionsTest, CloningAListSkipsNulls) {
    const List<Shared<CarBlueprint>> blueprints{nullptr, New<CarBlueprint>({.CarId = 4})};
    const auto clones = Extensions::Clone(blueprints);
    ASSERT_EQ(clones.Count(), 1);
    // The null is left out, so positions shift: the first clone comes from the second blueprint,
    // as a separate object.
    EXPECT_NE(clones[0], blueprints[1]);
    EXPECT_EQ(clones[0]->CarId, 4);
}

TEST_F(ExtensionsTest, AnEnemyCloneSharesListsAndDropsItsNitroTuning) {
    const auto enemy = New<CarEnemyInfo>({.DecalIds = {1}, .PercentSpeedOnNitro = 20});
    const auto clone = ConfigHelper::Clone(enemy);
    // The list is shared, so a change made through the clone also shows in the enemy.
    EXPECT_TRUE(clone->DecalIds.IsSameAs(enemy->DecalIds));
    EXPECT_EQ(clone->PercentSpeedOnNitro, 0);
}

TEST_F(ExtensionsTest, AForgottenFailureIsPrintedAndNotLogged) {
    const TaskCompletion<int> work;
    Forget(work.GetTask());
    // The failure comes after Forget and is read back at once, so the capture must be running
    // before Fail.
    testing::internal::CaptureStdout();
    work.Fail(std::make_exception_ptr(IoError("No disk")));
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("No disk"));
}

TEST_F(ExtensionsTest, IndicesWrapAndPointsFallOnTheirLine) {
    EXPECT_EQ(TUtilitis::ClampInfinity(-1, 0, 4), 4);
    // The bounds may come in either order. 0 to 4 are five values, so 11 wraps to 1.
    EXPECT_EQ(TUtilitis::ClampInfinity(11, 4, 0), 1);
    const auto line = SceneObject::Create("Line")->GetTransform();
    // The point lies 3 beside the line at z = 10. A distance of 5 leaves 4 along the line (3, 4,
    // 5), and the nearer side gives 10 - 4 = 6.
    EXPECT_EQ(TUtilitis::GetPosOnLineWithDistance(*line, {3, 0, 10}, 5), Vector3(0, 0, 6));
    // Both lines have slope 1, so they are parallel and have no crossing.
    EXPECT_THROW(TUtilitis::FindIntersection({0, 0}, {1, 1}, {0, 1}, {1, 2}), ArgumentError);
}

}  // namespace
}  // namespace data
