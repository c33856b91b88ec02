#include "tests/driver/walk/meant.h"

#include <algorithm>
#include <initializer_list>

#include "engine/text/strings.h"

namespace driver {
namespace {

/// Both are parts of the text.
struct Finding {
    std::string_view Screen;
    std::string_view What;
    std::string_view Reason;
};
constexpr std::initializer_list<Finding> MeantFindings{
    // Differences between the ways to a screen.
    {"ShopCashLayer", "ShopCashLayer/", "it opens at the goods that were asked for"},
    {"ShopCashLayer", "TopBarLayer/Bar/GoldChip", "gold is flying there"},
    {"GarageLayer", "TopBarLayer/Bar/CashChip", "cash is flying there"},
    {"PopupChestInfoLayer", "PopupChestInfoLayer/", "each chest holds other things"},
    {"PopupCarPackInfoLayer", "PopupCarPackInfoLayer/", "each car is sold in its own way"},
    {"PopupGalleryCarDetailPreview", "PopupGalleryCarDetailPreview/", "a car and a part have their own sheets"},
    {"PopupDetailSkillAndItem", "LevelStepper", "only in the collection can one leaf through the levels"},
    {"PopupOkLayer", "the amount of", "they belong to the screen beneath"},
    {"ShowRoomLayer", "Screen/", "the first visit begins with the choice of a figure"},
    {"ShowRoomLayer", "the back key", "as above"},
    {"OpenChestLayer", "the back key", "it first turns the cards over, where there are several"},
    {"CampaignHorizontalLayer", "CampaignHorizontalLayer/", "each map has its own stages and neighbours"},
    {"UpgradeCarLayer", "PlayMatchLayer/Main/EquipAnd", "it is for another car than the one in use"},
    {"UpgradeCarLayer", "PlayMatchLayer/Main/PlayButton", "it is for the car in use"},

    {"PopupMoreCurrencyLayer", "PopupMoreCurrencyLayer/", "it offers what is short"},
    {"OpenChestLayer", "more than four taps away", "the chest's cards come first"},
    {"PopupPossibleCarLayer", "more than four taps away", "it lies over several others"},

    {"", "the race mode", "a known fault: only some of the ways to a screen set it"},
    {"UpgradeCarLayer", "PlayMatchLayer/Main/FindMatchButton", "a known fault, which comes from the race mode"},
    {"UpgradeCarLayer over GarageLayer", "PlayMatchLayer/Strip/ChangeCarButton", "a known fault, as above"},
    {"CampaignHorizontalLayer", "the lit tab", "a known fault: the market marks the home's on the way back"},
    {"CampaignHorizontalLayer", "BottomBarLayer/Tabs/", "a known fault, as above: the lit tab takes no taps"},

    // Controls that do nothing.
    {"ProfileCarIntapDetailLayer", "CarSlotElement does nothing", "the slot is empty"},
    {"DailyGiftLayer", "Day does nothing", "its day has not come"},
    {"ChatLayer", "SendButton does nothing", "nothing has been written"},
    {"FriendLayer", "Search does nothing", "nothing has been written"},
    {"ShopCashLayer", "GoldChip does nothing", "the gold is in view already"},
    {"ShopCashLayer", "CashChip does nothing", "the cash is in view already"},
    {"ProfileDisplayLayer", "/Content/", "it is the one in use"},
    {"UpgradeCarLayer", "List/Behind does nothing", "it keeps taps beside the parts from the car"},
    {"PvPMenuLayer", "Modes/Mode does nothing", "it is the one that has been chosen"},
    {"PvPMenuLayer", "Racers/BottomItem does nothing", "it is the player's own row"},
    {"PvPMenuLayer", "Buttons/PreButton does nothing", "a known fault: there is no other mode to leaf to"},
    {"PvPMenuLayer", "Buttons/NextButton does nothing", "a known fault, as above"},
    {"ProfileCarIntapDetailLayer", "EffectsButton does nothing", "a known fault: the sign beside the level is dead"},
    {"PopupHowToPlay", "Dimmer does nothing", "a known fault: a tap beside any other popup closes it"},
    {"SettingLayer", "Support does nothing", "it opens a page outside the game"},
};

}  // namespace

std::string_view ReasonFor(std::string_view screen, std::string_view what) {
    const auto* const found = std::ranges::find_if(MeantFindings, [&](const Finding& finding) {
        return engine::Strings::Contains(screen, finding.Screen) && engine::Strings::Contains(what, finding.What);
    });
    return found == MeantFindings.end() ? "" : found->Reason;
}

}  // namespace driver
