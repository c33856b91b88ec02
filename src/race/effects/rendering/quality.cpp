#include "race/effects/rendering/quality.h"

#include <algorithm>

#include "common/components/game_layers.h"
#include "common/components/singleton.h"
#include "common/math/numbers.h"
#include "data/records/enums/app_enums.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/player/setting_config.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/window/window.h"
#include "engine/render/graphics.h"
#include "engine/scene/transform.h"
#include "net/store/frame_rate.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(QualityController, FIELD(_isHighQualityOnly));
DESCRIBE(QualitySkybox, FIELD(_camera), FIELD(_lowQualityColor));
DESCRIBE(RenderScaleManager, FIELD(Enable));
DESCRIBE(RenderRateOverrider, FIELD(targetRenderRate));
DESCRIBE(RenderRateManager, FIELD(targetRenderRate), FIELD(overriders));
DESCRIBE(LayerCullingDistance, FIELD(_mainCamera), FIELD(_cullingDistancePerLayers));
DESCRIBE(PostProcessingManager, FIELD(_effects), METHOD(TogglePostProcessing));
DESCRIBE(ParticleLOD, FIELD(ParticleSystems), FIELD(Renderers));
DESCRIBE(ParticleLODSwitcher, FIELD(_particleLods), FIELD(_lodDistanceThreshold));

namespace {

constexpr int GameFrameRate = 60;

SettingQuality ChosenQuality() {
    return UserData::HasSettingData() ? UserData::SettingData()->Quality : SettingQuality::High;
}

}  // namespace

void QualityController::WhenStarted() {
    const auto quality = ChosenQuality();
    if (_isHighQualityOnly ? quality != SettingQuality::High : quality == SettingQuality::Low)
        GetObject()->SetActive(false);
}

void QualitySkybox::WhenStarted() {
    const bool isLow = ChosenQuality() == SettingQuality::Low;
    _camera->Behind = isLow ? Backdrop::Color : Backdrop::Sky;
    if (isLow) _camera->Background = _lowQualityColor;
}

void RenderScaleManager::WhenCreated() {
    const auto quality = ChosenQuality();
    minScale = quality == SettingQuality::Low ? 0.5f : quality == SettingQuality::Medium ? 0.85f : 1;
}

void RenderScaleManager::WhenStarted() {
    if (Enable) Graphics::SetRenderScale(minScale);
}

void RenderScaleManager::WhenDestroyed() {
    Graphics::SetRenderScale(1);
}

void RenderRateOverrider::WhenEnabled() {
    DataManagerStatic::SetApplicationFps(Math::RoundToInt(targetRenderRate), "RenderRateOverrider");
}

void RenderRateOverrider::WhenDisabled() {
    constexpr int EngineDefault = -1;
    DataManagerStatic::SetApplicationFps(EngineDefault, "RenderRateOverrider");
}

void RenderRateManager::WhenStarted() {
    DataManagerStatic::SetApplicationFps(GameFrameRate, "RenderRateManager");
}

void RenderRateManager::EachFrame() {
    if (!overriders.empty()) targetRenderRate = overriders.back()->targetRenderRate;
    const auto screenRefreshRate = static_cast<float>(Window::RefreshRate());
    Graphics::SetDrawInterval(targetRenderRate > 0 ? Math::RoundToInt(screenRefreshRate / targetRenderRate) : 1);
}

void RenderRateManager::WhenDestroyed() {
    if (IsInstance()) Graphics::SetDrawInterval(1);
    MonoSingleton::WhenDestroyed();
}

void LayerCullingDistance::WhenEnabled() {
    constexpr int LayerCount = 32;
    constexpr float Usual = 500, Scenery = 3000;
    for (int layer = 0; layer < LayerCount; ++layer) {
        const float unlisted = layer == GameLayers::FarScenery ? Scenery : Usual;
        _mainCamera->SetLayerCullDistance(
            layer, layer < std::ssize(_cullingDistancePerLayers) ? _cullingDistancePerLayers[layer] : unlisted);
    }
}

void PostProcessingManager::AddLock(Weak<Object> holder) {
    _locks.push_back(holder);
    SetPostProcessingEnabled(false);
}

void PostProcessingManager::RemoveLock(Weak<Object> holder) {
    const auto lock = std::ranges::find(_locks, holder);
    if (lock == _locks.end()) return;
    _locks.erase(lock);
    if (_locks.empty()) SetPostProcessingEnabled(true);
}

void PostProcessingManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    if (!_effects->IsEnabled()) _locks.emplace_back(this);
}

void ParticleLOD::SetActive(bool enable) const {
    for (const auto& system : ParticleSystems) enable ? system->Play() : system->StopAndClear();
    for (const auto& renderer : Renderers) renderer->SetEnabled(enable);
}

void ParticleLODSwitcher::UpdateLOD(int lod) {
    _currentLOD = lod;
    for (auto level = std::ssize(_particleLods) - 1; level >= 0; --level) _particleLods[level].SetActive(level <= lod);
}

void ParticleLODSwitcher::EachFrame() {
    constexpr float Patience = 2;
    const auto camera = Camera::Main();
    if (!camera) return SetEnabled((_waitTime += Time::Delta()) <= Patience);

    const int lod =
        Helper::GetLOD(Distance(camera->GetTransform()->Position(), GetTransform()->Position()), _lodDistanceThreshold);
    if (lod != _currentLOD) UpdateLOD(lod);
}

}  // namespace race
