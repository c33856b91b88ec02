// Compiles layouts: the scenes that hold what a stage puts on a track.

#include <map>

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

constexpr int DeepestInclude = 16;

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
            if (!track) continue;

            const NodeWriter write(layout.Where());
            Node children = write.List();
            Place(layout, RoadOf(*track), children, 0);
            const Node root = write.Map({{"name", write.Text("Layout")}, {"children", children}});
            _job.Emit({.Key = key, .Kind = EntryKind::Scene, .Data = write.List({root})});
        }
    }

private:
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
        return _roads.try_emplace(name.Text(), LookUp(_tracks, name, "track")).first->second;
    }

    void Place(const Node& layout, const Road& road, Node& siblings, int depth) const {
        if (depth > DeepestInclude) layout.Fail("it includes itself");
        if (const Node* const included = layout.Find("include")) {
            for (const Node& name : OneOrMany(*included))
                Place(LookUp(_definitions, name, "layout"), road, siblings, depth + 1);
        }
        if (const Node* const objects = layout.Find("objects"))
            PlaceAlongTrack(*objects, road.Line, road.Width, siblings);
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
