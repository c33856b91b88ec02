#include "spare/ui/effects/particle_sorting.h"

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"

namespace ui {
namespace {

void Put(Weak<Renderer> effect, int order) {
    effect->SortingOrder = order;
    // Particles inside the GUI are drawn by their canvas.
    if (const auto canvas = effect->Find<Canvas>()) canvas->SetSortingOrder(order);
}

}  // namespace

DESCRIBE(SortingOderBase, METHOD(SetSortingOder));
DESCRIBE(ParticleSorting, FIELD(_renderer));
DESCRIBE(SortingOderGroup, FIELD(_sortingOders));
DESCRIBE(SottingLayerVfx, FIELD(_particleSystems), METHOD(PlayEffect), METHOD(Sort));
DESCRIBE(LayerSorting, FIELD(OnSetCanvasSotting));

void ParticleSorting::SetSortingOder(int value) {
    Put(_renderer, value);
}

void SortingOderGroup::SetSortingOder(int value) {
    for (const auto& effect : _sortingOders) effect->SetSortingOder(value);
}

void SottingLayerVfx::PlayEffect() {
    for (const auto& effect : _particleSystems) effect->Play();
}

void SottingLayerVfx::Sort(int oder) {
    for (const auto& effect : _particleSystems) Put(effect, oder);
}

void LayerSorting::LateInFrame() {
    const int order = Find<Canvas>()->SortingOrder();
    if (std::exchange(_order, order) != order) OnSetCanvasSotting.Raise(order);
}

}  // namespace ui
