#pragma once

#include <vector>

#include "data/records/enums/progression_enums.h"
#include "engine/animation/animator.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

namespace menu {

enum class ChestState { Lock, ReadyOpen, Opened };

/// The chest that a map gives for all of its stars.
class ChestRewardCampaign : public Component {
public:
    DESCRIBED(ChestRewardCampaign);

    void SetDataCurrentMap(int index);

private:
    void OnCheckClick();
    Task<> OnClaimRewardFullStar(int campaignID);
    void SetChestState(ChestState state);

    Weak<Text> StarValueTxt;
    Weak<Animator> ChestAnim;
    Weak<Image> chestImage;
    Weak<Sprite> closedSprite;
    Weak<Sprite> openedSprite;
    int mapIndex = 0;
    ChestState chestState = ChestState::Lock;
    bool _isClaiming = false;
};

/// Names a difficulty, in its colour once it is open.
class DifficultItem : public Component {
public:
    DESCRIBED(DifficultItem);

    static std::string GetDifficultyText(data::DifficultType difficulty);
    void OnLoadDifficultType(int difficultValue, MatchState matchState);

private:
    Weak<Text> _difficultName;
    std::vector<Color> _difficultColors;  ///< By difficulty.
};

}  // namespace menu
