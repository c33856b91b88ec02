#pragma once

#include "data/records/enums/app_enums.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Sets the menu's frame rate from the remote preset for the device's memory.
class AdaptivelyLockMainmenuFPS : public Component {
public:
    DESCRIBED(AdaptivelyLockMainmenuFPS);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void OnChangePresetSetting(SettingQuality quality);
    void ApplyApplicationFramerate() const;

    bool Enable = true;  ///< When off, the rate is a fixed 60.
    bool FirebaseReady = false;
    SettingQuality RamQuality = SettingQuality::Medium;
    int TargetMainmenuFps = 0;
};

}  // namespace ui
