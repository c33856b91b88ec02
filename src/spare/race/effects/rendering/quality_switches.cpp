/*
 * Adjusts the backdrop, the frame rate and the detail of particle effects to the quality setting,
 * the display and the camera's distance. RenderRateManager reads its overriders in each frame and
 * turns the rate into a draw interval, while ParticleLODSwitcher picks a level and lets
 * ParticleLOD start or stop its parts.
 */
#include "spare/race/effects/rendering/quality_switches.h"

#include "common/math/numbers.h"
#include "data/records/enums/app_enums.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/window/window.h"
#include "engine/render/graphics.h"
#include "engine/scene/transform.h"
#include "net/store/frame_rate.h"
#include "race/effects/rendering/quality.h"

namespace race {

DESCRIBE(QualitySkybox, FIELD(_camera), FIELD(_lowQualityColor));
DESCRIBE(RenderRateOverrider, FIELD(targetRenderRate));
DESCRIBE(RenderRateManager, FIELD(targetRenderRate), FIELD(overriders));
DESCRIBE(ParticleLOD, FIELD(ParticleSystems), FIELD(Renderers));
DESCRIBE(ParticleLODSwitcher, FIELD(_particleLods), FIELD(_lodDistanceThreshold));

namespace {

constexpr int GameFrameRate = 60;

}  // namespace

void QualitySkybox::WhenStarted() {
    const bool isLow = ChosenQuality() == SettingQuality::Low;
    _camera->Behind = isLow ? Backdrop::Color : Backdrop::Sky;
    if (isLow) _camera->Background = _lowQualityColor;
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
    // This overwrites the manager's own rate, so the last overrider's rate stays in force after
    // the list becomes empty.
    if (!overriders.empty()) targetRenderRate = overriders.back()->targetRenderRate;
    const auto screenRefreshRate = static_cast<float>(Window::RefreshRate());
    // On a 60 Hz display a rate of 30 gives 60 / 30 = 2, so every second frame is drawn. A rate of
    // 0 or less skips the division and draws each one.
    Graphics::SetDrawInterval(targetRenderRate > 0 ? Math::RoundToInt(screenRefreshRate / targetRenderRate) : 1);
}

void RenderRateManager::WhenDestroyed() {
    // Only the real instance restores the interval; a duplicate's end must not undo its setting.
    if (IsInstance()) Graphics::SetDrawInterval(1);
    MonoSingleton::WhenDestroyed();
}

void ParticleLOD::SetActive(bool enable) const {
    for (const auto& system : ParticleSystems) enable ? system->Play() : system->StopAndClear();
    for (const auto& renderer : Renderers) renderer->SetEnabled(enable);
}

void ParticleLODSwitcher::UpdateLOD(int lod) {
    _currentLOD = lod;
    // Levels add up: with three of them and a lod of 1, level 2 is cleared while 1 and 0 play.
    for (auto level = std::ssize(_particleLods) - 1; level >= 0; --level) _particleLods[level].SetActive(level <= lod);
}

void ParticleLODSwitcher::EachFrame() {
    constexpr float Patience = 2;
    const auto camera = Camera::Main();
    // The wait adds up over the frames without a camera, and passing the limit disables the
    // component, which ends these calls.
    if (!camera) return SetEnabled((_waitTime += Time::Delta()) <= Patience);

    const int lod =
        Helper::GetLOD(Distance(camera->GetTransform()->Position(), GetTransform()->Position()), _lodDistanceThreshold);
    // Acting only on a change avoids calling Play and StopAndClear on the systems in each frame.
    if (lod != _currentLOD) UpdateLOD(lod);
}

}  // namespace race
