#include "tests/driver/account.h"

#include "app/home_server.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/progression_queries.h"
#include "data/device/config.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/market/market_messages.h"
#include "data/records/shop/energy.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/chests/battle_chest_price.h"
#include "data/rules/chests/chest_facts.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/tutorials.h"
#include "data/rules/race/ranked_results.h"
#include "engine/net/bad_network.h"
#include "engine/net/link.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/uuid.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "menu/settings/open.h"
#include "standin/game_server.h"
#include "standin/ladder.h"
#include "standin/mailbox.h"
#include "standin/market/books.h"
#include "standin/market/trading.h"
#include "standin/residents.h"
#include "tests/driver/script.h"
#include "tests/support/game/agreement.h"
#include "tests/support/game/campaign_progress.h"

namespace driver {
namespace {

// The first two tutorials count as done for everybody, so a novice differs only in the garage's
// and the menu's.
void FinishTutorials(PlayerData& player, bool isNovice) {
    player.HasCompletedTutorialOne = player.HasCompletedTutorialSecone = true;
    if (isNovice) return;
    Rules::SkipGarageTutorial(player);
    Rules::CompleteMenuTutorialsUpTo(player, MenuTutorialType::Quest);
}

/// The heaviest part for every slot.
void Load(standin::Account& account, const CarData& car) {
    for (const auto& part : ConfigData::GetAccessoryByCarId(car.Id)) {
        if (part->Quality != Quality::Legendary) continue;
        const auto isSameSlot = [&](const auto& other) { return other->Type == part->Type; };
        // Takes the first legendary part listed for each type. Owned parts of that type count even
        // if this car does not wear them, so AddAccount calls Load before DrawParts, whose parts
        // could otherwise keep a slot from being filled.
        if (account.Player->AccessoryDatas.Any(isSameSlot)) continue;
        account.AddAccessory({.itemId = part->Id, .carDefaultId = car.Id, .Type = part->Type})->carDataEquipId =
            car.InstanceID;
    }
}

// The count is a minimum for all parts owned, not a number to add: those from Load count too, and
// the last chest may bring more than is missing. Chests are opened by the game's own rule, so the
// parts are ones that a player could draw.
void DrawParts(standin::Account& account, const std::string& deviceId, int count) {
    const auto chest = ConfigData::GetAccessoryChestIds().First();
    while (account.Player->AccessoryDatas.Count() < count) {
        const auto opening = New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = chest});
        account.GrantContents(Rules::GenerateChestRewards(*account.Player, *opening, deviceId));
    }
}

/// The first opens within a minute, and the others wait for it.
void AddBattleChests(standin::Account& account, int count) {
    constexpr auto difficulty = DifficultType::Easy;
    // The tier comes from the equipped car, so the wished cars have to be added, and one chosen,
    // before this runs.
    const int tier = ConfigData::GetCarById(Rules::FindEquippedCar(*account.Player)->Id)->TierId;
    const auto untilOpen = TimeSpan::FromSeconds(40);
    // UnlockTime gets the moment at which opening began, which lies in the past. If a chest took 3
    // hours, it would have begun 2 hours, 59 minutes and 20 seconds ago, which leaves 40 seconds.
    const auto started =
        DateTime::UtcNow() + untilOpen - TimeSpan::FromHours(Rules::BattleChestUnlockHours(difficulty));
    for (const auto& slot : account.Player->BattleChestInfo->ChestItems.Slice(0, count)) {
        const bool isFirst = slot == account.Player->BattleChestInfo->ChestItems.First();
        *slot = {.UnlockTime = started,
                 .State = isFirst ? BattleChestState::InProgress : BattleChestState::Locked,
                 .Difficulty = difficulty,
                 .ChestId = QuorUtils::GetBattleChestId(difficulty, tier),
                 .HasPlayedAnim = true,
                 .ChestUniqueId = Uuid::New()};
    }
    // Set for a count of 0 as well, when no slot has been changed.
    account.Player->BattleChestInfo->BattleChestInfoState = 1;
}

/// The gold for it waits at the market.
void SellPart(standin::Database& store, const Shared<standin::Account>& seller, int gold) {
    const auto& parts = seller->Player->AccessoryDatas;
    // A sale needs a part, so "sold" in a script relies on parts that the account already has, for
    // example through "parts" or "laden".
    if (parts.IsEmpty()) throw Failure("There is no part to be sold");
    store.Save(seller);  // The market's books refer to it.
    // The sale takes the market's own path: the part is put up, the offer is taken down, and a
    // bill for an invented buyer replaces it. That bill is what the seller can still collect.
    const auto offer = standin::Trading::PutUp(store, *seller,
                                               {.MarketItemType = MarketItemType::Accessory,
                                                .ItemInstanceId = parts.First()->instanceId,
                                                .Price = New<Price>({.Gold = gold}),
                                                .ListingDuration = 12});
    standin::MarketBooks books(store);
    books.TakeDown(*offer);
    books.AddBill({.MarketSellData = offer, .BuyerId = Uuid::New(), .PurchaseTime = DateTime::UtcNow()});
}

}  // namespace

// The level comes first, and then wishes in any order until the words run out. Some are followed
// by a value and others stand alone. "12 gold 500 cars 102,201" gives Level 12, Gold 500 and two
// entries in Cars. A wish given twice keeps its last value, except that "cars" adds to its list.
AccountWishes ReadWishes(Words& words) {
    AccountWishes wishes{.Level = static_cast<int>(words.Number())};
    while (!words.IsEmpty()) {
        const auto wish = words.Text();
        if (wish == "cash") {
            wishes.Cash = static_cast<int>(words.Number());
        } else if (wish == "gold") {
            wishes.Gold = static_cast<int>(words.Number());
        } else if (wish == "showroom") {
            wishes.ShowRoomMoney = static_cast<int>(words.Number());
        } else if (wish == "parts") {
            wishes.Parts = static_cast<int>(words.Number());
        } else if (wish == "blueprint") {
            wishes.BlueprintOf = static_cast<int>(words.Number());
        } else if (wish == "maps") {
            wishes.Maps = static_cast<int>(words.Number());
        } else if (wish == "stages") {
            wishes.Stages = static_cast<int>(words.Number());
        } else if (wish == "drives") {
            wishes.Drives = static_cast<int>(words.Number());
        } else if (wish == "races") {
            wishes.OnlineRaces = static_cast<int>(words.Number());
        } else if (wish == "points") {
            wishes.RankPoints = static_cast<int>(words.Number());
        } else if (wish == "energy") {
            wishes.Energy = static_cast<int>(words.Number());
        } else if (wish == "chests") {
            wishes.BattleChests = static_cast<int>(words.Number());
        } else if (wish == "sold") {
            wishes.GoldFromSale = static_cast<int>(words.Number());
        } else if (wish == "exp") {
            wishes.Exp = static_cast<int>(words.Number());
        } else if (wish == "gift") {
            wishes.HasGift = true;
        } else if (wish == "unrated") {
            wishes.IsUnrated = true;
        } else if (wish == "cars") {
            const auto designs = words.Text();
            // Text that is no number becomes 0 instead of being dropped, so AddAccount still looks
            // it up among the known cars.
            for (const auto& id : Strings::Split(designs, ",")) wishes.Cars.push_back(ParseNumber<int>(id).value_or(0));
        } else if (wish == "welcome") {
            wishes.IsWelcome = true;
        } else if (wish == "missions") {
            wishes.Missions = static_cast<int>(words.Number());
        } else if (wish == "novice") {
            wishes.IsNovice = true;
        } else if (wish == "maxed") {
            wishes.IsMaxed = true;
        } else if (wish == "laden") {
            wishes.IsLaden = true;
        } else {
            // A misspelt wish stops the script, which would otherwise go on with an account that
            // lacks something.
            throw Failure(fmt::format("An account has no '{}'", wish));
        }
    }
    return wishes;
}

namespace {

/// The player's state as the game's store holds it, once that has settled.
Json StateOf(Driver& driver) {
    constexpr double SecondsToSettle = 1;
    // Without a loaded player there is no state to ask for, so this fails at once instead of
    // waiting for one.
    if (!DataManagerStatic::PlayerData()) throw Failure("No player has been loaded yet");
    driver.RunSeconds(SecondsToSettle);
    // The answer arrives later, and the driver has to keep the game running until it does. The
    // name passed to WaitUntil tells what is being waited for.
    const auto client = test::ClientState();
    driver.WaitUntil("the player's state", [&] { return client.IsDone(); });
    return client.Result();
}

/// From now on, until the next time.
void Lose(standin::GameServer& server, const std::string& what) {
    constexpr int BadGateway = 502;
    const bool isEverything = what == "everything";
    // Each call replaces the earlier conditions as a whole: the links are set anew and the proxy
    // is cleared before a new one is chosen. That is why "nothing" needs no branch of its own to
    // restore the normal state.
    Link::SetConditionsOfAll({.IsBlackout = isEverything || what == "links"});
    server.Proxy = {};
    if (isEverything || what == "calls") {
        // The call never reaches the server's own Answer, so nothing changes there and the game
        // sees a failure.
        server.Proxy = [](const auto&) { return standin::HttpAnswer{BadGateway}; };
    } else if (what == "replies") {
        // The server carries out the call and only its reply is replaced. The game sees the same
        // failure as with "calls", although the server's state may have moved on.
        server.Proxy = [&server](const auto& call) {
            server.Answer(call);
            return standin::HttpAnswer{BadGateway};
        };
    } else if (what != "links" && what != "nothing") {
        throw Failure("Nobody can lose " + what);
    }
}

// Each entry gives a command's name, its arguments, its help and what it runs. Words are taken in
// the order in which the script has them, so a handler must check IsEmpty before it reads an
// optional one, as "server" does. "days" is converted to hours: 2 days skip 48.
const CommandSet accountCommands{
    {"server", "[developers]",
     "start a stand-in server, which may grant what developers ask for, with its accounts beside the game's data",
     [](Driver& driver, Words& words) { driver.StartServer(!words.IsEmpty() && words.Text() == "developers"); }},
    {"account",
     "LEVEL [cash N] [gold N] [showroom N] [cars ID,ID] [drives ID] [parts N] [blueprint ID] [maps N] [stages N] "
     "[races N] [points N] [exp N] [energy N] [chests N] [sold N] "
     "[missions N] [gift] [unrated] [welcome] [novice] [maxed] [laden]",
     "the same, and begin with such an account, past the tutorials unless it is a novice's",
     [](Driver& driver, Words& words) { BeginWithAccount(driver, ReadWishes(words)); }},
    {"lose", "replies|calls|links|everything|nothing", "what goes lost on the way to the script's server from now on",
     [](Driver& driver, Words& words) { Lose(driver.Server(), words.Text()); }},
    {"rated", "", "from now on, the game does not ask for a rating", [](Driver&, Words&) { SaveRateBhId(-1); }},
    {"print-device", "", "the device's id", [](Driver&, Words&) { fmt::print("{}\n", Config::Current().DeviceId); }},
    {"agree", "", "fail unless the game and the script's server hold the same state of the player",
     [](Driver& driver, Words&) { ExpectAgreement(driver); }},
    {"print-state", "", "the player's state in the game, as JSON",
     [](Driver& driver, Words&) { fmt::print("{}\n", StateOf(driver).ToString()); }},
    {"hours", "COUNT", "move the clock of the game and of the script's server",
     [](Driver& driver, Words& words) { driver.SkipHours(words.Number()); }},
    {"days", "COUNT", "the same in days", [](Driver& driver, Words& words) { driver.SkipHours(24 * words.Number()); }},
};

}  // namespace

// The order matters: later steps build on the level, cars and parts that earlier ones have set,
// and the store gets the finished account only near the end.
void AddAccount(standin::GameServer& server, const std::string& deviceId, const AccountWishes& wishes) {
    const auto account = standin::Account::Create(Uuid::New(), {});
    auto& player = *account->Player;
    player.Level = wishes.Level;
    // Without a wish, the amount that a new account starts with is kept. An explicit 0 is a wish
    // and empties it.
    player.Cash = wishes.Cash.value_or(static_cast<int>(player.Cash));
    player.Gold = wishes.Gold.value_or(static_cast<int>(player.Gold));
    player.ShowRoomMoney = wishes.ShowRoomMoney;
    // One number serves both counts, so every finished race is also a first place.
    player.TotalPvPRaceFinished = account->Profile->PvPFirstPlaceCount = wishes.OnlineRaces;
    if (wishes.RankPoints > 0) Rules::SetRankScore(player, wishes.RankPoints);
    // Comes after the level has been set, so that enough experience can lift the player beyond it.
    Rules::AddExp(player, wishes.Exp);
    // Entering today among the rewarded days makes the gift count as claimed already.
    if (!wishes.HasGift) player.DailyGiftRewardDay.Add(ConfigData::GetTotalDay());
    for (const int design : wishes.Cars) {
        if (!ConfigData::CheckCarByIdInConfig(design)) throw Failure(fmt::format("There is no car {}", design));
        const auto car = account->AddCar(*CarHelper::GenerateCarDataByCarID(design));
        // Only a car from the list can be equipped here: "drives 102" without 102 among the cars
        // changes nothing.
        if (design == wishes.Drives) Rules::RaceWith(player, car);
    }
    test::PassStagesBefore(player, wishes.Maps, wishes.Stages);
    // The first car is the one from the new account, not one of those just added, so "maxed" and
    // "laden" apply to it even if another is equipped.
    auto& ownCar = *player.CarDatas.First();
    if (wishes.IsMaxed) ownCar.Level = ConfigData::GetCarById(ownCar.Id)->LevelMaxUpgrade();
    if (wishes.IsLaden) Load(*account, ownCar);
    DrawParts(*account, deviceId, wishes.Parts);
    // Has to follow Load and DrawParts, which provide the part to sell.
    if (wishes.GoldFromSale > 0) SellPart(server.Store(), account, wishes.GoldFromSale);
    // Fills in the amount and counts from now, while the account's own maximum stays.
    if (wishes.Energy) *player.EnergyData = {*wishes.Energy, DateTime::UtcNow(), player.EnergyData->MaxEnergy};
    AddBattleChests(*account, wishes.BattleChests);
    if (wishes.BlueprintOf > 0) Rules::AddBlueprint(player, {.CarId = wishes.BlueprintOf, .FragmentAmount = 5});
    account->RenewQuests();
    // Progress is raised to the target and nothing is claimed, so the first missions of the list
    // wait for their reward.
    for (const auto& mission : account->Quests->DailyQuestDatas.Slice(0, wishes.Missions))
        mission->CurrentProgress =
            static_cast<float>(ConfigData::GetDailyQuestConfigItemById(mission->ID)->TargetAmount);
    FinishTutorials(player, wishes.IsNovice);
    // Runs after level, stages and tutorials are settled, so that the unlocks are worked out from
    // their final values.
    Rules::RefreshUnlockStatus(account->Player);

    // SellPart may have saved the account already, but what was changed since then is stored only
    // here.
    server.Store().Save(account);
    server.Store().Link(deviceId, account->Id());
    if (wishes.RankPoints > 0) standin::Ladder::Enter(server.Store(), *account);
    // These calls know the account only by its id, so it has to be in the store by now.
    if (wishes.IsWelcome) {
        standin::Residents::MoveIn(server.Store());
        standin::Residents::Greet(server.Store(), account->Id());
        standin::Mailbox::Welcome(server.Store(), account->Id());
    }
}

void SaveUnnoticed(standin::GameServer& server, const Shared<standin::Account>& account) {
    server.Store().Save(account);
    // Takes back the one change that saving adds to the account's count: from 7 it goes to 8 and
    // returns to 7.
    server.Store().Run("UPDATE account_changes SET count = count - 1 WHERE account = ?", {account->Id().Str()});
}

void BeginWithAccount(Driver& driver, const AccountWishes& wishes) {
    // A server named in the options is kept, and one is started only if there is none.
    if (driver.Options().Game.Server.empty()) driver.StartServer();
    driver.Server().InstallDesign();
    // Uses the id of the game's current configuration, so that the game finds this account when it
    // signs in with its device.
    AddAccount(driver.Server(), Config::Current().DeviceId, wishes);
    HomeServer::OpenBanner();
    // The same mark that the command "rated" saves, which keeps the question for a rating from
    // interrupting a script.
    if (!wishes.IsUnrated) SaveRateBhId(-1);
    driver.Restart();  // Drops the configuration that the server has installed.
}

void ExpectAgreement(Driver& driver) {
    ExpectAgreement(driver.Server(), StateOf(driver).ToString());
}

void ExpectAgreement(standin::GameServer& server, const std::string& clientState) {
    const auto client = Json::Parse(clientState);
    // The game's own state says which account to compare, so no id has to be passed along.
    const auto account = server.Store().Load(client["Player"]["AccountId"].AsText());
    if (!account) throw Failure("The server does not know the player's account");

    const auto differences = test::Disagreements(client, *account);
    // Lists all differences found in one message, one to a line, instead of stopping at the first.
    if (!differences.empty()) throw Failure("The game and the server differ.\n  " + Strings::Join("\n  ", differences));
}

}  // namespace driver
