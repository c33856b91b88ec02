// Routes without state. Friends, mail, market, showroom and ranked play read as empty; their writes are in no table,
// and so answer `NotImplemented`. The client's logs are accepted and dropped.

#include "data/records/player/profile.h"
#include "standin/routes/routes.h"

namespace standin {

Routes EmptyRoutes() {
    Routes routes;
    const auto answer = [&](Json data, Access needs, std::initializer_list<std::string_view> paths) {
        for (const auto path : paths) routes.push_back({path, [data](Call&) { return data; }, needs});
    };

    // No bytes are the wire form of any empty record or list.
    answer(ToJsonValue(New<Bytes>()), Access::Player,
           {ApiList::GetMails, ApiList::GetMarketSellData, ApiList::GetBuyHistory, ApiList::GetSellHistory,
            ApiList::GetMarketLiveHistory, ApiList::GetMySellData, ApiList::GetShowRoomData,
            ApiList::GetShowRoomCharacterData, ApiList::GetShowRoomVisitors, ApiList::GetShowRoomRanks,
            ApiList::GetFriendShowRoomData, ApiList::GetShowroomIncome, ApiList::GetLeaderBoard,
            ApiList::GetPVPLeaderBoard, ApiList::GetPlayerDataByAccountId, ApiList::GetCarDataOtherPlayer});
    // Except that of a derived record, which has to say what it is.
    answer(ToJsonValue(Wire(New<GetOtherProfileResponseData>())), Access::Player, {ApiList::GetOtherProfile});
    answer(Json::Members{{"friends", Json::Items{}}}, Access::Player, {ApiList::GetFriend});
    answer(Json::Items{}, Access::Player, {ApiList::SearchAccount});

    answer({}, Access::Open, {ApiList::LogLoadingStep});
    answer({}, Access::Player, {ApiList::LogMatchProgress, ApiList::LogTutStep});
    return routes;
}

}  // namespace standin
