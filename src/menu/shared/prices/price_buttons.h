#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/values/price.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/ads/ad_placements.h"

namespace menu {

/// Something for sale, and how it is bought.
struct Offer {
    Shared<data::Price> Price{};  ///< Absent for what is not for sale.
    AdUnlockType AdKind{};
    int Id = 0;  ///< Within that kind.
    RewardedVideoType Placement{};
    String ShortfallId{};                   ///< Names the offer in analytics when the player lacks the money.
    Action<> Report{};                      ///< Logs the attempt, even if the player turns out to lack the money.
    Handler<Task<bool>(PriceType)> Send{};  ///< Asks the server by `CheckAccepted`.
};

/// The buttons that buy an item for cash, for gold, or for watching ads. The last one counts those that are left.
class PriceButtons : public Component {
public:
    DESCRIBED(PriceButtons);

    void Show(Offer offer);
    void Hide() { GetObject()->SetActive(false); }
    /// Takes the player from the press to the bought item, or to what is missing.
    Task<> Pay(PriceType priceType);

    Event<PriceType> OnPress;

private:
    void PressCash() { OnPress.Raise(PriceType::Cash); }
    void PressGold() { OnPress.Raise(PriceType::Gold); }
    void PressAds() { OnPress.Raise(PriceType::Ads); }
    Task<> PlaySoundBuyEquip();

    Weak<Button> cashButton;
    Weak<Button> goldButton;
    Weak<Button> adsButton;
    Weak<Text> cashTxt;
    Weak<Text> goldTxt;
    Weak<Text> adsTxt;
    Weak<AudioClip> soundCurrency;
    Weak<AudioClip> soundEquip;
    Weak<AudioClip> soundNotEnoughCurrency;
    Offer _offer;
};

}  // namespace menu
