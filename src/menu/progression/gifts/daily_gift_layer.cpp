#include "menu/progression/gifts/daily_gift_layer.h"

#include "data/rules/player/daily_gifts.h"
#include "engine/core/describe.h"
#include "menu/progression/open.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(DailyGiftLayer, FIELD(_dailyGiftButtons), METHOD(InitButton), METHOD(OnHideDailyGift));

std::vector<DailyGiftDay> DailyGiftLayer::WeekOf(const PlayerData& player, const GetDailyGiftResponseData& state) {
    constexpr int DaysAWeek = 7;
    const bool isWeekDone = state.Claimed && state.RewardDay > 0 && state.RewardDay % DaysAWeek == 0;
    const int firstDay = (state.RewardDay / DaysAWeek - (isWeekDone ? 1 : 0)) * DaysAWeek + 1;
    const int next = state.RewardDay + 1;

    std::vector<DailyGiftDay> week;
    for (int day = firstDay; day < firstDay + DaysAWeek; ++day) {
        const auto given = day < next ? state.Given.GetOrDefault(day) : nullptr;
        week.push_back({.Number = day,
                        .Rewards = given ? given->Rewards : Rules::DailyGiftOf(player, day),
                        .IsClaimed = day < next,
                        .IsAction = day == next && !state.Claimed,
                        .IsComingSoon = day == (state.Claimed ? next : next + 1)});
    }
    return week;
}

void DailyGiftLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) InitButton();
    });
}

void DailyGiftLayer::ShowLayer() {
    LayerBase::ShowLayer();
    InitButton();
}

void DailyGiftLayer::EachFrame() {
    if (IsActive() && _shownDay != DataManagerStatic::DayOfGift()) InitButton();
}

Task<> DailyGiftLayer::InitButton() {
    _shownDay = DataManagerStatic::DayOfGift();
    const auto loading = DataManagerStatic::GetDailyGiftData();
    if (!loading.IsDone()) {
        for (const auto& day : _dailyGiftButtons) day->LoadingUI();
        co_await loading;
        if (!IsAlive()) co_return;
    }
    const auto reply = loading.Result();
    const auto player = DataManagerStatic::PlayerData();
    if (!reply || !reply->data || !player) co_return;

    const auto week = WeekOf(*player, *reply->data);
    for (std::size_t index = 0; index < week.size(); ++index) _dailyGiftButtons.at(index)->SetData(week[index]);
}

void DailyGiftLayer::OnHideDailyGift() {
    FirebaseManager::FirebaseUITrackingLog("ui_dailygift", "popup_dailygift_close");
    CloseLayer(LayerType::DailyGiftLayer);
}

Task<> ShowDailyGiftLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::DailyGiftLayer), {}, std::move(onDone));
}

}  // namespace menu
