#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/text/text.h"
#include "race/results/result_records.h"

namespace race {

class SeparateUIChild;

/// One reward on the results screen.
class ItemRewardEndgame : public Component {
public:
    DESCRIBED(ItemRewardEndgame);

    static std::string GetTextQuatity(RewardType type, int quantity);

    const RewardItemEndGameData& Data() const { return _data; }
    void SetData(const RewardItemEndGameData& data);
    /// Where the bonus tag goes once the reward has appeared, so that the list's window does not clip it.
    void SetSeparateBonusTag(Weak<Transform> parent) const;
    void PrepareAnimation() const;
    Tween PlayAnimation();
    /// Counts up to the quantity that the advert has made of it.
    void AddBonusQuantityText(float bonusConfficient);

private:
    void ShowQuantity(int quantity) { _quantityText->SetText(GetTextQuatity(_data.Type, quantity)); }

    Weak<SceneObject> _bonusTag;
    Weak<SceneObject> _haloObj;
    Weak<Image> _backGroundImg;
    Weak<Image> _iconImg;
    Weak<Text> _quantityText;
    float _scaleTextQuantity = 1.3f;
    float _durationScaleText = 0.25f;
    float _durationChangeText = 0.3f;
    float _durationScaleItem = 0.3f;
    Ease _easeScaleItem = Ease::Linear;
    Ease _easeScaleInText = Ease::Linear;
    Ease _easeScaleOutText = Ease::Linear;
    Weak<AudioSource> _audio;
    Weak<AudioClip> _whoshBonusSound;
    Weak<AudioClip> _countMoneySound;
    Weak<SeparateUIChild> _separateBonusTag;

    RewardItemEndGameData _data;
};

/// The row of rewards. The bonus for points above the last star appears with the achievements, the rest with the
/// standings.
class RewardEndGame : public Component {
public:
    DESCRIBED(RewardEndGame);

    /// Keeps that very list, and changes it with what it shows.
    void Init(List<RewardItemEndGameData> datas);
    bool HasValidItem() const { return !_items.IsEmpty(); }
    /// It stays hidden until `PlayAnimation`.
    void AddRewardItem(const RewardItemEndGameData& data);
    /// Multiplies the currencies.
    void AddBonusRewardUi(float bonusConfficent);

    // Each is empty when it has nothing to show.
    Tween ShowUpOnly() const;
    Tween ShowBonusReward();
    Tween PlayAnimation();

private:
    void AddWidget(const RewardItemEndGameData& data);

    Weak<ItemRewardEndgame> _itemRewardEndgamePrefab;
    Weak<RectTransform> _contentRect;
    Weak<CanvasGroup> _canvasGroup;
    Weak<RectTransform> _viewPortRect;
    float _durationFade = 0.3f;
    float _durationScrollContent = 0.15f;
    Weak<LineLayout> _horizontalLayout;
    Weak<FitToContent> _contentSizeFitter;

    List<RewardItemEndGameData> _datas;
    List<Weak<ItemRewardEndgame>> _items;  ///< Of the entries that have a quantity.
    Weak<ItemRewardEndgame> _bonusItem;
};

}  // namespace race
