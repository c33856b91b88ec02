#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "ui/layer.h"

namespace ui {

/// A slider for one of the player's settings, in the menu or in a race. It stores each change, tells the game, and
/// follows the requests to restore the defaults.
class SettingSlideControl : public Component {
public:
    DESCRIBED(SettingSlideControl);

    bool IsDefault() const { return _isDefault; }
    void SetData(float value);

protected:
    static constexpr float MiddleValue = 0.5f;

    virtual float StoredValue() const = 0;
    virtual float DefaultValue() const { return MiddleValue; }
    /// Stores the value and tells the game.
    virtual void Apply(float value) = 0;

private:
    void WhenCreated() override;
    void OnSliderChanged(float value);
    void ToggleMute();
    void Reset();
    void ShowMute(float value) const;

    Weak<Slider> _slider;
    Weak<Button> _button;  ///< Mutes. Optional, as is its image.
    Weak<Image> _imageButtonOnOff;
    std::vector<Weak<Sprite>> _spriteOnOff;  ///< Audible, then muted.

    RoutineHandle _delayedSave;
    bool _isDefault = true;
};

/// The music's volume.
class SettingSoundControl : public SettingSlideControl {
public:
    DESCRIBED(SettingSoundControl);

private:
    float StoredValue() const override;
    void Apply(float value) override;
};

class SettingSoundFxControl : public SettingSlideControl {
public:
    DESCRIBED(SettingSoundFxControl);

private:
    float StoredValue() const override;
    void Apply(float value) override;
};

class VoiceChatVolumeControl : public SettingSlideControl {
public:
    DESCRIBED(VoiceChatVolumeControl);

private:
    float StoredValue() const override;
    void Apply(float value) override;
};

class SettingSensitivityControl : public SettingSlideControl {
public:
    DESCRIBED(SettingSensitivityControl);

    /// For content to bind to the end of a drag.
    void LogTrackingWhenChangeSensitivity() const;

private:
    float StoredValue() const override;
    float DefaultValue() const override;
    void Apply(float value) override;
};

}  // namespace ui
