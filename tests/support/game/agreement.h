#pragma once

#include "data/config/game_flags.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/ad_rewards.h"
#include "data/rules/player/player_state.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/json/json_convert.h"
#include "engine/tasks/task.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"
#include "net/store/progress/quests.h"
#include "net/store/social/profile.h"
#include "net/store/social/showroom.h"
#include "services/time/server_clock.h"
#include "standin/account.h"
#include "tests/support/json_differences.h"

namespace test {

/// What the client and the stand-in both keep of the player, with an empty list and a null one made the same.
inline engine::Json SharedState(const standin::Account& account) {
    namespace wire = data::ProtobufSerializer;
    const auto shared = engine::New<standin::Account>({.Player = account.Player,
                                                       .Profile = account.Profile,
                                                       .Quests = account.Quests,
                                                       .Collection = account.Collection,
                                                       .ShowRoom = account.ShowRoom});
    const auto sent = wire::Serialize(shared);
    const auto copy = wire::Deserialize<engine::Shared<standin::Account>>(sent);

    // Each side has its own clock reading with these.
    if (copy->Player) data::Rules::LevelOut(*copy->Player, services::RequestResponeHandler::UtcNow());
    if (copy->Profile) {
        // Nor is it told of an ad that was watched without a network.
        copy->Profile->adInterCount = copy->Profile->adRewardCount = 0;
        // A start that loses its connection goes on with the device's copy of the profile.
        copy->Profile->lastActivity = {};
    }
    if (copy->ShowRoom) {
        // The screens count down by themselves, and the server looks only when it is asked.
        for (const auto& slot : copy->ShowRoom->ShowRoomCarSlots) {
            slot->State = std::min(slot->State, data::ShowRoomSlotState::Actived);
            if (slot->Data) slot->Data->TimeStartShowOff = {};  // Nobody reads it.
        }
        copy->ShowRoom->ReceiveIncomeOtherTimes = nullptr;
    }
    auto state = engine::ToJsonValue(copy);
    const auto taken = [](const auto& offer) { return offer ? offer->Amount : 0; };
    const auto offers = account.AdOffers ? *account.AdOffers : data::GetRoutineTriggerAllResponse();
    state.Set("AdOffersTaken",
              engine::Json::Items{taken(offers.MoreCurrencyCashTrigger), taken(offers.MoreCurrencyGoldTrigger)});
    return state;
}

/// The player's state in the client's store.
inline engine::Task<engine::Json> ClientState() {
    namespace store = net::DataManagerStatic;
    standin::Account account{.Player = store::PlayerData()};
    account.Collection = co_await store::LoadCollectionDataAsync();
    account.Profile = co_await store::GetProfileResponse();
    account.Quests = co_await store::GetQuestData();
    account.AdOffers = co_await store::LoadRoutineTriggerDataAsync(false);
    // Its screens keep the record true only while they are open.
    if (data::ConfigData::Flags().IsInShowRoom) account.ShowRoom = store::ShowRoomData();
    co_return SharedState(account);
}

/// Where the client's state differs from what the server keeps.
inline std::vector<std::string> Disagreements(const engine::Json& client, standin::Account server) {
    if (client["ShowRoom"].IsNull()) server.ShowRoom = nullptr;
    return Differences(client, SharedState(server));
}

}  // namespace test
