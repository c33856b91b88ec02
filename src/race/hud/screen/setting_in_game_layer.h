#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

class CountDownTextAnimation;

/// The pause panel, which is open while its object is active. A local race stands still meanwhile, and goes on after a
/// countdown; an online race never stops.
class SettingInGameLayer : public Component {
public:
    DESCRIBED(SettingInGameLayer);

    void ResumeHandle();
    void SetdefaultLayout();
    /// Leaves the race. The tutorial and a ranked race ask first.
    void HomeButtonClick();
    void OpenPopupNotAvailable();
    void HidePopupNotAvailable() { _poupNotAvailable->SetActive(false); }
    void LogTrackingHowToPlayClickedIngame();

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void FinishCountDown();
    void RefreshDefaultButton();

    Weak<Button> _cancelButton;
    Weak<Button> _continueButton;
    Weak<Button> _defaulButton;
    Weak<Button> _homeButton;
    Weak<CountDownTextAnimation> _countDownUI;
    Weak<Text> _mapName;
    Weak<Text> _dataVersionTxt;
    Weak<Text> _gameVersionTxt;
    Weak<SceneObject> _poupNotAvailable;
    Weak<RectTransform> _rectPoupNotAvailable;
    std::vector<Weak<Button>> _buttonsNotAvailable;  ///< They cover what the tutorial forbids.
    std::vector<Weak<Button>> _buttonsHidePopupNotAvailable;
    Event<> _onClosed;
};

}  // namespace race
