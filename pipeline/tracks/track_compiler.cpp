// Compiles a track's recipe into its map scene and the models that only this scene uses.

#include "pipeline/core/compiler.h"
#include "pipeline/drawing/gltf_writer.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/tracks/direction_signs.h"
#include "pipeline/tracks/land.h"
#include "pipeline/tracks/placement.h"
#include "pipeline/tracks/road.h"
#include "pipeline/tracks/scenery.h"
#include "pipeline/tracks/skyline.h"

namespace pipeline {
namespace {

constexpr float LandBatchSize = 600;

// Builds the scene of one track. Road, colliders, path data and scenery all read the same `_line`
// and `_width`, which keeps what is seen in step with what is driven on. Models are emitted while
// the nodes that name their keys are being made, and the scene itself goes out last.
class MapScene : NodeWriter {
public:
    MapScene(Job& job, const Node& track)
        : NodeWriter(track.Where()), _job(job), _track(track), _line(track), _width(track, _line) {}

    void Emit() const {
        // One land serves both the scenery and the ground model, so the props stand on the same
        // heights that are drawn.
        const Land land(_track.At("land"), _line);
        // One model holds the shapes of both colliders, so it is emitted once and its key is given
        // to both nodes.
        const std::string colliders = EmitModel("colliders", BuildRoadColliders(_line, _width));
        Node children = List({Path(), Collider(colliders, "Road"), Collider(colliders, "Wall"), Road(), Scenery(land)});
        children.Append(FarModel("Land", land.Build())).Set("StaticBatch", Map({{"cellSize", Number(LandBatchSize)}}));
        if (const Node* const skyline = _track.Find("skyline")) {
            children.Append(FarModel("Skyline", BuildSkyline(*skyline))).Set("Cloud", Map());
        }
        children.Append(GivingDirectionArrowsSetup().Build(_line, _width, _track));
        if (const Node* const respawns = _track.Find("respawns")) children.Append(RespawnPoints(*respawns));
        if (const Node* const objects = _track.Find("objects")) PlaceAlongTrack(*objects, _line, _width, children);

        const Node root = Map({{"name", Text("Map")}, {"MapManager", Map()}, {"children", children}});
        _job.Emit({.Key = _track.At("scene").Text(), .Kind = EntryKind::Scene, .Data = List({root})});
    }

private:
    /// Returns its key.
    std::string EmitModel(const std::string& name, const ModelData& model) const {
        // For a track with the key "oval", the name "Road" gives "tracks/oval/Road". Names have to
        // differ within a track, or two models would claim one key.
        const std::string key = "tracks/" + _track.Key() + "/" + name;
        _job.Emit({.Key = key, .Kind = EntryKind::Model, .Payload = EncodeGltf(model)});
        return key;
    }

    // The member pointer lets one loop serve positions, tangents and normals, so the three lists
    // have the same length and order, and an index means the same sample in each.
    Node EachSample(Vector3 CentreLine::Frame::* member) const {
        Node list = List();
        for (const auto& sample : _line.Samples()) list.Append(Numbers(sample.*member));
        return list;
    }

    Node Path() const {
        Node distances = List();
        for (const float distance : _line.Distances()) distances.Append(Number(distance));
        Node ranges = List();
        // One range for each sample, even on both sides of the centre line: a boundary of 6
        // becomes (-6, 6).
        for (int index = 0; index < _line.Count(); ++index) {
            const float boundary = _width.BoundaryAt(_line.Distances()[index]);
            ranges.Append(Numbers(Vector2(-boundary, boundary)));
        }

        const Node path = Map({{"points", EachSample(&CentreLine::Frame::Position)},
                               {"isClosedPath", Text("true")},
                               {"tangents", EachSample(&CentreLine::Frame::Forward)},
                               {"normals", EachSample(&CentreLine::Frame::Up)},
                               {"distances", distances}});
        return Map({{"name", Text("Track")},
                    {"RaceTrack", Map({{"sampleDistance", Number(CentreLine::SampleDistance)}, {"path", path}})},
                    {"RaceBoundary", Map({{"range", ranges}})}});
    }

    /// The shape, the object and its layer share a name.
    Node Collider(const std::string& model, const std::string& name) const {
        // The brackets pick one shape out of the model, as in "tracks/oval/colliders[Wall]". A new
        // name therefore needs a shape of that name in the model and a layer to match.
        return Map({{"name", Text(name)},
                    {"layer", Text(name)},
                    {"MeshCollider", Map({{"mesh", Text(model + "[" + name + "]")}})}});
    }

    // Also emits the model, under a key made from the same name, so a second call with that name
    // would claim the key again.
    Node FarModel(const std::string& name, const ModelData& model) const {
        return Map({{"name", Text(name)}, {"layer", Text("FarScenery")}, {"model", Text(EmitModel(name, model))}});
    }

    Node Road() const {
        const Node* const surface = _track.Find("surface");
        const ModelData road = BuildRoad(_track.At("section"), _line, _width, surface ? surface->Text() : "lit");
        return Map(
            {{"use", Text("track/Road")}, {"children", List({Map({{"model", Text(EmitModel("Road", road))}})})}});
    }

    Node Scenery(const Land& land) const {
        Node children = List();
        // The widest boundary counts for the whole track: if it is 8, props stay 8 away even where
        // the road narrows to 5. Without the recipe's `scenery` the node is still made, with no
        // children.
        if (const Node* const scenery = _track.Find("scenery"))
            ScatterScenery(*scenery, _line, land, _width.WidestBoundary(), children);
        return Map({{"use", Text("track/Scenery")}, {"children", children}});
    }

    /// Each stands at the start of the stretch that it serves, so that no car gains by a respawn.
    Node RespawnPoints(const Node& stretches) const {
        Node points = List();
        for (const Node& stretch : stretches.Items()) {
            if (stretch.Items().size() != 2) stretch.Fail("expected [from, to]");
            const Vector2 range(ReadTrackDistance(stretch.Items()[0], _line),
                                ReadTrackDistance(stretch.Items()[1], _line));
            // The whole frame is used, slope and bank included, unlike the props of the scenery,
            // which keep only its heading.
            const CentreLine::Frame frame = _line.At(range.x);
            // `Append` gives back the node inside the list, so the pose is set on that one and not
            // on the temporary passed in.
            SetPose(points.Append(Map({{"RespawnPoint", Map({{"Range", Numbers(range)}})}})), frame.Position,
                    frame.Rotation());
        }
        return Map({{"name", Text("RespawnPoints")}, {"children", points}});
    }

    Job& _job;
    const Node& _track;
    // Has to stay declared before `_width`, whose constructor reads it: members are built in the
    // order of their declaration.
    CentreLine _line;
    RoadWidth _width;
};

void CompileTracks(Job& job) {
    for (const Node& track : job.Definitions()) {
        // Optional parts are looked up with `Find`, and one that is absent is passed over. Without
        // this check a misspelt key would simply leave its part out of the scene.
        ExpectKeys(track, {"scene", "corners", "heights", "boundary", "narrows", "surface", "section", "land",
                           "skyline", "scenery", "respawns", "objects"});
        MapScene(job, track).Emit();
    }
}

// Registers as a static object while the program starts, so nothing here has to call
// `CompileTracks` by name.
const CompilerRegistration trackCompiler({.Suffix = ".tracks.yaml", .Compile = CompileTracks, .Slow = true});

}  // namespace
}  // namespace pipeline
