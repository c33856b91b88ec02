/*
 * Excuses what is known to be odd about certain screens, by two tables of findings with a reason
 * for each. One table is for differences and long ways, the other for controls that do nothing;
 * both are searched in the same way, by parts of the screen's text and of the finding's. An empty
 * answer means that no entry fits.
 */
#include "tests/driver/walk/meant.h"

#include <algorithm>
#include <initializer_list>

#include "engine/text/strings.h"

namespace driver {
namespace {

/// Both are parts of the text.
struct Finding {
    // A part also fits a screen that lies over another: "GarageLayer" is found in "PopupOkLayer
    // over GarageLayer". Name both, as in "ShopCashLayer over MainPvPLayer", to excuse just that
    // pair.
    std::string_view Screen;
    // The shorter it is, the more it excuses: "more than four taps away" also covers "a race is
    // more than four taps away".
    std::string_view What;
    // Must not be empty, since that would read as no reason at all. "as above" is given out as it
    // stands and means the entry before it, so keep such entries together.
    std::string_view Reason;
};

/// Differences between the ways to a screen, and ways on that are long.
constexpr std::initializer_list<Finding> MeantFindings{
    {"ShopCashLayer", "ShopCashLayer/", "it opens at the goods that were asked for"},
    {"ShopCashLayer", "TopBarLayer/Bar/GoldChip", "gold is flying there"},
    {"GarageLayer", "TopBarLayer/Bar/CashChip", "cash is flying there"},
    {"GarageLayer", "the back key", "cash lands meanwhile"},
    {"ShopCashLayer", "the back key", "gold lands meanwhile"},
    {"ShopCashLayer", "TopBarLayer/Bar/CashChip", "cash is flying there"},
    {"PopupChestInfoLayer", "PopupChestInfoLayer/", "each chest holds other things"},
    {"PopupCarPackInfoLayer", "PopupCarPackInfoLayer/", "each car is sold in its own way"},
    {"PopupGalleryCarDetailPreview", "PopupGalleryCarDetailPreview/", "a car and a part have their own sheets"},
    {"PopupDetailSkillAndItem", "LevelStepper", "only in the collection can one leaf through the levels"},
    {"PopupOkLayer", "the amount of", "they belong to the screen beneath"},
    {"ShowRoomLayer", "Screen/", "the first visit begins with the choice of a figure"},
    {"ShowRoomLayer", "the back key", "as above"},
    {"OpenChestLayer", "the back key", "it first turns the cards over, where there are several"},
    {"CampaignHorizontalLayer", "CampaignHorizontalLayer/", "each map has its own stages and neighbours"},
    {"PopupMoreCurrencyLayer", "PopupMoreCurrencyLayer/", "it offers what is short"},
    {"ShopCashLayer over MainPvPLayer", "the race mode", "no race begins at the market below it"},
    {"PopupRewardLayer over MainPvPLayer", "the race mode", "as above"},
    {"OpenChestLayer", "more than four taps away", "the chest's cards come first"},
    {"PopupPossibleCarLayer", "more than four taps away", "it lies over several others"},
    {"PopupAccessoryDetail", "a race is more than four taps away", "offline, with the gifts below it"},
    {"PopupChestInfoLayer", "a race is more than four taps away", "as above"},
    {"PopupMoreCurrencyLayer", "a race is more than four taps away", "offline, with the shop below it"},
    {"PopupNoInternetLayer", "a race is more than four taps away", "as above"},
    {"PopupRewardLayer", "a race is more than four taps away", "as above"},
};

// The second text is a part of the control's. "Day" excuses each control of the daily gifts that
// has these letters in its text, while "Racers/BottomItem" needs both names in a row.
constexpr std::initializer_list<Finding> IdleControls{
    {"CampaignHorizontalLayer", "Slots/Slot", "the slot is empty, and says how to fill it"},
    {"ProfileCarIntapDetailLayer", "CarSlotElement", "the slot is empty"},
    {"DailyGiftLayer", "Day", "there is nothing to claim on it"},
    {"ChatLayer", "SendButton", "nothing has been written"},
    {"FriendLayer", "Search", "nothing has been written"},
    {"ShopCashLayer", "GoldChip", "the gold is in view already"},
    {"ShopCashLayer", "CashChip", "the cash is in view already"},
    {"ProfileDisplayLayer", "/Content/", "it is the one in use"},
    {"UpgradeCarLayer", "List/Behind", "it keeps taps beside the parts from the car"},
    {"PvPMenuLayer", "Modes/Mode", "it is the one that has been chosen"},
    {"PvPMenuLayer", "Find/RefreshButton", "nothing is new in the list of rooms"},
    {"PopupLobbyInvite", "WorldTopBar/", "nothing is new in the list of players"},
    {"PvPMenuLayer", "Racers/BottomItem", "it is the player's own row"},
    {"ShowRoomLayer", "CoinBlock/List", "it is a list without items"},
    {"ShowRoomLayer", "RankRow", "it is the player's own row"},
    {"SettingLayer", "Support", "it opens a page outside the game"},
};

// The first entry that fits wins, so order matters where two do. For "ShopCashLayer over
// GarageLayer" and "the back key", the entry for the garage comes first and gives "cash lands
// meanwhile", though the shop's fits too.
std::string_view ReasonIn(std::initializer_list<Finding> findings, std::string_view screen, std::string_view what) {
    const auto* const found = std::ranges::find_if(findings, [&](const Finding& finding) {
        return engine::Strings::Contains(screen, finding.Screen) && engine::Strings::Contains(what, finding.What);
    });
    // The view is of a literal in the table, so it stays valid after the call.
    return found == findings.end() ? "" : found->Reason;
}

}  // namespace

std::string_view ReasonFor(std::string_view screen, std::string_view what) {
    return ReasonIn(MeantFindings, screen, what);
}

// The tables are kept apart: what excuses a difference here excuses no idle control.
std::string_view ReasonForIdle(std::string_view screen, std::string_view control) {
    return ReasonIn(IdleControls, screen, control);
}

}  // namespace driver
