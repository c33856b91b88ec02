#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/item_popups/trade_cell.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Asks whether something is really to be sold or bought at its price. The caller's actions do the rest.
class PopupConfirmTransactionLayer : public LayerBase {
public:
    DESCRIBED(PopupConfirmTransactionLayer);

    void SetupData(PopupConfirmTransactionData layerData);

    void Confirm();
    void Cancel() { _data.CancelAction(); }
    void Close();

private:
    void SetNotifyTxt();
    void SetupItem();
    std::string GetPriceTxt() const;
    void PlaySoundButton() const;
    void TrackingConfirm() const;

    Weak<Text> title;
    Weak<Text> notifyTxt;
    Weak<Text> cancelTxt;
    Weak<Text> confirmTxt;
    Weak<CarOrAccessoryCellItem> _carOrAccessoryCellItem;
    Weak<Button> confirmButton;
    Weak<Button> cancelButton;
    Weak<AudioClip> purchaseSuccess;
    Weak<AudioClip> purchaseFail;
    Weak<AudioClip> sellConfirm;

    PopupConfirmTransactionData _data;
};

}  // namespace menu
