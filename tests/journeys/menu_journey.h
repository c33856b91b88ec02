#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include <gtest/gtest.h>

#include "data/records/player/player_data.h"
#include "race/session/preparation/vehicle_information.h"
#include "standin/account.h"
#include "tests/driver/account.h"
#include "tests/support/temporary_folder.h"

namespace driver {

/// A player in the menu, with a stand-in server.
class MenuJourney : public testing::Test {
protected:
    MenuJourney();
    void TearDown() override { Game.Finish(); }

    /// Into the menu with such an account, after a change to it.
    void Begin(const AccountWishes& wishes, const std::function<void(standin::Account&)>& change = {});
    void ChangeOnServer(const std::function<void(standin::Account&)>& change);
    void RestartAndAgree();

    /// Taps them one after the other.
    void Go(std::initializer_list<std::string_view> targets);
    void TapTwice(std::string_view target);
    /// Once an ad is ready. One that is closed early counts for nothing.
    void WatchAd(std::string_view button, bool toItsEnd = true);

    /// From the car screen on the way to a race, past the advice on weight and power. Gives the player's car as the
    /// race has it.
    Shared<VehicleInformation> RaceWithShownCar();

    static PlayerData& Player();
    static std::string TextOf(std::string_view target);
    static bool CanPress(std::string_view target);

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

}  // namespace driver
