#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/render/camera.h"
#include "engine/render/post_processing.h"
#include "engine/render/renderer.h"
#include "tools/layer.h"

namespace tools {

/// A named set of what the renderer can trade for speed.
class RenderPreset : public Asset {
public:
    DESCRIBED(RenderPreset);

    void Apply() const;

    float RenderScale = 1;
    int DrawInterval = 1;
    float ShadowDistance = 1000;  ///< From the camera to the furthest shadow.
};

/// Changes what the main camera draws, at once, so that a tester sees the cost and the look of it. Nothing is saved.
class GraphicTesting : public Component {
public:
    DESCRIBED(GraphicTesting);

    /// Shows the present values on the controls, and listens to them.
    void ReadConfig();
    /// Goes on to the next preset, and after the last to the first.
    void SwitchRenderPipelineSetting();

private:
    void WhenEnabled() override;
    void WhenStarted() override;
    void LateInFrame() override;
    void WhenDisabled() override;

    /// Shows the value on the control, which changes it from now on.
    template <class Control, class Value, class Change>
    void Link(Weak<Control> control, Value value, Change change);
    void ReadCamera();
    void UpdateEffectsUI();
    void SmoothEdges();
    void SetShadowBias();
    void SetShadowDistance(const std::string& text);

    std::vector<Weak<RenderPreset>> PipelineAssets;
    Weak<Text> PipelineName;
    Weak<Toggle> PostProcessing;
    Weak<Dropdown> AntiAliasing;         ///< As the quality level says, off or on.
    Weak<Dropdown> AntiAliasingQuality;  ///< 2, 4 or 8 samples.
    Weak<Toggle> Dithering;
    Weak<Toggle> RenderShadows;
    Weak<Toggle> OcclusionCulling;  ///< Here, that of what is too far away for its layer.
    Weak<InputField> ShadowMaxDistance;
    Weak<Slider> DepthBias;
    Weak<Slider> NormalBias;  ///< For each step of the slope that a shadow lies on.
    std::vector<Weak<Toggle>> EffectToggles;

    Weak<Camera> MainCamera;
    Weak<engine::PostProcessing> _effects;
    Weak<RenderPreset> PipelineAsset;
    std::vector<Weak<Renderer>> _shadows;
    float _shadowDistance = 0;
};

/// Steps through the renderer's quality levels.
class QualityTesting : public Component {
public:
    DESCRIBED(QualityTesting);

    void PreviousQuality() { Step(-1); }
    void NextQuality() { Step(1); }

private:
    void WhenStarted() override;
    void Step(int by);

    Weak<Button> Previous;
    Weak<Button> Next;
    Weak<engine::Text> Text;
    int _currentQuality = 0;
};

}  // namespace tools
