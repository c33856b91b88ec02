/*
 * Plays two games against one server, where Ann visits Bob's showroom, collects there and makes
 * friends with him. The Conductor starts the server and the players, and its commands to one
 * player take turns with those to the other, so the order of the calls is the order of the story.
 * Furnish works on the server's side: it prepares an account's showroom and stores it, first
 * before the games launch and later while both are running.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/records/cars/car_data.h"
#include "data/records/showroom/showroom_data.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/showroom/income.h"
#include "standin/game_server.h"
#include "standin/showroom/ranking.h"
#include "standin/showroom/showrooms.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

/// Opens the player's showroom, with their latest car, which wears that wing and earns.
void Furnish(standin::GameServer& server, const Shared<standin::Account>& account, SexType figure, int wing = 20242) {
    // Takes the last car, so a new one has to be added to the account before this is called.
    const auto car = account->Player->CarDatas.Last();
    // The accessory is tied to the car by its instance. The wing's number is part of its own
    // instance name, so furnishing again with another wing does not produce the same name twice.
    account->AddAccessory(
        {.instanceId = "wing " + std::to_string(wing), .itemId = wing, .carDataEquipId = car->InstanceID});
    const auto showRoom = standin::ShowRooms::Of(*account);
    showRoom->FirstTimeEnter = false;
    showRoom->CharacterData = New<ShowRoomCharacterData>({figure});
    // The first slot is used each time, so a second call puts the new car in the place of the old
    // one.
    const auto slot = showRoom->ShowRoomCarSlots.First();
    slot->Data = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = car->InstanceID});
    // The car earns from now on, which is what a visitor later takes a share of.
    Rules::BeginShowRoomPeriod(*slot, DateTime::UtcNow());
    standin::ShowRoomRanking::Enter(server.Store(), *account);
    // Comes last, so that the stored account contains all the changes above.
    server.Store().Save(account);
}

TEST(ShowRoomJourney, AVisitorCollectsOnceAndMakesFriendsWhileTheOwnerHearsOfIt) {
    Conductor conductor;
    conductor.StartServer();
    // Each player gets an account and a furnished showroom before their game launches, so the game
    // finds both at its start. The names become Annie and Bobie, which is what the other player
    // sees and taps.
    for (const std::string name : {"Ann", "Bob"}) {
        conductor.AddPlayer(name);
        conductor.GiveAccount(name, {.Level = 12, .Gold = 500, .Cars = {202}});
        const auto account = conductor.AccountOf(name);
        account->Player->NickName = name + "ie";
        Furnish(conductor.Server(), account, name == "Ann" ? SexType::Male : SexType::Female);
        conductor.Play(name, {"watch", "launch-menu", "tap MoreButton", "tap Showroom", "wait RankingButton",
                              "wait-gone LoadingScreen"});
    }

    // Bob's figure and the wing on his car show that his showroom has been loaded and not Ann's
    // own, whose figure is the other one.
    conductor.Play("Ann", {"tap RankingButton", "tap Bobie", "tap EnterShowRoom", "wait CollectingButton",
                           "wait-gone LoadingScreen", "wait-gone CharacterButton 0", "expect Bobie",
                           "wait-object Woman", "wait-object G_Pickup_Boulder_Spoiler_2"});
    // Bob's game has been running all along, so word of the visit has to reach it without a
    // restart.
    conductor.Play("Bob", {"tap VisitorsButton", "wait-text Annie"});

    // A tenth of what the car earns in the hour.
    conductor.Play("Ann", {"tap CollectingButton", "tap CollectButton", "wait-text \"You got\"", "tap OkBtn",
                           "wait-gone OkBtn", "wait-gone CollectButton", "tap CollectPanel/CloseButton",
                           "tap CollectingButton", "tap CollectButton", "wait-text \"Come back tomorrow\""});
    for (const std::string name : {"Ann", "Bob"}) conductor.ExpectAgreement(name);

    conductor.Play(
        "Ann", {"tap CollectPanel/CloseButton", "tap ProfileButton", "tap AddFriend", "wait CancelRequest",
                "tap ShowRoomProfileLayer/CloseButton", "tap BackButton", "wait RankingButton",
                "wait-gone LoadingScreen", "expect Annie", "tap FriendsButton", "expect \"No showroom to see yet\""});
    conductor.Play("Bob", {"tap Annie", "tap ViewProfile", "tap AcceptRequest", "wait-gone AcceptRequest"});

    // Bob's new car stands there at her next visit, which counts at his.
    const auto bob = conductor.AccountOf("Bob");
    // AddCar comes before Furnish, which then finds car 301 as the latest and gives it wing 30142
    // instead of the default.
    bob->AddCar(*CarHelper::GenerateCarDataByCarID(301));
    Furnish(conductor.Server(), bob, SexType::Female, 30142);
    conductor.Play(
        "Ann", {"wait-text Bobie", "tap Bobie", "tap EnterShowRoom", "wait CollectingButton", "wait-gone LoadingScreen",
                "wait-object G_HyperCar_Comet_Spoiler_2", "tap BackButton", "wait RankingButton",
                "wait-gone LoadingScreen", "tap BackButton", "wait ProfileBlock", "wait-gone LoadingScreen"});
    // Bob's game is ended and started anew, this time without GiveAccount, so he returns to the
    // account he had. The visit must therefore have been kept by the server.
    conductor.Kill("Bob");
    conductor.AddPlayer("Bob");
    conductor.Play("Bob",
                   {"launch-menu", "tap MoreButton", "tap Showroom", "wait RankingButton", "wait-gone LoadingScreen"});
    // The number is expected as the text right after its label, with a line break between them.
    EXPECT_THAT(conductor.Do("Bob", "texts"), testing::HasSubstr("Visitors\n1"));
}

}  // namespace
}  // namespace driver
