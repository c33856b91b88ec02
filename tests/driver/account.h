#pragma once

#include <optional>
#include <vector>

#include "tests/driver/driver.h"

namespace driver {

/// What an account is to have. What is left out stays as a new account has it.
struct AccountWishes {
    int Level = 1;
    std::optional<int> Cash;
    std::optional<int> Gold;
    std::vector<int> Cars;   ///< Their designs, beside the car that everybody has.
    int Drives = 0;          ///< Which of them is equipped; 0 for the one that everybody has.
    int Parts = 0;           ///< Drawn from the shop's chests.
    bool IsWelcome = false;  ///< Residents live on the server, and the player gets the mails and requests of a new one.
};

/// Gives the device an account that has the tutorials behind it, on the driver's own server, which it starts if
/// need be. Readies the game again, so call it before the game's start.
void BeginWithAccount(Driver& driver, const AccountWishes& wishes);

/// Fails unless the game's store and the driver's own server hold the same state of the player.
void ExpectAgreement(Driver& driver);

}  // namespace driver
