#include "pipeline/drawing/model_template.h"

#include <fmt/core.h>

#include "engine/math/rotation.h"
#include "engine/render/models/model_data.h"
#include "pipeline/objects/node_writer.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

constexpr const char* ModelTemplatePrefix = "model/";
/// Stands for the layer of the object that the model is put on, until that is known.
constexpr const char* ParentLayer = "(parent)";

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

private:
    void AddChildren(Node& object, int parent) const {
        Node children = List();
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
        if (part.Position != Vectors::Zero) object.Set("position", Numbers(part.Position));
        if (part.Rotation != NoRotation) object.Set("rotation", Numbers(EulerAngles(part.Rotation)));
        if (part.Scale != Vectors::One) object.Set("scale", Numbers(part.Scale));
        if (part.Shape != ModelData::None) object.Set("MeshRenderer", RendererFields(_model.Shapes[part.Shape]));
        AddChildren(object, index);
        return object;
    }

    Node RendererFields(const ModelData::Shape& shape) const {
        const auto keyOf = [this](const std::string& part) { return fmt::format("{}[{}]", _key, part); };
        Node materials = List();
        for (const int surface : shape.Surfaces) {
            materials.Append(Text(surface == ModelData::None ? "lit" : keyOf(_model.Surfaces[surface].Name)));
        }
        Node fields = Map();
        fields.Set("mesh", Text(keyOf(shape.Name)));
        fields.Set("materials", std::move(materials));
        return fields;
    }

    std::string _key;
    ModelData _model;
};

void ExpandModel(const Node& key, ObjectDraft& draft) {
    Node keys(Node::Kind::Map, key.Where());
    keys.Set("use", Node::Scalar(ModelTemplatePrefix + key.Text(), key.Where()));
    draft.Apply(keys);
}

void InheritModelLayer(Node& object, const Node* parent) {
    const Node* const layer = object.Find("layer");
    if (!layer || !layer->IsScalar() || layer->Text() != ParentLayer) return;

    object.Remove("layer");
    if (const Node* const inherited = parent ? parent->Find("layer") : nullptr) object.Set("layer", *inherited);
}

const ShorthandRegistration modelShorthand({"model", ExpandModel});
const ObjectHookRegistration modelLayerHook(InheritModelLayer);

}  // namespace

ContentEntry TemplateOfModel(const ContentEntry& model, const std::string& file) {
    return {
        .Key = ModelTemplatePrefix + model.Key, .Kind = EntryKind::Template, .Data = ModelOutline(model, file).Root()};
}

}  // namespace pipeline
