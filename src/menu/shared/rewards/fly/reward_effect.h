#pragma once

#include "data/records/values/reward_item.h"
#include "engine/audio/audio_clip.h"
#include "engine/tasks/task.h"
#include "menu/shared/rewards/fly/item_reward_fly.h"
#include "ui/effects/destination_item_fly.h"

namespace menu {

/// A flight to a counter or button, which lights up for it and pulses at each arrival, with these sounds.
ItemFlyData FlightTo(Weak<DestinationItemFly> destination, Weak<AudioClip> startSound, Weak<AudioClip> arrivalSound);

/// Sends a reward's icon flying to the counter or the button that it belongs to. Take one from `Pool` and play it; it
/// goes back by itself.
class RewardEffect : public Component {
public:
    DESCRIBED(RewardEffect);

    /// Starts from the middle of `parent`. Also where nothing can fly, the reward's counter rolls and `callback` runs.
    Task<> Play(RewardType rewardType, int id, int quantity, Weak<Transform> parent, Action<> callback = {});
    Task<> Play(Shared<RewardItem> reward, Weak<Transform> parent, Action<> callback = {}) {
        return Play(reward->RewardType, reward->ItemId, reward->Quantity, parent, std::move(callback));
    }

    /// Absent where the bar is missing or has no place for it.
    static Weak<DestinationItemFly> GetDestination(RewardType rewardType, int id);

private:
    /// What sets a currency apart.
    struct CurrencyLook {
        std::vector<Weak<Sprite>> Frames;
        Weak<AudioClip> StartSound;
        Weak<AudioClip> ArrivalSound;
        Action<> RollCounter;
    };

    CurrencyLook LookOf(RewardType rewardType, int id) const;
    void Finish(const Action<>& callback);

    Weak<ItemRewardFly> _effect;
    std::vector<Weak<Sprite>> _spriteSheetCoin;
    Weak<AudioClip> _coinStartFlyClip;
    Weak<AudioClip> _coinEndFlyClip;
    std::vector<Weak<Sprite>> _spriteSheetCash;
    Weak<AudioClip> _cashStartFlyClip;
    Weak<AudioClip> _cashEndFlyClip;
    std::vector<Weak<Sprite>> _spriteSheetSrm;  ///< Showroom money.
    Weak<AudioClip> _srmStartFlyClip;
    Weak<AudioClip> _srmEndFlyClip;
};

}  // namespace menu
