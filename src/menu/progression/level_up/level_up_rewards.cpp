#include "menu/progression/level_up/level_up_rewards.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "engine/text/format.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(LevelUpRewardItem, FIELD(_quantity));

void LevelUpRewardItem::Init(Shared<RewardItem> rewardItem) {
    RewardItemBase::Init(rewardItem);
    _quantity->SetText(QuantityString());
}

/// A single thing needs no number, unless it is a chest.
std::string LevelUpRewardItem::QuantityString() const {
    const int quantity = _rewardItem->Quantity;
    const bool isChest = _rewardItem->RewardType == RewardType::Chest;
    if (quantity == 1 && !isChest) return "";
    return isChest || _rewardItem->RewardType == RewardType::Currency ? ToText(quantity, "N0")
                                                                      : fmt::format("x{}", quantity);
}

bool LevelUpRewardItem::IsCash() const {
    return _rewardItem->RewardType == RewardType::Currency && _rewardItem->ItemId == static_cast<int>(CurrencyId::Cash);
}

void LevelUpRewardItem::DoTextCurrency(int newValue, float duration) {
    Tweens::Count(_rewardItem->Quantity, newValue, duration,
                  Bind(this,
                       [this](std::int64_t value) {
                           _quantity->SetText(UITextContent::GetCurrencyFormat(static_cast<int>(value)));
                       }))
        .With(Ease::Linear);
}

void LevelUpRewardItem::OnClosePopup() const {
    if (_rewardItem->RewardType != RewardType::Chest) TriggerEffect();
}

DESCRIBE(LevelUpRewardPanel, FIELD(parentItem), FIELD(_item), FIELD(_whooshAudioClip));

void LevelUpRewardPanel::WhenCreated() {
    _cells = {_item, parentItem};
}

void LevelUpRewardPanel::Initialization(const List<Shared<RewardItem>>& rewards) {
    _arrival.Kill();
    _cells.BeginSetup();
    for (const auto& reward : rewards) {
        const auto cell = _cells.Get();
        cell->Init(reward);
        cell->GetTransform()->SetLocalScale({});
    }
    _cells.EndSetup();
    FitAboveButtons();
}

/// Many levels at once can bring more rows than there is room for.
void LevelUpRewardPanel::FitAboveButtons() {
    const auto grid = RectTransform::Of(parentItem);
    Layout::RebuildNow(grid);
    float needed = grid->Height();
    for (const auto& cell : _cells.Data()) {
        const auto rect = RectTransform::Of(cell);
        needed = std::max(needed, rect->Height() / 2 - rect->AnchoredPosition().y);
    }
    grid->SetLocalScale(Vector3(grid->Height() / needed));
}

void LevelUpRewardPanel::StartAnimation(float duration, float delay, Action<> onComplete) {
    _arrival.Kill();
    _arrival = Tweens::Sequence(this);
    float at = 0;
    for (const auto& cell : _cells.Data()) {
        _arrival.Insert(at, Tweens::Scale(cell->GetTransform(), 1, duration).With(Ease::OutBack));
        _arrival.CallAt(at, [clip = _whooshAudioClip] { SoundManager::Instance()->PlayOneShotFx(clip); });
        at += delay;
    }
    _arrival.Call(std::move(onComplete));
}

void LevelUpRewardPanel::StopAnimation() {
    _arrival.Kill();
    for (const auto& cell : _cells.Data()) cell->GetTransform()->SetLocalScale(Vectors::One);
}

void LevelUpRewardPanel::CountCash(int newValue, float duration) {
    for (const auto& cell : _cells.Data()) {
        if (cell->IsCash()) cell->DoTextCurrency(newValue, duration);
    }
}

void LevelUpRewardPanel::FlyToCounters() {
    _cells.Invoke([](Weak<LevelUpRewardItem> cell) { cell->OnClosePopup(); });
}

}  // namespace menu
