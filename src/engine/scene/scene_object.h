#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/layers.h"
#include "engine/scene/scene_member.h"

namespace engine {

class Scene;

/// What stays as it is when an object gets another parent.
enum class Keep { WorldPose, LocalPose };

/// A node of a scene: a name, a transform, components and ordered children. Its parent, or its scene, owns it.
///
/// A tree that is in no scene is detached. Its objects are never active in the hierarchy, so its components get no
/// callbacks. Templates are such trees, and so is a scene while it is being built.
class SceneObject final : public SceneMember {
public:
    DESCRIBED(SceneObject);

    /// A new active object under `parent`, or at the top of the active scene.
    static Weak<SceneObject> Create(std::string name, Weak<SceneMember> parent = {});
    static Weak<SceneObject> CreateDetached(std::string name);

    /// On an active object the component is created and enabled inside the call. A class that derives from `Transform`
    /// takes the place of the object's transform, so add that one first.
    template <std::derived_from<Component> T>
    Weak<T> Add() {
        const auto component = std::make_shared<T>();
        const Weak<T> handle = component.get();
        Attach(component);
        return handle;
    }
    Weak<Component> Add(const ClassInfo& componentClass);

    template <std::derived_from<Component> T>
    Weak<T> FindOrAdd() {
        const auto found = Find<T>();
        return found ? found : Add<T>();
    }

    /// The transform is the first.
    int ComponentCount() const { return static_cast<int>(_components.size()); }
    Weak<Component> ComponentAt(int index) const;

    /// Creates, enables or disables the components of the whole subtree inside the call.
    void SetActive(bool active);
    bool IsActiveSelf() const { return _activeSelf; }
    bool IsActiveInHierarchy() const { return _activeInHierarchy; }

    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer);

    /// Absent for a detached object.
    Weak<Scene> GetScene() const;
    bool IsDetached() const { return !GetScene(); }

    Weak<SceneObject> Parent() const { return _parent; }
    Weak<SceneObject> Root() const;
    /// With no parent the object goes to the top of its scene. It becomes the last of its new siblings.
    void SetParent(Weak<SceneMember> parent, Keep keep = Keep::WorldPose);
    /// True for the object itself too.
    bool IsWithin(Weak<SceneMember> ancestor) const;
    /// The names from the root down, joined with '/'.
    std::string Path() const;

    int ChildCount() const { return static_cast<int>(_children.size()); }
    Weak<SceneObject> Child(int index) const;
    /// A copy, so the loop over it may move and destroy them.
    std::vector<Weak<SceneObject>> Children() const;
    int SiblingIndex() const;
    /// An index out of range means the first or the last place.
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();

    /// For engine systems that deliver a callback: calls `callback(Component&)` for each component that has been
    /// created, enabled or not, and logs what it throws. Defined in component.h.
    template <class Callback>
    void Tell(std::string_view callbackName, Callback callback);

private:
    friend class Component;
    friend class Scene;
    friend class SceneMember;
    friend class Transform;
    using Siblings = std::vector<std::shared_ptr<SceneObject>>;

    /// Disables all, then tells all, then ends all, so that the callbacks still find each other.
    static void TearDownTogether(const Siblings& objects);

    Transform& Pose() const;
    Siblings& OwnSiblings() const;
    void Attach(std::shared_ptr<Component> component);
    void MoveTo(SceneObject* parent, Scene& scene);
    void RefreshActive();
    void RefreshActiveFlags();
    void SynchroniseSubtree();
    void TellOfNewChildren();
    void TearDown() override;
    void End();

    template <class Callback>
    void ForEachInSubtree(Callback callback);
    template <class Callback>
    void ForEachComponentInSubtree(Callback callback);

    Scene* _scene = nullptr;  ///< Of a root only; the others ask their root.
    SceneObject* _parent = nullptr;
    Siblings _children;
    std::vector<std::shared_ptr<Component>> _components;
    std::string _tag;
    int _layer = Layers::Default;
    bool _activeSelf = true;
    bool _activeInHierarchy = false;
    bool _dying = false;
};

}  // namespace engine
