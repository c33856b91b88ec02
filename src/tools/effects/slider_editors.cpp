#include "tools/effects/slider_editors.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/scene/instantiate.h"

namespace tools {

DESCRIBE(EditAttrParticle, FIELD(_matEdit), FIELD(_id));
DESCRIBE(EditRectTransformSliderUI::PhaseSetup, FIELD(slideTime), FIELD(useAlpha), FIELD(alpha),
         FIELD(useAnchoredPosition), FIELD(anchoredPosition), FIELD(useSizeDelta), FIELD(sizeDelta));
DESCRIBE(EditRectTransformSliderUI, FIELD(_phaseSetups), FIELD(_alphaDefault), FIELD(_onlyApplyAlphaDefault),
         FIELD(_anchoredPositionDefault), FIELD(_sizeDeltaDefault), FIELD(_editAttr), METHOD(UpdateSlideTime));
DESCRIBE(EditTf2::PhaseSetupParticle, FIELD(slideTime), FIELD(useRotation), FIELD(rotation));
DESCRIBE(EditTf2, FIELD(_phaseSetups), FIELD(_particle), FIELD(_rotationDefault), METHOD(UpdateSlideTime));
DESCRIBE(SlideTimeSliderUI, FIELD(_transformSliderUis), FIELD(_editTf2Particle).Optional(), FIELD(_slider),
         FIELD(_speed), FIELD(_isRun), METHOD(OnChangeSliderValue), METHOD(SetRun));
DESCRIBE(FlareEdit, FIELD(_image), FIELD(_flareTexture), FIELD(_rotaSpeed), FIELD(_diminishTexture),
         FIELD(_diminishFlare), FIELD(_powerColor), FIELD(_smoothStepAlpha), FIELD(_CombineMainTex), FIELD(edit),
         METHOD(SetEdit), METHOD(SetRotaSpeed), METHOD(SetPowerColor));

namespace {

/// How far the time has come in the phase, from 0 to 1.
float Progress(Vector2 startAndEnd, float time) {
    return Math::Clamp01((time - startAndEnd.x) / (startAndEnd.y - startAndEnd.x));
}

}  // namespace

bool CheckRangeTime(Vector2 startAndEnd, float value) {
    return startAndEnd.x <= value && value <= startAndEnd.y;
}

void EditAttrParticle::EditAlpha(float value) {
    _alpha = std::min(value, 1.0f);
    _matEdit->SetColor(_id, _matEdit->GetColor(_id).WithAlpha(_alpha));
}

void EditRectTransformSliderUI::LoadDefault() {
    _currentPhase = -1;
    _editAttr->EditAlpha(_alphaDefault);
    _passAlpha = _alphaDefault;
    if (_onlyApplyAlphaDefault) return;
    _passAnchoredPosition = _anchoredPositionDefault;
    _passSizeDelta = _sizeDeltaDefault;
    _myRectTf->SetAnchoredPosition(_anchoredPositionDefault);
    _myRectTf->SetSizeDelta(_sizeDeltaDefault);
}

void EditRectTransformSliderUI::EnterPhase(int phase) {
    if (_currentPhase == phase) return;
    _currentPhase = phase;
    _passAlpha = _editAttr->Alpha();
    _passAnchoredPosition = _myRectTf->AnchoredPosition();
    _passSizeDelta = _myRectTf->SizeDelta();
}

void EditRectTransformSliderUI::UpdateSlideTime(float time) {
    constexpr float beginning = 0.01f;
    if (time <= beginning) LoadDefault();

    for (int index = 0; index < std::ssize(_phaseSetups); ++index) {
        const auto& phase = _phaseSetups[index];
        if (!CheckRangeTime(phase.slideTime, time)) continue;
        EnterPhase(index);
        const float t = Progress(phase.slideTime, time);
        if (phase.useAnchoredPosition)
            _myRectTf->SetAnchoredPosition(Lerp(_passAnchoredPosition, phase.anchoredPosition, t));
        if (phase.useSizeDelta) _myRectTf->SetSizeDelta(Lerp(_passSizeDelta, phase.sizeDelta, t));
        if (phase.useAlpha) _editAttr->EditAlpha(Math::Lerp(_passAlpha, phase.alpha, t));
    }
}

void EditTf2::LoadDefault() {
    _currentPhase = -1;
    _passRotation = _rotationDefault;
    GetTransform()->SetLocalEulerAngles(_rotationDefault);
    _particle->Stop();
}

void EditTf2::UpdateSlideTime(float time) {
    constexpr float beginning = 0.1f;
    if (_phaseSetups.empty()) return;
    if (time <= beginning) LoadDefault();

    const auto phase =
        std::ranges::find_if(_phaseSetups, [time](const auto& each) { return CheckRangeTime(each.slideTime, time); });
    if (phase == _phaseSetups.end()) return _particle->Stop();

    if (!_particle->IsPlaying()) _particle->Play();
    if (const int index = static_cast<int>(phase - _phaseSetups.begin()); _currentPhase != index) {
        _currentPhase = index;
        _passRotation = GetTransform()->LocalEulerAngles();
    }
    if (phase->useRotation) {
        GetTransform()->SetLocalRotation(
            Lerp(Euler(_passRotation), Euler(phase->rotation), Progress(phase->slideTime, time)));
    }
}

void SlideTimeSliderUI::OnChangeSliderValue(float value) {
    for (const auto& editor : _transformSliderUis) editor->UpdateSlideTime(value);
    if (_editTf2Particle) _editTf2Particle->UpdateSlideTime(value);
}

void SlideTimeSliderUI::EachFrame() {
    _slider->SetValue(_isRun ? _slider->Value() + _speed * Time::Delta() : 0);
}

void FlareEdit::WhenStarted() {
    edit = false;
    _mat = Instantiate(_image->GetMaterial());
    _mat->SetName(_image->GetMaterial()->Name() + "(Clone)");
    _image->SetMaterial(_mat);
    ApplySetting();
}

void FlareEdit::ApplySetting() {
    _mat->SetFloat("_RotaSpeed", _rotaSpeed);
    _mat->SetTexture("_FlareTex", _flareTexture);
    _mat->SetFloat("_DiminishTexture", _diminishTexture);
    _mat->SetFloat("_DiminishFlare", _diminishFlare);
    _mat->SetFloat("_PowerColor", _powerColor);
    _mat->SetVector("_smoothStepAlpha", {_smoothStepAlpha.x, _smoothStepAlpha.y, 0, 0});
    _mat->SetFloat("_CombineMainTex", _CombineMainTex ? 1 : 0);
}

void FlareEdit::EachFrame() {
    if (edit) ApplySetting();
}

}  // namespace tools
