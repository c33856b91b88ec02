#pragma once

#include "engine/gui/controls/button.h"
#include "menu/campaign/map/map_item.h"
#include "menu/campaign/map/star_chest.h"
#include "ui/layers/layer_base.h"

namespace menu {

struct SelectMapItemData;

/// The campaign: one map at a time, on which the player chooses the next race. It shows `UserData::SelectedStage` and
/// keeps no choice of its own, so it comes back to the same stage after the race.
class CampaignHorizontalLayer : public LayerBase {
public:
    DESCRIBED(CampaignHorizontalLayer);

    void InitLayer();
    /// The stage to show when the menu has loaded.
    static CampaignStage StageToBeginWith();

private:
    void WhenCreated() override;

    /// The stage at which the page of a map opens.
    static CampaignStage StageToTurnTo(int map);
    /// The map to go on with when nothing is selected.
    static int MapSelectedOnSectionFail();
    /// The map to go on with after a race.
    static int MapSelectedOnSectionSuccess();
    /// From `map`, the nearest one that can be raced in a mode.
    int GetMapSelectedIndexOnPick(int map, CampaignModeType modeType) const;
    /// How many maps the player can turn to.
    static int CalculateTotalMapUnlock();
    static CampaignModeType GetCampaignModePlay(int map);
    bool CheckMatchCanPlay(const CampaignStage& stage) const;

    /// Selects a stage, and turns to its map.
    void ShowMap(const CampaignStage& stage);
    void LoadMapItemByModeType(CampaignModeType modeType);
    void OnSelectMapByMapIndex(const SelectMapItemData& map);
    void TurnToPreviousMap() { Turn(-1); }
    void TurnToNextMap() { Turn(1); }
    void Turn(int by);

    void OnSelectMatch(Shared<MatchItemData> match, bool isShowAlreadyPlaygame);
    /// On the start button and the landscape; the cells show it themselves.
    void ShowSelectedStage();
    void ShowAlreadyPlayGame();
    void OpenLobby();
    void ShowLockNotice();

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

    bool _isActiveClick = true;
    bool _isSatisfyCarTier = false;  ///< A stage has been open to the player, or a closed one has been explained.
    bool _isLoadingCampaign = true;  ///< The next time the map opens, it is filled anew.
};

}  // namespace menu
