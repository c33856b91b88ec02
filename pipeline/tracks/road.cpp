#include "pipeline/tracks/road.h"

#include <algorithm>
#include <array>

#include <fmt/core.h>

#include "engine/content/load_value.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/tracks/recipe_values.h"

namespace pipeline {
namespace {

constexpr int SamplesInRow = 2;
constexpr int RowsInPiece = 12;
/// The ground that a car can stand on goes on a little beyond the walls.
constexpr float ColliderApron = 3;
constexpr float WallHeight = 4;

/// One band of the right half of the cross-section.
struct RoadStrip {
    Vector2 From;
    Vector2 To;
    std::vector<Color> Pattern;  ///< One colour a row, over and over.
    float InnerShade = 1;
    float OuterShade = 1;
};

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

/// Adds the strip between two frames, and its mirror image.
void AddStripFaces(MeshData& mesh, const CentreLine::Frame& back, const CentreLine::Frame& front,
                   const RoadStrip& strip, Color color) {
    const Color inner = (color * strip.InnerShade).WithAlpha(1);
    const Color outer = (color * strip.OuterShade).WithAlpha(1);
    for (const float side : {1.0f, -1.0f}) {
        const Vector2 mirror(side, 1);
        std::array<Vertex, 4> corners{{{.Position = back.Point(strip.From * mirror), .Tint = inner},
                                       {.Position = front.Point(strip.From * mirror), .Tint = inner},
                                       {.Position = front.Point(strip.To * mirror), .Tint = outer},
                                       {.Position = back.Point(strip.To * mirror), .Tint = outer}}};
        if (side < 0) std::ranges::reverse(corners);
        mesh.AddFace(corners);
    }
}

MeshData SweepCollider(const CentreLine& line, int samplesInRow, Vector2 from, Vector2 to) {
    MeshData mesh;
    for (int sample = 0; sample < line.Count(); sample += samplesInRow) {
        const int next = std::min(sample + samplesInRow, line.Count());
        AddStripFaces(mesh, line.Sample(sample), line.Sample(next), {from, to}, Colors::White);
    }
    return mesh;
}

}  // namespace

void AddTrackPiece(ModelData& model, const std::string& name, MeshData geometry, const std::string& material) {
    if (geometry.Vertices.empty()) return;

    const auto surface =
        std::ranges::find(model.Surfaces, material, &ModelData::Surface::Name) - model.Surfaces.begin();
    if (surface == std::ssize(model.Surfaces)) model.Surfaces.push_back({.Name = material});
    model.Parts.push_back({.Name = name, .Shape = static_cast<int>(model.Shapes.size())});
    model.Shapes.push_back({name, std::move(geometry), {static_cast<int>(surface)}});
}

ModelData BuildRoad(const Node& section, const CentreLine& line) {
    std::vector<RoadStrip> strips;
    ReadStrips(section, strips);

    ModelData model;
    const int rows = (line.Count() + SamplesInRow - 1) / SamplesInRow;
    for (int first = 0; first < rows; first += RowsInPiece) {
        MeshData piece;
        for (int row = first; row < std::min(first + RowsInPiece, rows); ++row) {
            const auto& back = line.Sample(row * SamplesInRow);
            const auto& front = line.Sample(std::min((row + 1) * SamplesInRow, line.Count()));
            for (const RoadStrip& strip : strips) {
                AddStripFaces(piece, back, front, strip, strip.Pattern[row % strip.Pattern.size()]);
            }
        }
        AddTrackPiece(model, fmt::format("Road{}", first / RowsInPiece), std::move(piece));
    }
    return model;
}

ModelData BuildRoadColliders(const CentreLine& line, float boundary) {
    ModelData model;
    AddTrackPiece(model, "Road", SweepCollider(line, 1, {0, 0}, {boundary + ColliderApron, 0}));
    AddTrackPiece(model, "Wall", SweepCollider(line, SamplesInRow, {boundary, -1}, {boundary, WallHeight}));
    return model;
}

}  // namespace pipeline
