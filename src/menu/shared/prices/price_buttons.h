#pragma once

#include <optional>

#include "data/records/enums/economy_enums.h"
#include "data/records/values/price.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/shared/prices/checkout.h"

namespace menu {

/// Something for sale, and how it is bought.
struct Offer {
    Shared<data::Price> Price{};  ///< Absent for what is not for sale.
    AdUnlockType AdKind{};
    int Id = 0;  ///< Within that kind.
    RewardedVideoType Placement{};
    String ShortfallId{};  ///< This and the next as in a `Bill`.
    Action<> Report{};
    Handler<Task<bool>(PriceType, Bill)>
        Buy{};  ///< Takes the bill to `CheckOut`, and says whether that came to anything.
};

/// The buttons that buy an item for cash, for gold, or for watching ads. The last one counts those that are left, and
/// rests when no more of them count today.
class PriceButtons : public Component {
public:
    DESCRIBED(PriceButtons);

    void Show(Offer offer);
    void Hide() { GetObject()->SetActive(false); }
    /// The last one.
    const Offer& Shown() const { return _offer; }
    /// Takes the player from the press to the bought item, or to what is missing.
    Task<> Pay(PriceType priceType);

    Event<PriceType> OnPress;

private:
    void PressCash() { OnPress.Raise(PriceType::Cash); }
    void PressGold() { OnPress.Raise(PriceType::Gold); }
    void PressAds() { OnPress.Raise(PriceType::Ads); }
    void EachFrame() override;
    void ShowAds(const data::Price& price);
    Task<> PlaySoundBuyEquip(bool isPaid);

    Weak<Button> cashButton;
    Weak<Button> goldButton;
    Weak<Button> adsButton;
    Weak<Text> cashTxt;
    Weak<Text> goldTxt;
    Weak<Text> adsTxt;
    Weak<SceneObject> adsIcon;
    Weak<AudioClip> soundCurrency;
    Weak<AudioClip> soundEquip;
    Weak<AudioClip> soundNotEnoughCurrency;
    Offer _offer;
    std::optional<DateTime> _restsUntil;  ///< When ads count again, while no more of them do.
};

}  // namespace menu
