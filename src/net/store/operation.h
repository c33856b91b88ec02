#pragma once

#include <string_view>
#include <unordered_set>

#include "data/device/config_helper.h"
#include "data/records/api/http_response.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "engine/core/copy.h"
#include "engine/core/log.h"
#include "net/api/tapped_calls.h"
#include "net/http/api_call.h"
#include "net/store/changes.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/time/server_clock.h"

// What the store's operations are made of. Only the store includes this.
namespace net::DataManagerStatic {

/// When an accepted change is written to the player's file.
enum class Save {
    Always,
    UnlessLocal,  ///< The offline twin has saved it.
    Never,
};

/// What a reply must bring, beside a code of success, to be applied.
enum class Needs { Code, Data };

/// The shape of an operation: awaits the call, and after a success applies it and saves. `apply` may take the reply.
/// An error in it fails the operation, and what it has done by then stays. Where a rule refuses what the server has
/// accepted, the device's player is out of date, and the server's takes its place; also after an earlier choice whose
/// fate nobody knows.
template <class T, class Apply>
ApiCall<T> Perform(ApiCall<T> call, Apply apply, Save save = Save::Always, Needs needs = Needs::Code) {
    const int questDay = Account().QuestDay;
    const auto reply = co_await call;
    if (!IsResponseSuccess(reply, needs == Needs::Data)) co_return reply;

    bool isOutOfDate = false;
    try {
        if constexpr (std::invocable<Apply>) {
            apply();
        } else {
            apply(reply);
        }
    } catch (const Rules::Refusal& refusal) {
        Log::Warning("The server has accepted what the device's player cannot do: {}", EnumName(refusal.Code));
        isOutOfDate = true;
    }
    RenewQuestsAfter(questDay);  // Those that came at midnight, before the reply, may have counted this already.
    if (ApiManager::TappedCalls::TakeReplacedChoice() || isOutOfDate) co_await CatchUpWithServer();
    if (save == Save::Always || (save == Save::UnlessLocal && !reply->isLocal)) UpdateLocalUserData();
    co_return reply;
}

/// Whether a record that the reply holds whole may take the place of the device's. It must come from the server, and
/// the device must know of nothing later. Otherwise the device asks for its player anew.
template <class T>
bool CheckNews(const ApiReply<T>& reply) {
    const bool isNews = reply && !reply->isLocal && !reply->isOutdated;
    if (!isNews) NoteIncomplete(reply && reply->isOutdated);
    return isNews;
}

/// Whether the rule lets the device's player do this.
template <class Rule, class Request>
bool IsAllowedHere(Rule rule, const Request& request) {
    try {
        Rules::Apply(rule, DeepCopy(PlayerData()), request, RequestResponeHandler::UtcNow());
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

/// The operation for a write that its rule decides alone. What the server has accepted, the same rule does here. Where
/// the server refuses what the rule allows, the device's player may be out of date.
template <class T, class Rule, class Request>
ApiCall<T> Write(ApiCall<T> call, String action, Rule rule, Shared<Request> request) {
    const auto reply = co_await Perform(
        call, [=] { Announce(Rules::Apply(rule, PlayerData(), *request, RequestResponeHandler::UtcNow()), action); });
    const bool isRefused = reply && !reply->IsSuccess() && !reply->isLocal;
    if (isRefused && PlayerData() && IsAllowedHere(rule, *request)) ApiManager::TappedCalls::NoteLostChange();
    co_return reply;
}

/// For goods that come with the reply, and also by the rule, which must agree. The reply's reader then gets the
/// player's own record, so that it stays up to date.
template <class Reply, class Record>
void TakeGoods(const ApiReply<Shared<Reply>>& reply, Shared<Record> Reply::* member,
               const List<Shared<Record>>& gained) {
    const bool hasCome = reply->data && (*reply->data).*member;
    Rules::Require(hasCome == !gained.IsEmpty(), ReturnCode::UnsatisfyCondition);
    if (hasCome) (*reply->data).*member = gained.First();
}

/// Raises an event, or calls a slot if it is filled. An error in a listener is only logged: it must not stop an
/// operation half way, with the price paid and nothing bought.
template <class Slot, class... Args>
void Tell(const Slot& slot, const Args&... args) {
    Guarded("A listener to the player's store", [&] {
        if constexpr (requires { slot.Raise(args...); }) {
            slot.Raise(args...);
        } else {
            slot.CallIfSet(args...);
        }
    });
}

/// The wire data of a successful reply; otherwise null. Throws for bytes that do not decode.
template <class T>
T DataOf(const ApiReply<Shared<Bytes>>& reply) {
    return IsResponseSuccess(reply, true) ? ConfigHelper::ProtobufDeserialize<T>(reply->data) : T{};
}

/// The same, but such bytes give null too, and are logged after `message`.
template <class T>
T DataOrLog(const ApiReply<Shared<Bytes>>& reply, std::string_view message) {
    try {
        return DataOf<T>(reply);
    } catch (const FormatError& error) {
        Log::Error("{}{}", message, error.what());
        return {};
    }
}

template <class Record>
Task<Shared<Record>> Fetch(BytesCall call) {
    co_return DataOf<Shared<Record>>(co_await call);
}

/// A reply that the store makes itself.
template <class T = Json>
ApiReply<T> MakeReply(ReturnCode code, T value = {}) {
    return New<HttpResponse<T>>(code, nullptr, std::move(value));
}

/// Answers without a call.
template <class T = Json>
ApiCall<T> AnswerAtOnce(ReturnCode code) {
    return FinishedTask(MakeReply<T>(code));
}

/// Only the server's own yes counts, not that of the offline queue.
template <class T>
bool IsOk(const ApiReply<T>& reply) {
    return reply && reply->returnCode == ReturnCode::OK;
}

template <class T>
ReturnCode CodeOf(const ApiReply<T>& reply) {
    return reply ? reply->returnCode : ReturnCode::InternalServerError;
}

/// The record or collection, which is made first if it is missing.
template <class T>
T& Ensure(T& member) {
    if constexpr (requires { T::New(); }) {
        if (member.IsNull()) member = T::New();
    } else if (!member) {
        member = New<std::remove_reference_t<decltype(*member)>>();
    }
    return member;
}

/// `Ensure` for a member of the player's state. Without a player it is a new one that nobody keeps.
template <class T>
T OfPlayer(T data::PlayerData::* member) {
    T unkept;
    return Ensure(PlayerData() ? (*PlayerData()).*member : unkept);
}

/// The test for records whose member has that value: `cars.Find(Having(&CarData::Id, 101))`.
template <class Record, class Member>
auto Having(Member Record::* member, std::type_identity_t<Member> value) {
    return [member, value = std::move(value)](const Shared<Record>& record) {
        return record && (*record).*member == value;
    };
}

/// The fetched records, for a list that may be in view: one that is known already takes the new values and stays.
template <class Record>
List<Shared<Record>> Renewed(const List<Shared<Record>>& known, const List<Shared<Record>>& fetched,
                             String Record::* id) {
    return fetched.Select([&](const Shared<Record>& record) {
        const auto held = record ? known.Find(Having(id, (*record).*id)) : nullptr;
        if (!held) return record;
        *held = *record;
        return held;
    });
}

/// A new list with the first occurrence of each id.
inline List<int> WithoutRepeats(const List<int>& ids) {
    std::unordered_set<int> seen;
    return ids.Where([&](int id) { return seen.insert(id).second; });
}

}  // namespace net::DataManagerStatic
