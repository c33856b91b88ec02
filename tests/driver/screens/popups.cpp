/*
 * Pairs six popups with the functions that open them, so that a driver can call one up by its
 * LayerType. The sample values are written here, so nothing is read from the player's data.
 */
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/currency_shortfall.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_how_to_play.h"
#include "ui/popups/popup_ok_helper.h"

namespace driver {
namespace {

// SetupData runs in the callback because it needs the popup that OpenLayer hands over. With 4'800
// held and 6'000 wanted, 1'200 are missing.
void OpenNotEnoughCurrency() {
    OpenLayer<PopupNotEnoughCurrencyLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupNotEnoughCurrency),
        [](auto& popup) { popup.SetupData({.CurrentValue = 4'800, .RequiredValue = 6'000}); }, {});
}

void OpenMoreCurrency() {
    OpenLayer<PopupMoreCurrency>(ShowLayerData::NormalPopup(LayerType::PopupMoreCurrency),
                                 [](auto& popup) { popup.SetupData({.type = MoreCurrency::Cash, .price = 300'000}); },
                                 {});
}

const ScreenSet popups{
    {LayerType::PopupOkLayer, [] { PopupOkHelper::ShowPopupQuitGame({}); }},
    {LayerType::PopupNoInternetLayer, [] { ShowPopupNoInternet({}, {}); }},
    {LayerType::PopupFeedback, [] { ShowPopupFeedback("Upgraded", "Your car is now at level 5"); }},
    {LayerType::PopupHowToPlay, [] { ShowHowToPlayLayer(); }},
    {LayerType::PopupNotEnoughCurrency, OpenNotEnoughCurrency},
    {LayerType::PopupMoreCurrency, OpenMoreCurrency},
};

}  // namespace
}  // namespace driver
