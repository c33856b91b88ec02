#pragma once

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

/// The effects of a layer. They play whenever it is shown, and lie between two of its canvases.
class SottingLayerVfx : public Component {
public:
    DESCRIBED(SottingLayerVfx);

    void PlayEffect();
    void Sort(int oder);

private:
    void WhenEnabled() override { PlayEffect(); }

    std::vector<Weak<ParticleSystem>> _particleSystems;
};

/// Says the sorting order of its canvas whenever that is shown, for the layer's effects to follow.
class LayerSorting : public Component {
public:
    DESCRIBED(LayerSorting);

    Event<int> OnSetCanvasSotting;

private:
    void WhenEnabled() override;
};

}  // namespace ui
