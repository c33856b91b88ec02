#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace ui {
class SettingSlideControl;
class SettingToggleLayout;
}  // namespace ui

namespace menu {

/// The buttons of the settings screen. Each control knows its own default; this one asks them to go back to it.
class SettingUIControll : public Component {
public:
    DESCRIBED(SettingUIControll);

    /// Locks the reset while there is nothing to reset. The graphics quality doesn't count.
    void SetInteractableDefaultButton();

private:
    void WhenStarted() override;

    void DefaultSetting();
    void HideSettingLayer();
    void FeedBackHandle();
    void ShowCanReset(bool canReset);

    Weak<Button> _defaultButton;
    Weak<Image> _defaultIcon;
    Weak<Sprite> _normalDefaultSprite;
    Weak<Sprite> _lockDefaultSprite;
    std::vector<Weak<SettingSlideControl>> settingSlideControls;
    Weak<SettingToggleLayout> settingToggle;  ///< That of the default layout.
};

/// The tab with the accounts and everything else that is no matter of the race.
class SettingOtherPanel : public Component {
public:
    DESCRIBED(SettingOtherPanel);

    /// Scrolls both lists back to their beginnings.
    void ResetPanel();

private:
    void WhenStarted() override { ResetPanel(); }
    void LogTrackingClickLanguageButton();

    Weak<ScrollView> settingScroll;
    Weak<ScrollView> accountScroll;
};

/// Opens the choice of languages.
class LanguageSettingPanel : public Component {
public:
    DESCRIBED(LanguageSettingPanel);

private:
    void OnShowLanguagePanel();
};

class SettingHowToPlayControl : public Component {
public:
    DESCRIBED(SettingHowToPlayControl);

private:
    void OnShowHowToPlay();
};

/// Names the design configuration in use, for support.
class SettingConfigInfo : public Component {
public:
    DESCRIBED(SettingConfigInfo);

private:
    void WhenStarted() override;

    Weak<Text> configInfoTxt;
};

}  // namespace menu
