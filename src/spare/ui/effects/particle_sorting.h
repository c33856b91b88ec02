#pragma once

#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "engine/effects/particle_system.h"
#include "ui/layer.h"

namespace ui {

/// Lets a layer put an effect at its own sorting order.
class SortingOderBase : public Component {
public:
    DESCRIBED(SortingOderBase);

    virtual void SetSortingOder(int value) = 0;
};

class ParticleSorting : public SortingOderBase {
public:
    DESCRIBED(ParticleSorting);

    void SetSortingOder(int value) override;

private:
    Weak<Renderer> _renderer;
};

/// Passes the order on to all effects of a widget.
class SortingOderGroup : public SortingOderBase {
public:
    DESCRIBED(SortingOderGroup);

    void SetSortingOder(int value) override;

private:
    std::vector<Weak<SortingOderBase>> _sortingOders;
};

/// The effects of a layer, which lie between two of its canvases. They play once it is there. A layer that is hidden
/// stays enabled, so bind `PlayEffect` to its `OnShowLayer` to have them play again.
class SottingLayerVfx : public Component {
public:
    DESCRIBED(SottingLayerVfx);

    void PlayEffect();
    void Sort(int oder);

private:
    void WhenEnabled() override { PlayEffect(); }

    std::vector<Weak<ParticleSystem>> _particleSystems;
};

/// Says the sorting order of its canvas whenever it changes, as when another layer opens, for the effects to follow.
class LayerSorting : public Component {
public:
    DESCRIBED(LayerSorting);

    Event<int> OnSetCanvasSotting;

private:
    void LateInFrame() override;

    std::optional<int> _order;
};

}  // namespace ui
