/*
 * Reckons what a showroom slot has earned so far and draws it as text, countdown and fill. Begin
 * takes over the slot's start time and state, Reckon sets the rates, and ChangeState switches the
 * state and redraws. ShowRoom_IncomeJobManager ticks the listed timers about once a second; a tick
 * reads the clock afresh instead of adding up, so late ticks do not shift the result. Coin and
 * gold timers differ in the two figures they supply to Reckon.
 */
#include "menu/showroom/income/income_timer.h"

#include <algorithm>
#include <cmath>

#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "data/rules/showroom/income.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/scratch.h"
#include "engine/text/format.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(ShowRoomIncome::IncomeUIData, FIELD(State), FIELD(ActiveObjects));
// The four optional references may be empty, which is why ShowState, ShowProgress and MoveFill
// test them first.
DESCRIBE(ShowRoomIncome, FIELD(currentIncomeText).Optional(), FIELD(incomePerHourText).Optional(),
         FIELD(progressFillTrans).Optional(), FIELD(progressTimerText).Optional(), FIELD(IncomeButtonDatas),
         FIELD(OnClaimable));
DESCRIBE(ShowRoomCoinIncome);
DESCRIBE(GoldIncome);
DESCRIBE(ShowRoom_IncomeJobManager);

void ShowRoomCoinIncome::Init(const Shared<ShowRoomData>& showRoom, const Shared<ShowRoomSlot>& slot,
                              Shared<CarData> car) {
    // Has to be set before Begin, which asks IncomePerHourAt for the rate of this car.
    _car = std::move(car);
    Begin(showRoom, *slot);
}

int ShowRoomCoinIncome::IncomePerHourAt(int /*showRoomLevel*/) const {
    return _car ? Rules::ShowRoomCoinPerHour(*_car) : 0;
}

int ShowRoomCoinIncome::PeriodRewardAt(const ShowRoomlevel& level) const {
    return Rules::ShowRoomCoinPerPeriod(IncomePerHour(), level);
}

int GoldIncome::IncomePerHourAt(int showRoomLevel) const {
    return ConfigData::ShowRoom_GoldByShowRoomLevel(showRoomLevel);
}

int GoldIncome::PeriodRewardAt(const ShowRoomlevel& level) const {
    return Rules::ShowRoomGoldPerPeriod(IncomePerHour(), level);
}

void ShowRoomIncome::Begin(const Shared<ShowRoomData>& showRoom, const ShowRoomSlot& slot) {
    _showRoom = showRoom;
    // Only the time is copied, into a slot of the timer's own, so ResetTimer can overwrite it
    // without changing the caller's slot.
    _period->StartActiveTime = slot.StartActiveTime;
    Reckon(Rules::ShowRoomLevelOfIncome(*showRoom, slot));

    // A slot still marked Actived whose time has run out shows as Claimable at once. MinutesLeft
    // needs _level, so Reckon comes first.
    const bool isOver = slot.State == ShowRoomSlotState::Actived && MinutesLeft() <= 0;
    ChangeState(isOver ? ShowRoomSlotState::Claimable : slot.State);
    if (_state == ShowRoomSlotState::Actived) MoveFill(0, Progress(), 1, Ease::OutExpo);
}

void ShowRoomIncome::Reckon(int showRoomLevel) {
    _level = ConfigData::GetShowRoomLevelConfig(showRoomLevel);
    // Set before the reward, since both PeriodRewardAt overrides read it through IncomePerHour().
    _incomePerHour = IncomePerHourAt(showRoomLevel);
    _periodReward = PeriodRewardAt(*_level);
}

double ShowRoomIncome::MinutesLeft() const {
    return _level ? Rules::ShowRoomMinutesLeft(*_period, *_level, RequestResponeHandler::UtcNow()) : 0;
}

float ShowRoomIncome::Progress() const {
    if (_state == ShowRoomSlotState::Claimable) return 1;
    // Also keeps a period of no length out of the division below.
    if (_state != ShowRoomSlotState::Actived || _level->MaxShowOffTime <= 0) return 0;
    // With 60 of 240 minutes left this gives 1 - 0.25 = 0.75, and CurrentIncome makes 750 of a
    // reward of 1000.
    return Math::Clamp01(1 - static_cast<float>(MinutesLeft()) / static_cast<float>(_level->MaxShowOffTime));
}

int ShowRoomIncome::CurrentIncome() const {
    return static_cast<int>(static_cast<float>(_periodReward) * Progress());
}

void ShowRoomIncome::ResetTimer() {
    _period->StartActiveTime = Rules::ToUnixMilliseconds(RequestResponeHandler::UtcNow());
    // The new period counts at the showroom's present level, whereas Begin lets the rules pick the
    // level for the slot.
    Reckon(_showRoom->Level);
    ChangeState(ShowRoomSlotState::Actived);
    MoveFill(1, 0, 1.5f, Ease::OutCubic);
}

void ShowRoomIncome::UpdateTimer() {
    if (_state != ShowRoomSlotState::Actived) return;
    if (MinutesLeft() <= 0) ChangeState(ShowRoomSlotState::Claimable);
    if (IsUIUpdate) ShowProgress();
}

void ShowRoomIncome::ChangeState(ShowRoomSlotState state) {
    _state = state;
    for (const auto& group : IncomeButtonDatas) {
        for (const auto& object : group.ActiveObjects) object->SetActive(group.State == state);
    }
    ShowState();
    ShowProgress();
    // Raised last, so listeners find state and display up to date. Begin passes here too, so
    // reloading a claimable slot raises it again.
    if (state == ShowRoomSlotState::Claimable) OnClaimable.Raise();
}

void ShowRoomIncome::ShowState() {
    if (!incomePerHourText) return;
    const auto hour = UITextContent::GetI2("ui_showroom_hour");
    switch (_state) {
        case ShowRoomSlotState::Locked: incomePerHourText->SetText(Format("00.00/{0}", hour)); break;
        case ShowRoomSlotState::Claimable: incomePerHourText->SetText(Format("{0:N0}", _periodReward)); break;
        default: incomePerHourText->SetText(Format("{0}/{1}", _incomePerHour, hour));
    }
}

void ShowRoomIncome::ShowProgress() {
    if (currentIncomeText) currentIncomeText->SetText(Format("{0:N0}", CurrentIncome()));
    if (progressTimerText) {
        // 61.5 minutes left make 3690 seconds, shown as 01:01:30; time past the end stays at
        // 00:00:00.
        const int seconds = std::max(static_cast<int>(std::floor(MinutesLeft() * 60)), 0);
        progressTimerText->SetText(Format("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60));
    }
    // Leaves the fill alone while a tween from MoveFill is moving it.
    if (progressFillTrans && !_progressTween) progressFillTrans->SetLocalScale({Progress(), 1, 1});
}

void ShowRoomIncome::MoveFill(float from, float to, float seconds, Ease ease) {
    if (!progressFillTrans) return;
    _progressTween.Kill();
    progressFillTrans->SetLocalScale({from, 1, 1});
    _progressTween = Tweens::Scale(progressFillTrans, Along::X, to, seconds).With(ease);
}

void ShowRoom_IncomeJobManager::Add(Weak<ShowRoomIncome> income) {
    Remove(income);
    _incomeItems.push_back(income);
}

void ShowRoom_IncomeJobManager::EachFrame() {
    _elapsedTime += Time::Delta();
    if (_elapsedTime < 1) return;

    _elapsedTime = 0;
    Scratch<Weak<ShowRoomIncome>> incomes;  // One that becomes claimable may change the list.
    incomes.assign(_incomeItems.begin(), _incomeItems.end());
    for (const auto& income : incomes) {
        // Passes over timers that have been destroyed, even by a listener earlier in this round.
        if (income) income->UpdateTimer();
    }
}

}  // namespace menu
