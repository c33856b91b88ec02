#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/shared/players/player_portrait.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "ui/opening/panel_popup_animation.h"

namespace menu {

/// Whose showroom is in view, and what it is worth. A tap on the owner tells more.
class ShowRoom_TopBarUI : public Component {
public:
    DESCRIBED(ShowRoom_TopBarUI);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void ReloadProfileData();
    void SetShowRoomInfor();
    void SetShowRoomPoint(std::int64_t points);
    void SetPlayerInfor();
    /// The player's own total has changed.
    void ShowRoomPointUpdate(int newValue);
    Task<> HandleOpenShowRoomProfile();
    void ShowVisitHistoryInfor();

    Weak<Text> _playerName;
    Weak<Text> _playerLevel;
    Weak<Text> _expPercent;
    Weak<Image> _expFill;
    Weak<Text> _showRoomLevelTxt;
    Weak<Text> _showRoomPointTxt;
    Weak<PlayerPortrait> _portrait;
    Weak<Button> _profileButton;
    Weak<Button> _visitHistoryInforClick;
    Weak<PanelPopupAnimation> _visitHistoryInforPopup;
    float _tweenTime = 1.2f;  ///< Seconds in which the points count up or down.

    Shared<data::ShowRoomData> _showRoomData;
    Shared<data::PlayerData> _currentPlayerData;
    std::int64_t _shownPoints = 0;
    Tween _tween;
};

/// Shows what belongs to the player's own showroom, or to a visit.
class ShowRoom_HUDSetting : public Component {
public:
    DESCRIBED(ShowRoom_HUDSetting);

private:
    void WhenStarted() override;
    void SetupHUD();

    std::vector<Weak<SceneObject>> _mineSRHUD;
    Weak<SceneObject> _otherSRHUD;
};

}  // namespace menu
