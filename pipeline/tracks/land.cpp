/*
 * Turns a recipe into a coarse grid of corner heights, and that grid into coloured triangles. The
 * constructor works out the heights once, blending from just below the road to the relief chosen
 * for that side. `Build` and `HeightAt` both read them through `Corner`, so a height that is asked
 * for agrees with the ground that is drawn. That holds as long as both split a cell along the same
 * diagonal.
 */
#include "pipeline/tracks/land.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include <fmt/core.h>
#include <glm/common.hpp>

#include "engine/math/noise.h"
#include "engine/math/random.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/tracks/recipe_values.h"
#include "pipeline/tracks/road.h"

namespace pipeline {
namespace {

constexpr float CellSize = 14;
constexpr int CellsInPiece = 13;
constexpr float LandMargin = 220;
/// The outermost cells stretch this far, to end in the fog.
constexpr float RimReach = 1200;
/// The ground stays level this far from the centre line, so that no facet cuts through the road.
constexpr float LevelReach = 23;
constexpr float DepthBelowRoad = 0.4f;

/// From about -1 to 1.
float Hills(Vector3 position, float size) {
    const Vector3 at = position / size;
    return (Math::PerlinNoise(at.x + 17.3f, at.z + 5.7f) - 0.5f) * 2.4f +
           (Math::PerlinNoise(at.x * 2.7f + 3.1f, at.z * 2.7f + 41.9f) - 0.5f);
}

/// Makes each facet a little lighter or darker than its neighbours.
Color Mottled(Color color, Vector3 centre, float share) {
    // The seed comes from the position, so the three corners of a facet, which pass the same
    // `centre`, get one shade, and a rebuild gives the same shades again.
    RandomGenerator random(std::bit_cast<std::uint64_t>(std::array{centre.x, centre.z}));
    return (color * (1 + random.Range(-share, share))).WithAlpha(1);
}

}  // namespace

Land::Relief::Relief(const Node& recipe)
    : Height(recipe.At("height").Float()),
      Roughness(ValueOr(recipe, "roughness", 0.0f)),
      Size(ValueOr(recipe, "size", 120.0f)),
      Reach(ValueOr(recipe, "reach", 90.0f)),
      Terrace(ValueOr(recipe, "terrace", 0.0f)) {
    ExpectKeys(recipe, {"height", "roughness", "size", "reach", "terrace"});
    // `Hills` divides by the size, and the blend in `HeightAt` runs from `LevelReach` to the
    // reach, so it needs a stretch longer than nothing.
    if (Size <= 0 || Reach <= LevelReach) recipe.Fail("the size or the reach is too small");
}

float Land::Relief::HeightAt(Vector3 position, CentreLine::Nearest road) const {
    const float base = road.RoadHeight - DepthBelowRoad;
    // 0 up to 23 m from the centre line and 1 from the reach on. With the default reach of 90, the
    // ground at 56.5 m is halfway to its full height.
    const float away = Math::SmoothStep(0, 1, Math::InverseLerp(LevelReach, Reach, std::abs(road.Offset)));
    const float rise = (Height + Roughness * Hills(position, Size) - base) * away;
    if (Terrace <= 0 || rise <= 0) return base + rise;

    const float steps = rise / Terrace;
    // The fifth power keeps most of a step nearly flat and puts the climb at its end. With a
    // terrace of 4, a rise of 10 is 2.5 steps and becomes 4 * (2 + 0.03) = 8.125. Ground below the
    // base has returned above, without steps.
    return base + Terrace * (std::floor(steps) + std::pow(steps - std::floor(steps), 5.0f));
}

Land::Land(const Node& recipe, const CentreLine& line)
    : _colors(ValueOf<Gradient>(recipe.At("colors"))), _steepColor(ValueOf<Color>(recipe.At("steep"))) {
    ExpectKeys(recipe, {"inside", "outside", "colors", "steep", "water"});
    if (const Node* const water = recipe.Find("water")) {
        ExpectKeys(*water, {"level", "colors"});
        _waterLevel = water->At("level").Float();
        _waterColors = ValueOf<Gradient>(water->At("colors"));
    }

    Vector3 far;
    for (const auto& sample : line.Samples()) {
        _origin = glm::min(_origin, sample.Position - LandMargin);
        far = glm::max(far, sample.Position + LandMargin);
    }
    _columns = Math::CeilToInt((far.x - _origin.x) / CellSize);
    _rows = Math::CeilToInt((far.z - _origin.z) / CellSize);

    // The recipe speaks of the infield and the outside, but `NearestTo` of right and left, so the
    // lap's direction decides which relief serves which side.
    const bool turnsRight = line.TurnsRight();
    const Relief right(recipe.At(turnsRight ? "inside" : "outside"));
    const Relief left(recipe.At(turnsRight ? "outside" : "inside"));
    // There is one more corner than cells each way, hence `<=`. `Corner` finds a height by this
    // row-by-row order.
    for (int row = 0; row <= _rows; ++row) {
        for (int column = 0; column <= _columns; ++column) {
            const Vector3 position = _origin + Vector3(column, 0, row) * CellSize;
            const CentreLine::Nearest road = line.NearestTo(position);
            _heights.push_back((road.Offset > 0 ? right : left).HeightAt(position, road));
        }
    }
}

float Land::HeightAt(Vector3 position) const {
    const Vector3 cell = (position - _origin) / CellSize;
    // The outermost cells are stretched, so dividing by `CellSize` doesn't fit them. Positions
    // there, or off the land, take the height at the nearest edge of the inner cells.
    const int column = Math::Clamp(Math::FloorToInt(cell.x), 1, _columns - 2);
    const int row = Math::Clamp(Math::FloorToInt(cell.z), 1, _rows - 2);
    const float x = Math::Clamp01(cell.x - column);
    const float z = Math::Clamp01(cell.z - row);
    const float near = Corner(column, row).y;
    const float far = Corner(column + 1, row + 1).y;
    // The diagonal runs from the near to the far corner, as in `TrianglesOf`, and this picks the
    // third corner of the triangle underfoot. With near 0, between 4 and far 6, x = 0.25 and z =
    // 0.75 give 4 * 0.75 + 2 * 0.25 = 3.5.
    const float between = z > x ? Corner(column, row + 1).y : Corner(column + 1, row).y;
    return near + (between - near) * std::max(x, z) + (far - between) * std::min(x, z);
}

Vector3 Land::Corner(int column, int row) const {
    const auto along = [](int index, int last) {
        // The comparisons give -1 at the first corner, 1 at the last and 0 between, so a cell at
        // the rim is 1214 wide instead of 14. The height stays the one sampled before the stretch.
        return index * CellSize + RimReach * ((index == last) - (index == 0));
    };
    return {_origin.x + along(column, _columns), _heights[row * (_columns + 1) + column],
            _origin.z + along(row, _rows)};
}

std::array<Land::Triangle, 2> Land::TrianglesOf(int column, int row) const {
    const Vector3 near = Corner(column, row);
    const Vector3 far = Corner(column + 1, row + 1);
    // Both triangles wind so that their normals point up, which the steepness in `AddGround`
    // relies on.
    return {{{near, Corner(column, row + 1), far}, {near, far, Corner(column + 1, row)}}};
}

void Land::AddGround(MeshData& mesh, const Triangle& triangle) const {
    const auto& [a, b, c] = triangle;
    // Ground wholly under water is left out, and `AddWater` leaves out water wholly under the
    // ground. A facet that crosses the shore gets both, so no gap opens along it.
    if (_waterLevel && std::max({a.y, b.y, c.y}) < *_waterLevel) return;

    // The y of the normal is the cosine of the slope: the steep colour begins at about 31 degrees
    // and has taken over at about 47.
    const float steepness = Math::InverseLerp(0.86f, 0.68f, Normalized(Cross(b - a, c - a)).y);
    std::array<Vertex, 3> corners;
    std::ranges::transform(triangle, corners.begin(), [&](Vector3 corner) {
        const Color color = Lerp(_colors.Evaluate(corner.y), _steepColor, steepness);
        return Vertex{.Position = corner, .Tint = Mottled(color, a + b + c, 0.025f + 0.05f * steepness)};
    });
    mesh.AddFace(corners);
}

void Land::AddWater(MeshData& mesh, const Triangle& triangle) const {
    const auto& [a, b, c] = triangle;
    if (!_waterLevel || std::min({a.y, b.y, c.y}) > *_waterLevel) return;

    std::array<Vertex, 3> corners;
    std::ranges::transform(triangle, corners.begin(), [&](Vector3 corner) {
        // On the shore a corner can stand above the water, and its depth is then negative.
        const Color color = _waterColors.Evaluate(*_waterLevel - corner.y);
        return Vertex{.Position = {corner.x, *_waterLevel, corner.z}, .Tint = Mottled(color, a + b + c, 0.025f)};
    });
    mesh.AddFace(corners);
}

ModelData Land::Build() const {
    ModelData model;
    for (int firstRow = 0; firstRow < _rows; firstRow += CellsInPiece) {
        for (int firstColumn = 0; firstColumn < _columns; firstColumn += CellsInPiece) {
            MeshData piece;
            for (int row = firstRow; row < std::min(firstRow + CellsInPiece, _rows); ++row) {
                for (int column = firstColumn; column < std::min(firstColumn + CellsInPiece, _columns); ++column) {
                    for (const Triangle& triangle : TrianglesOf(column, row)) {
                        AddGround(piece, triangle);
                        AddWater(piece, triangle);
                    }
                }
            }
            AddTrackPiece(model, fmt::format("Land{}", model.Parts.size()), std::move(piece));
        }
    }
    return model;
}

}  // namespace pipeline
