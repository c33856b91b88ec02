// Compiles layouts: the scenes that hold what a stage puts on a track. Beside each goes a `Course`, for those who judge
// a race without loading it.

#include <map>
#include <set>

#include "engine/content/load_value.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/yaml.h"
#include "pipeline/objects/library.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/tracks/placement.h"
#include "pipeline/tracks/road.h"

namespace pipeline {
namespace {

// The layout itself is at depth 0, so a chain of more than 16 includes is taken for a loop.
constexpr int DeepestInclude = 16;

// Works in two passes: the constructor gathers the definitions and tracks by name, and `Emit` then
// resolves includes and track names against them, so the order in which they are written doesn't
// matter.
class LayoutScenes {
public:
    explicit LayoutScenes(Job& job) : _job(job) {
        for (const Node& definition : job.Definitions()) _definitions[definition.Key()] = definition;
        for (const std::string& file : job.List("")) {
            if (file.ends_with(".tracks.yaml")) ReadTracks(file);
        }
    }

    void Emit() {
        for (const auto& [key, layout] : _definitions) {
            ExpectKeys(layout, {"track", "include", "objects"});
            const Node* const track = layout.Find("track");
            // A layout without a track serves to be included by others and gives no entries of its
            // own. Its keys have been checked by now all the same.
            if (!track) continue;

            const NodeWriter write(layout.Where());
            const Road& road = RoadOf(*track);
            Content content{.Objects = write.List()};
            Place(layout, road, content, 0);
            const Node root = write.Map({{"name", write.Text("Layout")}, {"children", content.Objects}});
            _job.Emit({.Key = key, .Kind = EntryKind::Scene, .Data = write.List({root})});

            Node boxes = write.List();
            // The set has put the distances in order and merged equal ones, so a row of five boxes
            // across the road is one number here.
            for (const float distance : content.BoxRows) boxes.Append(write.Number(distance));
            const Node course = write.Map({{"LapLength", write.Number(road.Line.Length())}, {"BoxRows", boxes}});
            _job.Emit({.Key = "course/" + key, .Kind = EntryKind::Asset, .Data = write.Map({{"Course", course}})});
        }
    }

private:
    struct Content {
        Node Objects;
        std::set<float> BoxRows;  ///< How far round the lap there are item boxes.
    };

    // `Width` is built from `Line`, so `Line` must stay declared first: members are initialised in
    // the order of their declaration.
    struct Road {
        explicit Road(const Node& track) : Line(track), Width(track, Line) {}

        CentreLine Line;
        RoadWidth Width;
    };

    void ReadTracks(const std::string& file) {
        const Bytes text = _job.Read(file);
        const Node tracks = ParseYaml(std::string(text.begin(), text.end()), file);
        for (const Node& track : tracks.Members()) _tracks[track.Key()] = track;
    }

    const Road& RoadOf(const Node& name) {
        // A road is built on the first request for its name and shared by later layouts on the
        // same track. References to it stay good while more are added, since a `std::map` doesn't
        // move its elements.
        return _roads.try_emplace(name.Text(), LookUp(_tracks, name, "track")).first->second;
    }

    // Adds the included layouts' objects first, depth first, and then the layout's own. The road
    // is that of the layout being emitted; a `track` in an included one has no effect here.
    void Place(const Node& layout, const Road& road, Content& content, int depth) const {
        if (depth > DeepestInclude) layout.Fail("it includes itself");
        if (const Node* const included = layout.Find("include")) {
            for (const Node& name : OneOrMany(*included))
                Place(LookUp(_definitions, name, "layout"), road, content, depth + 1);
        }
        const Node* const objects = layout.Find("objects");
        if (!objects) return;
        PlaceAlongTrack(*objects, road.Line, road.Width, content.Objects);
        // `PlaceAlongTrack` gives back no distances, so the places of item boxes are read a second
        // time from the same keys.
        for (const Node& object : objects->Items()) {
            if (!IsItemBox(object)) continue;
            for (const TrackPlace place : ReadTrackPlaces(object, road.Line)) content.BoxRows.insert(place.Distance);
        }
    }

    /// By the name of its template, since templates are expanded later.
    static bool IsItemBox(const Node& object) {
        // `ReadTrackPlaces` needs `along`, so a box with a fixed position is passed over and
        // doesn't reach the `Course`.
        const Node* const used = object.IsMap() && object.Find("along") ? object.Find("use") : nullptr;
        return used && used->Text().ends_with("ItemBox");
    }

    Job& _job;
    NamedNodes _definitions;
    NamedNodes _tracks;
    std::map<std::string, Road> _roads;
};

const CompilerRegistration layoutCompiler({.Suffix = ".layouts.yaml",
                                           .Compile = [](Job& job) { LayoutScenes(job).Emit(); },
                                           .Together = true,
                                           .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
