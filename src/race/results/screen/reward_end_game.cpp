#include "race/results/screen/reward_end_game.h"

#include "common/components/hierarchy.h"
#include "data/config/race_reward_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/text/format.h"
#include "race/hud/screen/transition_ui_element.h"

namespace race {

DESCRIBE(ItemRewardEndgame, FIELD(_bonusTag), FIELD(_haloObj), FIELD(_backGroundImg), FIELD(_iconImg),
         FIELD(_quantityText), FIELD(_scaleTextQuantity), FIELD(_durationScaleText), FIELD(_durationChangeText),
         FIELD(_durationScaleItem), FIELD(_easeScaleItem), FIELD(_easeScaleInText), FIELD(_easeScaleOutText),
         FIELD(_audio), FIELD(_whoshBonusSound), FIELD(_countMoneySound), FIELD(_separateBonusTag));
DESCRIBE(RewardEndGame, FIELD(_itemRewardEndgamePrefab), FIELD(_contentRect), FIELD(_canvasGroup), FIELD(_viewPortRect),
         FIELD(_durationFade), FIELD(_durationScrollContent), FIELD(_horizontalLayout), FIELD(_contentSizeFitter));

namespace {

int QuantityAfterAdvert(int quantity, float coefficient) {
    return Math::RoundToInt(static_cast<float>(quantity) * coefficient);
}

}  // namespace

std::string ItemRewardEndgame::GetTextQuatity(RewardType type, int quantity) {
    return Format(type == RewardType::Currency || type == RewardType::Exp ? "{0:N0}" : "{0}", quantity);
}

void ItemRewardEndgame::SetData(const RewardItemEndGameData& data) {
    _data = data;
    _iconImg->SetSprite(data.Icon);
    ShowQuantity(data.Quantity);
    _bonusTag->SetActive(data.IsRewardBonusByExcessPoint);
    _haloObj->SetActive(data.Type == RewardType::Chest);
}

void ItemRewardEndgame::SetSeparateBonusTag(Weak<Transform> parent) const {
    _separateBonusTag->SetNewParent(parent);
}

void ItemRewardEndgame::PrepareAnimation() const {
    Helper::SetActive(_quantityText, false);
    _backGroundImg->GetTransform()->SetLocalScale(Vectors::Zero);
}

Tween ItemRewardEndgame::PlayAnimation() {
    return Tweens::Scale(_backGroundImg->GetTransform(), 1, _durationScaleItem)
        .With(_easeScaleItem)
        .OnStart(Bind(this,
                      [this] {
                          Helper::SetActive(_quantityText, true);
                          _audio->PlayOneShot(_whoshBonusSound);
                      }))
        .OnComplete(Bind(this, [this] {
            Helper::SetActive(_quantityText, true);  // A skip comes here without the start.
            _separateBonusTag->SetEnabled(true);
        }));
}

void ItemRewardEndgame::AddBonusQuantityText(float bonusConfficient) {
    const int before = _data.Quantity;
    _data.Quantity = QuantityAfterAdvert(before, bonusConfficient);
    Tweens::Sequence(this)
        .Append(
            Tweens::Scale(_quantityText->GetTransform(), _scaleTextQuantity, _durationScaleText).With(_easeScaleInText))
        .Call(Bind(this, [this] { _audio->PlayOneShot(_countMoneySound); }))
        .Append(Tweens::Count(before, _data.Quantity, _durationChangeText, Bind(this, &ItemRewardEndgame::ShowQuantity))
                    .With(Ease::Linear))
        .Append(Tweens::Scale(_quantityText->GetTransform(), 1, _durationScaleText).With(_easeScaleOutText));
}

void RewardEndGame::Init(List<RewardItemEndGameData> datas) {
    _datas = std::move(datas);
    if (_datas.IsNull()) Log::Error("reward ui data null!");
    for (const auto& data : _datas) AddWidget(data);
    if (_bonusItem) _bonusItem->GetObject()->SetAsFirstSibling();
    _canvasGroup->SetAlpha(0);
}

void RewardEndGame::AddRewardItem(const RewardItemEndGameData& data) {
    _datas.Add(data);
    AddWidget(data);
}

void RewardEndGame::AddBonusRewardUi(float bonusConfficent) {
    for (const auto& item : _items) {
        if (ConfigData::IsInfluencedByX2Ad(item->Data().Type)) item->AddBonusQuantityText(bonusConfficent);
    }
    for (auto& data : _datas.Edit()) {
        if (ConfigData::IsInfluencedByX2Ad(data.Type))
            data.Quantity = QuantityAfterAdvert(data.Quantity, bonusConfficent);
    }
}

Tween RewardEndGame::ShowUpOnly() const {
    return HasValidItem() ? Tweens::Fade(_canvasGroup, 1, _durationFade).With(Ease::Linear) : nullptr;
}

Tween RewardEndGame::ShowBonusReward() {
    if (!_bonusItem) return nullptr;
    for (const auto& item : _items) Helper::SetActive(item, item == _bonusItem);
    return Tweens::Sequence(this).Append(ShowUpOnly()).Append(_bonusItem->PlayAnimation());
}

Tween RewardEndGame::PlayAnimation() {
    if (!HasValidItem()) return nullptr;

    const auto sequence = Tweens::Sequence(this).Append(ShowUpOnly());
    float rowWidth = 0;
    for (const auto& item : _items) {
        sequence.Call(Bind(item, [item] { Helper::SetActive(item, true); }));
        rowWidth += _horizontalLayout->Spacing() + RectTransform::Of(item)->Width();
        if (const float hidden = rowWidth - _viewPortRect->Width(); hidden > 0) {
            sequence.Call(Bind(this, [this] { _contentSizeFitter->SetFits(AxisX, true); }))
                .Append(Tweens::Slide(_contentRect, Along::X, -hidden, _durationScrollContent).With(Ease::Linear));
        }
        if (item != _bonusItem) sequence.Append(item->PlayAnimation());
    }
    return sequence;
}

void RewardEndGame::AddWidget(const RewardItemEndGameData& data) {
    if (data.Quantity < 1) return;
    const auto item = Instantiate(_itemRewardEndgamePrefab, _contentRect);
    item->SetData(data);
    item->SetSeparateBonusTag(_viewPortRect);
    item->PrepareAnimation();
    _items.Add(item);
    if (data.IsRewardBonusByExcessPoint) _bonusItem = item;
}

}  // namespace race
