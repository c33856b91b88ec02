/*
 * Checks that random numbers repeat for a given seed, that ranges and shuffles are even, and that
 * noise is smooth without being flat. The seeds are fixed, so the statistical checks give the same
 * result in each run.
 */
#include "engine/math/random.h"

#include <climits>
#include <map>

#include <gmock/gmock.h>

#include "engine/core/list.h"
#include "engine/math/noise.h"

namespace {

using namespace engine;

TEST(Randomness, ASeedFixesTheNumbersOfDerivedGeneratorsToo) {
    RandomGenerator generator(0);
    EXPECT_EQ(generator.NextBits(), 0xE220A8397B1DCDAF);  // SplitMix64's published sequence.
    EXPECT_EQ(generator.NextBits(), 0x6E789E6AA1B965F4);

    // A generator made without a seed takes its start from Random, so seeding that must fix its
    // numbers too.
    const auto draw = [](int seed) {
        Random::Seed(seed);
        return RandomGenerator().NextBits();
    };
    EXPECT_EQ(draw(7), draw(7));
    EXPECT_NE(draw(7), draw(8));
}

TEST(Randomness, RangesAndShufflesAreEven) {
    RandomGenerator generator(1);
    std::map<int, int> numbers;
    std::map<std::vector<int>, int> orders;
    for (int draw = 0; draw < 6000; ++draw) {
        // The upper end is excluded for integers, so just -1, 0 and 1 may appear.
        ++numbers[generator.Range(-1, 2)];
        List<int> items{1, 2, 3};
        generator.Shuffle(items);
        ++orders[items.Items()];
        ASSERT_THAT(generator.Range(2.0f, 3.0f), testing::FloatNear(2.5f, 0.5f));
        ASSERT_LE(Length(generator.InsideUnitSphere()), 1);
    }
    EXPECT_THAT(numbers, testing::ElementsAre(testing::Key(-1), testing::Key(0), testing::Key(1)));
    EXPECT_EQ(orders.size(), 6U);
    // Three items have six orders, and 6000 draws give each about 1000.
    for (const auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 100);
    EXPECT_EQ(generator.Range(5, 5), 5);
    // The span of this range does not fit in an int.
    EXPECT_NE(generator.Range(INT_MIN, INT_MAX), generator.Range(INT_MIN, INT_MAX));
}

TEST(Randomness, NoiseIsSmoothAndVariesAlongALatticeLine) {
    // At y = 0 the samples run along a line of the lattice, at 2.3 between two.
    for (const float y : {0.0f, 2.3f}) {
        float lowest = 1, highest = 0;
        for (float x = -20; x < 20; x += 0.01f) {
            const float value = Math::PerlinNoise(x, y);
            ASSERT_NEAR(value, Math::PerlinNoise(x + 0.01f, y + 0.01f), 0.03f);
            lowest = std::min(lowest, value);
            highest = std::max(highest, value);
        }
        EXPECT_LT(lowest, 0.3f);
        EXPECT_GT(highest, 0.7f);
    }
}

}  // namespace
