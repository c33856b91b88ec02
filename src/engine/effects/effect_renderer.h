#pragma once

#include <string_view>

#include "engine/render/renderer.h"

namespace engine {

/// A renderer whose geometry is made anew for each picture, and which may move on once a frame, after the cameras.
class EffectRenderer : public Renderer {
public:
    DESCRIBED(EffectRenderer);

    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

    /// Its first material, or else the standard one for its kind.
    Weak<Material> Look() const;

protected:
    explicit EffectRenderer(std::string_view standardMaterial = {}) : _standardMaterial(standardMaterial) {}

    /// Has `Step` called in every frame until it returns false or the renderer is disabled.
    void Wake();
    virtual bool Step() { return false; }
    /// Adds triangles in world space.
    virtual void Build(DrawList& list, const DrawState& state, const View& view) = 0;

private:
    friend class EffectStepper;

    std::string_view _standardMaterial;
    DrawList _triangles;
    bool _isListed = false;
    bool _wantsStep = false;
};

}  // namespace engine
