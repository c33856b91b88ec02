/*
 * Turns a glTF model into entries that objects can use: one asset for each clip that has tracks,
 * and a template that rebuilds the tree of parts. ModelOutline reads the model once and writes
 * both from it, and bones and tracks name parts by the same paths. The shorthand then lays the
 * template over an object. Since the template can't know that object's layer, its parts carry a
 * placeholder that a hook replaces later.
 */
#include "pipeline/drawing/model_template.h"

#include <algorithm>
#include <cmath>

#include <fmt/core.h>

#include "engine/math/rotation.h"
#include "engine/render/models/model_data.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

// Used both to name the template and to look it up, so the two can't drift apart.
constexpr const char* ModelTemplatePrefix = "model/";
/// Stands for the layer of the object that the model is put on, until that is known.
constexpr const char* ParentLayer = "(parent)";

/// Whether it ends as it began.
bool IsCycle(const ModelData::Clip& clip) {
    constexpr float tolerance = 1e-3f;
    return std::ranges::all_of(clip.Tracks, [](const ModelData::Track& track) {
        // Compares only the first and last keys of each track, so each track needs at least one
        // key. The fourth component is added separately because Vector3 drops it, and a rotation
        // needs all four. A position that ends 0.5 away from its start is no cycle.
        const Vector4 way = track.Keys.back().second - track.Keys.front().second;
        return Length(Vector3(way)) + std::abs(way.w) < tolerance;
    });
}

class ModelOutline : NodeWriter {
public:
    ModelOutline(const ContentEntry& entry, const std::string& file)
        : NodeWriter({std::make_shared<std::string>(file), 1}),
          _key(entry.Key),
          _model(ModelData::FromGltf(entry.Payload)) {}

    Node Root() const {
        Node root = Map();
        AddChildren(root, ModelData::None);
        return root;
    }

    std::vector<ContentEntry> Clips() const {
        std::vector<ContentEntry> clips;
        for (const auto& clip : _model.Clips) {
            // A clip that moves nothing gets no asset.
            if (clip.Tracks.empty()) continue;

            const Node fields = Map({{"loop", Text(IsCycle(clip) ? "true" : "false")}, {"tracks", TracksOf(clip)}});
            clips.push_back({.Key = fmt::format("{}[{}]", _key, clip.Name),
                             .Kind = EntryKind::Asset,
                             .Data = Map({{"AnimationClip", fields}})});
        }
        return clips;
    }

private:
    void AddChildren(Node& object, int parent) const {
        Node children = List();
        // Parts must come after their parents, so the search can start behind the parent. This
        // also ends the recursion, as indices only grow. For the root, None has to be -1 so that
        // the search begins at part 0.
        for (int index = parent + 1; index < std::ssize(_model.Parts); ++index) {
            if (_model.Parts[index].Parent == parent) children.Append(Object(index));
        }
        if (!children.Items().empty()) object.Set("children", std::move(children));
    }

    Node Object(int index) const {
        const auto& part = _model.Parts[index];
        Node object = Map();
        object.Set("name", Text(part.Name));
        object.Set("layer", Text(ParentLayer));
        // Position, rotation and scale are written only where they differ from the defaults, which
        // keeps the template small.
        if (part.Position != Vectors::Zero) object.Set("position", Numbers(part.Position));
        if (part.Rotation != NoRotation) object.Set("rotation", Numbers(EulerAngles(part.Rotation)));
        if (part.Scale != Vectors::One) object.Set("scale", Numbers(part.Scale));
        if (part.Shape != ModelData::None) {
            Node fields = RendererFields(_model.Shapes[part.Shape]);
            // A part with a rig needs the skinned renderer, which takes the same fields and the
            // bones besides.
            if (part.Rig != ModelData::None) AddBones(fields, _model.Rigs[part.Rig]);
            object.Set(part.Rig == ModelData::None ? "MeshRenderer" : "SkinnedMeshRenderer", std::move(fields));
        }
        AddChildren(object, index);
        return object;
    }

    Node RendererFields(const ModelData::Shape& shape) const {
        const auto keyOf = [this](const std::string& part) { return fmt::format("{}[{}]", _key, part); };
        Node materials = List();
        // One material for each surface, in the order of the sub-meshes. A surface without a
        // material still gets an entry, "lit", so that those after it don't shift.
        for (const int surface : shape.Surfaces) {
            materials.Append(Text(surface == ModelData::None ? "lit" : keyOf(_model.Surfaces[surface].Name)));
        }
        Node fields = Map();
        fields.Set("mesh", Text(keyOf(shape.Name)));
        fields.Set("materials", std::move(materials));
        return fields;
    }

    void AddBones(Node& fields, const ModelData::Rig& rig) const {
        Node bones = List();
        for (const int bone : rig.Bones) bones.Append(Text(PathOf(bone)));
        // The first bone of the rig is taken as its root.
        if (!rig.Bones.empty()) fields.Set("rootBone", Text(PathOf(rig.Bones.front())));
        fields.Set("bones", std::move(bones));
    }

    std::string PathOf(int index) const {
        const auto& part = _model.Parts[index];
        // Builds the path from the top down, such as "Body/Arm/Hand". The template's root isn't
        // part of it. Siblings need different names for their paths to differ.
        return part.Parent == ModelData::None ? part.Name : PathOf(part.Parent) + "/" + part.Name;
    }

    Node TracksOf(const ModelData::Clip& clip) const {
        // Indexed by the value of Channel, so the order must match that enum.
        constexpr const char* properties[] = {"position", "quaternion", "scale"};
        Node tracks = Map();
        for (const auto& track : clip.Tracks) {
            // The easing stands in the same map as the keys, whose names are their times written
            // as text.
            Node keys = Map({{"ease", Text("Linear")}});
            for (const auto& [time, value] : track.Keys) {
                Node numbers = Numbers(Vector3(value));
                // Rotations are quaternions and need four numbers; positions and scales keep
                // three.
                if (track.Channel == ModelData::Channel::Rotation) numbers.Append(Number(value.w));
                keys.Set(Number(time).Text(), std::move(numbers));
            }
            tracks.Set(fmt::format("{}/{}", PathOf(track.Part), properties[static_cast<int>(track.Channel)]),
                       std::move(keys));
        }
        return tracks;
    }

    std::string _key;
    ModelData _model;
};

void ExpandModel(const Node& key, ObjectDraft& draft) {
    Node keys(Node::Kind::Map, key.Where());
    // So "model: car" has the same effect as "use: model/car".
    keys.Set("use", Node::Scalar(ModelTemplatePrefix + key.Text(), key.Where()));
    draft.Apply(keys);
}

void InheritModelLayer(Node& object, const Node* parent) {
    const Node* const layer = object.Find("layer");
    // A layer that was written by hand is left alone; only the placeholder is replaced.
    if (!layer || !layer->IsScalar() || layer->Text() != ParentLayer) return;

    object.Remove("layer");
    // The parent's own placeholder must have been replaced by now, or the child would copy it, so
    // parents have to be handled before their children. Without a layer to inherit, the object
    // ends up with none.
    if (const Node* const inherited = parent ? parent->Find("layer") : nullptr) object.Set("layer", *inherited);
}

const ShorthandRegistration modelShorthand({"model", ExpandModel});
const ObjectHookRegistration modelLayerHook(InheritModelLayer);

}  // namespace

std::vector<ContentEntry> EntriesOfModel(const ContentEntry& model, const std::string& file) {
    const ModelOutline outline(model, file);
    std::vector<ContentEntry> entries = outline.Clips();
    // The model's own entry isn't among the results; the caller has it already.
    entries.push_back({.Key = ModelTemplatePrefix + model.Key, .Kind = EntryKind::Template, .Data = outline.Root()});
    return entries;
}

}  // namespace pipeline
