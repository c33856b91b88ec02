#include "race/hud/screen/popup_return_menu_multiplay_layer.h"

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(PopupReturnMenuMultiplayLayer, FIELD(_popup), FIELD(_content), FIELD(secondsToRead), METHOD(Hide));

void PopupReturnMenuMultiplayLayer::WhenCreated() {
    Broker().OnShowPopupReturnMenuMultiplay += Bind(this, &PopupReturnMenuMultiplayLayer::Show);
}

void PopupReturnMenuMultiplayLayer::Show(bool hasInternet) {
    Log::Warning("[PopupReturnMenuMultiplayLayer] Show Popup Return Menu Multiplay");
    const auto text = UITextContent::GetI2(hasInternet ? "ui_popup_fb_market_unstable" : "ui_popup_ingame_disconnect");
    const auto* const plain =
        hasInternet ? "Network connection unstable, please try again later!" : "No network connection found";
    _content->SetText(text.empty() ? plain : text);
    _popup->SetActive(true);
    Helper::Delay(this, secondsToRead, Bind(this, &PopupReturnMenuMultiplayLayer::Hide));
}

void PopupReturnMenuMultiplayLayer::Hide() {
    // The player may have closed it before the time is over.
    if (!_popup->IsActiveSelf()) return;
    _popup->SetActive(false);

    using enum OutGameLayer;
    MenuEntry::Current().SetLayerToShowOnExit(GameStatic::Race().IsFromRoom() ? PVPCustomLayer : PVPRankLayer);
    const auto car = Player::CurrentCar();
    Broker().OnReturnMainMenu.Raise(car && car->FinishedRace());
}

}  // namespace race
