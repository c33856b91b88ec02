#include "tools/graphics/graphic_testing.h"

#include <algorithm>
#include <charconv>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"

namespace tools {

DESCRIBE(RenderPreset, FIELD(RenderScale), FIELD(DrawInterval), FIELD(ShadowDistance));
DESCRIBE(GraphicTesting, FIELD(PipelineAssets), FIELD(PipelineName), FIELD(PostProcessing), FIELD(AntiAliasing),
         FIELD(AntiAliasingQuality), FIELD(Dithering), FIELD(RenderShadows), FIELD(OcclusionCulling),
         FIELD(ShadowMaxDistance), FIELD(DepthBias), FIELD(NormalBias), FIELD(EffectToggles),
         METHOD(SwitchRenderPipelineSetting));
DESCRIBE(QualityTesting, FIELD(Previous), FIELD(Next), FIELD(Text));

namespace {

/// The preset in force. Until one has been chosen, the game draws by its own settings.
struct ActivePreset {
    Weak<RenderPreset> Preset;
};

bool IsShadow(const Renderer& renderer) {
    const auto material = renderer.SharedMaterial();
    return material && material->GetShader() && material->GetShader()->Name().ends_with("_shadow");
}

void Show(Toggle& toggle, bool isOn) {
    toggle.SetIsOnWithoutNotify(isOn);
}
void Show(Dropdown& dropdown, int index) {
    dropdown.SetValueWithoutNotify(index);
}
void Show(Slider& slider, float value) {
    slider.SetValueWithoutNotify(value);
}
void Show(InputField& field, std::string text) {
    field.SetTextWithoutNotify(std::move(text));
}

}  // namespace

void RenderPreset::Apply() const {
    Graphics::SetRenderScale(RenderScale);
    Graphics::SetDrawInterval(DrawInterval);
}

void GraphicTesting::WhenEnabled() {
    MainCamera = Camera::Main();
    _effects = MainCamera ? MainCamera->Find<engine::PostProcessing>() : nullptr;
    auto& active = Global<ActivePreset>().Preset;
    if (!active && !PipelineAssets.empty()) active = PipelineAssets.front();
    PipelineAsset = active;
    for (const auto& renderer : Scenes::FindAll<Renderer>(Inactive::Include)) {
        if (renderer->IsEnabled() && IsShadow(*renderer)) _shadows.push_back(renderer);
    }
}

void GraphicTesting::WhenStarted() {
    if (!PipelineAsset) return SetEnabled(false);
    PipelineName->SetText(PipelineAsset->Name());
    _shadowDistance = PipelineAsset->ShadowDistance;
    ReadConfig();
    if (_effects && _effects->Profile) UpdateEffectsUI();
}

template <class Control, class Value, class Change>
void GraphicTesting::Link(Weak<Control> control, Value value, Change change) {
    Show(*control, std::move(value));
    control->OnValueChanged.RemoveAll();
    control->OnValueChanged += Bind(this, change);
}

void GraphicTesting::ReadConfig() {
    for (const auto& toggle : {PostProcessing, Dithering}) toggle->SetInteractable(static_cast<bool>(_effects));
    Link(PostProcessing, _effects && _effects->IsEnabled(), [this](bool isOn) { _effects->SetEnabled(isOn); });
    Link(Dithering, _effects && _effects->Dithers, [this](bool isOn) { _effects->Dithers = isOn; });
    for (const auto& control :
         std::initializer_list<Weak<Control>>{AntiAliasing, AntiAliasingQuality, OcclusionCulling})
        control->SetInteractable(static_cast<bool>(MainCamera));
    if (MainCamera) ReadCamera();
    Link(ShadowMaxDistance, fmt::format("{}", _shadowDistance), &GraphicTesting::SetShadowDistance);

    Link(DepthBias, Graphics::DecalBias().y, [this](float) { SetShadowBias(); });
    Link(NormalBias, Graphics::DecalBias().x, [this](float) { SetShadowBias(); });
}

void GraphicTesting::ReadCamera() {
    const int samples = MainCamera->Samples;
    Link(AntiAliasing, std::min(samples, 2), [this](int) { SmoothEdges(); });
    Link(AntiAliasingQuality, samples == 2 ? 0 : samples == 8 ? 2 : 1, [this](int) { SmoothEdges(); });
    Link(OcclusionCulling, MainCamera->CullsByLayer, [this](bool isOn) { MainCamera->CullsByLayer = isOn; });
}

void GraphicTesting::SmoothEdges() {
    const int mode = AntiAliasing->Value();
    MainCamera->Samples = mode < 2 ? mode : 2 << AntiAliasingQuality->Value();
}

void GraphicTesting::SetShadowBias() {
    Graphics::SetDecalBias({Math::Round(NormalBias->Value()), Math::Round(DepthBias->Value())});
}

void GraphicTesting::SetShadowDistance(const std::string& text) {
    float distance = 0;
    const auto* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, distance);
    if (error == std::errc() && stop == end) _shadowDistance = static_cast<float>(Math::RoundToInt(distance));
}

void GraphicTesting::UpdateEffectsUI() {
    const auto effects = _effects->Profile->Effects();
    for (std::size_t index = 0; index < EffectToggles.size(); ++index) {
        const auto toggle = EffectToggles[index];
        toggle->GetObject()->SetActive(index < effects.size());
        if (index >= effects.size()) continue;
        toggle->FindInChildren<Text>()->SetText(std::string(effects[index].Name));
        toggle->SetIsOnWithoutNotify(effects[index].IsActive);
        toggle->OnValueChanged.RemoveAll();
        toggle->OnValueChanged += Bind(
            this, [profile = _effects->Profile, index](bool isOn) { profile->Effects().at(index).IsActive = isOn; });
    }
}

void GraphicTesting::SwitchRenderPipelineSetting() {
    const auto current = std::ranges::find(PipelineAssets, PipelineAsset);
    if (current == PipelineAssets.end()) return;
    const auto next = current + 1 == PipelineAssets.end() ? PipelineAssets.begin() : current + 1;
    PipelineAsset = *next;
    Global<ActivePreset>().Preset = PipelineAsset;
    PipelineAsset->Apply();
    WhenStarted();
}

void GraphicTesting::LateInFrame() {
    if (!MainCamera) return;  // Most of the menu has none.
    const Vector3 eye = MainCamera->GetTransform()->Position();
    for (const auto& shadow : _shadows) {
        if (!shadow) continue;
        const bool isNear = Distance(shadow->GetTransform()->Position(), eye) <= _shadowDistance;
        shadow->SetEnabled(RenderShadows->IsOn() && isNear);
    }
}

void GraphicTesting::WhenDisabled() {
    for (const auto& shadow : _shadows) {
        if (shadow) shadow->SetEnabled(true);
    }
    _shadows.clear();
}

void QualityTesting::WhenStarted() {
    Previous->OnClick += Bind(this, &QualityTesting::PreviousQuality);
    Next->OnClick += Bind(this, &QualityTesting::NextQuality);
    _currentQuality = Graphics::QualityLevel();
    Text->SetText(fmt::format("{}", _currentQuality));
}

void QualityTesting::Step(int by) {
    constexpr int levels = 3;
    _currentQuality = (_currentQuality + by + levels) % levels;
    Graphics::SetQualityLevel(_currentQuality);
    Text->SetText(fmt::format("{}", _currentQuality));
}

}  // namespace tools
