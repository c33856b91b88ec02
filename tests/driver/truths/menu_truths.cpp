/*
 * Compares what the menu shows with the player's data and with the way the player came. The checks
 * look at the topmost entry of the menu's stack, or through the whole stack where the screens
 * below matter. Each returns an empty string when it finds nothing wrong or has nothing to judge,
 * and otherwise words for the first mismatch. They keep nothing between calls, so they can run in
 * any order. The table at the end joins each check to its sentence and, for some, to a time in
 * seconds.
 */
#include <algorithm>
#include <map>

#include <fmt/format.h>

#include "data/config/unlock_queries.h"
#include "data/packets/social_packets.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/energy.h"
#include "data/records/social/chat.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/screen_reader.h"
#include "engine/gui/text/text.h"
#include "engine/text/format.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/shared/chat/chat_item_instance.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/api/connection.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/economy/energy.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/events/chat_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/user/user_data.h"
#include "tests/driver/truths/menu_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

// Unlike OnTop, this looks through the whole stack, so a screen below a popup is found too.
bool Has(const List<Shared<ShowLayerData>>& screens, LayerType layer) {
    return screens.Any([&](const auto& entry) { return entry->LayerTypes.Contains(layer); });
}

// The names must equal those of the toggles in the bottom bar, because WrongTab compares them as
// text. An empty name means that the screen has no tab of its own, and then any tab may be lit.
std::string_view TabOf(LayerType screen) {
    switch (screen) {
        case LayerType::ShopCashLayer: return "Shop";
        case LayerType::WorkShopLayer: return "Workshop";
        case LayerType::MainPvPLayer: return "Home";
        case LayerType::GarageLayer: return "Garage";
        case LayerType::CampaignHorizontalLayer: return "Campaign";
        default: return "";
    }
}

/// One that is lit takes no taps, so a wrong one is also a dead way.
std::string WrongTab() {
    const auto bar = OnTop(LayerType::BottomBarLayer);
    if (!bar) return "";

    // The names of all lit tabs are joined, so two at once, as in "ShopGarage", match no screen,
    // and neither does an empty text when none is lit.
    std::string lit;
    for (const auto& tab : bar->FindAllInChildren<Toggle>()) {
        if (tab->IsOn()) lit += tab->Name();
    }
    // The bar was found in the first entry, so there is one to read here.
    const auto screen = OpenScreens().First()->LayerTypes.First();
    return TabOf(screen).empty() || lit == TabOf(screen) ? ""
                                                         : fmt::format("'{}' is lit on the {}", lit, EnumName(screen));
}

std::string RoomWithoutWay() {
    const auto room = services::MultiplayData::CurrentLobbyRoomData();
    const auto screens = OpenScreens();
    // The room's screen may lie anywhere in the stack, since the player gets back to it by closing
    // what is above. Ranked rooms are left out.
    if (!room || room->IsRanked || screens.IsEmpty() || Has(screens, LayerType::LobbyRoomLayer)) return "";
    return fmt::format("room {} has no screen, and the player is on the {}", room->Id,
                       EnumName(screens.First()->LayerTypes.First()));
}

/// The home looks at the garage's stand, where other screens put their cars too.
std::string WrongCarAtHome() {
    const auto stand = menu::CarGarageHolder::Instance();
    // A car whose bundle is not there cannot be put on the stand, so it is not missed. The bundle
    // goes by the car's Id, but the stand is asked for the InstanceID.
    const auto car = DataManagerStatic::CarDataEquip();
    if (!OnTop(LayerType::MainPvPLayer) || !stand || !car || !net::DownloadBundleHelper::HasCarInBundle(car->Id))
        return "";
    return stand->ShowsAsOwned(car->InstanceID) ? "" : fmt::format("car {} is not in view", car->Id);
}

// The car screen.

enum class WayOn { None, Stage, RankedRace, Room };

// A new button that leads on must be entered here. Otherwise WrongWayOn takes it for no way at all
// and complains once "ChangeCarButton" shows beside it.
constexpr std::pair<std::string_view, WayOn> WaysOn[]{
    {"PlayButton", WayOn::Stage},           {"ReplayButton", WayOn::Stage},
    {"EquipAndPlayButton", WayOn::Stage},   {"EquipAndReplayButton", WayOn::Stage},
    {"FindMatchButton", WayOn::RankedRace}, {"EquipAndFindMatchButton", WayOn::RankedRace},
    {"ConfirmButton", WayOn::Room},         {"EquipConfirmButton", WayOn::Room},
};

/// What the player can have come for, by the screens below.
WayOn WayOnFrom(const List<Shared<ShowLayerData>>& screens) {
    // The order decides, as several of these screens can be in the stack at once: a room opened
    // from the home gives Room and not RankedRace, and the market overrules them all.
    if (Has(screens, LayerType::MarketLayer)) return WayOn::None;
    if (Has(screens, LayerType::LobbyRoomLayer)) return WayOn::Room;
    if (Has(screens, LayerType::CampaignHorizontalLayer)) {
        const auto state = menu::CampaignHelper::GetMatchState(UserData::SelectedStage());
        return state == MatchState::Locked ? WayOn::None : WayOn::Stage;
    }
    const bool isRankedOpen = data::ConfigData::IsUnlocked(String("PvP"), DataManagerStatic::PlayerData());
    return Has(screens, LayerType::MainPvPLayer) && isRankedOpen ? WayOn::RankedRace : WayOn::None;
}

std::string WrongWayOn() {
    const auto strip = OnTop(LayerType::PlayMatchLayer);
    // Both layers must belong to the topmost entry, so the strip is not judged when it stands with
    // another screen.
    if (!strip || !OnTop(LayerType::UpgradeCarLayer)) return "";

    const auto screens = OpenScreens();
    // The last entry is the root of the stack. It serves only the wording of the complaint.
    const auto from = EnumName(screens.Last()->LayerTypes.First());
    const auto isShown = [&](std::string_view button) { return strip->FindDescendant(button)->IsActiveInHierarchy(); };
    bool isAny = false;
    for (const auto& [button, way] : WaysOn) {
        if (!isShown(button)) continue;
        isAny = true;
        // Several buttons may show as long as all lead the same way. No button in the table has
        // the way None, so where None is due, any of them is wrong.
        if (way != WayOnFrom(screens)) return fmt::format("{} shows, coming from the {}", button, from);
    }
    // Who may change the car there is on the way to a race.
    return isAny || !isShown("ChangeCarButton") ? "" : fmt::format("no way on shows, coming from the {}", from);
}

// The header.

std::string WrongFigure() {
    const auto header = OnTop(LayerType::TopBarLayer);
    const auto player = DataManagerStatic::PlayerData();
    const auto energy = DataManagerStatic::EnergyData();
    // A new state of the player's is shown once all of it has come.
    if (!header || !player || !energy || net::ApiManager::AreCallsUnderWay()) return "";

    // The part before the slash is sought at any depth below the header, and the part after it
    // among the children of what was found: "CashChip/Amount" splits at 8 into "CashChip" and
    // "Amount".
    const std::pair<std::string_view, std::string> figures[]{
        {"CashChip/Amount", ToText(player->Cash, "N0")},
        {"GoldChip/Amount", ToText(player->Gold, "N0")},
        {"EnergyChip/Amount", fmt::format("{}/{}", energy->Amount, energy->MaxEnergy)},
        {"LevelBadge/Level", std::to_string(player->Level)},
    };
    for (const auto& [place, figure] : figures) {
        const auto slash = place.find('/');
        const auto text = header->FindDescendant(place.substr(0, slash))->FindChild(place.substr(slash + 1));
        if (!text->IsActiveInHierarchy()) continue;  // Only the home has the player's portrait there.
        const auto shown = text->Find<Text>()->PlainText();
        if (shown != figure) return fmt::format("{} says {}, the account {}", place, shown, figure);
    }
    return "";
}

// Buttons.

std::string DeadButton() {
    for (const auto& button : AllOnTop<Button>()) {
        // All three must hold: a button that takes no input, or of which nothing can be seen, may
        // well lack a listener.
        if (!button->OnClick.HasListeners() && button->AcceptsInput() && ScreenReader::VisibleArea(button->GetObject()))
            return button->GetObject()->Path();
    }
    return "";
}

std::string NeedlessLock() {
    for (const auto& lock : AllOnTop<menu::LockTab>()) {
        const auto padlock = lock->FindDescendant("Padlock");
        // Only a padlock on an open feature is wrong here. A locked feature without one is no
        // complaint.
        if (padlock && padlock->IsActiveInHierarchy() && menu::LockTab::IsUnlocked(lock->Feature()))
            return lock->GetObject()->Path();
    }
    return "";
}

// The chat.

/// The chats of the world, the player's country and their room share one screen.
std::string StolenLine() {
    const auto player = DataManagerStatic::PlayerData();
    const auto lines =
        OnTop(LayerType::ChatLayer) && player ? AllOnTop<menu::ChatBubble>() : std::vector<Weak<menu::ChatBubble>>();
    if (lines.empty()) return "";

    // Several people may have written the same words, so one text can have many writers.
    std::multimap<std::string, std::string> writers;  // By what they have written.
    const auto note = [&](const List<Shared<ChatItemData>>& messages) {
        for (const auto& message : messages) writers.emplace(message->Message.Str(), message->NickName.Str());
    };
    // A bubble does not tell which chat it belongs to, so the messages of all the chats are put
    // together.
    for (const auto& hub : {String(SocialPackets::WorldHub), String(SocialPackets::CountryHub(player->RegionID))})
        note(services::EventManager::GetChatItemDatas.CallIfSet(hub));
    if (services::MultiplayData::CurrentLobbyRoomData()) note(services::MultiplayData::GetRoomChatData());
    for (const auto& line : lines) {
        const auto name = Read(*line, "TextName");
        const auto [first, last] = writers.equal_range(Read(*line, "Words"));
        // Words that none of the chats holds, or a bubble without a name, prove nothing and are
        // passed over.
        const bool isKnown = first != last && !name.empty();
        // If A and B have both written "hi", a bubble with "hi" may name either. One that names C
        // is wrong, and the complaint then gives the first writer found.
        if (isKnown && std::none_of(first, last, [&](const auto& writer) { return writer.second == name; }))
            return fmt::format("{} has written '{}', not {}", first->second, first->first, name);
    }
    return "";
}

constexpr double SecondsToFly = 5;    // Of a reward, to its counter.
constexpr double SecondsToDress = 3;  // The car, once it is loaded.

const TruthSet menuTruths{
    {"The lit tab is that of the screen.", WrongTab, 2},
    {"Whoever is in a room can get back to it or leave it.", RoomWithoutWay},
    {"The player's car stands at home.", WrongCarAtHome, SecondsToDress},
    {"The car screen leads on to what the player has come for.", WrongWayOn, 2},
    {"The header shows what the account has.", WrongFigure, SecondsToFly},
    {"A button that takes taps does something.", DeadButton},
    {"What the player has opened is not locked.", NeedlessLock, SecondsToFly},
    {"A line of the chat has its writer's name.", StolenLine},
};

}  // namespace
}  // namespace driver
