#include "tools/panel/device_account_tool.h"

#include <algorithm>

#include "data/config/game_flags.h"
#include "data/records/player/player_data.h"
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/platform/input.h"
#include "engine/scene/instantiate.h"
#include "menu/shared/events/screen_events.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "services/cache/back_key.h"
#include "services/race/game_mode_controller.h"
#include "services/root/content_packs.h"
#include "tools/panel/server_choice.h"
#include "ui/layers/layer_manager.h"

namespace tools {

DESCRIBE(DeviceAccountTool_NotiItem, FIELD(textContent), FIELD(timeToHide));
DESCRIBE(DeviceAccountTool, FIELD(toolPanel), FIELD(cashAndGoldText), FIELD(_notices), FIELD(_notiItemSource),
         METHOD(HidePanel), METHOD(StepAside), METHOD(UnlockAllMapPvp), METHOD(ShowCashGoldChange),
         METHOD(LoadTutorial));

namespace {

const ContentPackRegistration toolPack("tool_content");

constexpr int FingersToOpen = 5;

}  // namespace

void DeviceAccountTool_NotiItem::Show(const std::string& content) {
    textContent->SetText(content);
    timeHide = Time::UnscaledNow() + timeToHide;  // The panel also serves while the race stands still.
    GetObject()->SetActive(true);
    GetObject()->SetAsLastSibling();
}

void DeviceAccountTool_NotiItem::EachFrame() {
    if (Time::UnscaledNow() > timeHide) GetObject()->SetActive(false);
}

void DeviceAccountTool::WhenStarted() {
    RestoreServerChoice();
}

void DeviceAccountTool::EachFrame() {
    // Quick taps can end within a frame.
    const auto fingers = std::ranges::count(Input::Pointers(), false, &Pointer::Ended);
    if (fingers != FingersToOpen && !Input::KeyWentDown(Key::F12)) return;
    toolPanel->SetActive(true);
    BackKey::Hold(this);
}

void DeviceAccountTool::HidePanel() {
    if (_hasChangedAccount) return Application::Quit();
    StepAside();
}

void DeviceAccountTool::StepAside() {
    toolPanel->SetActive(false);
    BackKey::LetGo(this);
}

void DeviceAccountTool::ShowNotification(const std::string& content) {
    const auto free = std::ranges::find_if(_instanceNotiItems,
                                           [](const auto& item) { return !item->GetObject()->IsActiveInHierarchy(); });
    const auto item = free != _instanceNotiItems.end()
                          ? *free
                          : _instanceNotiItems.emplace_back(Instantiate(_notiItemSource, _notices));
    item->Show(content);
}

Task<> DeviceAccountTool::RunServerAction(Weak<Button> pressed, Handler<Task<ReturnCode>()> action) {
    if (Time::UnscaledNow() <= _nextAllowClickTime) co_return;
    _nextAllowClickTime = Time::UnscaledNow() + 1;

    pressed->SetInteractable(false);
    const auto code = co_await action();
    if (code == ReturnCode::OK) {
        _hasChangedAccount = true;
        ShowNotification("Done. Closing the panel ends the game, and the next start loads the change.");
    } else {
        pressed->SetInteractable(true);
        ShowNotification(fmt::format("The server has not done it: {}", EnumName(code)));
    }
}

void DeviceAccountTool::UnlockAllMapPvp() {
    constexpr int enoughForAll = 1000;
    DataManagerStatic::PlayerData()->TotalPvPRaceFinished = enoughForAll;
}

Task<> DeviceAccountTool::ShowCashGoldChange() {
    cashAndGoldText->SetActive(!cashAndGoldText->IsActiveSelf());
    if (!cashAndGoldText->IsActiveSelf()) co_return;
    if (const auto player = co_await DataManagerStatic::GetPlayerDataAsync())
        Log::Info("Cash: {} - Gold: {}", player->Cash, player->Gold);
}

void DeviceAccountTool::LoadTutorial() {
    StepAside();
    ConfigData::Flags().LoadTutorial = true;
    const auto menu = LayerManager::Instance();
    if (menu && menu->GetShowedLayerStack().IsEmpty()) return;  // The start-up under way goes there by itself.

    GameModeController::SetGameMode(GameMode::PvE);  // The home is online play's.
    EventManager::LoadTutorial.CallIfSet();
}

std::string GetFullPath(Weak<SceneObject> object) {
    std::string path;
    for (auto each = object; each; each = each->Parent()) path = "/" + each->Name() + path;
    return path;
}

}  // namespace tools
