#include "tools/graphics/graphic_testing.h"

#include <algorithm>
#include <charconv>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"

namespace tools {

DESCRIBE(RenderPreset, FIELD(RenderScale), FIELD(DrawInterval), FIELD(ShadowDistance));
DESCRIBE(GraphicTesting, FIELD(PipelineAssets), FIELD(PipelineName), FIELD(PostProcessing), FIELD(RenderShadows),
         FIELD(ShadowMaxDistance), FIELD(EffectToggles), METHOD(SwitchRenderPipelineSetting));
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

void GraphicTesting::ReadConfig() {
    PostProcessing->SetInteractable(static_cast<bool>(_effects));
    PostProcessing->SetIsOnWithoutNotify(_effects && _effects->IsEnabled());
    PostProcessing->OnValueChanged.RemoveAll();
    PostProcessing->OnValueChanged += Bind(this, [this](bool isOn) { _effects->SetEnabled(isOn); });

    ShadowMaxDistance->SetTextWithoutNotify(fmt::format("{}", _shadowDistance));
    ShadowMaxDistance->OnValueChanged.RemoveAll();
    ShadowMaxDistance->OnValueChanged += Bind(this, &GraphicTesting::SetShadowDistance);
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
