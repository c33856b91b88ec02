#include "menu/shared/rewards/popup/popup_reward_item.h"

#include "data/records/enums/car_enums.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(RewardItemIgnoreEffect, FIELD(RewardType), FIELD(ItemId), FIELD(CheckId));
DESCRIBE(PopupRewardItem, FIELD(_ignoreEffect), FIELD(_appearClip), FIELD(_rareClip));

void PopupRewardItem::Appear(float delay) {
    constexpr float Seconds = 0.3f;
    const bool isRare = _rewardItem->Quality >= static_cast<int>(Quality::Epic);
    _appearance.Kill();
    GetTransform()->SetLocalScale({});
    _appearance = Tweens::Scale(GetTransform(), 1, Seconds)
                      .After(delay)
                      .With(Ease::OutBack, 2.5f)
                      .OnStart(Bind(this, [clip = isRare ? _rareClip : _appearClip] {
                          if (const auto sounds = SoundManager::Instance()) sounds->PlayOneShotFx(clip);
                      }));
}

void PopupRewardItem::OnClosePopupReward() const {
    if (!IsIgnoreEffect(*_rewardItem)) TriggerEffect();
}

bool PopupRewardItem::IsIgnoreEffect(const RewardItem& rewardItem) const {
    return std::ranges::any_of(_ignoreEffect, [&](const RewardItemIgnoreEffect& ignored) {
        return ignored.RewardType == rewardItem.RewardType && (!ignored.CheckId || ignored.ItemId == rewardItem.ItemId);
    });
}

}  // namespace menu
