#pragma once

#include <optional>

#include "data/records/values/unlock_object.h"
#include "engine/animation/clip_player.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Lies on the button or tab of a feature that opens on the way: shows what will open it, and plays its opening once.
/// Any of its parts may be left out.
class LockTab : public Component {
public:
    DESCRIBED(LockTab);

    /// A member's name is also the key of the feature's rule in the design, and of the preference that says whether its
    /// opening has been shown on this device.
    enum class Tab { Shop, Workshop, Showroom, Chat, Garage, Chest, Market, MarketSell, DailyQuest, Collection, PvP };

    static Shared<UnlockObject> RuleOf(Tab tab);
    /// False until the account has been loaded.
    static bool IsUnlocked(Tab tab);
    /// What a button asks before it opens a feature. True, with a toast that says what is missing, while that is
    /// locked.
    static bool TellIfLocked(Tab tab);

    Tab Feature() const { return _tab; }
    /// Redraws it.
    void HandleState();
    /// Shows it as open, whatever the rule says.
    void Unlock();
    /// Plays the opening, unless it has been played or the feature is still locked.
    void PlayAnim();

    Event<> OnStartUnlocked;
    Event<> OnStartLocked;

private:
    void WhenCreated() override;
    void WhenEnabled() override { HandleState(); }
    void WhenDestroyed() override;

    void OnLevelChange();
    void PopUpFeedback();
    void WriteRequirement(const Shared<UnlockObject>& rule);

    Tab _tab = Tab::Shop;
    Weak<Toggle> _toggle;  ///< This and the button take taps only while the feature is open.
    Weak<Button> _button;
    Weak<Image> _grayIcon;
    Weak<SceneObject> _lock;
    Weak<SceneObject> _name;  ///< The caption of a locked feature.
    Weak<Text> _requirementTxt;
    Weak<ClipPlayer> _unlockAnim;  ///< Its object is seen while locked, and during the opening.
    bool _enablePopUp = false;
    Weak<Button> _popUpFeedbackBtn;    ///< Lies over a locked feature and says what opens it.
    bool _unlockAnimOnEnable = false;  ///< Plays the opening at once, not when the whole menu has loaded.
    std::string _progression_require_I2 = "ui_main_bottom_2";
    std::string _level_require_I2 = "ui_lv";
    std::string _popUpI2 = "ui_main_bottom_2";
    std::string _popUpLvI2 = "ui_main_bottom_2";

    bool _isUnlocked = false;
    bool _isAnimPlayed = false;
};
DESCRIBED_ENUM(LockTab::Tab);

namespace FlagHelper {

/// For a method that should not answer twice in a row: whether it ran less than half a second ago, or never. Either way
/// it has run now.
bool CheckFlag(const Component& mono, std::string_view method);

}  // namespace FlagHelper

}  // namespace menu
