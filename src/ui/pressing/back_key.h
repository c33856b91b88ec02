#pragma once

#include "engine/audio/audio_source.h"
#include "ui/layers/show_layer_data.h"

namespace ui {

/// The menu's answer to the back key: on the campaign screen it offers to quit, and a few screens get an event. It
/// closes nothing itself.
class HandleAndroidBack : public Component {
public:
    DESCRIBED(HandleAndroidBack);

    /// Whether `time` is less than half a second ago. Either way it becomes now.
    static bool IsFailCheckTime(float& time);

private:
    void EachFrame() override;
    void OnAndroidBack();

    LayerType layerCampaign = LayerType::CampaignHorizontalLayer;
    List<LayerType> _layerCantEscapes{LayerType::LevelUpLayer};
    Weak<AudioSource> ClickBack;
    float _delayTimeEsc = 0;
};

/// Lets the back key close its layer, when that is on top. Without a layer type it hides its own object instead.
class EscEscape : public Component {
public:
    DESCRIBED(EscEscape);

    bool IsHideStack = true;
    ui::LayerType LayerType = ui::LayerType::None;
    Event<ui::LayerType> OnExit;
    Event<> OnEscape;  ///< At every press, whether or not anything was closed.

private:
    void LateInFrame() override;
    void HideOwnObject();
    void CloseOwnLayer();
};

/// Makes the back key a tap on its button while the layer is on top, for a screen with a way out of its own.
class BackKeyButton : public Component {
public:
    DESCRIBED(BackKeyButton);

    ui::LayerType LayerType = ui::LayerType::None;

private:
    void LateInFrame() override;
};

/// On a box within a screen: while it is in view, the back key hides its object and does nothing else.
class BackKeyHides : public Component {
public:
    DESCRIBED(BackKeyHides);

    ui::LayerType LayerType = ui::LayerType::None;  ///< The screen that it lies over, if it is not a part of one.
    Event<> OnClose;                                ///< For a box that hides in another way.

private:
    void EachFrame() override;
    void LateInFrame() override;
};

}  // namespace ui
