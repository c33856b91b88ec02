/*
 * Builds trees of scene objects from nodes in two passes. The constructor creates the objects and
 * components and queues each with its source node; `Fill` then works through the queue, when
 * everything a reference could name exists. The queue points into the caller's nodes, and its
 * order decides which value wins. If either pass throws, the roots made so far are destroyed and
 * the error goes on to the caller.
 */
#include "engine/content/object_builder.h"

#include <cctype>

#include <fmt/core.h>

#include "engine/content/load_references.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

template <class T>
T ReadAs(const Node& node) {
    T value;
    ReadContent(node, value);
    return value;
}

void LoadPose(const Node& source, Transform& transform) {
    if (const Node* const position = source.Find("position")) transform.SetLocalPosition(ReadAs<Vector3>(*position));
    if (const Node* const rotation = source.Find("rotation")) transform.SetLocalRotation(ReadAs<Quaternion>(*rotation));
    // A lone number is accepted for the scale and handed to `Vector3` as a single value.
    if (const Node* const scale = source.Find("scale")) {
        transform.SetLocalScale(scale->IsScalar() ? Vector3(scale->Float()) : ReadAs<Vector3>(*scale));
    }
}

}  // namespace

bool IsComponentKey(std::string_view key) {
    // `isupper` is undefined for negative values, hence the cast.
    return !key.empty() && std::isupper(static_cast<unsigned char>(key.front()));
}

ObjectBuilder::ObjectBuilder(std::span<const Node> roots) {
    try {
        for (const Node& root : roots) {
            // The root is listed before it is populated, so a failure halfway through destroys it
            // too.
            _roots.push_back(SceneObject::CreateDetached(root.At("name").Text()));
            Populate(root, _roots.back());
        }
    } catch (...) {
        DestroyRoots();
        throw;
    }
}

void ObjectBuilder::Fill(InlineAssets* inlined) {
    try {
        for (const auto& [source, target] : _pending) {
            if (const auto object = target.As<SceneObject>()) {
                LoadPose(*source, *object->GetTransform());
            } else {
                // Paths start at the component's own object, and `true` makes unwritten
                // collections empty.
                LoadFields(*source, InstanceOf(*target), {target->GetObject(), _roots, true, inlined});
            }
        }
    } catch (...) {
        DestroyRoots();
        throw;
    }
}

void ObjectBuilder::Populate(const Node& source, Weak<SceneObject> object) {
    if (const Node* const active = source.Find("active")) object->SetActive(active->Bool());
    if (const Node* const tag = source.Find("tag")) object->SetTag(tag->Text());
    if (const Node* const layer = source.Find("layer")) object->SetLayer(Layers::Read(*layer));

    for (const Node& member : source.Members()) {
        if (IsComponentKey(member.Key()) && member.Key() != "Transform") AddComponent(member, object);
    }
    // Asked for only after the components are added, as one of them may be a transform class of
    // its own. The object is queued after these fields, so its `position`, `rotation` and `scale`
    // override them.
    if (const Node* const fields = source.Find("Transform")) _pending.push_back({fields, object->GetTransform()});
    _pending.push_back({&source, object});

    if (const Node* const children = source.Find("children")) {
        for (const Node& child : children->Items())
            Populate(child, SceneObject::Create(child.At("name").Text(), object));
    }
}

void ObjectBuilder::AddComponent(const Node& fields, Weak<SceneObject> object) {
    const std::string_view key = fields.Key();
    // Only the part before `#` picks the class: `Light#2` asks for `Light`.
    const ClassInfo& info = RequireClass(fields, key.substr(0, key.find('#')), Component::DescribedClass());
    const ClassInfo& plain = Transform::DescribedClass();
    if (const ClassInfo& present = object->GetTransform()->Class();
        info.IsA(plain) && (&present != &plain || &info == &plain)) {
        fields.Fail(fmt::format("the object already has a {}", present.Name()));
    }
    _pending.push_back({&fields, object->Add(info)});
}

void ObjectBuilder::DestroyRoots() {
    for (const auto& root : _roots) DestroyNow(root);
}

}  // namespace engine
