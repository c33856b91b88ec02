#include "menu/shared/rewards/fly/reward_effect.h"

#include "common/pools/pool.h"
#include "data/config/game_flags.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/hidden.h"
#include "engine/scene/scene.h"
#include "engine/tasks/wait.h"
#include "menu/shared/bars/bar_references.h"
#include "menu/shared/bars/showroom_bar_references.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/rewards/fly/landing.h"
#include "services/sound/sound_manager.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(RewardEffect, FIELD(_effect), FIELD(_spriteSheetCoin), FIELD(_coinStartFlyClip), FIELD(_coinEndFlyClip),
         FIELD(_spriteSheetCash), FIELD(_cashStartFlyClip), FIELD(_cashEndFlyClip), FIELD(_spriteSheetSrm),
         FIELD(_srmStartFlyClip), FIELD(_srmEndFlyClip));

namespace {

constexpr int CurrencyIcons = 5;

struct Flights {
    int Count = 0;
};

void PlaySound(Weak<AudioClip> clip) {
    if (clip && SoundManager::Instance()) SoundManager::Instance()->PlayOneShotFx(clip);
}

}  // namespace

ItemFlyData FlightTo(Weak<DestinationItemFly> destination, Weak<AudioClip> startSound, Weak<AudioClip> arrivalSound) {
    return {.Destination = destination->Destination(),
            .sizeDeltaIconDesti = destination->SizeDelta(),
            .OnStartFly = Bind(destination,
                               [destination, startSound] {
                                   ++Global<Flights>().Count;
                                   destination->SetHightLight();
                                   PlaySound(startSound);
                               }),
            .OnItemFlyComplete = Bind(destination,
                                      [destination, arrivalSound] {
                                          destination->PingPongIcon();
                                          PlaySound(arrivalSound);
                                      }),
            .OnAllItemFlyComplete = Bind(destination, [destination] {
                --Global<Flights>().Count;
                destination->DeHightLight();
            })};
}

Task<> RewardsLanded() {
    constexpr float LongestFlight = 3;
    if (!co_await WaitUntil([] { return Global<Flights>().Count <= 0; }).OrAfterReal(LongestFlight))
        Global<Flights>().Count = 0;  // Their screen has gone, and they with it.
    for (const auto& counter : Scenes::FindAll<DestinationItemFly>()) counter->SetFalseOverrideSorting();
}

Task<> RewardEffect::Play(RewardType rewardType, int id, int quantity, Weak<Transform> parent, Action<> callback) {
    GetTransform()->SetParent(parent, Keep::LocalPose);
    GetTransform()->SetLocalPosition({});
    GetTransform()->SetLocalScale(Vectors::One);
    // The screen may close, and so leave the view, before the icon has been loaded.
    GetTransform()->SetParent(GetObject()->Root(), Keep::WorldPose);

    const auto look = LookOf(rewardType, id);
    const auto icon = co_await AssetsManager::GetSpriteRewardIcon(rewardType, quantity, id);
    if (!IsAlive()) co_return;

    const auto destination = GetDestination(rewardType, id);
    if (!destination || IsHidden(*destination)) {
        if (!destination) Log::Warning("destination effect reward null, maybe is bug!!");
        look.RollCounter();
        Finish(callback);
        co_return;
    }
    auto flight = FlightTo(destination, look.StartSound, look.ArrivalSound);
    flight.ItemImg = icon;
    flight.Quantity = rewardType == RewardType::Currency ? CurrencyIcons : 1;
    flight.spriteSheetItem = look.Frames;
    flight.OnFistItemComplete = look.RollCounter;
    flight.OnAllItemFlyComplete = Bind(this, [this, lower = flight.OnAllItemFlyComplete, callback] {
        lower();
        Finish(callback);
    });
    _effect->Apply(flight, true);
}

void RewardEffect::Finish(const Action<>& callback) {
    Pool::ReturnToPool(this);
    callback();
}

RewardEffect::CurrencyLook RewardEffect::LookOf(RewardType rewardType, int id) const {
    if (rewardType != RewardType::Currency) return {};

    const auto currency = static_cast<CurrencyId>(id);
    const Action<> rollCounter = [currency] { EventManager::OnChangeTextOf(currency).Raise(); };
    switch (currency) {
        case CurrencyId::Gold: return {_spriteSheetCoin, _coinStartFlyClip, _coinEndFlyClip, rollCounter};
        case CurrencyId::Cash: return {_spriteSheetCash, _cashStartFlyClip, _cashEndFlyClip, rollCounter};
        case CurrencyId::ShowroomMoney: return {_spriteSheetSrm, _srmStartFlyClip, _srmEndFlyClip, rollCounter};
        default: return {};
    }
}

Weak<DestinationItemFly> RewardEffect::GetDestination(RewardType rewardType, int id) {
    const auto isCurrency = [=](CurrencyId currency) {
        return rewardType == RewardType::Currency && id == static_cast<int>(currency);
    };
    const bool isForGarage =
        rewardType == RewardType::Car || rewardType == RewardType::Accessory || rewardType == RewardType::Blueprint;

    if (ConfigData::Flags().IsInShowRoom) {
        const auto topBar = EventManager::GetTopBarShowRoomRef.CallIfSet();
        const auto bottomBar = EventManager::GetBottomBarShowRoomRef.CallIfSet();
        if (topBar && isCurrency(CurrencyId::Gold)) return topBar->DestinationGold();
        if (topBar && isCurrency(CurrencyId::ShowroomMoney)) return topBar->DestinationSRMoney();
        if (bottomBar && isForGarage) return bottomBar->DestinationGarage();
        return nullptr;
    }
    const auto topBar = EventManager::GetTopBarUiReference.CallIfSet();
    const auto bottomBar = EventManager::GetBottomBarReferece.CallIfSet();
    if (topBar && isCurrency(CurrencyId::Gold)) return topBar->DestinationGold();
    if (topBar && isCurrency(CurrencyId::Cash)) return topBar->DestinationCash();
    if (bottomBar && rewardType == RewardType::Chest) return bottomBar->DestinationChest();
    if (bottomBar && isForGarage) return bottomBar->GaraDestination();
    return nullptr;
}

}  // namespace menu
