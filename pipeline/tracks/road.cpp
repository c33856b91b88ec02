/*
 * Sweeps cross-sections along the centre line, for the road that is drawn and for its colliders.
 * `RoadWidth` says how far each side is drawn in at a distance; each `RoadRow` carries that
 * figure, and `Corner` applies it to the full-width section. `AddStripFaces` joins two rows on
 * both sides of the line, and `AddTrackPiece` files the mesh in the model. Drawing, colliders and
 * placed objects take their narrowing from the same `NarrowingAt`, so they stay in step.
 */
#include "pipeline/tracks/road.h"

#include <algorithm>
#include <array>
#include <cmath>

#include <fmt/core.h>

#include "engine/content/load_value.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/tracks/placement.h"
#include "pipeline/tracks/recipe_values.h"

namespace pipeline {
namespace {

constexpr int SamplesInRow = 2;
// With samples about 2 apart, a row is about 4 long and a piece about 48.
constexpr int RowsInPiece = 12;
/// The ground that a car can stand on goes on a little beyond the walls.
constexpr float ColliderApron = 3;
constexpr float WallHeight = 4;
/// The lanes end here, where the edge line begins.
constexpr float LanesEnd = 10.7f;
/// Over which a road narrows and widens again.
constexpr float TaperLength = 50;
/// What one copy of the surface's texture covers: three lanes, and about this much of the lap.
constexpr Vector2 TextureSize(13.2f, 52.8f);
/// The copies meet under a lane mark.
constexpr float TextureEdge = 2.2f;

/// One band of the right half of the cross-section.
struct RoadStrip {
    Vector2 From;
    Vector2 To;
    std::vector<Color> Pattern;  ///< One colour a row, over and over.
    float InnerShade = 1;
    float OuterShade = 1;
};

// Lists may be nested. They are flattened into the same `strips`, so a strip begins where the one
// before it ended, even across the edge of a list.
void ReadStrips(const Node& section, std::vector<RoadStrip>& strips) {
    for (const Node& item : section.Items()) {
        if (item.IsList()) {
            ReadStrips(item, strips);
            continue;
        }
        ExpectKeys(item, {"to", "color", "shade"});
        const auto shade = ValueOr(item, "shade", Vector2(1, 1));
        RoadStrip strip{
            strips.empty() ? Vector2() : strips.back().To, ValueOf<Vector2>(item.At("to")), {}, shade.x, shade.y};
        for (const Node& color : OneOrMany(item.At("color"))) strip.Pattern.push_back(ValueOf<Color>(color));
        if (strip.Pattern.empty()) item.Fail("a strip needs a colour");
        strips.push_back(std::move(strip));
    }
}

/// A place along the road to which a cross-section is swept.
struct RoadRow {
    /// The corner of a strip, mirrored when `side` is negative.
    Vertex Corner(Vector2 across, float side, Color tint) const {
        // With a narrowing of 3, a corner at 12 moves in to 9, one at 10 is cut back to 7.7, and
        // one at 5 stays. Both cases come to 7.7 at `LanesEnd`, so the lanes and the edge still
        // meet.
        const float x = side * (across.x > LanesEnd ? across.x - Narrowing : std::min(across.x, LanesEnd - Narrowing));
        return {.Position = Frame.Point({x, across.y}),
                .Uv = {(x - TextureEdge) / TextureSize.x, TextureRow},
                .Tint = tint};
    }

    CentreLine::Frame Frame;
    float Narrowing = 0;
    float TextureRow = 0;
};

/// Adds the strip between two rows, and its mirror image.
void AddStripFaces(MeshData& mesh, const RoadRow& back, const RoadRow& front, const RoadStrip& strip, Color color) {
    // A lane strip beyond the cut at both rows would have no width, so it is dropped. The lesser
    // narrowing decides, since the strip may still have width at one end. With 2 and 3 the cut is
    // at 8.7, and a strip from 9 to 10.7 goes.
    const float cutOff = LanesEnd - std::min(back.Narrowing, front.Narrowing);
    if (strip.From.x < LanesEnd && strip.To.x <= LanesEnd && strip.From.x >= cutOff) return;

    const Color inner = (color * strip.InnerShade).WithAlpha(color.a);
    const Color outer = (color * strip.OuterShade).WithAlpha(color.a);
    for (const float side : {1.0f, -1.0f}) {
        std::array<Vertex, 4> corners{{back.Corner(strip.From, side, inner), front.Corner(strip.From, side, inner),
                                       front.Corner(strip.To, side, outer), back.Corner(strip.To, side, outer)}};
        // Mirroring turns the winding round, and reversing the corners makes the left half face
        // the same way as the right.
        if (side < 0) std::ranges::reverse(corners);
        mesh.AddFace(corners);
    }
}

/// Between two heights at the boundary, or from the centre line to beyond it.
MeshData SweepCollider(const CentreLine& line, const RoadWidth& width, int samplesInRow, Vector2 from, Vector2 to) {
    const auto rowAt = [&](int sample) {
        // `Distances` has one entry more than there are samples. At `Count()` the sample wraps to
        // the gate while the distance is the whole lap, which closes the loop.
        return RoadRow{line.Sample(sample), width.NarrowingAt(line.Distances()[sample])};
    };
    MeshData mesh;
    for (int sample = 0; sample < line.Count(); sample += samplesInRow) {
        const int next = std::min(sample + samplesInRow, line.Count());
        AddStripFaces(mesh, rowAt(sample), rowAt(next), {from, to}, Colors::White);
    }
    return mesh;
}

}  // namespace

RoadWidth::RoadWidth(const Node& track, const CentreLine& line)
    : _boundary(track.At("boundary").Float()), _lapLength(line.Length()) {
    const Node* const narrows = track.Find("narrows");
    if (!narrows) return;

    for (const Node& narrow : narrows->Items()) {
        ExpectKeys(narrow, {"from", "to", "by"});
        const float from = ReadTrackDistance(narrow.At("from"), line);
        // The length is not wrapped, so a stretch over the gate is written with an end past the
        // lap, such as from "95%" to "105%". An end before its start gives a negative length and
        // fails the check below.
        _narrows.push_back({from, ReadTrackDistance(narrow.At("to"), line) - from, narrow.At("by").Float()});
        if (_narrows.back().Length < 2 * TaperLength) narrow.Fail("the stretch is too short to narrow and widen again");
    }
}

float RoadWidth::NarrowingAt(float distance) const {
    float narrowing = 0;
    for (const Narrow& narrow : _narrows) {
        // Measured from the start of the stretch, round the lap. Past its end the share is
        // negative, and `SmoothStep` is relied on to hold it between 0 and 1. With a `by` of 3,
        // the road is 1.5 narrower 25 m in. Where stretches overlap the greater narrowing counts,
        // not the sum.
        const float into = Math::Repeat(distance - narrow.From, _lapLength);
        const float share = std::min(into, narrow.Length - into) / TaperLength;
        narrowing = std::max(narrowing, narrow.By * Math::SmoothStep(0, 1, share));
    }
    return narrowing;
}

float RoadWidth::OffsetAt(float distance, float offset) const {
    const float narrowing = NarrowingAt(distance);
    const bool isInLanes = std::abs(offset) <= LanesEnd;
    // Things in the lanes are squeezed together, where the drawn lanes are cut off. With a
    // narrowing of 2, an offset of 5 becomes about 4.07 and one of 12 becomes 10; at `LanesEnd`
    // both branches give 8.7.
    return isInLanes ? offset * (1 - narrowing / LanesEnd) : offset - narrowing * Math::Sign(offset);
}

void AddTrackPiece(ModelData& model, const std::string& name, MeshData geometry, const std::string& material) {
    if (geometry.Vertices.empty()) return;

    // When no surface has this name, the search ends at the size of the list, which is the index
    // that the new surface then gets.
    const auto surface =
        std::ranges::find(model.Surfaces, material, &ModelData::Surface::Name) - model.Surfaces.begin();
    if (surface == std::ssize(model.Surfaces)) model.Surfaces.push_back({.Name = material});
    // The part takes the number of shapes as its index, so it must be added before its shape is.
    model.Parts.push_back({.Name = name, .Shape = static_cast<int>(model.Shapes.size())});
    model.Shapes.push_back({name, std::move(geometry), {static_cast<int>(surface)}});
}

ModelData BuildRoad(const Node& section, const CentreLine& line, const RoadWidth& width, const std::string& material) {
    std::vector<RoadStrip> strips;
    ReadStrips(section, strips);

    const int rows = (line.Count() + SamplesInRow - 1) / SamplesInRow;
    // A lap of 1000 holds 18.94 copies, which rounds to 19, each stretched to about 52.6. The
    // texture then meets itself at the gate without a seam.
    const float textureRows = std::round(line.Length() / TextureSize.y) / line.Length();  // Whole copies to a lap.
    const auto rowAt = [&](int row) {
        // An odd number of samples leaves a shorter last row. It ends at `Count()`, where the
        // distance is the full lap, so the texture runs on to its last copy instead of jumping
        // back to 0.
        const int sample = std::min(row * SamplesInRow, line.Count());
        const float distance = line.Distances()[sample];
        return RoadRow{line.Sample(sample), width.NarrowingAt(distance), distance * textureRows};
    };

    ModelData model;
    for (int first = 0; first < rows; first += RowsInPiece) {
        MeshData piece;
        for (int row = first; row < std::min(first + RowsInPiece, rows); ++row) {
            for (const RoadStrip& strip : strips) {
                // Rows are counted from the gate and not from the piece, so a pattern carries on
                // across the joints.
                AddStripFaces(piece, rowAt(row), rowAt(row + 1), strip, strip.Pattern[row % strip.Pattern.size()]);
            }
        }
        AddTrackPiece(model, fmt::format("Road{}", first / RowsInPiece), std::move(piece), material);
    }
    return model;
}

ModelData BuildRoadColliders(const CentreLine& line, const RoadWidth& width) {
    const float boundary = width.WidestBoundary();
    ModelData model;
    AddTrackPiece(model, "Road", SweepCollider(line, width, 1, {0, 0}, {boundary + ColliderApron, 0}));
    // Both corners are at the boundary, which makes an upright face turned towards the road. It
    // starts 1 below the surface, so no gap is left at its foot. `Corner` draws it in where the
    // road narrows, hence the widest boundary here.
    AddTrackPiece(model, "Wall", SweepCollider(line, width, SamplesInRow, {boundary, -1}, {boundary, WallHeight}));
    return model;
}

}  // namespace pipeline
