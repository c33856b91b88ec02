/*
 * Compares the client's cash and gold with the server's and shows a popup when they differ.
 * `EachFrame` starts a check once the amounts differ from those last noted, provided that no other
 * check is running. `Compare` asks the server, counts down and asks again, so a difference that
 * was only passing ends as a false alarm.
 */
#include "tools/balance/check_cash_gold_run_time.h"

#include <fmt/core.h>

#include "common/events/static_event_broker.h"
#include "data/config/config_store.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "engine/tasks/wait.h"
#include "net/store/account/account.h"
#include "net/store/menu_slots.h"
#include "net/store/player.h"

namespace tools {

DESCRIBE(CheckCashGoldRunTime, FIELD(checkPopup), FIELD(content), FIELD(_switch), METHOD(Watch));

namespace {

// Empty when both amounts agree, which `Compare` uses as its test. The client's amounts are read
// at each call, so the second comparison sees any change made during the countdown. The client's
// player data must exist.
std::string DifferencesFrom(const PlayerData& server) {
    const auto& client = *DataManagerStatic::PlayerData();
    std::string report;
    if (client.Cash != server.Cash) {
        report += fmt::format(
            "Cash không giống server! Client : <color=#00FF00>{}</color> / Server: <color=#00FF00>{}</color> \n",
            client.Cash, server.Cash);
    }
    if (client.Gold != server.Gold) {
        report += fmt::format(
            "Gold không giống server! Client : <color=#FF0000>{}</color> / Server: <color=#FF0000>{}</color> \n",
            client.Gold, server.Gold);
    }
    return report;
}

}  // namespace

void CheckCashGoldRunTime::SetActive(bool isActive) {
    if (const auto check = Instance()) check->_isActive = isActive;
}

void CheckCashGoldRunTime::WhenCreated() {
    MonoSingleton::WhenCreated();
    // A duplicate must not subscribe or take over the slot.
    if (!IsInstance()) return;
    Broker().OnCompleteLoadingMainMenu += Bind(this, [this] { _isActive = true; });
    net::MenuSlots::SetCashGoldCheckActive.Set(Bind(this, [](bool isActive) { SetActive(isActive); }));
}

void CheckCashGoldRunTime::WhenStarted() {
    _isWatching = Preferences::GetInt(PreferenceKey, 1) != 0;
    // Shows the stored choice without raising the toggle's change event.
    _switch->SetIsOnWithoutNotify(_isWatching);
}

void CheckCashGoldRunTime::Watch(bool isOn) {
    _isWatching = isOn;
    Config::SetInt(PreferenceKey, isOn ? 1 : 0);
}

void CheckCashGoldRunTime::EachFrame() {
    if (_isWatching && _isActive && !_isChecking && !ConfigData::NoInternet()) OnCashGoldChange();
}

Task<> CheckCashGoldRunTime::OnCashGoldChange() {
    const auto player = DataManagerStatic::PlayerData();
    if (!player || (player->Cash == _cash && player->Gold == _gold)) co_return;
    // Noted before the server answers, so the same amounts start only one check. A change during a
    // check is picked up after it.
    _cash = player->Cash;
    _gold = player->Gold;

    _isChecking = true;
    const bool hasCompared = co_await Compare();
    // The component may have been destroyed during the wait, so its fields are left alone.
    if (!IsAlive()) co_return;
    _isChecking = false;
    // The second request can fail while the countdown is still on show.
    if (!hasCompared) checkPopup->SetActive(false);
}

Task<bool> CheckCashGoldRunTime::Compare() {
    auto server = co_await DataManagerStatic::GetPlayerDataAsync();
    if (!server || !IsAlive()) co_return false;
    if (DifferencesFrom(*server).empty()) co_return true;

    checkPopup->SetActive(true);
    co_await CountDown("CÓ LẼ SẼ CÓ VẤN ĐỀ TIỀN Ở ĐÂY ?", "Đang kiểm tra lại <color=#00FF00>", 5);
    server = co_await DataManagerStatic::GetPlayerDataAsync();
    if (!server || !IsAlive()) co_return false;

    const auto report = DifferencesFrom(*server);
    if (!report.empty()) {
        content->SetText(report +
                         "<color=#FF0000>TẮT GAME ĐỂ CẬP NHẬT LẠI TIỀN !!!</color>"
                         "\n<color=yellow>Note: Chỉ mang tính chất tham khảo tạm thời, tắt game bật lại để xác "
                         "định</color>");
        // The popup stays open with the report.
        co_return true;
    }
    co_await CountDown("ĐÂY LÀ BÁO ĐỘNG GIẢ !!!", "Sẽ tự động tắt sau <color=#FFFF00>", 3);
    checkPopup->SetActive(false);
    co_return true;
}

// `line` is only a view, so its characters must outlive the coroutine, as literals do. It leaves a
// colour tag open, which the format closes.
Task<> CheckCashGoldRunTime::CountDown(std::string text, std::string_view line, int seconds) {
    content->SetText(text);
    // For 3 seconds, the text stands alone for the first one, then 3, 2 and 1 follow a second
    // apart. The task ends as soon as 1 is written.
    for (int left = seconds; left > 0; --left) {
        co_await WaitSeconds(1, DestructionToken());
        content->SetText(fmt::format("{}\n {}{}</color>", text, line, left));
    }
}

}  // namespace tools
