#pragma once

#include "data/config/car_queries.h"
#include "data/records/api/api_list.h"
#include "data/rules/player/new_account.h"
#include "net/store/account/account.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "tests/net/support/api_test.h"

namespace test {

namespace Store = net::DataManagerStatic;

/// A player with 1,000 gold, 10,000 cash and the first car, loaded from the scripted server.
class StoreTest : public ApiTest {
protected:
    void SetUp() override {
        ApiTest::SetUp();
        const auto player = data::Rules::MakeNewAccount("device", engine::DateTime::UtcNow());
        player->AccountId = "alice";
        player->Gold = 1000;
        player->Cash = 10000;
        Server.Script(data::ApiList::GetPlayerData, {Answer::Wire(player)});
        Await(Store::GetAccount());
        Store::SetGetQuestsResponseOverride(engine::New<data::GetQuestsResponseData>(), data::ReturnCode::OK);
        RunSeconds(1);

        Player = Store::PlayerData();
        OwnCar = Store::CarDataEquip();
        Server.TakeRequests();
    }

    /// Restarts the program without a network, and gives the player that it finds.
    engine::Shared<data::PlayerData> PlayerAfterOfflineRestart() {
        RestartGame();
        SetOnline(false);
        Await(Store::GetAccount());
        return Store::PlayerData();
    }

    engine::Shared<data::PlayerData> Player;
    engine::Shared<data::CarData> OwnCar;
};

}  // namespace test
