#include "menu/shared/live_values/update_text.h"

#include <utility>

#include "common/text/ui_text_content.h"
#include "data/config/game_flags.h"
#include "data/config/progression_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/energy.h"
#include "data/rules/economy/currencies.h"
#include "engine/animation/tweens.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/live_values/energy_recovery.h"
#include "net/store/economy/energy.h"
#include "net/store/player.h"
#include "services/cache/menu_entry.h"
#include "services/events/player_events.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr float CountSeconds = 1;
constexpr float IconSeconds = 2;  ///< Flying icons have landed by then.

/// Null for showroom money, whose counter nothing sets at once.
const Multicast<float>* SetTextOf(CurrencyId currency) {
    return currency == CurrencyId::Gold   ? &EventManager::SetGoldText
           : currency == CurrencyId::Cash ? &EventManager::SetCashText
                                          : nullptr;
}

/// What the player has, without what is still to fly in from the last race.
std::int64_t AmountInView(CurrencyId currency) {
    const auto player = DataManagerStatic::PlayerData();
    return player ? Rules::FindCurrency(currency)->BalanceOf(*player) - MenuEntry::Current().HeldBack(currency) : 0;
}

/// What tells the player of a reward sends its icons later, as does the menu after a race.
bool HasIconsToCome(CurrencyId currency) {
    const auto layers = LayerManager::Instance();
    const auto isShown = [&](LayerType type) {
        const auto layer = layers ? layers->GetLayer(type) : nullptr;
        return layer && layer->IsActive();
    };
    return MenuEntry::Current().HeldBack(currency) > 0 || isShown(LayerType::PopupRewardLayer) ||
           isShown(LayerType::PopupRewardTutorialLayer);
}

}  // namespace

DESCRIBE(UpdateTextCurrency, FIELD(_currency));
DESCRIBE(UpdateTextEnergy);
DESCRIBE(UpdateLevelBar, FIELD(bar), FIELD(levelTextObj), FIELD(percentTextObj).Optional());

void UpdateTextCurrency::WhenEnabled() {
    EventManager::OnChangeOf(_currency) += Bind(this, &UpdateTextCurrency::OnChange);
    EventManager::OnChangeTextOf(_currency) += Bind(this, &UpdateTextCurrency::DoSetValue);
    if (const auto* const slot = SetTextOf(_currency)) *slot += Bind(this, &UpdateTextCurrency::SetText);
    Terms::OnLanguageChanged() += Bind(this, &UpdateTextCurrency::ShowAgain);
    Show(AmountInView(_currency));
}

void UpdateTextCurrency::WhenDisabled() {
    EventManager::OnChangeOf(_currency) -= Bind(this, &UpdateTextCurrency::OnChange);
    EventManager::OnChangeTextOf(_currency) -= Bind(this, &UpdateTextCurrency::DoSetValue);
    if (const auto* const slot = SetTextOf(_currency)) *slot -= Bind(this, &UpdateTextCurrency::SetText);
    Terms::OnLanguageChanged() -= Bind(this, &UpdateTextCurrency::ShowAgain);
}

void UpdateTextCurrency::OnChange(int change, std::int64_t total, bool isWaitItemFly) {
    _extraValue = change;
    _newValue = total;
    if (_currency == CurrencyId::ShowroomMoney && !ConfigData::Flags().IsInShowRoom) {
        Show(total);
    } else if (isWaitItemFly) {
        _lateCount.Stop();
        _lateCount = StartRoutine(CountWithoutIcons());
    } else {
        DoSetValue();
    }
}

Routine UpdateTextCurrency::CountWithoutIcons() {
    for (float waited = 0; waited < IconSeconds; waited += Time::UnscaledDelta()) {
        co_await NextFrame();
        if (HasIconsToCome(_currency)) waited = 0;
    }
    DoSetValue();
}

void UpdateTextCurrency::SetText(float amount) {
    Show(static_cast<std::int64_t>(amount));
}

void UpdateTextCurrency::DoSetValue() {
    const int change = std::exchange(_extraValue, 0);
    if (change == 0) return;  // It has been counted.

    _tween.Kill();
    const auto from = _newValue - change;
    _tween = Tweens::Count(from, _newValue, CountSeconds, Bind(this, &UpdateTextCurrency::Show))
                 .OnComplete(Bind(this, [this, from, to = _newValue] { OnDoTextChanged.Raise(from, to); }));
}

void UpdateTextCurrency::Show(std::int64_t amount) {
    _shown = amount;
    ShowAgain();
}

void UpdateTextCurrency::ShowAgain() {
    const auto text = Find<Text>();
    const auto amount = ToText(_shown, "N0");
    OnTextChange.Raise(text->GetText(), amount);
    text->SetText(amount);
}

void UpdateTextEnergy::EachFrame() {
    EnergyRecovery::Update();
    const auto energy = DataManagerStatic::EnergyData();
    const auto now = energy ? std::pair(energy->Amount, energy->MaxEnergy) : std::pair(0, 0);
    if (_shown == now) return;

    _shown = now;
    Find<Text>()->SetText(fmt::format("{}/{}", now.first, now.second));
}

void UpdateLevelBar::WhenEnabled() {
    EventManager::OnExpChange += Bind(this, &UpdateLevelBar::Redraw);
    EventManager::OnUpLevelComplete += Bind(this, &UpdateLevelBar::Redraw);
    Redraw();
}

void UpdateLevelBar::WhenDisabled() {
    EventManager::OnExpChange -= Bind(this, &UpdateLevelBar::Redraw);
    EventManager::OnUpLevelComplete -= Bind(this, &UpdateLevelBar::Redraw);
}

void UpdateLevelBar::Redraw() {
    const int level = DataManagerStatic::CurrentLevel();
    const int needed = ConfigData::GetLevelUpExpOfLevel(level);
    const float share = needed > 0 ? static_cast<float>(DataManagerStatic::CurrentExp()) / needed : 1;
    levelTextObj->SetText(std::to_string(level));
    bar->SetFillAmount(share);
    if (percentTextObj) percentTextObj->SetText(ToText(share, "P0"));
}

}  // namespace menu
