#pragma once

#include <optional>
#include <type_traits>

#include "data/records/api/http_response.h"
#include "data/rules/economy/currencies.h"
#include "engine/audio/audio_clip.h"
#include "menu/layer.h"
#include "net/http/api_call.h"
#include "services/ads/ad_placements.h"
#include "ui/popups/response_cover.h"

namespace menu {

/// What the player gives for something, and what the checkout has to know of the screen that sells it.
struct Bill {
    std::vector<data::Rules::Cost> Costs{};
    /// Names the purchase in analytics when money is missing. "{0}" in it stands for the currency's number.
    String ShortfallId{};
    Weak<AudioClip> RefusedSound{};         ///< Plays when the money is missing.
    std::optional<RewardedVideoType> Ad{};  ///< Watched in place of paying. If nobody answers, the next try needs none.
    Action<> Report{};                      ///< Logs the attempt, even if the money turns out to be missing.
    Handler<void(ReturnCode)> Explain{};    ///< Tells the player of a refusal, if the screen has words of its own.
};

/// What `CheckOut` does before and after the server's answer.
Task<bool> PrepareToPay(Bill bill);
Task<bool> Conclude(Bill bill, Shared<data::ReplyStatus> reply);

/// Offers the missing rest, for when the server knows of less money than the device did.
Task<> OfferRest(Bill bill);

/// Sells something, from the press of its button to the server's answer. Once the player has the money, or has watched
/// the ad, `order` asks the server by an operation of the store, under the cover. The reply is that of a purchase; it
/// is absent when nothing came of it, and the player then knows why and has been offered what is missing.
template <class Order>
std::invoke_result_t<Order> CheckOut(Bill bill, Order order) {
    if (!co_await PrepareToPay(bill)) co_return nullptr;
    const auto reply = co_await ui::Covered(order());
    if (!co_await Conclude(bill, reply)) co_return nullptr;
    co_return reply;
}

}  // namespace menu
