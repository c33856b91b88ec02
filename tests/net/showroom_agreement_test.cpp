#include "data/config/game_flags.h"
#include "data/records/chests/chest_messages.h"
#include "data/rules/showroom/points.h"
#include "data/rules/showroom/slots.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/garage.h"
#include "net/store/social/showroom.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

/// Does what the showroom's screens do with each reply.
class ShowRoomAgreementTest : public ServerAgreementTest {
protected:
    void SetUp() override {
        ServerAgreementTest::SetUp();
        LogInRich();
        Server.Change(OnlyAccountId(), [](auto& account) { account.Player->ShowRoomMoney = 10'000; });
        Await(GetPlayerDataAndOverride());
        ConfigData::Flags().IsInShowRoom = true;
        Enter();
    }

    Shared<data::ShowRoomData> Enter() {
        return Await(GetShowRoomData(New<GetShowRoomDataRequest>({PlayerData()->AccountId})));
    }

    void PutOn(int slot, const String& car) {
        const auto item = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = car});
        EXPECT_TRUE(Await(SaveShowRoomItemData(New<ShowRoomSlot>({.Id = slot, .Data = item}))));
    }

    void Receive(const Shared<ClaimShowRoomIncomeResponse>& claim) {
        ASSERT_TRUE(claim);
        const auto& income = *claim->IncomeClaimed;
        const auto reward = [](CurrencyId currency, std::int64_t amount) {
            return New<RewardItem>({.RewardType = RewardType::Currency,
                                    .ItemId = static_cast<int>(currency),
                                    .Quantity = static_cast<int>(amount)});
        };
        AddItemProcess({reward(CurrencyId::ShowroomMoney, income.ShowRoomMoney), reward(CurrencyId::Gold, income.Gold)},
                       false, "test", "1");
    }

    void ExpectSameShowRoom() {
        auto& own = *ShowRoomData();
        own.ShowRoomPoint->LevelPoint = Rules::ShowRoomLevelPoint(own.Level);
        own.ShowRoomPoint->CarPoint = Rules::ShowRoomCarPoint(own.ShowRoomCarSlots, CarDataOwnerList());
        ExpectAgreement();
    }
};

TEST_F(ShowRoomAgreementTest, IncomeAndPurchasesCountTheSameOnBothSides) {
    PutOn(1, CarDataEquip()->InstanceID);
    EXPECT_TRUE(Await(ActiveShowRoomSlot(New<ActiveShowRoomSlotRequest>({{1, -1}}))));
    EXPECT_FALSE(Await(ClaimShowRoomGoldIncome(-1)));
    RunSeconds(3);  // After a refusal the device fetches its player.
    PassHours(1);
    Receive(Await(ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({{1}}))));
    Receive(Await(ClaimShowRoomGoldIncome(-1)));
    ExpectSameShowRoom();

    PassHours(1);
    EXPECT_TRUE(IsSuccess(Await(UpgradeShowRoomLevel())));
    EXPECT_EQ(Rules::FindShowRoomSlot(*ShowRoomData(), 1)->State, ShowRoomSlotState::Claimable);
    EXPECT_TRUE(IsSuccess(Await(UnlockShowRoomSlot(New<UnlockSlotRequest>({4})))));
    EXPECT_TRUE(Await(OpenShowroomChest(New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = "5003"}))));
    ExpectSameShowRoom();
    EXPECT_EQ(PlayerData()->ShowRoomMoney, 10'000 + 30 - 1000);

    // The income had waited since before the upgrade, so it is paid as of then.
    Receive(Await(ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({{1}}))));
    ExpectSameShowRoom();
    EXPECT_EQ(PlayerData()->ShowRoomMoney, 10'000 + 2 * 30 - 1000);
}

/// The screen still offers the next one for nothing, although the server has made the first.
TEST_F(ShowRoomAgreementTest, AFreeChoiceThatNobodyHasAnsweredIsNotFollowedByOneThatCosts) {
    const auto choose = [this](SexType sex) {
        return IsSuccess(Await(SelectShowRoomSex(New<SelectShowRoomSexRequest>({sex}))));
    };
    Server.LoseRepliesOf = ApiList::SelectShowRoomSex;
    EXPECT_FALSE(choose(SexType::Male));
    Server.LoseRepliesOf.clear();
    EXPECT_FALSE(choose(SexType::Female));
    EXPECT_EQ(ShowRoomData()->CharacterData->SexType, SexType::Male);
    ExpectSameShowRoom();
    EXPECT_EQ(PlayerData()->Gold, 100'000);
}

TEST_F(ShowRoomAgreementTest, ASoldCarLeavesItsSlotOnBothSides) {
    const auto starter = CarDataEquip()->InstanceID;
    Accepted(OnBuyCarPack(New<BuyCarPackRequest>({302, PriceType::Gold})));
    PutOn(0, starter);
    Accepted(SellCars(New<SellCarsRequest>({{starter}})));
    EXPECT_FALSE(ShowRoomData()->ShowRoomCarSlots.First()->Data);
    ExpectSameShowRoom();
}

}  // namespace
}  // namespace net::DataManagerStatic
