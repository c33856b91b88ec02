#pragma once

#include "data/rules/economy/currencies.h"
#include "engine/audio/audio_clip.h"
#include "menu/layer.h"

namespace menu {

/// What the player is asked to pay.
struct Bill {
    std::vector<data::Rules::Cost> Costs;
    /// Names the purchase in analytics when money is missing. "{0}" in it stands for the currency's number.
    String ShortfallId{};
    Weak<AudioClip> RefusedSound{};  ///< Plays when the money is missing.
};

/// Whether the player has the money. If not, the missing rest is offered.
bool CanPay(const Bill& bill);
/// Offers the missing rest, for when the server knows of less money than the device does.
void OfferRest(const Bill& bill);

}  // namespace menu
