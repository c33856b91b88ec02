// What the player is told of money, and what then happens to it.

#include <algorithm>
#include <cctype>
#include <deque>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "data/records/chests/battle_chest.h"
#include "data/records/market/market_messages.h"
#include "data/records/player/player_data.h"
#include "data/rules/cars/finishes.h"
#include "data/rules/chests/battle_chest_price.h"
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
#include "menu/market/browse/listing_cell.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/market/selling/listing_terms.h"
#include "menu/shared/prices/price_buttons.h"
#include "menu/shop/battle/battle_chest_item_controller.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "race/session/race_manager.h"
#include "services/events/market_events.h"
#include "services/events/player_events.h"
#include "services/time/server_clock.h"
#include "tests/driver/truths/menu_standing.h"
#include "tests/driver/truths/reading.h"
#include "tests/support/allocation_counter.h"
#include "ui/dynamic_list/element.h"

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
    std::vector<std::string> Price;      ///< All that was tapped says, or the card around it if that has no number.
    std::vector<std::string> Screen;
    bool IsConfirmation = false;  ///< Of a purchase or a sale.
    Shared<PlayerData> Player;    ///< Null while there has been none.
};

std::vector<std::string> TextsOf(const SceneMember& above) {
    std::vector<std::string> texts;
    for (const auto& text : above.FindAllInChildren<Text>()) texts.push_back(text->PlainText());
    return texts;
}

Tap ReadTapped(const Weak<SceneObject>& control) {
    Tap tap{.Screen = ScreenReader::VisibleTexts(),
            .IsConfirmation = static_cast<bool>(OnTop(LayerType::PopupConfirmTransactionLayer)),
            .Player = DataManagerStatic::PlayerData()};
    tap.Price = TextsOf(*control);
    if (std::ranges::none_of(tap.Price, [](const auto& text) { return std::ranges::any_of(text, IsDigit); })) {
        const auto card = control->FindInParents<DynamicScrollViewElement>();
        if (card) tap.Price = TextsOf(*card);  // What a gift brings stands beside its button.
        return tap;
    }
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
    std::string TakeHaste() { return std::exchange(_haste, ""); }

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
        NoteSecondTap();
        const auto control = PointerRouter::Selected();
        _hasMetNothing = !control;
        if (!control) return;
        if (!_tap.Price.empty()) _earlier.emplace_back(Time::PreciseUnscaledNow(), std::move(_tap.Price));
        while (!_earlier.empty() && _earlier.front().first < Time::PreciseUnscaledNow() - LongestCallSeconds)
            _earlier.pop_front();
        _tap = race::RaceManager::Instance() ? Tap() : ReadTapped(control);
        _hasPaid = false;
    }

    /// The screen may have changed under the finger since the first.
    void NoteSecondTap() {
        constexpr double longestPause = 0.6;
        const auto screens = OpenScreens();
        const TapPlace tap{Time::PreciseUnscaledNow(), Input::PointerPosition(),
                           screens.IsEmpty() ? nullptr : screens.First()};
        const auto last = std::exchange(_lastTap, tap);
        _isOnNewScreen =
            tap.Time - last.Time <= longestPause && tap.Place == last.Place && last.Screen && tap.Screen != last.Screen;
    }

    /// A negative cost is a gain.
    void Settle(const Cost& cost) {
        const test::UncountedAllocations watching;
        // Another record has come from the server, with whatever has happened on other devices, or long ago.
        const bool isKnown = _tap.Player && _tap.Player == DataManagerStatic::PlayerData();
        const bool isUnclear = Time::PreciseUnscaledNow() < _unclearUntil;
        if (!isKnown || isUnclear || race::RaceManager::Instance() || cost.Amount == 0) return;

        const bool hasPrice = !_tap.Currencies.empty();
        const auto& texts = hasPrice ? _tap.Price : _tap.Screen;
        const auto amount = std::abs(cost.Amount);
        const bool isSaid = std::ranges::any_of(texts, [&](const auto& text) { return Says(text, amount); });
        const bool isForFirstTap = _hasMetNothing && isSaid;
        if (_isOnNewScreen && !isForFirstTap && (cost.Amount > 0 || _tap.IsConfirmation))
            _haste = fmt::format("{} {} for '{}'", cost.Amount, EnumName(cost.Currency), fmt::join(_tap.Price, " | "));

        const bool isInCurrency = std::ranges::count(_tap.Currencies, cost.Currency) > 0;
        if (cost.Amount > 0) {
            _hasPaid = true;
        } else if (_hasPaid || !(isInCurrency || _tap.IsConfirmation)) {
            return;  // What comes out of a chest, say, is not known before.
        }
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

    struct TapPlace {
        double Time = 0;
        Vector2 Place;
        Shared<ShowLayerData> Screen;  ///< The topmost. Null outside the menu.
    };

    Tap _tap;
    TapPlace _lastTap;
    bool _isOnNewScreen = false;  ///< What was tapped last has opened under the finger, by the first of two quick taps.
    bool _hasMetNothing = false;  ///< The last tap, so that the price of the one before may still be under way.
    std::string _haste;
    std::deque<std::pair<double, std::vector<std::string>>> _earlier;  ///< What was tapped before, and when.
    double _unclearUntil = 0;
    std::string _complaint;
    bool _hasPaid = false;  ///< Since the tap.
};

std::string Payment() {
    return Global<Till>().TakeComplaint();
}

std::string Haste() {
    return Global<Till>().TakeHaste();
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

// Chests.

/// To open the chest whose time runs now, by what is left of it.
std::string PriceToOpenNow() {
    const auto popup = OnTop(LayerType::PopupChestInProgressLayer);
    const auto isRunning = [](const auto& chest) { return chest->State == BattleChestState::InProgress; };
    const auto chest = QuorUtils::GetAllBattleChestItems().Find(isRunning);
    if (!chest) return "";

    std::vector<std::string> prices;
    // The popup of another chest says how long that one will take.
    if (popup && NumbersIn(Read(*popup, "TimeToUnlockText")).size() == 3)
        prices.push_back(Read(*popup->FindDescendant("OpenNowBtn"), "Price"));
    for (const auto& slot : AllOnTop<menu::BattleChestItemController>())
        prices.push_back(Read(*slot->FindDescendant("InProgressLook"), "Price"));
    const int due = Rules::BattleChestOpenNowPrice(*chest, services::RequestResponeHandler::UtcNow());
    for (const auto& price : prices) {
        if (!price.empty() && price != std::to_string(due)) return fmt::format("{} for {}", price, due);
    }
    return "";
}

// The market.

/// What the player has bought, by whom it was offered and in which of their slots. Goods get new ids when they are
/// sold.
class Purchases {
public:
    Purchases() {
        EventManager::OnBuyItemFromMarketSuccessLocal += [](const Shared<MarketBuyRequestData>& request) {
            Global<Purchases>()._times[SlotOf(*request)] = services::RequestResponeHandler::UtcNow();
        };
    }
    /// Something else may be in that slot by now.
    bool Has(const MarketSellData& offer) const {
        const auto found = _times.find(SlotOf(offer));
        return found != _times.end() && offer.SellTime < found->second;
    }

private:
    static std::pair<std::string, int> SlotOf(const auto& offer) { return {offer.SellerId.Str(), offer.SlotIndex}; }

    std::map<std::pair<std::string, int>, DateTime> _times;
};

std::string SoldAlready() {
    const auto& purchases = Global<Purchases>();
    if (!OnTop(LayerType::MarketLayer)) return "";
    for (const auto& cell : AllOnTop<menu::MarketLayer_PurchaseAll_Item>()) {
        const auto& offer = cell->Data();
        if (offer && IsShown(cell->GetObject()) && purchases.Has(*offer)) return menu::ListingFacts::NameOf(*offer);
    }
    return "";
}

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
            const auto share = ToText(fees.ReceiveAmount, "N0");
            if (deposit[0] == fees.DepositFee && valueOf("Receive") != share)
                return fmt::format("{} for {}, and {} come", valueOf("Receive"), *price, share);
        }
    }
    return "";
}

const TruthSet moneyTruths{
    {"What is paid or given is what was tapped.", Payment, 0},
    {"A second tap in haste pays nothing that the player has not seen.", Haste, 0},
    {"What the player has bought is not on offer.", BoughtAlready},
    {"What the player has bought leaves the market's list.", SoldAlready, 0.5},
    {"Opening a chest now costs what its time is worth.", PriceToOpenNow, 2},
    {"The market pays what it promises.", Earnings, 0},
};

}  // namespace
}  // namespace driver
