#pragma once

#include <set>
#include <string_view>
#include <vector>

#include "engine/core/class_info.h"
#include "engine/scene/scene_object.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Loads content the way the game does, with checks on and nothing activated. Needs an engine.
class ContentCheck {
public:
    /// Loads every asset, template and scene that is mounted. Throws one `ContentError` with a line for each fault.
    void Run();

    /// The program's components that no run has come across, not even as a base class. Abstract ones are left out,
    /// since content cannot hold them.
    std::vector<std::string_view> UnusedComponents() const;
    bool HasUsed(std::string_view component) const;

private:
    void CheckEntry(std::string_view kind, std::string_view key);
    void NoteComponents(Weak<SceneObject> root);

    std::set<const ClassInfo*> _used;
};

}  // namespace pipeline
