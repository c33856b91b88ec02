/*
 * Flies the rewards of a race to their places and holds the gold and cash counters back until
 * then. As the layer starts, HoldCountersBack tells the counters which amounts are still to come.
 * An event later runs StartEffect, which locks the screen, launches one effect per reward and lets
 * the last landing finish the job. Both work from the rewards in MenuEntry, which StartEffect
 * clears when it is done.
 */
#include "menu/campaign/race_rewards/reward_end_game_layer.h"

#include <algorithm>

#include "common/pools/pool.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/rules/economy/rewards.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/reward_events.h"
#include "net/store/player.h"
#include "services/cache/menu_entry.h"
#include "services/events/player_events.h"
#include "ui/layers/full_screen_block.h"

namespace menu {
namespace {

// How long the screen stays locked after the last reward has landed and onComplete has run.
constexpr float SecondsToRollCounters = 0.35f;

void UnlockScreen() {
    if (const auto block = FullScreenBlock::Instance()) block->Unlock();
}

}  // namespace

DESCRIBE(RewardEndGameLayer, FIELD(_rewardEffect), FIELD(_contentCurrency), FIELD(_contentOther),
         FIELD(_waitStartEffect), FIELD(_ignoreReward));

void RewardEndGameLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnTriggerEndGameRewardEffect += Bind(this, &RewardEndGameLayer::StartEffect);
}

Task<> RewardEndGameLayer::HoldCountersBack() {
    if (MenuEntry::Current().Rewards.IsEmpty()) co_return;

    // The amounts go out as events, so this waits until a handler answers with the top bar. The
    // token ends the wait together with the layer.
    co_await WaitUntil([] { return !!EventManager::GetTopBarUiReference.CallIfSet(); }, DestructionToken());
    const auto player = DataManagerStatic::PlayerData();
    if (!player) co_return;
    if (const int gold = MenuEntry::Current().HeldBack(CurrencyId::Gold); gold > 0)
        EventManager::OnGoldChange.Raise(static_cast<float>(gold), player->Gold, true);
    if (const int cash = MenuEntry::Current().HeldBack(CurrencyId::Cash); cash > 0)
        EventManager::OnCashChange.Raise(static_cast<float>(cash), player->Cash, true);
}

Task<> RewardEndGameLayer::StartEffect(Action<> onComplete) {
    // Locked ahead of the delay, so that the player can't tap during it either. Whatever finishes
    // the effect has to unlock again.
    if (const auto block = FullScreenBlock::Instance()) block->Lock();
    co_await WaitSeconds(_waitStartEffect, DestructionToken());

    // Merging comes first, so the test for at least 1 sees the merged quantity.
    const auto rewards = Rules::MergeRewards(MenuEntry::Current().Rewards).Where([this](const auto& reward) {
        return reward->Quantity >= 1 && !std::ranges::count(_ignoreReward, reward->RewardType);
    });
    // If the race gave only types on the ignore list, no effect would land to finish the job, so
    // it is finished here.
    if (rewards.IsEmpty()) {
        MenuEntry::Current().Rewards.Clear();
        UnlockScreen();
        onComplete();
        co_return;
    }
    // The counter is a shared object, because each effect gets its own copy of this callback. With
    // three rewards it goes 3, 2, 1, 0, and only the third landing gets past the check.
    const auto land = Bind(this, [=, flying = New<int>(rewards.Count())] {
        if (--*flying > 0) return;
        // Cleared before the callback, which therefore finds no rewards waiting.
        MenuEntry::Current().Rewards.Clear();
        onComplete();
        Tweens::Delay(SecondsToRollCounters, &UnlockScreen);
    });
    for (const auto& reward : rewards) {
        const auto from = reward->RewardType == RewardType::Currency ? _contentCurrency : _contentOther;
        Pool::GetFromPool(_rewardEffect)->Play(reward, from, land);
    }
}

}  // namespace menu
