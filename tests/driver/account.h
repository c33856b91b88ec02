#pragma once

#include <optional>
#include <vector>

#include "tests/driver/driver.h"

namespace standin {
struct Account;
}

namespace driver {

class Words;

/// What an account is to have. What is left out stays as a new account has it.
struct AccountWishes {
    int Level = 1;
    std::optional<int> Cash;
    std::optional<int> Gold;
    int ShowRoomMoney = 0;
    std::vector<int> Cars;   ///< Their designs, beside the car that everybody has.
    int Drives = 0;          ///< Which of them is equipped; 0 for the one that everybody has.
    int Parts = 0;           ///< Drawn from the shop's chests.
    int BlueprintOf = 0;     ///< A design of which there are a few fragments.
    int Maps = 0;            ///< Those of the campaign that the player has won.
    int Stages = 0;          ///< The same of the map after them.
    bool IsWelcome = false;  ///< Residents live on the server, and the player gets the mails and requests of a new one.
    int OnlineRaces = 0;     ///< That the player has finished, all in first place.
    int RankPoints = 0;      ///< From ranked races.
    std::optional<int> Energy;
    int BattleChests = 0;    ///< In their slots. The first opens within a minute.
    int GoldFromSale = 0;    ///< Of one of the parts, which has been sold and not collected yet.
    int Exp = 0;             ///< Towards the next level, or beyond it.
    bool HasGift = false;    ///< Today's gift is still to be claimed, and the menu opens with it.
    bool IsUnrated = false;  ///< The game may ask for a rating, which it does at every fifth level.
    int Missions = 0;        ///< Of the daily ones, as the design lists them: finished, and not claimed yet.
    bool IsNovice = false;   ///< The menu's tutorials are still ahead.
    bool IsMaxed = false;    ///< The car that everybody has is at its highest level.
    bool IsLaden = false;    ///< It wears the heaviest parts, which are too much for it.
};
/// Reads them from a script's line: "12 gold 500 cars 102,201".
AccountWishes ReadWishes(Words& words);

/// Adds an account that has the first race behind it, and the menu's tutorials too unless it is a novice's, and gives
/// it to the device. The server's design has to be installed.
void AddAccount(standin::GameServer& server, const std::string& deviceId, const AccountWishes& wishes);

/// Saves an account as a call of the device's own does, so that the game sees no reason to fetch it.
void SaveUnnoticed(standin::GameServer& server, const Shared<standin::Account>& account);

/// Gives the device such an account on the driver's own server, which it starts if need be. Readies the game again, so
/// call it before the game's start.
void BeginWithAccount(Driver& driver, const AccountWishes& wishes);

/// Fails unless the game's store and the driver's own server hold the same state of the player.
void ExpectAgreement(Driver& driver);
/// The same for a game elsewhere, by the JSON that its command `print-state` gives.
void ExpectAgreement(standin::GameServer& server, const std::string& clientState);

}  // namespace driver
