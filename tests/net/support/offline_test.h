/*
 * Starts the game with the network already cut, so that a test sees only the local account and the
 * queue of calls that wait for the server. The helpers read the local database afresh at each
 * call, so they also work after a restart.
 */
#pragma once

#include "data/records/cars/car_data.h"
#include "net/offline/local_account.h"
#include "net/offline/local_database.h"
#include "net/offline/pending_calls.h"
#include "tests/net/support/api_test.h"

namespace test {

/// A first start without a network. The new account has 100 gold, 2000 cash, 30 energy and car 101.
class OfflineTest : public ApiTest {
protected:
    void SetUp() override {
        ApiTest::SetUp();
        SetOnline(false);
        // Loading the player here gives the test an account before its body runs.
        Player();
    }

    void RestartOffline() {
        RestartGame();
        SetOnline(false);
    }

    static engine::Shared<data::PlayerData> Player() { return net::LocalDatabaseManager::LoadUserData(); }
    static engine::String CarId() { return Player()->CarDatas.First()->InstanceID; }
    static auto Queue() { return net::LocalDatabaseManager::Database().Queue->LocalAPIDatas(); }

    static std::vector<std::string> QueuedRoutes() {
        return Queue().Select([](const auto& call) { return call->apiName.Str(); }).Items();
    }
};

}  // namespace test
