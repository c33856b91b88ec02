/*
 * Picks the menu's frame rate by memory class and applies it. Once Firebase is initialised it
 * starts from the medium preset, and an event that reports the device's class selects another.
 * Both ways lead through `OnChangePresetSetting`, which reads the remote preset anew each time.
 */
#include "ui/layers/menu_frame_rate.h"

#include "engine/core/describe.h"
#include "net/store/frame_rate.h"
#include "services/analytics/analytics.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace ui {

DESCRIBE(AdaptivelyLockMainmenuFPS, FIELD(Enable));

void AdaptivelyLockMainmenuFPS::WhenEnabled() {
    constexpr int fixedRate = 60;
    // Cleared on every enabling, so that `EachFrame` waits for Firebase and applies the preset
    // again.
    FirebaseReady = false;
    // Returns before subscribing, so no preset can replace the fixed rate.
    if (!Enable) return DataManagerStatic::SetApplicationFps(fixedRate, TypeName<AdaptivelyLockMainmenuFPS>());

    UserData::Current().OnReceiveUserDeviceRaminfo += Bind(this, &AdaptivelyLockMainmenuFPS::OnChangePresetSetting);
}

void AdaptivelyLockMainmenuFPS::WhenDisabled() {
    UserData::Current().OnReceiveUserDeviceRaminfo -= Bind(this, &AdaptivelyLockMainmenuFPS::OnChangePresetSetting);
}

void AdaptivelyLockMainmenuFPS::EachFrame() {
    if (!Enable || FirebaseReady) return;

    FirebaseReady = FirebaseManager::FirebaseInitialized();
    // Runs once per enabling, since `FirebaseReady` then stops the polling.
    if (FirebaseReady) OnChangePresetSetting(SettingQuality::Medium);
}

void AdaptivelyLockMainmenuFPS::OnChangePresetSetting(SettingQuality quality) {
    const auto& preset = FirebaseManager::Remote().DeviceMainmenuFpsPreset;
    Log::Info("MAINMENU'S FPS PRESET: || LOW {} || MED {} || HIGH {}  ||", preset.LowRam_fps, preset.MedRam_fps,
              preset.HighRam_fps);
    RamQuality = quality;
    // A quality that matches none of the three would keep the previous target.
    if (quality == SettingQuality::Low) TargetMainmenuFps = preset.LowRam_fps;
    if (quality == SettingQuality::Medium) TargetMainmenuFps = preset.MedRam_fps;
    if (quality == SettingQuality::High) TargetMainmenuFps = preset.HighRam_fps;
    ApplyApplicationFramerate();
}

void AdaptivelyLockMainmenuFPS::ApplyApplicationFramerate() const {
    // The target starts at 0, and a preset may hold 0 too. Either way the application keeps the
    // rate it has.
    if (TargetMainmenuFps < 1) return;

    Log::Info("MAINMENU FPS: Ram quality: {} - Target FPS: {} ", EnumName(RamQuality), TargetMainmenuFps);
    DataManagerStatic::SetApplicationFps(TargetMainmenuFps, TypeName<AdaptivelyLockMainmenuFPS>());
}

}  // namespace ui
