// What the player is told of money, and what then happens to it.

#include <algorithm>
#include <cctype>
#include <deque>
#include <optional>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "data/records/player/player_data.h"
#include "data/rules/cars/finishes.h"
#include "data/rules/economy/currencies.h"
#include "data/rules/economy/market_fees.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/screen_reader.h"
#include "engine/gui/text/text.h"
#include "engine/platform/input.h"
#include "engine/text/format.h"
#include "menu/market/selling/listing_terms.h"
#include "menu/shared/prices/price_buttons.h"
#include "net/store/player.h"
#include "race/session/race_manager.h"
#include "services/events/player_events.h"
#include "tests/driver/truths/menu_standing.h"
#include "tests/driver/truths/reading.h"
#include "tests/support/allocation_counter.h"

namespace driver {
namespace {

using Rules::Cost;

bool IsDigit(char character) {
    return std::isdigit(static_cast<unsigned char>(character)) != 0;
}

/// Whether the amount stands in the text as a number of its own.
bool Says(std::string_view text, std::int64_t amount) {
    for (const auto& number : {std::to_string(amount), ToText(amount, "N0")}) {
        for (auto place = text.find(number); place != text.npos; place = text.find(number, place + 1)) {
            const auto end = place + number.size();
            const bool isWhole =
                (place == 0 || !IsDigit(text[place - 1])) && (end == text.size() || !IsDigit(text[end]));
            if (isWhole) return true;
        }
    }
    return false;
}

/// The money whose picture this is. Null for any other picture.
const Rules::Currency* CurrencyOf(const Image& image) {
    const auto sprite = image.GetSprite();
    if (!sprite) return nullptr;
    const auto found = std::ranges::find_if(Rules::Currencies, [&](const Rules::Currency& currency) {
        return currency.Icon == sprite->Name() || currency.Icon == fmt::format("icons[{}]", sprite->Name());
    });
    return found == Rules::Currencies.end() ? nullptr : &*found;
}

/// What stood on the screen at the last tap in the menu.
struct Tap {
    std::vector<CurrencyId> Currencies;  ///< Whose pictures are on what was tapped. None when that has no price.
    std::vector<std::string> Price;      ///< All that was tapped says.
    std::vector<std::string> Screen;
    bool IsConfirmation = false;  ///< Of a purchase or a sale.
    Shared<PlayerData> Player;    ///< Null while there has been none.
};

Tap ReadTapped(const Weak<SceneObject>& control) {
    Tap tap{.Screen = ScreenReader::VisibleTexts(),
            .IsConfirmation = static_cast<bool>(OnTop(LayerType::PopupConfirmTransactionLayer)),
            .Player = DataManagerStatic::PlayerData()};
    for (const auto& text : control->FindAllInChildren<Text>()) tap.Price.push_back(text->PlainText());
    if (std::ranges::none_of(tap.Price, [](const auto& text) { return std::ranges::any_of(text, IsDigit); }))
        return tap;
    for (const auto& image : control->FindAllInChildren<Image>()) {
        if (const auto* const currency = CurrencyOf(*image)) tap.Currencies.push_back(currency->Id);
    }
    return tap;
}

/// Compares what is paid with what was tapped.
class Till : public FrameSystem {
public:
    Till() : FrameSystem{FramePhase::Tweens} {
        for (const auto& currency : Rules::Currencies) {
            EventManager::OnChangeOf(currency.Id) +=
                [id = currency.Id](int amount, std::int64_t, bool) { Global<Till>().Settle({id, -amount}); };
        }
    }

    std::string TakeComplaint() { return std::exchange(_complaint, ""); }

private:
    /// A button does what it does when the finger leaves it, so it still has its price here.
    void Run(FramePhase) override {
        const bool isTouched = std::ranges::any_of(
            Input::Events(), [](const InputEvent& event) { return event.Kind == InputEvent::Type::PointerDown; });
        if (!isTouched) return;
        // With two fingers down there is no telling which of the two has paid.
        if (std::ranges::any_of(Input::Events(), [](const InputEvent& event) { return event.PointerId > 0; }))
            _unclearUntil = Time::PreciseUnscaledNow() + LongestCallSeconds;
        const test::UncountedAllocations watching;
        const auto control = PointerRouter::Selected();
        if (!control) return;
        if (!_tap.Price.empty()) _earlier.emplace_back(Time::PreciseUnscaledNow(), std::move(_tap.Price));
        while (!_earlier.empty() && _earlier.front().first < Time::PreciseUnscaledNow() - LongestCallSeconds)
            _earlier.pop_front();
        _tap = race::RaceManager::Instance() ? Tap() : ReadTapped(control);
        _hasPaid = false;
    }

    /// A negative cost is a gain.
    void Settle(const Cost& cost) {
        const test::UncountedAllocations watching;
        // Another record has come from the server, with whatever has happened on other devices.
        const bool isKnown = _tap.Player && _tap.Player == DataManagerStatic::PlayerData();
        const bool isUnclear = Time::PreciseUnscaledNow() < _unclearUntil;
        if (!isKnown || isUnclear || race::RaceManager::Instance() || cost.Amount == 0) return;

        const bool hasPrice = !_tap.Currencies.empty();
        const bool isInCurrency = std::ranges::count(_tap.Currencies, cost.Currency) > 0;
        if (cost.Amount > 0) {
            _hasPaid = true;
        } else if (_hasPaid || !(isInCurrency || _tap.IsConfirmation)) {
            return;  // What comes out of a chest, say, is not known before.
        }
        const auto& texts = hasPrice ? _tap.Price : _tap.Screen;
        const auto amount = std::abs(cost.Amount);
        const bool isSaid = std::ranges::any_of(texts, [&](const auto& text) { return Says(text, amount); });
        if (isSaid && (!hasPrice || isInCurrency)) return;
        // The player has tapped on while the call was under way.
        const bool wasSaid = std::ranges::any_of(_earlier, [&](const auto& tap) {
            return std::ranges::any_of(tap.second, [&](const auto& text) { return Says(text, amount); });
        });
        if (wasSaid) return;
        _complaint = fmt::format("{} {} are {} for '{}'", amount, EnumName(cost.Currency),
                                 cost.Amount > 0 ? "paid" : "given", fmt::join(texts, " | "));
    }

    static constexpr double LongestCallSeconds = 30;

    Tap _tap;
    std::deque<std::pair<double, std::vector<std::string>>> _earlier;  ///< What was tapped before, and when.
    double _unclearUntil = 0;
    std::string _complaint;
    bool _hasPaid = false;  ///< Since the tap.
};

std::string Payment() {
    return Global<Till>().TakeComplaint();
}

// What can be bought only once.

const List<int>* BelongingsOf(const PlayerData& player, AdUnlockType kind) {
    switch (kind) {
        case AdUnlockType::Avatar: return &player.OwnedAvatar;
        case AdUnlockType::Frame: return &player.OwnedBorder;
        case AdUnlockType::Emote: return &player.OwnedEmoteIDs;
        case AdUnlockType::CarPack:
        case AdUnlockType::CarPack2: return &player.CarPackOwned;
        case AdUnlockType::AccessoryGuide: return &player.AccessoryGuideOwned;
        default: break;
    }
    for (const auto* const finish : {&Rules::BodyFinish, &Rules::RimFinish, &Rules::GlassFinish, &Rules::DecalFinish}) {
        if (finish->AdKind == kind) return &(player.*finish->Owned);
    }
    return nullptr;
}

std::string BoughtAlready() {
    const auto player = DataManagerStatic::PlayerData();
    if (!player) return "";
    for (const auto& buttons : AllOnTop<menu::PriceButtons>()) {
        const auto& offer = buttons->Shown();
        const auto* const owned = offer.Price ? BelongingsOf(*player, offer.AdKind) : nullptr;
        if (owned && owned->Contains(offer.Id) && IsShown(buttons->GetObject()))
            return fmt::format("{} {}", EnumName(offer.AdKind), offer.Id);
    }
    return "";
}

// The market.

/// In gold: the price that the player asks for.
std::optional<int> AskedPrice() {
    if (OnTop(LayerType::PopupListingOptions)) {
        const auto price = NumbersIn(Read(*OnTop(LayerType::PopupListingOptions), "TextPrice"));
        return price.empty() ? std::nullopt : std::optional(price[0]);
    }
    const auto screen = OnTop(LayerType::MarketSellItemLayer);
    const auto field = screen ? screen->FindDescendant("PriceField") : nullptr;
    const auto price = field ? NumbersIn(field->Find<InputField>()->GetText()) : std::vector<int>();
    return price.empty() ? std::nullopt : std::optional(price[0]);
}

std::string Earnings() {
    const auto price = AskedPrice();
    if (!price) return "";
    for (const auto& terms : AllOnTop<menu::ListingTerms>()) {
        const auto valueOf = [&](std::string_view term) { return Read(*terms->FindDescendant(term), "Value"); };
        const auto deposit = NumbersIn(valueOf("Deposit"));
        if (deposit.empty()) continue;
        for (const bool isHalfDay : {true, false}) {
            const auto fees = QuorUtils::GetMarketListingFinalResultUpdate(*price, isHalfDay);
            const auto rest = ToText(fees.ReceiveAmount - fees.DepositFee, "N0");
            if (deposit[0] == fees.DepositFee && valueOf("Receive") != rest)
                return fmt::format("{} for {}, and {} come", valueOf("Receive"), *price, rest);
        }
    }
    return "";
}

const TruthSet moneyTruths{
    {"What is paid or given is what was tapped.", Payment, 0},
    {"What the player has bought is not on offer.", BoughtAlready},
    {"The market pays what it promises.", Earnings, 0},
};

}  // namespace
}  // namespace driver
