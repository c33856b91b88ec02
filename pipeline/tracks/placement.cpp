/*
 * Turns the placement keys of an object into distances and offsets, and those into poses on the
 * centre line. `RowDistances` settles the rows, `ReadTrackPlaces` crosses them with the offsets,
 * and `PlaceAlongTrack` writes one posed copy for each place. Distances may run past the lap's
 * length, since `CentreLine::At` wraps them.
 */
#include "pipeline/tracks/placement.h"

#include "engine/content/load_value.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/tracks/recipe_values.h"
#include "pipeline/tracks/road.h"

namespace pipeline {
namespace {

constexpr int MostRows = 5000;

/// How many rows there are from `first` on, `spacing` apart.
int RowCount(const Node& keys, const CentreLine& line, float first, float spacing) {
    if (const Node* const times = keys.Find("times")) return times->Int();

    const Node* const until = keys.Find("until");
    // The row that would fall on the first again after a lap is not counted: 100 apart on a lap of
    // 1000 gives 10. The small addition keeps a quotient such as 9.9999 from losing a row.
    if (!until) return Math::FloorToInt(line.Length() / spacing + 1e-3f);

    float span = ReadTrackDistance(*until, line) - first;
    // The stretch runs over the gate. From 900 until 100 on a lap of 1000 it spans 200, and rows
    // 50 apart make 5, both ends included.
    if (span < 0) span += line.Length();
    return Math::FloorToInt(span / spacing + 1e-3f) + 1;
}

std::vector<float> RowDistances(const Node& keys, const CentreLine& line) {
    const Node* const every = keys.Find("every");
    if (!every && (keys.Find("times") || keys.Find("until"))) keys.Fail("repeated rows need 'every'");
    const float spacing = every ? ReadTrackDistance(*every, line) : 0;
    // On a lap of 1000 the limit is 0.2. It also stops a spacing of zero or less before `RowCount`
    // divides by it.
    if (every && spacing < line.Length() / MostRows) every->Fail("the rows are too close together");

    std::vector<float> distances;
    for (const Node& along : OneOrMany(keys.At("along"))) {
        const float first = ReadTrackDistance(along, line);
        const int count = every ? RowCount(keys, line, first, spacing) : 1;
        for (int row = 0; row < count; ++row) distances.push_back(first + row * spacing);
    }
    return distances;
}

}  // namespace

float ReadTrackDistance(const Node& node, const CentreLine& line) {
    const std::string& text = node.Text();
    if (!text.ends_with('%')) return node.Float();
    // "25%" of a lap of 1200 is 300.
    return Node::Scalar(text.substr(0, text.size() - 1), node.Where()).Float() / 100 * line.Length();
}

std::vector<TrackPlace> ReadTrackPlaces(const Node& keys, const CentreLine& line) {
    const Node centre = NodeWriter(keys.Where()).Number(0);
    const Node* const across = keys.Find("across");
    std::vector<TrackPlace> places;
    for (const float distance : RowDistances(keys, line)) {
        for (const Node& offset : OneOrMany(across ? *across : centre)) places.push_back({distance, offset.Float()});
    }
    return places;
}

void SetPose(Node& object, Vector3 position, Quaternion rotation) {
    const NodeWriter write(object.Where());
    object.Set("position", write.Numbers(position));
    object.Set("rotation", write.Numbers(EulerAngles(rotation)));
}

void PlaceAlongTrack(const Node& objects, const CentreLine& line, const RoadWidth& width, Node& siblings) {
    for (const Node& source : objects.Items()) {
        if (!source.IsMap() || !source.Find("along")) {
            siblings.Append(source);
            continue;
        }
        Node object = source;
        // These keys have done their work once the copies are posed. They are read from `source`
        // below, which still has them.
        for (const auto key : {"along", "every", "times", "until", "across", "above", "turn"}) object.Remove(key);
        const float above = ValueOr(source, "above", 0.0f);
        const Quaternion turn = Euler(0, ValueOr(source, "turn", 0.0f), 0);
        for (const TrackPlace place : ReadTrackPlaces(source, line)) {
            const CentreLine::Frame frame = line.At(place.Distance);
            const float offset = width.OffsetAt(place.Distance, place.Offset);
            // The turn comes second in the product, so it is about the road's own up axis: 180
            // faces back along the track even on a slope.
            SetPose(siblings.Append(object), frame.Point({offset, above}), frame.Rotation() * turn);
        }
    }
}

}  // namespace pipeline
