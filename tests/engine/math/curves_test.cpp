/*
 * Checks curves, gradients and splines, along with the short forms in which content may write them
 * and other math values. Written builds a content node from nested braces, and ReadAs turns it
 * into a value in the way a content file would be read. The splines are compared with shapes whose
 * lengths and positions are known exactly.
 */
#include "engine/core/node.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "engine/math/spline.h"
#include "tests/engine/math/near.h"

namespace {

using namespace engine;
using test::Near;

/// A scalar, or a list of these.
struct Written : Node {
    Written(const char* text) : Node(Node::Scalar(text, {})) {}
    Written(std::initializer_list<Written> items) : Node(Kind::List, {}) {
        // Written adds no fields to Node, so an item kept as a plain Node loses nothing.
        for (const auto& item : items) Append(item);
    }
};

template <class T>
T ReadAs(const Written& node) {
    T value;
    ReadContent(node, value);
    return value;
}

TEST(MathContent, ReadsShortFormsAndRejectsWrongOnes) {
    EXPECT_EQ(ReadAs<Vector3>("2"), Vector3(2, 2, 2));
    EXPECT_TRUE(Near(ReadAs<Quaternion>({"0", "90", "0"}) * Vectors::Forward, Vectors::Right));
    EXPECT_EQ(ReadAs<Color>("#ff8A1F80").ToHexRgba(), "FF8A1F80");
    // Each short digit is doubled, F80 to FF8800, and a missing alpha means opaque.
    EXPECT_EQ(ReadAs<Color>("#F80").ToHexRgba(), "FF8800FF");
    // Components outside 0 to 1 are clamped when written as hex.
    EXPECT_EQ(ReadAs<Color>({"2", "0.5", "-1"}).ToHexRgb(), "FF8000");

    EXPECT_THROW(ReadAs<Vector3>({"1", "2"}), ContentError);
    // Keys in content must come in rising order of time.
    EXPECT_THROW(ReadAs<Curve>({{"1", "0"}, {"0", "1"}}), ContentError);
    for (const auto* text : {"#", "#12345", "#GG0000", "#-10000", "FF0000"})
        EXPECT_THROW(ReadAs<Color>(text), ContentError) << text;
}

TEST(Curves, RunStraightUnlessTangentsAreGiven) {
    const auto curve = ReadAs<Curve>({{"0", "0"}, {"2", "4"}, {"4", "0"}});
    // Outside its keys the curve holds the nearest end value. At 3.5 it has fallen from 4 for 1.5
    // at a slope of -2, to 1.
    const std::pair<float, float> rows[] = {{-1, 0}, {0.5f, 1}, {2, 4}, {3.5f, 1}, {9, 0}};
    for (const auto& [time, value] : rows) EXPECT_FLOAT_EQ(curve.Evaluate(time), value);

    EXPECT_FLOAT_EQ(ReadAs<Curve>({{"0", "0", "0"}, {"2", "4", "4"}}).Evaluate(1.5f), 2.25f);  // t squared.
    // Keys given in code may come in any order. An infinite tangent makes a step, so 3 holds until
    // the key at 1.
    EXPECT_EQ(Curve({{1, 7}, {0, 3, 0, Math::Infinity}}).Evaluate(0.99f), 3);
    EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Curves, GradientsBlendBetweenTheirKeys) {
    // Keys without times are spread evenly, here at 0, 0.5 and 1, so 0.75 lies halfway from blue
    // to clear.
    EXPECT_EQ(ReadAs<Gradient>({"red", "blue", "clear"}).Evaluate(0.75f), (Color{0, 0, 0.5f, 0.5f}));
    const auto timed = ReadAs<Gradient>({{"0.5", "black"}, {"1", {"1", "1", "1"}}});
    EXPECT_EQ(timed.Evaluate(0), Colors::Black);
    EXPECT_EQ(timed.Evaluate(0.75f), Colors::Gray);
    EXPECT_EQ(Color::FromHsv(1 / 12.0f, 1, 0.8f).ToHexRgb(), "CC6600");
}

TEST(Splines, UnevenPointsOnACircleGiveTheCircle) {
    // With a radius of 100, a distance along the circle is 100 times the angle in radians.
    const auto onCircle = [](float radians) { return Vector3(std::sin(radians), 0, std::cos(radians)) * 100.0f; };
    std::vector<Vector3> points;
    for (const float degrees : {0, 10, 45, 90, 100, 140, 180, 220, 260, 300, 330})
        points.push_back(onCircle(degrees * Math::Deg2Rad));
    const Spline ring(points, true);

    EXPECT_NEAR(ring.Length(), 200 * Math::Pi, 1);
    EXPECT_NEAR(ring.DistanceOfPoint(3), 50 * Math::Pi, 0.3f);
    // Distances wrap on a closed spline: 700 is about 72 past the start, and -50 counts back from
    // it.
    for (const float distance : {30.0f, 400.0f, 620.0f, -50.0f, 700.0f}) {
        EXPECT_TRUE(Near(ring.AtDistance(distance).Position, onCircle(distance / 100), 1)) << distance;
    }
    EXPECT_TRUE(Near(ring.AtDistance(100).Forward, {std::cos(1.0f), 0, -std::sin(1.0f)}, 0.02f));
    EXPECT_NEAR(ring.Project(onCircle(2) * 1.1f).Distance, 200, 1);
}

TEST(Splines, OpenOnesStopAtTheirEndsAndDegenerateOnesAreHarmless) {
    // The repeated point makes a stretch of no length, which must not disturb the distances.
    const Spline line({{0, 0, 0}, {0, 0, 1}, {0, 0, 1}, {0, 0, 100}});
    EXPECT_NEAR(line.Length(), 100, 1e-3f);
    EXPECT_TRUE(Near(line.AtFraction(0.4f).Position, {0, 0, 40}));
    EXPECT_TRUE(Near(line.AtDistance(500).Position, {0, 0, 100}));
    EXPECT_EQ(line.Project({3, 0, -5}).Distance, 0);

    EXPECT_EQ(Spline().AtFraction(0.5f).Position, Vectors::Zero);
    // A ring without length still has one position to give.
    EXPECT_EQ(Spline({Vectors::One, Vectors::One}, true).Project(Vectors::Up).Position, Vectors::One);
}

}  // namespace
