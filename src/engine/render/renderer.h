#pragma once

#include <span>
#include <vector>

#include "engine/render/material.h"
#include "engine/render/render_queue.h"
#include "engine/scene/component.h"

namespace engine {

/// The base of every component that cameras draw while it is enabled. A property is looked for in the renderer's block,
/// then in the material, then among the globals.
class Renderer : public Component {
public:
    DESCRIBED(Renderer);

    /// The enabled renderers, in no order. For use on the spot.
    static std::span<const Weak<Renderer>> All();

    /// One for each slot, as other renderers may also use them.
    const std::vector<Weak<Material>>& SharedMaterials() const { return _materials; }
    void SetSharedMaterials(std::vector<Weak<Material>> materials) { _materials = std::move(materials); }
    /// Absent when there is no such slot.
    Weak<Material> SharedMaterial(int slot = 0) const;
    void SetSharedMaterial(Weak<Material> material, int slot = 0);

    /// The renderer's own copy, which is made on the first call and takes the slot from then on. Its name ends in
    /// " (Instance)", and it is destroyed with the renderer.
    Weak<Material> OwnMaterial(int slot = 0);
    const std::vector<Weak<Material>>& OwnMaterials();

    /// Values that hold for this renderer in all its slots.
    PropertyBlock& Overrides() { return _overrides; }

    virtual Bounds WorldBounds() const = 0;
    /// Whether it is enabled and within the sight of an enabled camera. It need not have been drawn.
    bool IsVisible() const;

    /// Called for each camera that sees it, and never while nothing draws. A renderer whose geometry changes every
    /// frame fills a `DrawList` of its own here, and adds that.
    virtual void Submit(RenderQueue& queue, const RenderQueue::Placement& place) = 0;

    int SortingOrder = 0;  ///< Among transparent things, a higher one is drawn later whatever its distance.
    float Opacity = 1;     ///< Below 1 even solid meshes are seen through. Draw lists then don't show at all.

protected:
    // A derived class that overrides one of these calls it too.
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

private:
    std::vector<Weak<Material>> _materials;
    std::vector<Weak<Material>> _copies;
    PropertyBlock _overrides;
    int _indexInAll = -1;
};

}  // namespace engine
