#pragma once

#include <string_view>
#include <vector>

#include "engine/render/renderer.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "race/model/paint/car_surface.h"

namespace race {

bool NameContains(const Object& object, std::string_view word);
/// False for a material without a shader.
bool ShaderNameContains(const Material& material, std::string_view word);

/// The renderers of a garage car that show one kind of surface, which is told by the name of their material.
class SurfaceRenderers {
public:
    // Each gathers the active renderers on and below `car`.
    static SurfaceRenderers Body(const SceneMember& car);
    static SurfaceRenderers Rims(const SceneMember& car);
    static SurfaceRenderers Glass(const SceneMember& car);
    /// Those whose shader draws decals.
    static SurfaceRenderers Paintable(const SceneMember& car);

    SurfaceRenderers() = default;

    /// Without those that have been destroyed since.
    std::vector<Weak<Renderer>> Live() const;

    /// Writes the surface into their materials, and ends any fade there.
    void Show(const CarSurface& surface) const;
    /// Lets the surface spread over their materials; `speed` is the share a second.
    static Task<> Fade(SurfaceRenderers targets, Shared<CarSurface> surface, float speed, CancellationToken token);

private:
    SurfaceRenderers(const SceneMember& car, bool (*belongs)(const Material&));

    template <class Write>
    void WriteMaterials(Write write) const;

    std::vector<Weak<Renderer>> _renderers;
};

/// Keeps `IsCarSurfaceTransiting` set while any of these lives, however the change that holds it ends.
class SurfaceTransit {
public:
    SurfaceTransit();
    SurfaceTransit(const SurfaceTransit&) = delete;
    ~SurfaceTransit();
};

}  // namespace race
