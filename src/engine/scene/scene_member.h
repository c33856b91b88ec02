#pragma once

#include <string_view>
#include <vector>

#include "engine/core/object.h"

namespace engine {

class Component;
class SceneObject;
class Transform;

/// Whether a search also looks at objects that are inactive.
enum class Inactive { Skip, Include };

/// What a scene object and its components have in common: each stands for that object. So a parent can be given as
/// any of them, and searches start from any of them. A search's T is a component class or an interface.
class SceneMember : public Object {
public:
    DESCRIBED(SceneMember);

    /// The scene object itself, or the one that carries this component.
    Weak<SceneObject> GetObject() const { return _object; }
    Weak<Transform> GetTransform() const;

    /// The first T on this object.
    template <class T>
    Weak<T> Find() const {
        return FirstIn<T>(Reach::Self, Inactive::Include);
    }
    /// On this object, then upwards.
    template <class T>
    Weak<T> FindInParents(Inactive inactive = Inactive::Include) const {
        return FirstIn<T>(Reach::Parents, inactive);
    }
    /// On this object, then below it, depth first. Skipping leaves out the children that are switched off themselves,
    /// so it also works in a template or under an inactive parent.
    template <class T>
    Weak<T> FindInChildren(Inactive inactive = Inactive::Skip) const {
        return FirstIn<T>(Reach::Children, inactive);
    }

    template <class T>
    std::vector<Weak<T>> FindAll() const {
        return AllIn<T>(Reach::Self, Inactive::Include);
    }
    template <class T>
    std::vector<Weak<T>> FindAllInParents(Inactive inactive = Inactive::Include) const {
        return AllIn<T>(Reach::Parents, inactive);
    }
    template <class T>
    std::vector<Weak<T>> FindAllInChildren(Inactive inactive = Inactive::Skip) const {
        return AllIn<T>(Reach::Children, inactive);
    }

    /// A child by name, or a deeper one by a path such as "Body/Spoiler"; active or not.
    Weak<SceneObject> FindChild(std::string_view path) const;
    /// The first object of that name anywhere below this one, depth first; active or not.
    Weak<SceneObject> FindDescendant(std::string_view name) const;

private:
    friend class SceneObject;

    enum class Reach { Self, Parents, Children };
    /// Returns true to end the search.
    using Visitor = bool (*)(Weak<Object> component, void* context);

    bool Visit(Reach reach, Inactive inactive, Visitor visit, void* context) const;

    template <class T>
    Weak<T> FirstIn(Reach reach, Inactive inactive) const {
        Weak<T> found;
        const Visitor take = [](Weak<Object> component, void* result) {
            return static_cast<bool>(*static_cast<Weak<T>*>(result) = component.As<T>());
        };
        Visit(reach, inactive, take, &found);
        return found;
    }

    template <class T>
    std::vector<Weak<T>> AllIn(Reach reach, Inactive inactive) const {
        std::vector<Weak<T>> found;
        const Visitor collect = [](Weak<Object> component, void* results) {
            if (const auto match = component.As<T>()) static_cast<std::vector<Weak<T>>*>(results)->push_back(match);
            return false;
        };
        Visit(reach, inactive, collect, &found);
        return found;
    }

    Weak<SceneObject> _object;
};

}  // namespace engine
