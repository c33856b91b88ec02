#pragma once

#include "engine/audio/audio_clip.h"
#include "menu/shared/rewards/fly/item_reward_fly.h"

namespace menu {

/// Sends a handful of icons to the counter of their currency in the showroom's top bar.
class ShowRoomCurrencyEffectControl : public Component {
public:
    DESCRIBED(ShowRoomCurrencyEffectControl);

    enum class CurrencyType { Gold, ShowRoomMoney };

    void TriggerEffect();

private:
    Weak<ItemRewardFly> _itemRewardFly;
    Weak<Sprite> _iconSprite;
    std::vector<Weak<Sprite>> _spriteSheet;  ///< The frames of the icon, if it spins.
    Weak<AudioClip> _startEffectClip;
    Weak<AudioClip> _finisedEffectClip;  ///< At each landing.
    CurrencyType _currencyType = CurrencyType::Gold;
};
DESCRIBED_ENUM(ShowRoomCurrencyEffectControl::CurrencyType);

}  // namespace menu
