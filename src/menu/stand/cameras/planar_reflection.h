#pragma once

#include "common/variables/vector_variables.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "menu/layer.h"

namespace menu {

/// On a level surface: films the scene from below it, for the surface's material to show as its mirror image.
class PlanarReflection : public Component {
public:
    DESCRIBED(PlanarReflection);

    /// Makes the texture anew for the present size.
    void OnShowCamGarage();
    void LoadSize();
    /// Takes the shape of the picture that shows the surface.
    void SetRenderTexture(float width, float height);
    Weak<Transform> GetReflectionCameraTransform() const { return _reflectionCamera->GetTransform(); }

private:
    void WhenStarted() override { OnShowCamGarage(); }
    void WhenDestroyed() override;
    void EachFrame() override;
    void LateInFrame() override;
    Vector2 WantedSize() const;

    bool useReflectionValue = true;  ///< The variable's size, in place of this component's own.
    Vector2 _planarReflectionSizeValue;
    Weak<Vector2Variable> _planarReflectionSize;
    Weak<Camera> _reflectionCamera;
    int _refectionResolution = 300;  ///< Of the longer side.
    Weak<Camera> _mainCamera;

    Weak<RenderTexture> _reflectionTexture;
    Vector2 _sizeRender;
    bool _isSetUp = false;
};

}  // namespace menu
