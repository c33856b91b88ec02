#pragma once

#include <vector>

#include "data/records/enums/social_enums.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "menu/shared/players/racer_car_icon.h"
#include "menu/showroom/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// One player's showroom at a glance: its worth, the cars in it and the one that has earned the most. From another's,
/// the player can go there, and do what their friendship allows.
class ShowRoomProfileLayer : public LayerBase {
public:
    DESCRIBED(ShowRoomProfileLayer);

    /// What is to be done about a friendship in that state.
    struct FriendStateButton {
        DESCRIBED(FriendStateButton);

        data::FriendStatus FriendStatus{};
        Weak<engine::Button> Button;
    };

    /// Does nothing when either is missing.
    void SetupData(ShowRoomPanelLoadData showRoomData);

private:
    void WhenCreated() override;

    // The sections.
    void ShowHeader();
    Task<> ShowDescription();
    void ShowPoints();
    void ShowCarCounts();
    void ShowBestCar();

    Task<> SetActiveFriendButtons();
    void ActiveFriendButton(FriendStatus friendStatus);
    Task<> RequestAddFriend();
    Task<> CancelRequestAddFriend();
    Task<> AcceptRequestAddFriend();

    void GoToOtherShowRoom();
    void CloseLayer();
    /// Each way of holding the screen has a layer of its own, which takes the place of this one.
    void FollowScreen();

    Weak<PlayerPortrait> portrait;
    Weak<Text> LevelTxt;
    Weak<Text> PlayerNameTxt;
    Weak<Text> DescriptionTxt;
    Weak<Text> OpenDayTxt;

    Weak<Text> TotalCoinTxt;
    Weak<Text> CarPointTxt;
    Weak<Text> ShowroomPointTxt;
    Weak<Text> DecorationPointTxt;

    std::vector<Weak<Text>> CarCountTxts;  ///< By quality, from `Common`.

    Weak<SceneObject> Panel;  ///< The best car's.
    Weak<SceneObject> noCarYet;
    Weak<RacerCarIcon> carIcon;
    Weak<Text> CarNameTxt;
    Weak<Text> CarSubNameTxt;
    Weak<Text> TierTxt;
    Weak<Text> TypeTxt;
    Weak<Text> QualityTxt;
    Weak<Text> TotalEarnCoinTxt;
    Weak<Image> QualityColorImage;
    std::vector<Color> QualityColors;  ///< From `Common`.

    Weak<SceneObject> _friendButtons;
    std::vector<FriendStateButton> _friendStateButtons;
    Weak<SceneObject> _enterShowRoomButton;

    ShowRoomPanelLoadData _panelData;
};

}  // namespace menu
