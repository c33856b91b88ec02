/*
 * Builds, moves, switches and destroys the nodes of the scene tree and decides when their
 * components are synchronised. An object is owned by one sibling list, its parent's children or
 * its scene's roots, and `OwnSiblings` picks the list from `_parent` and `_scene`. Activity
 * follows from the object's own switch, its dying mark and its parent or scene; when it changes,
 * the components of the subtree are synchronised. Callbacks can change the tree meanwhile, so they
 * run over a snapshot, and moving or switching an object checks afterwards that it is still alive.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/hidden.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

/// Snapshots of subtrees, stacked up as callbacks nest, so that activating allocates nothing. The pointers stay good
/// because nothing is freed before the frame ends.
struct SubtreeSnapshots {
    std::vector<Component*> Components;
};

}  // namespace

DESCRIBE(SceneObject, METHOD(SetActive), METHOD(SetLayer), METHOD(SetAsFirstSibling), METHOD(SetAsLastSibling));

template <class Callback>
void SceneObject::ForEachInSubtree(Callback callback) {
    callback(*this);
    for (const auto& child : _children) child->ForEachInSubtree(callback);
}

template <class Callback>
void SceneObject::ForEachComponentInSubtree(Callback callback) {
    auto& stack = Global<SubtreeSnapshots>().Components;
    const auto first = stack.size();
    ForEachInSubtree([&](const SceneObject& object) {
        for (const auto& component : object._components) stack.push_back(component.get());
    });
    // Goes by index, because a nested call may make the vector reallocate. If this call holds
    // entries 0 to 4, a nested one over three components uses 5 to 7 and shrinks the stack back to
    // 5. `last` is fixed, so components added by callbacks are not visited here.
    for (auto index = first, last = stack.size(); index < last; ++index) {
        // An earlier callback may have ended this component.
        if (stack[index]->IsAlive()) callback(*stack[index]);
    }
    stack.resize(first);
}

Weak<SceneObject> SceneObject::Create(std::string name, Weak<SceneMember> parent) {
    const auto object = CreateDetached(std::move(name));
    if (parent) {
        object->SetParent(parent, Keep::LocalPose);
    } else {
        Scenes::Active()->Adopt(object);
    }
    return object;
}

Weak<SceneObject> SceneObject::CreateDetached(std::string name) {
    const auto object = std::make_shared<SceneObject>();
    object->SetName(std::move(name));
    // An object stands for itself, so searches treat it like one of its components.
    object->_object = object.get();
    object->_scene = &Scene::Detached();
    // This list keeps the object alive once the local pointer is gone.
    object->_scene->_roots.push_back(object);
    object->Add<Transform>();
    return object.get();
}

Weak<Component> SceneObject::Add(const ClassInfo& componentClass) {
    const auto component = componentClass.CreateAs<Component>();
    const Weak<Component> handle = component.get();
    Attach(component);
    return handle;
}

Weak<Component> SceneObject::ComponentAt(int index) const {
    if (index < 0 || index >= ComponentCount()) ThrowBadIndex(index, _components.size());
    return _components[index].get();
}

void SceneObject::Attach(std::shared_ptr<Component> component) {
    component->_object = this;
    auto* const transform = dynamic_cast<Transform*>(component.get());
    if (transform && !_components.empty()) {
        // Must come before the exchange, after which `Pose` returns the new transform. The old one
        // says goodbye only when the new one is in place, so the object has a transform
        // throughout.
        transform->TakeOverFrom(Pose());
        const auto replaced = std::exchange(_components.front(), component);
        replaced->SayGoodbye();
        replaced->End();
        Bury(replaced);
    } else {
        _components.push_back(component);
    }
    InheritHidden(*this);
    // Comes last, since it may run callbacks, which need the component in its place on the object.
    component->Synchronise();
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(_activeSelf, active) == active) return;

    RefreshActive();
    // The callbacks may have destroyed or moved the object, so both are looked up now. The parent
    // is told even if it is inactive and no component changed state.
    if (IsAlive() && _parent) _parent->TellOfNewChildren();
}

void SceneObject::RefreshActive() {
    // All flags change before any callback runs, so every callback sees the whole subtree in its new state.
    const bool wasActive = _activeInHierarchy;
    RefreshActiveFlags();
    if (_activeInHierarchy != wasActive) SynchroniseSubtree();
}

void SceneObject::SynchroniseSubtree() {
    ForEachComponentInSubtree([](Component& each) { each.Synchronise(); });
}

void SceneObject::RefreshActiveFlags() {
    // A root takes its state from its scene, so trees in the detached scene, which is not live,
    // stay inactive. Dying counts as switched off, which is how a teardown disables components.
    const bool active = _activeSelf && !_dying && (_parent ? _parent->_activeInHierarchy : _scene->_isLive);
    // Children depend on this flag, so if it stays the same, nothing below needs another look.
    if (std::exchange(_activeInHierarchy, active) == active) return;
    for (const auto& child : _children) child->RefreshActiveFlags();
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer >= Layers::Count) throw RangeError(fmt::format("There is no layer {}", layer));
    // The new layer is stored before the callbacks run. Children keep their own layers.
    if (std::exchange(_layer, layer) != layer)
        Tell("WhenLayerChanged", [](Component& each) { each.WhenLayerChanged(); });
}

Weak<Scene> SceneObject::GetScene() const {
    Scene* const scene = Root()->_scene;
    return scene == &Scene::Detached() ? nullptr : scene;
}

Weak<SceneObject> SceneObject::Root() const {
    return _parent ? _parent->Root() : GetObject();
}

void SceneObject::SetParent(Weak<SceneMember> parent, Keep keep) {
    SceneObject* const newParent = parent ? &*parent->GetObject() : nullptr;
    if (newParent == _parent || _dying) return;
    // `IsWithin` is true for the object itself too, so this stops both self-parenting and longer
    // cycles.
    if (newParent && newParent->IsWithin(this)) {
        throw ArgumentError(fmt::format("'{}' cannot become a child of itself", Name()));
    }

    // Has to happen before the move, while the old parent still defines the world pose.
    if (keep == Keep::WorldPose) Pose().ExpressIn(newParent ? &newParent->Pose() : nullptr);
    // The scene matters only without a parent: the object then becomes a root of the scene its
    // tree is in now.
    MoveTo(newParent, *Root()->_scene);
}

void SceneObject::MoveTo(SceneObject* parent, Scene& scene) {
    auto& siblings = OwnSiblings();
    const auto place = siblings.begin() + SiblingIndex();
    // Holds the object while it is in neither list; erasing its slot would otherwise drop its
    // owner.
    auto self = std::move(*place);
    siblings.erase(place);

    const Weak<SceneObject> oldParent = std::exchange(_parent, parent);
    // `OwnSiblings` on the next line depends on both fields, so they must be set by now.
    _scene = parent ? nullptr : &scene;
    OwnSiblings().push_back(std::move(self));
    Pose().Invalidate();
    InheritHidden(*this);

    ForEachComponentInSubtree([](Component& each) {
        if (each._created) each.Call("WhenReparented", [&] { each.WhenReparented(); });
    });
    // Held as a weak reference, because a callback above may have destroyed the old parent.
    if (oldParent) oldParent->TellOfNewChildren();
    if (!IsAlive()) return;

    // Activity changes only after the object has settled in its new place. Components created in
    // this step get no `WhenReparented` for the move, since they were not created yet when it was
    // sent.
    RefreshActive();
    if (IsAlive() && _parent) _parent->TellOfNewChildren();
}

void SceneObject::TellOfNewChildren() {
    if (!_dying) Tell("WhenChildrenChanged", [](Component& each) { each.WhenChildrenChanged(); });
}

bool SceneObject::IsWithin(Weak<SceneMember> ancestor) const {
    return ancestor && (ancestor->GetObject() == this || (_parent && _parent->IsWithin(ancestor)));
}

std::string SceneObject::Path() const {
    return _parent ? _parent->Path() + '/' + Name() : Name();
}

Weak<SceneObject> SceneObject::Child(int index) const {
    if (index < 0 || index >= ChildCount()) ThrowBadIndex(index, _children.size());
    return _children[index].get();
}

std::vector<Weak<SceneObject>> SceneObject::Children() const {
    std::vector<Weak<SceneObject>> children;
    children.reserve(_children.size());
    for (const auto& child : _children) children.emplace_back(child.get());
    return children;
}

SceneObject::Siblings& SceneObject::OwnSiblings() const {
    return _parent ? _parent->_children : _scene->_roots;
}

int SceneObject::SiblingIndex() const {
    // From the back, because it is the newest objects that move.
    const auto& siblings = OwnSiblings();
    const auto found =
        std::find_if(siblings.rbegin(), siblings.rend(), [this](const auto& each) { return each.get() == this; });
    // Among four siblings the last is found at once, and 4 - 1 gives 3; for the first the distance
    // is 1, which gives 0.
    return static_cast<int>(siblings.rend() - found) - 1;
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = OwnSiblings();
    const auto from = siblings.begin() + SiblingIndex();
    const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;

    // Rotating keeps the order of the others. In A B C D, moving A to 2 gives B C A D, and moving
    // D to 1 gives A D B C.
    from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
    if (_parent) _parent->TellOfNewChildren();
}

void SceneObject::SetAsLastSibling() {
    // One past the end, which the clamp turns into the last place.
    SetSiblingIndex(static_cast<int>(OwnSiblings().size()));
}

Transform& SceneObject::Pose() const {
    // The cast holds because `CreateDetached` adds a Transform first and `Attach` replaces the
    // front component only with another Transform.
    return static_cast<Transform&>(*_components.front());
}

void SceneObject::TearDown() {
    // The mark makes a second request harmless, for instance from a callback during the teardown.
    if (!_dying) TearDownTogether({std::static_pointer_cast<SceneObject>(shared_from_this())});
}

void SceneObject::TearDownTogether(const Siblings& objects) {
    const auto forEachLiving = [&](auto callback) {
        for (const auto& object : objects) {
            if (object->IsAlive()) callback(*object);
        }
    };
    // Everything is marked before the first callback, so callbacks can no longer give these
    // objects another parent.
    forEachLiving([](SceneObject& root) { root.ForEachInSubtree([](SceneObject& each) { each._dying = true; }); });
    forEachLiving([](SceneObject& root) { root.RefreshActive(); });
    forEachLiving(
        [](SceneObject& root) { root.ForEachComponentInSubtree([](Component& each) { each.SayGoodbye(); }); });
    forEachLiving([](SceneObject& root) { root.End(); });
}

void SceneObject::End() {
    auto& siblings = OwnSiblings();
    const auto place = siblings.begin() + SiblingIndex();
    // The owning pointer is handed over before its slot goes, because the lines below still use
    // the object. Descendants stay in their parents' lists.
    Bury(std::move(*place));
    siblings.erase(place);

    ForEachInSubtree([](SceneObject& each) {
        for (const auto& component : each._components) component->End();
        each.EndIdentity();
    });
    // Told after the slot has gone, so the parent's child list is already up to date.
    if (_parent) _parent->TellOfNewChildren();
}

}  // namespace engine
