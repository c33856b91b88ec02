#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

class AccountSettingDataManager;
class LanguageDataSO;
class SettingOtherPanel;
class SettingUIControll;

/// The settings. One tab has those of the race and its sounds, the other the player's accounts, the language and the
/// ways to reach us.
class SettingLayer : public LayerBase {
public:
    DESCRIBED(SettingLayer);

    /// Begins with the game's tab.
    void InitLayer();

private:
    void WhenCreated() override;

    void OnGameTab(bool isOn);
    void OnOtherTab(bool isOn);
    void ShowLanguageInUse();

    Weak<SettingUIControll> settingUIControll;
    Weak<SettingOtherPanel> settingOtherPanel;
    Weak<AccountSettingDataManager> accountSettingDataManager;
    Weak<LanguageDataSO> _languageDataSO;
    Weak<Text> _languageUsingTxt;  ///< Optional.
    Weak<Text> _dataVersionTxt;
    Weak<Text> _gameVersionTxt;
    Weak<ToggleEffectorPro> gameToggle;
    Weak<ToggleEffectorPro> otherToggle;
    Weak<CanvasGroup> gamePanel;
    Weak<CanvasGroup> otherPanel;
};

}  // namespace menu
