/*
 * Keeps a list of the effects that are awake, steps them in the particles phase, and hands their
 * freshly built triangles to the render queue. Wake puts an effect on the list once, however often
 * it is called. The effect leaves the list when a step neither returns true nor wakes it again.
 */
#include "engine/effects/effect_renderer.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/scene/hidden.h"

namespace engine {

DESCRIBE(EffectRenderer);

/// Steps the effects that are awake, so that an idle one costs nothing.
class EffectStepper : public FrameSystem {
public:
    EffectStepper() : FrameSystem({FramePhase::Particles}) {
        constexpr int BusyScene = 256;
        _awake.reserve(BusyScene);
    }

    void Add(EffectRenderer& effect) { _awake.emplace_back(&effect); }

private:
    void Run(FramePhase) override {
        // By index, because a step may wake other effects.
        for (std::size_t index = 0; index < _awake.size(); ++index) {
            EffectRenderer* const effect = _awake[index].Get();
            // A hidden effect keeps its place and its flag, so it goes on from where it was once
            // it is shown.
            if (!effect || IsHidden(*effect)) continue;

            // Cleared before the step, so that a Wake made inside it still counts when Step
            // returns false. A disabled effect is not stepped and drops off the list.
            effect->_wantsStep = false;
            if (effect->IsActiveAndEnabled()) {
                Guarded("Effect", [&] {
                    if (effect->Step()) effect->_wantsStep = true;
                });
            }
            if (effect->_wantsStep) continue;
            effect->_isListed = false;
            _awake[index] = nullptr;
        }
        std::erase_if(_awake, [](const auto& effect) { return !effect; });
    }

    std::vector<Weak<EffectRenderer>> _awake;
};

void EffectRenderer::Wake() {
    _wantsStep = true;
    if (!std::exchange(_isListed, true)) Global<EffectStepper>().Add(*this);
}

Weak<Material> EffectRenderer::Look() const {
    const auto own = SharedMaterial();
    return own ? own : Content::Load<Material>(_standardMaterial);
}

void EffectRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!SharedMaterial()) SetSharedMaterial(Look());

    _triangles.Clear();
    Build(_triangles, {.Look = SharedMaterial()}, queue.CurrentView());
    // The matrix is the identity because Build has already put the triangles in world space.
    queue.Add(_triangles, {Matrix4(), place.WorldBounds, place.SortingOrder, place.Overrides},
              SharedMaterial()->Queue());
}

}  // namespace engine
