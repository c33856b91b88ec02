/*
 * Flies five icons to the counter of the chosen currency. The first one to land raises the events
 * that let the counters change, so the numbers move when the icons arrive.
 */
#include "menu/showroom/money/currency_effect.h"

#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "menu/showroom/money/currency.h"

namespace menu {

DESCRIBE_ENUM(ShowRoomCurrencyEffectControl::CurrencyType, Gold, ShowRoomMoney);
DESCRIBE(ShowRoomCurrencyEffectControl, FIELD(_itemRewardFly), FIELD(_iconSprite), FIELD(_spriteSheet),
         FIELD(_startEffectClip).Optional(), FIELD(_finisedEffectClip).Optional(), FIELD(_currencyType),
         METHOD(TriggerEffect));

void ShowRoomCurrencyEffectControl::TriggerEffect() {
    constexpr int icons = 5;
    const auto currency = _currencyType == CurrencyType::Gold ? CurrencyId::Gold : CurrencyId::ShowroomMoney;
    const auto destination = RewardEffect::GetDestination(RewardType::Currency, static_cast<int>(currency));
    if (!destination) return Log::Error("Destination effect null, effect trong show room không chạy!");

    auto flight = FlightTo(destination, _startEffectClip, _finisedEffectClip);
    flight.ItemImg = _iconSprite;
    flight.Quantity = icons;
    flight.spriteSheetItem = _spriteSheet;
    // Captures only the currency, so the callback does not need this component to be alive.
    flight.OnFistItemComplete = [currency] {
        EventManager::OnChangeTextOf(currency).Raise();
        // Starts the money count that ShowRoom_Currency holds back when isPlayAnim is set. Gold
        // needs no such signal, as its count there starts with the change.
        if (currency == CurrencyId::ShowroomMoney) ShowRoomEventManager::UpdateCurrencyText.Raise();
    };
    _itemRewardFly->Apply(flight, true);
}

}  // namespace menu
