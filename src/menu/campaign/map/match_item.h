#pragma once

#include "menu/campaign/map/match_item_base.h"

namespace menu {

struct ModePlaySprite {
    DESCRIBED(ModePlaySprite);

    data::ModePlay ModePlay{};
    Weak<engine::Sprite> Sprite{};
};

/// A stage of the normal campaign, on the road.
class MatchItem : public MatchItem_Base {
public:
    DESCRIBED(MatchItem);

    void LoadMatchData(Shared<MatchItemData> match) override;

private:
    void WhenCreated() override;
    void OnToggleValueChange(bool isOn) override;
    void OnShowPopupReady() override;
    void LoadGlowData() override;

    void LoadMatchState();
    void ShowStars(int count);
    /// Shows a stage that has just been unlocked as open.
    void Unlock();
    void PlayUnlock();
    void OnPlayUnlockedSound();
    void OnSelectMatchByIndex(int matchIndexValue);
    void OnActiveNormalCampaign(bool isActiveNormalCampaign);

    std::vector<Weak<Text>> _mapIndexTexts;  ///< The first is part of the look while it is not chosen.
    Weak<SceneObject> _matchProgressContainer;
    std::vector<Weak<Image>> _matchProgressImages;
    Weak<Image> _shadowMatchItemImage;
    Weak<SceneObject> _modeTypeMark;  ///< Shows while the stage is the next one.
    Weak<Image> _modeTypeImage;
    Weak<Sprite> _noneModeTypeSprites;
    std::vector<ModePlaySprite> _modePlaySprites;
    Weak<Image> _claimedChestIcon;
    Weak<Image> _chestRewardIcon;
    std::vector<MatchStateSprite> _chestRewardClaimedSprites;
};

}  // namespace menu
