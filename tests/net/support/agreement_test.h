#pragma once

#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/device/config.h"
#include "data/records/combat/combat_info.h"
#include "data/rules/race/race_rewards.h"
#include "engine/platform/device.h"
#include "net/api/session.h"
#include "net/offline/pending_calls.h"
#include "net/store/account/account.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/energy.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/progress/race_results.h"
#include "net/store/progress/tutorials.h"
#include "net/store/social/profile.h"
#include "tests/support/game/agreement.h"
#include "tests/support/game/local_server.h"
#include "tests/support/game/root_test.h"

namespace net::DataManagerStatic {

/// Once through the wire form, where an empty list and a null one are the same.
template <class T>
std::string Comparable(const Shared<T>& record) {
    const auto sent = ProtobufSerializer::Deserialize<Shared<T>>(ProtobufSerializer::Serialize(record));
    return ToJson(sent, {.Indented = true, .OmitDefaults = true});
}

/// The real client and the stand-in server, over sockets. A new account has 100 gold, 2000 cash, 30 energy and car 101.
class ServerAgreementTest : public test::WithRoot<test::ContentTest, RootLayer::Net> {
protected:
    /// The calls of the loading screen.
    void LogIn() {
        Await(GetAccount());
        Await(GetOtherPlayerData());
        Await(LoadCollectionDataAsync());
        RunSeconds(1);
    }

    /// Every car is on sale then.
    void LogInRich() {
        Await(ApiManager::GetAccessToken());
        Server.Change(OnlyAccountId(), [](auto& account) { account.Player->Gold = account.Player->Cash = 100'000; });
        LogIn();
        for (const auto& pack : ConfigData::GetListCarPackIap()) pack->UnlockRequirement = nullptr;
    }

    std::string OnlyAccountId() {
        const auto ids = Server->Store().AccountsOf(Config::Current().DeviceId);
        EXPECT_EQ(ids.size(), 1);
        return ids.at(0);
    }
    Shared<standin::Account> OnServer() { return Server.Account(OnlyAccountId()); }

    template <class T>
    T Accepted(ApiCall<T> call) {
        const auto reply = Await(call);
        EXPECT_TRUE(reply->IsSuccess()) << Server.Routes.back() << ": " << EnumName(reply->returnCode);
        return reply->data;
    }

    void ExpectAgreement() {
        RunSeconds(1);
        EXPECT_THAT(test::Disagreements(Await(test::ClientState()), *OnServer()), testing::IsEmpty());
    }

    /// The next call sends the queue ahead of itself.
    void ExpectAgreementOnceOnline() {
        SetOnline(true);
        Await(GetPlayerDataAsync());
        EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
        ExpectAgreement();
    }

    /// What the race and its results screen do.
    void WinRace(int level) {
        Accepted(ConsumeEnergy(New<ConsumeEnergyRequest>({.RaceIndex = level})));
        const auto race = New<RaceInfo>({.LevelIndex = level,
                                         .RaceResultValue = 1,
                                         .RaceTime = 71.3f,
                                         .RaceDistance = 3.1f,
                                         .ItemsUsedInGame = {New<ItemUsedInGame>({.ItemType = -1, .ItemCount = 10})},
                                         .HasWonLevel = true,
                                         .NumberOfLaps = 2});
        const auto report = New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true});
        Accepted(UpdateRaceResult(report));
        RunSeconds(1);
    }

    /// What the reward popup does.
    static void Collect(const List<Shared<RewardItem>>& rewards) { AddItemProcess(rewards, false, "test", "", false); }

    void OpenChests(const String& id, int amount) {
        const auto price = New<Price>({.Gold = ConfigData::GetChestItemById(id)->Price * amount});
        Accepted(OpenChest(New<OpenChestRequestData>({.ChestAmount = amount, .ChestId = id}), price));
    }

    /// In a single frame.
    void PassHours(double hours) {
        const double frame = std::exchange(FrameSeconds, hours * 3600);
        RunFrames();
        FrameSeconds = frame;
    }
    void PassADay() { PassHours(24); }

    /// Three days of everything that a player can do without the server, and that comes out the same on it.
    void PlayOffline() {
        const auto car = CarDataEquip()->InstanceID;
        Accepted(SetDoneFirstTutorial(false, true));
        for (int day = 0; day < 3; ++day) {
            if (day > 0) {
                PassADay();
                Collect(Accepted(ClaimDailyGift())->Rewards);
            }
            if (day == 2) OpenChests("8", 1);  // The third stage's, which the game opens before it reports the race.
            WinRace(day);
            for (int chest = 0; chest < 4; ++chest) OpenChests("6", 1);  // One is free, and three are for ads.
        }
        Accepted(UpgradeCar(New<UpgradeCarRequest>({car, 7, PriceType::Cash})));  // That opens every slot.
        const auto part = AccessoryDataOwnerList().Find([](const auto& each) { return each->carDefaultId == 101; });
        Accepted(OnEquipCarAccessory(part->instanceId, car));
    }

    /// What the player has earned. The rest of the record is bookkeeping that only the server does.
    static std::string Progress(const data::PlayerData& player) {
        return Comparable(New<data::PlayerData>({.Level = player.Level,
                                                 .Exp = player.Exp,
                                                 .Gold = player.Gold,
                                                 .Cash = player.Cash,
                                                 .CampaignProcess = player.CampaignProcess,
                                                 .CarDatas = player.CarDatas,
                                                 .AccessoryDatas = player.AccessoryDatas,
                                                 .DailyGiftRewardDay = player.DailyGiftRewardDay,
                                                 .CarBlueprints = player.CarBlueprints,
                                                 .TotalRaceFinished = player.TotalRaceFinished})) +
               std::to_string(player.EnergyData->Amount);
    }

    static void SetOnline(bool isOnline) {
        Device::SetNetworkReachability(isOnline ? Reachability::Lan : Reachability::None);
    }

    test::LocalServer Server;
};

}  // namespace net::DataManagerStatic
