#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/render/material.h"
#include "tools/layer.h"

// With these an effect's artist plays it by dragging a slider.

namespace tools {

/// Writes the alpha of a material's colour.
class EditAttrParticle : public Component {
public:
    DESCRIBED(EditAttrParticle);

    float Alpha() const { return _alpha; }
    /// At most 1.
    void EditAlpha(float value);

private:
    Weak<Material> _matEdit;
    std::string _id = "_Color";
    float _alpha = 0;
};

/// What both timelines ask of their phases: whether the start and the end, or what lies between, hold the time.
bool CheckRangeTime(Vector2 startAndEnd, float value);

/// Moves, resizes and fades a rectangle in phases.
class EditRectTransformSliderUI : public Component {
public:
    DESCRIBED(EditRectTransformSliderUI);

    struct PhaseSetup {
        DESCRIBED(PhaseSetup);

        Vector2 slideTime;  ///< Its start and end.
        bool useAlpha = false;
        float alpha = 0;
        bool useAnchoredPosition = false;
        Vector2 anchoredPosition;
        bool useSizeDelta = false;
        Vector2 sizeDelta;
    };

    /// Applies every phase that holds the time, in order.
    void UpdateSlideTime(float time);
    void LoadDefault();

private:
    void WhenCreated() override { _myRectTf = RectTransform::Of(GetObject()); }
    void WhenStarted() override { LoadDefault(); }
    void EnterPhase(int phase);

    std::vector<PhaseSetup> _phaseSetups;
    float _alphaDefault = 1;
    bool _onlyApplyAlphaDefault = false;
    Vector2 _anchoredPositionDefault;
    Vector2 _sizeDeltaDefault;
    Weak<EditAttrParticle> _editAttr;
    Weak<RectTransform> _myRectTf;

    // How things stood when the current phase began.
    int _currentPhase = -1;
    float _passAlpha = 0;
    Vector2 _passAnchoredPosition;
    Vector2 _passSizeDelta;
};

/// Turns its object in phases, during which its particles play.
class EditTf2 : public Component {
public:
    DESCRIBED(EditTf2);

    struct PhaseSetupParticle {
        DESCRIBED(PhaseSetupParticle);

        Vector2 slideTime;
        bool useRotation = false;
        Vector3 rotation;
    };

    /// Applies the first phase that holds the time.
    void UpdateSlideTime(float time);
    void LoadDefault();

private:
    void WhenStarted() override { LoadDefault(); }

    std::vector<PhaseSetupParticle> _phaseSetups;
    Weak<ParticleSystem> _particle;
    Vector3 _rotationDefault;
    int _currentPhase = -1;
    Vector3 _passRotation;
};

/// Plays the editors' time, or holds it at the start. While this is disabled, a finger may drag the slider.
class SlideTimeSliderUI : public Component {
public:
    DESCRIBED(SlideTimeSliderUI);

    void OnChangeSliderValue(float value);
    void SetRun(bool isRun) { _isRun = isRun; }

private:
    void EachFrame() override;

    std::vector<Weak<EditRectTransformSliderUI>> _transformSliderUis;
    Weak<EditTf2> _editTf2Particle;
    Weak<Slider> _slider;
    float _speed = 1;  ///< Slider units a second.
    bool _isRun = false;
};

/// Gives a flare's material its settings.
class FlareEdit : public Component {
public:
    DESCRIBED(FlareEdit);

    void ApplySetting();
    void SetEdit(bool isEdited) { edit = isEdited; }
    void SetRotaSpeed(float speed) { _rotaSpeed = speed; }
    void SetPowerColor(float power) { _powerColor = power; }

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<Image> _image;
    Weak<Texture> _flareTexture;
    float _rotaSpeed = 0.1f;
    float _diminishTexture = 1.5f;
    float _diminishFlare = 0.7f;
    float _powerColor = 0.8f;
    Vector2 _smoothStepAlpha{0, 1};
    bool _CombineMainTex = true;
    bool edit = false;  ///< Applies the settings in every frame.
    Weak<Material> _mat;
};

}  // namespace tools
