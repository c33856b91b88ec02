/*
 * Sets props beside a track: each row of the recipe gives places along the centre line, each place
 * is shifted at random, and what finds footing is appended to the caller's node. One scatterer
 * takes the rows in order, because the plots kept clear so far and the row count that seeds the
 * random numbers pass from row to row. Moving a row can therefore change the props of others.
 */
#include "pipeline/tracks/scenery.h"

#include <algorithm>

#include "engine/content/load_value.h"
#include "engine/math/random.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/tracks/land.h"
#include "pipeline/tracks/placement.h"
#include "pipeline/tracks/recipe_values.h"

namespace pipeline {
namespace {

/// So that a prop on a slope shows no gap at its foot.
constexpr float PropSinking = 0.15f;
constexpr float ShoreHeight = 0.4f;

class Scatterer {
public:
    Scatterer(const CentreLine& line, const Land& land, float boundary)
        : _line(line), _land(land), _boundary(boundary) {}

    void AddRow(const Node& row, Node& siblings) {
        ExpectKeys(row, {"model", "along", "every", "times", "until", "across", "scatter", "size", "spin", "afloat",
                         "clear", "low"});
        const auto models = OneOrMany(row.At("model"));
        if (models.empty()) row.Fail("a row needs a model");
        const auto scatter = ValueOr(row, "scatter", Vector2());
        const auto sizes = ValueOr(row, "size", Vector2(1, 1));
        const float clear = ValueOr(row, "clear", 0.0f);
        const NodeWriter write(row.Where());

        // Seeded with the row's number, so an edit within one row leaves the draws of the others
        // alone. A place without footing skips the draws for size, spin and model, which shifts
        // those of the places after it.
        RandomGenerator random(++_rowCount);
        for (const TrackPlace place : ReadTrackPlaces(row, _line)) {
            // Scatter across the road goes outwards only: offset -10 with a scatter of 4 ends
            // between -14 and -10.
            const float side = Math::Sign(place.Offset);
            const CentreLine::Frame frame = _line.At(place.Distance + random.Range(-scatter.x, scatter.x));
            const auto foot = Footing(row, frame.Point({place.Offset + side * random.Range(0.0f, scatter.y), 0}));
            if (!foot) continue;

            const float size = random.Range(sizes.x, sizes.y);
            const float spin = ValueOr(row, "spin", false) ? random.Range(0.0f, 360.0f) : 0;
            Node& prop = siblings.Append(write.Map({{"model", models[random.Range(0, static_cast<int>(models.size()))]},
                                                    {"scale", write.Numbers(Vector3(side, 1, 1) * size)}}));
            SetPose(prop, *foot, Euler(0, EulerAngles(frame.Rotation()).y + spin, 0));
            if (ValueOr(row, "low", false)) prop.Set("layer", write.Text("LowScenery"));
            // The plot counts at once, so later props of this same row keep off it too.
            if (clear > 0) _plots.push_back({*foot, clear});
        }
    }

private:
    struct Plot {
        Vector3 Centre;
        float Radius;
    };

    /// Where a prop of the row comes to stand; absent where it may not.
    std::optional<Vector3> Footing(const Node& row, Vector3 position) const {
        // Measured against the whole line, as a shifted place may come close to another stretch of
        // the road.
        if (std::abs(_line.NearestTo(position).Offset) < _boundary) return std::nullopt;

        position.y = _land.HeightAt(position) - PropSinking;
        // The height is already sunk here: with water at 2, land at 2.5 gives 2.35, which is below
        // 2.4 and counts as wet. Without a water level nothing is wet, and an `afloat` row gets no
        // props.
        const bool isWet = _land.WaterLevel() && position.y < *_land.WaterLevel() + ShoreHeight;
        if (isWet != ValueOr(row, "afloat", false)) return std::nullopt;
        if (isWet) position.y = *_land.WaterLevel();

        const auto isOn = [position](const Plot& plot) { return Distance(plot.Centre, position) < plot.Radius; };
        return std::ranges::any_of(_plots, isOn) ? std::nullopt : std::optional(position);
    }

    const CentreLine& _line;
    const Land& _land;
    float _boundary;
    std::uint64_t _rowCount = 0;
    std::vector<Plot> _plots;
};

}  // namespace

void ScatterScenery(const Node& scenery, const CentreLine& line, const Land& land, float boundary, Node& siblings) {
    Scatterer scatterer(line, land, boundary);
    for (const Node& row : scenery.Items()) scatterer.AddRow(row, siblings);
}

}  // namespace pipeline
