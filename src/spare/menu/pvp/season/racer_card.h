#pragma once

#include <vector>

#include "data/records/rank/leaderboard.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"

namespace menu {

/// What the season's leaderboard shows of one car of a racer.
struct LeaderBoardItemData {
    bool operator==(const LeaderBoardItemData&) const = default;

    String AccountID{};
    int RankNumber = 0;  ///< The place, from 1; 0 for none.
    int RankScore = 0;
    bool IsPlayer = false;
    String Name{};
    int RankType = 0;
    int CarID = 0;
    int AvatarID = 0;
    int BorderID = 0;
    int RegionID = 0;
};

/// A racer's place, looks, car and points. The player's own card takes turns with the cars that they have in the list.
class PlayerRankInfo : public Component {
public:
    DESCRIBED(PlayerRankInfo);

    virtual void LoadData(const LeaderBoardItemData& data);
    void LoadPlayerRankData(const List<LeaderBoardItemData>& entries);
    void OnLoadNextCar();

private:
    Weak<Text> _rankNumberText;
    Weak<PlayerPortrait> _portrait;
    Weak<Text> _playerNameText;
    Weak<Text> _currentCarSelectText;
    Weak<Text> _playerRankValueText;
    Weak<Image> _carIcon;
    Weak<Image> _rankFrame;  ///< Of the first three places.
    std::vector<Weak<Sprite>> _listSpriteRankFrame;

    List<LeaderBoardItemData> leaderBoardItemDatas;
    int currentIndex = 0;
};

/// Asks what can be done about another player.
Task<> ShowLeaderBoardItemDetail(LeaderBoardItemData data);

}  // namespace menu
