#pragma once

#include "engine/render/renderer.h"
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

}  // namespace ui
