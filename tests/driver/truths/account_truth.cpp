/*
 * Compares the player that a game holds with the one that the server keeps, and complains about
 * differences that last. HeldPlayer gives the game's side, or null when a comparison would mean
 * nothing. Look finds the server's account by the id in that state, and adds the time since the
 * last look to each field that differs.
 */
#include "tests/driver/truths/account_truth.h"

#include "data/config/game_flags.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/social/friends.h"
#include "engine/core/application.h"
#include "engine/platform/device.h"
#include "engine/text/strings.h"
#include "net/offline/local_account.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/cache/garage_tutorial_data.h"
#include "social/chat_lite_net_lib_manager.h"
#include "standin/game_server.h"
#include "standin/relations.h"
#include "tests/support/game/agreement.h"

namespace driver {
namespace {

constexpr std::string_view RelationsKey = "Relations";

std::vector<std::string> DifferencesFrom(standin::Database& store, const Json& held) {
    const auto& id = held["Player"]["AccountId"];
    if (id.IsNull() || id.AsText() == LocalDatabaseManager::UnknownAccountId)
        return {"The device does not know what its account is called"};
    const auto account = store.Load(id.AsText());
    if (!account) return {"The server does not know the account"};
    auto kept = test::SharedState({.Player = account->Player});
    // Null means that the game cannot vouch for its relations now, so the server's are left out
    // too and make no difference.
    if (!held[RelationsKey].IsNull()) {
        Json::Members relations;
        for (const auto& [otherId, status] : standin::Relations::Of(store, id.AsText()))
            relations.emplace_back(otherId, EnumName(status));
        kept.Set(RelationsKey, relations);
    }
    return test::Differences(held, kept);
}

/// The other players by id. Null while nobody can tell the game of their changes.
Json HeldRelations() {
    const auto list = DataManagerStatic::Account().GetFriendResponseData;
    if (!social::ChatLiteNetLibManager::IsConnectedServer() || !list || !list->data || list->isLocal) return {};
    Json::Members relations;
    for (const auto& player : list->data->friends) {
        if (player->State != FriendStatus::None)
            relations.emplace_back(player->AccountID.Str(), EnumName(player->State));
    }
    return relations;
}

/// Also while the game takes itself for offline because nobody has answered it.
bool HasNetwork() {
    return Device::NetworkReachability() != Reachability::None || !Device::AreRequestsAnswered();
}

}  // namespace

Json HeldPlayer() {
    const auto player = DataManagerStatic::PlayerData();
    const bool isKept = ConfigData::Flags().IsInMacth || GarageTutorialData::Current().IsInTutorial;
    if (!player || !HasNetwork() || isKept || Application::IsPaused()) return {};
    auto state = test::SharedState({.Player = player});
    state.Set(RelationsKey, HeldRelations());
    return state;
}

std::string AccountWitness::Look(standin::GameServer& server, const Json& held, double seconds) {
    // Whoever stands between the game and its server may keep them apart.
    const bool canTell = !held.IsNull() && !server.Proxy;
    // When nothing can be told there are no differences, which also clears the doubts: the minute
    // starts again once the two can be compared.
    const auto differences = canTell ? DifferencesFrom(server.Store(), held) : std::vector<std::string>();

    bool isBroken = false;
    // The doubts are rebuilt at each look, so a field that agrees just once drops out and later
    // starts from 0.
    const auto doubts = std::exchange(_doubts, {});
    for (const auto& difference : differences) {
        // A message without a colon is taken whole, so a missing account ages just as a field
        // does.
        const auto field = difference.substr(0, difference.find(':'));
        const auto doubt = doubts.find(field);
        const double before = doubt != doubts.end() ? doubt->second : 0;
        _doubts[field] = before + seconds;
        // True only at the look that crosses the limit: 55 s before and 5 s now break the truth,
        // while 60 s before do not. A lasting difference is therefore told once.
        isBroken |= before < SecondsToAgree && before + seconds >= SecondsToAgree;
    }
    const auto untruth = Strings::Join("; ", differences);
    return isBroken && !IsMeant(AgreementTruth, untruth) ? fmt::format("{} Not so: {}", AgreementTruth, untruth) : "";
}

}  // namespace driver
