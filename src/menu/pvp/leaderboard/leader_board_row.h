#pragma once

#include <array>

#include "data/records/rank/leaderboard.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "menu/shared/rewards/popup/reward_item_base.h"
#include "ui/dynamic_list/element.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// The two lists of the best.
enum class PVPLeaderBoardSection { Country, World };

/// A row of the list.
struct PvPLeaderBoard_ClientItemDataLoaderData {
    int RankNumber = 0;
    Shared<PVPLeaderBoardData> LeaderBoardData;
    PVPLeaderBoardSection Section = PVPLeaderBoardSection::Country;
};

/// One of the best: the place, the racer, the rank, and what the place will earn when the season ends. A tap offers
/// what can be done about another player.
class PvPLeaderBoard_ClientItem : public Component {
public:
    DESCRIBED(PvPLeaderBoard_ClientItem);

    void SetupData(const PvPLeaderBoard_ClientItemDataLoaderData& row);

private:
    void SetupReward(const PvPLeaderBoard_ClientItemDataLoaderData& row);
    Task<> ShowPopupListButton();

    Weak<Image> backGroundImg;
    Weak<Sprite> backGroundOtherSprite;
    Weak<Sprite> backGroundSelfSprite;
    Weak<Text> rankNumberTxt;
    Weak<Image> rankNumberBGImg;
    Weak<Sprite> rankNumberTop1Sprite;
    Weak<Sprite> rankNumberTop2Sprite;
    Weak<Sprite> rankNumberTop3Sprite;
    Weak<Sprite> rankNumberTopOtherSprite;
    Weak<PlayerPortrait> portrait;
    Weak<RankIconSO> rankIconSO;
    Weak<Text> playerNameTxt;
    Weak<Image> rankIconImg;
    Weak<Text> rankTypeTxt;
    Weak<Text> rankPointTxt;
    Weak<RewardItemBase> rewardItemBase;

    Shared<PVPLeaderBoardData> _leaderBoardData;
};

class PvPLeaderBoard_ClientItemDataLoader : public Component, public IDataLoader {
public:
    DESCRIBED(PvPLeaderBoard_ClientItemDataLoader);

    void LoadData(const std::any& data) override;

private:
    Weak<PvPLeaderBoard_ClientItem> clientItem;
};

/// Whether the row is the player's own.
bool IsPlayer(const PVPLeaderBoardData& row);

}  // namespace menu
