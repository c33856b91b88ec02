/*
 * Shows the offline notice when the helper's event asks for it, and prints the online race's clock
 * and tick for developers. The notice keeps one callback, which Close runs.
 */
#include "race/hud/elements/connection_notices.h"

#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/popups/no_internet.h"

namespace race {

DESCRIBE(NoInternetInGamePopup, FIELD(_noInternetPopup), FIELD(_noInternetPopupText).Optional(), FIELD(OnOpen),
         METHOD(Close));
DESCRIBE(CarDebugger, FIELD(_text));

void NoInternetInGamePopup::CheckNoInternet(const std::string& message, const Action<>& onClose) {
    if (onClose) _onClose = onClose;
    _noInternetPopup->SetActive(true);
    if (_noInternetPopupText) _noInternetPopupText->SetText(message);
    OnOpen.Raise();
}

void NoInternetInGamePopup::Close() {
    _noInternetPopup->SetActive(false);
    // Emptied before it runs, so a second Close can't repeat it and a callback that reopens the
    // notice can leave a new one.
    std::exchange(_onClose, {})();
}

void NoInternetInGamePopup::WhenCreated() {
    NoInternetHelper::OnCheckNoInternet += Bind(this, &NoInternetInGamePopup::CheckNoInternet);
    _noInternetPopup->SetActive(false);
}

void CarDebugger::EachFrame() {
    const auto reading = Source()();
    _text->SetText(Format("{0:0.00}\n{1}", reading.LocalTime, reading.Tick));
}

}  // namespace race
