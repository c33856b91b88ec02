#include "race/effects/rendering/quality.h"

#include <algorithm>

#include "common/components/game_layers.h"
#include "common/components/singleton.h"
#include "data/records/enums/app_enums.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/player/setting_config.h"
#include "engine/core/describe.h"
#include "engine/render/graphics.h"
#include "engine/scene/transform.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(QualityController, FIELD(_isHighQualityOnly));
DESCRIBE(RenderScaleManager, FIELD(Enable));
DESCRIBE(LayerCullingDistance, FIELD(_mainCamera), FIELD(_cullingDistancePerLayers));
DESCRIBE(PostProcessingManager, FIELD(_effects), METHOD(TogglePostProcessing));

SettingQuality ChosenQuality() {
    return UserData::HasSettingData() ? UserData::SettingData()->Quality : SettingQuality::High;
}

void QualityController::WhenStarted() {
    const auto quality = ChosenQuality();
    if (_isHighQualityOnly ? quality != SettingQuality::High : quality == SettingQuality::Low)
        GetObject()->SetActive(false);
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

}  // namespace race
