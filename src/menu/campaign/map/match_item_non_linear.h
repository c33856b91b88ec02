#pragma once

#include "menu/campaign/map/match_item_base.h"
#include "menu/campaign/map/star_chest.h"

namespace menu {

/// The pictures of one difficulty.
struct DifficultyLook {
    DESCRIBED(DifficultyLook);

    Weak<Sprite> Difficulty{};
    Weak<Sprite> Chest{};
};

/// A difficulty of a map whose stages have been passed. Its wins lead to a battle chest.
class MatchItem_NonLinear : public MatchItem_Base {
public:
    DESCRIBED(MatchItem_NonLinear);

    void LoadMatchData(Shared<MatchItemData> match) override;

private:
    void WhenCreated() override;
    void OnToggleValueChange(bool isOn) override;
    std::string PowerText() const override;

    void LoadBattleChestInfo();
    /// What a win pays in cash, about.
    void LoadReward();
    void ExplainDifficulties();

    std::vector<Weak<DifficultItem>> _difficultItems;
    Weak<Image> _difficultImages;
    Weak<Image> _chestImage;
    std::vector<DifficultyLook> _looks;  ///< By difficulty.
    Weak<Image> _progressChestImage;
    Weak<Text> _remainingMatchesText;
    Weak<Text> rewardText;
};

}  // namespace menu
