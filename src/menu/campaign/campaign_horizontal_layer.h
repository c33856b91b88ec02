#pragma once

#include "engine/gui/controls/button.h"
#include "menu/campaign/map/map_item.h"
#include "menu/campaign/map/star_chest.h"
#include "ui/layers/layer_base.h"

namespace menu {

struct SelectMapItemData;

/// The campaign: one map at a time, on which the player chooses the next race. What is chosen is kept in `UserData`, so
/// that the screen comes back to it after the race.
class CampaignHorizontalLayer : public LayerBase {
public:
    DESCRIBED(CampaignHorizontalLayer);

    void InitLayer();

private:
    void WhenCreated() override;
    void WhenQuit() override { ResetRaceDataOnQuit(); }

    // Which map, and which stage of it.
    void MapSelectedOnSectionFail();
    void MapSelectedOnSectionSuccess();
    /// Moves by a map, back or on, but no further than the player has come.
    void GetMapSelectedIndex(int nextState);
    int GetMapSelectedIndexOnPick(CampaignModeType modeType) const;
    /// How many maps the player can turn to.
    int CalculateTotalMapUnlock() const;
    CampaignModeType GetCampaignModePlay(int map) const;
    bool CheckMatchCanPlay(int stage) const;

    void LoadMapItemData(int nextState, bool isOnNextMap);
    void LoadMapItemByModeType(CampaignModeType modeType);
    void ShowMap(CampaignModeType mode, bool isOnNextMap, bool isPickMatch);
    void OnSelectMapByMapIndex(const SelectMapItemData& map);
    void TurnToPreviousMap() { Turn(-1); }
    void TurnToNextMap() { Turn(1); }
    void Turn(int nextState);

    void OnSelectMatch(Shared<MatchItemData> match, bool isShowAlreadyPlaygame);
    void ShowStartButton();
    void ShowAlreadyPlayGame();
    void OpenLobby();
    void ShowLockNotice();
    void ResetRaceDataOnQuit();

    Weak<Text> _mapNameText;
    Weak<Text> _tierRequireNameText;
    Weak<MapItem> _mapItem;
    Weak<ChestRewardCampaign> _starChest;
    Weak<Button> _previousMapButton;
    Weak<Button> _nextMapButton;
    Weak<Button> _startMapButton;
    Weak<Image> _startFace;
    Weak<Sprite> _lockSprite;
    Weak<Sprite> _unlockSprite;
    Weak<Text> _startButtonText;
    Weak<TargetUiTutorialTap> _startButtonTut;
    Weak<SceneObject> _popupNotifyCarTier;  ///< Lists the cars that suit the stage.
    Weak<SceneObject> _handTutParent;

    List<Shared<MapProcessData>> _campaignProcessDatas;
    Shared<MatchItemData> _currentMatchItemData;
    bool _isActiveClick = true;
    bool _isSatisfyCarTier = false;  ///< A stage has been open to the player, or a closed one has been explained.
    bool _isLoadingCampaign = true;  ///< Until the first map has been shown.
};

}  // namespace menu
