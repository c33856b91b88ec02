#include "net/offline/fetch_twins.h"

#include "data/records/player/other_user_data.h"
#include "engine/core/copy.h"
#include "net/offline/local_database.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {
namespace {

template <class T>
ApiReply<Shared<Bytes>> AnswerInWireForm(ReturnCode code, const T& record) {
    return GetLocalResponse(code, ConfigHelper::ProtobufSerialize(record));
}

}  // namespace

ApiReply<Shared<Bytes>> GetLocalAccount() {
    return AnswerInWireForm(ReturnCode::OK, LoadUserData());
}

ApiReply<Shared<Bytes>> GetOtherPlayerData() {
    const auto& cached = Cached();
    const auto combined = New<GetOtherUserDataResponseData>({
        .GetFriendResponseData = cached.GetFriendResponseData,
        .GetDailyGiftResponseData = cached.GetDailyGiftResponseData,
        .GetChestResponseData = cached.GetChestResponseData,
        .GetProfileResponseData = cached.GetProfileResponseData,
        .GetEventsResponseData = cached.GetEventsResponseData,
    });
    return AnswerInWireForm(ReturnCode::OfflineMode, combined);
}

ApiReply<Shared<GetQuestsResponseData>> GetQuestLocalData() {
    if (!Cached().GetQuestsResponseData) LoadQuestData();
    const auto quests = Cached().GetQuestsResponseData;
    return GetLocalResponse(quests ? ReturnCode::OfflineMode : ReturnCode::NotFound, quests);
}

ApiReply<Shared<GetVersionResponseData>> GetVersion(const Shared<GetVersionRequestData>& /*request*/) {
    LoadVersionData();
    return GetLocalResponse(ReturnCode::OfflineMode, Cached().GetVersionResponseData);
}

ApiReply<Shared<GetFriendResponseData>> GetFriend() {
    return ReplyOrNothing(
        [&] {
            if (!Cached().GetFriendResponseData) LoadFriendData();
            return GetLocalResponse(ReturnCode::OK, DeepCopy(Cached().GetFriendResponseData));
        },
        "GetFriend error ");
}

ApiReply<Shared<Bytes>> GetProfile() {
    return ReplyOrNothing(
        [&] {
            if (!Cached().GetProfileResponseData) LoadProfileData();
            return AnswerInWireForm(ReturnCode::OK, Cached().GetProfileResponseData);
        },
        "GetProfile error ");
}

ApiReply<Shared<Bytes>> GetMailData() {
    if (Cached().GetMailResponseData.IsNull()) LoadMailData();
    return AnswerInWireForm(ReturnCode::OK, Cached().GetMailResponseData);
}

ApiReply<Shared<Bytes>> GetLeaderBoardLocalData() {
    return ReplyOrNothing(
        [&] {
            if (!Cached().GetLeaderboardResponseData) LoadLeaderBoardData();
            return AnswerInWireForm(ReturnCode::OK, Cached().GetLeaderboardResponseData);
        },
        "Get LeaderBoard Data error ");
}

ApiReply<Shared<Bytes>> GetCollectionData() {
    return GetLocalResponse(ReturnCode::OfflineMode, Database().Disk->LoadByteArrayData(DataFile::Collection));
}

ApiReply<Shared<Bytes>> GetRoutineTriggerResponseData() {
    return GetLocalResponse(ReturnCode::OfflineMode, Database().Disk->LoadByteArrayData(DataFile::RoutineTrigger));
}

}  // namespace net::LocalDatabaseManager
