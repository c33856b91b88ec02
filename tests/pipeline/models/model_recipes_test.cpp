/*
 * Builds models from short YAML recipes and measures the resulting meshes by volume, bounds, parts
 * and surfaces. Most tests go through ModelOf, which registers the top-level recipes of a text and
 * builds the one called `model`. Shapes and cuts are compared with volumes worked out by hand,
 * which also reveals missing or inward faces. The test of ready-made models starts from a source
 * tree instead, since it needs a glTF file beside the recipes.
 */
#include "pipeline/models/model_recipes.h"

#include <gmock/gmock.h>

#include "engine/platform/files.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/source_tree.h"
#include "pipeline/core/yaml.h"

namespace pipeline {
namespace {

/// Builds the recipe `model` of a file.
ModelData ModelOf(std::string_view file) {
    const Node document = ParseYaml(file, "test.models.yaml");
    ModelRecipes recipes;
    // Every recipe is registered before the build, so that `model` can use helpers such as `post`
    // or `pane` from the same text.
    for (const Node& recipe : document.Members()) recipes.Add(recipe);
    return recipes.Build(document.At("model"));
}

/// Only right for a closed mesh whose faces all look outward.
float VolumeOf(const MeshData& mesh) {
    // Each triangle spans a tetrahedron with the origin, and the signed volumes add up to that of
    // the mesh. A face that looks inward counts with the wrong sign.
    float volume = 0;
    for (const auto& indices : mesh.SubMeshes) {
        // The shift does not change the sum for a closed mesh. It moves the origin out of the
        // planes of faces that would otherwise pass through it and add nothing, so that a missing
        // one shows.
        const auto corner = [&](std::size_t at) { return mesh.Vertices[indices[at]].Position + Vector3(3, 2, 1); };
        for (std::size_t at = 0; at < indices.size(); at += 3) {
            volume += Dot(corner(at), Cross(corner(at + 1), corner(at + 2))) / 6;
        }
    }
    return volume;
}

TEST(ModelRecipes, ShapesAreClosedAndLookOutward) {
    // Four sides keep the sums simple: the cylinder's base is a square of area 2, times height 2
    // gives 4. The box with bevel 1 shrinks to an octahedron of 4/3. The loft is 2 wide once
    // mirrored, 2 long and on average 2 high, which gives 8.
    const std::pair<std::string, float> cases[] = {
        {"{box: [1, 2, 3]}", 6},
        {"{box: 2, bevel: 1}", 4.0f / 3},
        {"{box: [2, 3, 2], taper: 0}", 4},
        {"{cylinder: [1, 2], sides: 4}", 4},
        {"{cone: [1, 3], sides: 4}", 2},
        {"{sphere: 1, sides: 4}", 4.0f / 3},
        {"{torus: [2, 1], sides: 4, rings: 4}", 16},
        {"{lathe: [[0, 1], [1, 1], [1, 0], [0, 0]], sides: 4}", 2},
        {"{extrude: [[0, 0], [0, 2], [1, 2], [1, 1], [2, 1], [2, 0]], depth: 2}", 6},
        {"{loft: [[0, [1, 0], [1, 1]], [2, [1, 0], [1, 3]]], half: true, steps: 3}", 8},
        {"{box: 1, position: [2, 0, 0], mirror: x, repeat: 3, step: [0, 2, 0]}", 6},
    };
    for (const auto& [recipe, volume] : cases) {
        EXPECT_NEAR(VolumeOf(ModelOf("model: " + recipe).Flattened()), volume, 1e-3) << recipe;
    }
}

TEST(ModelRecipes, UsedRecipesTakeParametersAndTheirUsersFinish) {
    const ModelData model = ModelOf(R"(
post: {params: {height: required}, box: [1, $height, 1], position: [0, $(height / 2), 0]}
model:
  parts:
    - {name: Gate, position: [0, 0, 5], parts: [{name: Post, use: post, height: 4, color: red, material: paint}]}
    - {if: false, box: 100})");

    // The part with `if: false` is dropped, which leaves Gate and, as its child, Post. Height 4
    // puts the post's centre at y = 4 / 2 = 2, and Gate moves it to z = 5.
    ASSERT_EQ(model.Parts.size(), 2u);
    EXPECT_EQ(model.Parts[1].Parent, 0);
    EXPECT_EQ(model.Surfaces.at(0).Name, "paint");
    EXPECT_EQ(model.Flattened().CalculateBounds(), (Bounds{{0, 2, 5}, {1, 4, 1}}));
    EXPECT_EQ(model.Shapes.at(0).Geometry.Vertices.at(0).Tint, PackedColor(255, 0, 0));
}

TEST(ModelRecipes, APatchLiesOnTheShapeBeforeIt) {
    const MeshData mesh =
        ModelOf("model: {box: 2, parts: [{patch: [[0, 0], [1.5, 0], [1.5, 0.5], [0, 0.5]], from: back, lift: 0.1}]}")
            .Flattened();
    // The back of the box lies at z = -1 and the lift adds 0.1 outwards. The patch's outline runs
    // to x = 1.5, but the box ends at 1.
    EXPECT_NEAR(mesh.CalculateBounds().Min().z, -1.1f, 1e-4);
    EXPECT_NEAR(mesh.CalculateBounds().Max().x, 1, 1e-4) << "what overhangs is drawn in";
}

TEST(ModelRecipes, CutsSplitASurfaceWithoutLosingAnyOfIt) {
    // The box holds 8. The notched outline has an area of 1 - 0.2 = 0.8 and is sunk by 0.5. A
    // negative depth raises the surface: 1 * 0.5 on two mirrored sides adds 1. The inset of 0.25
    // leaves a square of 0.5, so a depth of 1 removes 0.25.
    const std::pair<std::string, float> cases[] = {
        {"{outline: [[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]]}", 8},
        {"{outline: [[-0.5, -0.5], [0.5, -0.5], [0.1, 0], [0.5, 0.5], [-0.5, 0.5]], depth: 0.5}", 8 - 0.8f * 0.5f},
        {"{outline: [[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]], depth: -0.5, from: right, mirror: x}", 9},
        {"{outline: [[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]], inset: 0.25, depth: 1}", 7.75},
        {"{seam: [[-0.5, 0], [0.4, 0]], width: 0.1, color: red}", 8},
    };
    for (const auto& [cut, volume] : cases) {
        const MeshData mesh = ModelOf("model: {box: 2, cuts: [" + cut + "]}").Flattened();
        EXPECT_NEAR(VolumeOf(mesh), volume, 1e-3) << cut;
    }
}

TEST(ModelRecipes, ACutWithinACutTakesItsOutlineAndHasAFinishOfItsOwn) {
    const ModelData model = ModelOf(R"(
pane: {material: frame, round: 0, cuts: [{inset: 0.1, depth: 0.1, material: glass}]}
model:
  box: 2
  split: true
  material: body
  cuts: [{use: pane, from: back, outline: [[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]]}])");
    const auto glass = std::ranges::find(model.Parts, "glass", &ModelData::Part::Name);
    ASSERT_NE(glass, model.Parts.end());
    // The inset takes 0.1 from both sides of an outline 1 wide, which leaves 0.8. The depth of 0.1
    // leads inwards from the back at z = -1 to -0.9.
    const Bounds bounds = model.Shapes.at(glass->Shape).Geometry.CalculateBounds();
    EXPECT_NEAR(bounds.Size.x, 0.8f, 1e-4);
    EXPECT_NEAR(bounds.Max().z, -0.9f, 1e-4);
}

TEST(ModelRecipes, WhatIsLeftOfAShapeCanBeAPlate) {
    const std::string square = "[[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]]";
    // What remains is the outlined square of 1 by 1 with a thickness of 0.2, not the box of volume
    // 8.
    const MeshData lid = ModelOf("model: {box: 2, only: {outline: " + square + ", thick: 0.2}}").Flattened();
    EXPECT_NEAR(VolumeOf(lid), 0.2f, 1e-4);
}

TEST(ModelRecipes, ASectionFollowsItsCurvesAsFarAsAllOfThemReach) {
    const MeshData mesh = ModelOf(R"(
model:
  half: true
  curves: {width: [[-3, 1], [1, 1], [2, 2]], height: [[-1, 1], [2, 1]]}
  section: [[$width, 0], [$width, $height]])")
                              .Flattened();
    // Width is given for z from -3 to 2 and height from -1 to 2, so the shape covers the shared
    // stretch from -1 to 2. At z = 2 the width is 2, and `half` mirrors it to -2.
    EXPECT_EQ(mesh.CalculateBounds(), Bounds::FromMinMax({-2, 0, -1}, {2, 1, 2}));
}

TEST(ModelRecipes, AReadyMadeModelTakesThePlaceOfItsRecipe) {
    const SourceTree sources(std::map<std::string, std::string>{
        {"a.models.yaml", "{flag: {box: 9}, race: {parts: [{use: flag, position: [5, 0, 0]}, {box: 1}]}}"},
        {"flag.gltf", Files::ReadText("tests/content/drawing/flag.gltf")}});
    Job job(sources, {});
    const auto recipes = ModelRecipes::FromSources(job);
    const ModelData race = recipes.Build(Node::Scalar("race", {}));
    // Cloth comes from the glTF file. The recipe of the same name, a box of 9, must not be built,
    // neither through `use` nor directly.
    EXPECT_EQ(race.Surfaces.front().Name, "Cloth");
    const Bounds flag = recipes.Build(Node::Scalar("flag", {})).Flattened().CalculateBounds();
    EXPECT_LT(flag.Size.x, 9);
    EXPECT_FLOAT_EQ((race.Flattened().CalculateBounds().Max() - flag.Max()).x, 5);
}

TEST(ModelRecipes, FaultsSayWhatIsWrong) {
    // The prefix added below names the recipe `model`, which is why `{use: model}` refers to
    // itself. The patch has no shape before it to land on, and a height of plain 2 gives the
    // section no range along z.
    const std::pair<std::string, std::string> cases[] = {
        {"{box: 1, bevle: 2}", "did you mean 'bevel'"},
        {"{use: model}", "uses itself"},
        {"{box: $size}", "size"},
        {"{sphere: 1, sides: 2}", "at least 3"},
        {"{loft: [[0, [1, 0], [1, 1]], [1, [1, 0], [1, 1], [0, 2]]]}", "as many points"},
        {"{patch: [[0, 0], [1, 0], [1, 1], [0, 1]]}", "lands on nothing"},
        {"{box: 1, cuts: [{depth: 1}]}", "outline"},
        {"{section: [[1, 0], [1, 1]], curves: {height: 2}}", "points along z"},
    };
    for (const auto& [recipe, message] : cases) {
        EXPECT_THAT([&] { ModelOf("model: " + recipe); },
                    testing::ThrowsMessage<ContentError>(testing::HasSubstr(message)));
    }
}

}  // namespace
}  // namespace pipeline
