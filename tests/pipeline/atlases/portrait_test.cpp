/*
 * Checks the painting of a model into a picture, and the laying of one picture over another, by
 * reading single pixels without a window or an engine.
 */
#include "pipeline/atlases/portrait.h"

#include <gmock/gmock.h>

#include "pipeline/core/yaml.h"
#include "pipeline/models/model_recipes.h"

namespace pipeline {
namespace {

TEST(Portrait, ShowsAModelFromTheGivenSideInItsTints) {
    const ModelData model = ModelRecipes().Build(ParseYaml(R"(
parts:
  - {box: 1, position: [0.5, 0, 0], material: paint}
  - {box: 1, position: [-0.5, 0, 0], color: blue}
  - {cylinder: [0.1, 0.5], position: [0, 0.75, 0], color: blue})",
                                                           "test.models.yaml"));
    // The painted box stands at x = 0.5 and shows on the left from {0, 0}. Half a turn brings it
    // to the right, and {20, 30} is too small a turn to swap the two.
    const std::pair<Vector2, bool> cases[] = {{{0, 0}, true}, {{180, 0}, false}, {{20, 30}, true}};
    for (const auto& [from, isRedLeft] : cases) {
        const Picture picture = PaintPortrait(model, {.From = from, .Tints = {{"paint", Colors::Red}}}, 40, 30);
        // The columns 10 and 30 are the middles of the two halves of a picture 40 wide.
        const PackedColor left = picture.At(10, 8), right = picture.At(30, 8);
        EXPECT_GT(isRedLeft ? left.r : right.r, 100) << from.x;
        EXPECT_GT(isRedLeft ? right.b : left.b, 100) << from.x;
        EXPECT_EQ(picture.At(2, 28).a, 0) << "the rest is clear";
    }
}

TEST(Portrait, LiesOverADrawingAsItsAlphaSays) {
    Picture below(3, 1), above(3, 1);
    below.Set(0, 0, {0, 0, 200});
    below.Set(1, 0, {0, 0, 200});
    above.Set(1, 0, {200, 0, 0});
    above.Set(2, 0, {200, 0, 0, 100});
    // A clear pixel above leaves the one below, and an opaque one replaces it. Over a clear pixel,
    // a half-clear one keeps its colour and its alpha of 100, with no darkening.
    LayOver(below, above);
    EXPECT_EQ(below.At(0, 0), PackedColor(0, 0, 200));
    EXPECT_EQ(below.At(1, 0), PackedColor(200, 0, 0));
    EXPECT_EQ(below.At(2, 0), PackedColor(200, 0, 0, 100));
}

}  // namespace
}  // namespace pipeline
