#include "net/offline/progress_twins.h"

#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/quests.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {

ApiReply<> UpdateRaceResult(const Shared<UpdateRaceResultRequest>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::UpdateRaceResult, request);
}

ApiReply<Shared<Bytes>> UpdateRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request) {
    return QueueAndAnswer<Shared<Bytes>>(ReturnCode::OfflineMode, ApiList::UpdateRaceResultPvP, request);
}

ApiReply<> BonusAdsRewardEndGame(const Shared<UpdateRaceResultRequest>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::AdsRewardEndGame, request);
}

ApiReply<Shared<FinishQuestResponse>> OnFinishQuest(const Shared<FinishQuestRequest>& request) {
    const auto quest = Rules::ClaimedQuest(*request);
    if (!quest) return GetLocalResponse<Shared<FinishQuestResponse>>(ReturnCode::NotFound);
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::FinishQuest, request,
                          New<FinishQuestResponse>({.QuestData = quest}));
}

ApiReply<> UpdateEventLastShows(const List<Shared<UpdateEventLastShowRequestData>>& requests) {
    for (const auto& request : requests) QueueCall(ApiList::UpdateEventLastShow, request);
    return GetLocalResponse(ReturnCode::OfflineMode);
}

ApiReply<> SetDoneTutorial(const Shared<SetDoneTutorialRequestData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::SetDoneTutorialFirst, request);
}

ApiReply<> SetCompleteMainMenuTutorial(const Shared<TutorialCompleteData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::SetCompleteMainMenuTutorial, request);
}

ApiReply<> SetCompleteAllSectionMenuTutorial(const Shared<TutorialCompleteData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::SetAllSectionsCompleteMainMenuTutorial, request);
}

ApiReply<> SkipGarageTutorial() {
    return QueueAndAnswer(ReturnCode::OK, ApiList::SkipGarageTutorial);
}

ApiReply<> CompleteGarageTutSection(const Shared<CompleteGarageTutSectionRequestData>& request) {
    const bool isDone = LocalPlayer().TutorialGarageCompletes.Contains(request->Section);
    return QueueAndAnswer(isDone ? ReturnCode::AlreadyClaimRewards : ReturnCode::OK, ApiList::CompleteGarageTutSection,
                          request);
}

ApiReply<UnlockStates> GetUnlockStatus() {
    const auto player = StoredUserData();
    if (!player) return GetLocalResponse(ReturnCode::OK, UnlockStates::New());
    if (player->UnlockStatus.IsNull()) player->UnlockStatus = UnlockStates::New();
    return GetLocalResponse(ReturnCode::OK, player->UnlockStatus);
}

ApiReply<UnlockStates> UpdateUnlockTabs() {
    const auto player = StoredUserData();
    if (!player || !Rules::RefreshUnlockStatus(player))
        return GetLocalResponse(ReturnCode::NotFound, UnlockStates::New());
    return GetUnlockStatus();
}

ApiReply<Shared<UnlockObject>> UnlockTabAnim(const String& key) {
    const auto player = StoredUserData();
    const auto state = player ? Rules::MarkUnlockShown(*player, key) : nullptr;
    return GetLocalResponse(state ? ReturnCode::OK : ReturnCode::NotFound, state);
}

ApiReply<> ClaimCollectionCarRewardByRarity(const Shared<CarCollectedData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimCollectionCarRewardByRarity, request);
}

ApiReply<> ClaimCollectionCarRewardAllRarities(const Shared<IntegerRequestData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimCollectionCarRewardAllRarities, request);
}

ApiReply<> ClaimAllCollectionCarRewards() {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimAllCollectionCarRewards);
}

ApiReply<> ClaimNotifyCarCollection(const Shared<ListIntRequestData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimNotifyCarCollection, request);
}

ApiReply<> ClaimCollectionAccessoryRewardByRarity(const Shared<AccessoryCollectedData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimCollectionAccessoryRewardByRarity, request);
}

ApiReply<> ClaimCollectionAccessoryRewardAllRarities(const Shared<ListIntRequestData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimCollectionAccessoryRewardAllRarities, request);
}

ApiReply<> ClaimAllRewardCollectionAccessory() {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimAllRewardCollectionAccessory);
}

ApiReply<> ClaimNotifyAccessoryCollection(const Shared<ListIntRequestData>& request) {
    return QueueAndAnswer(ReturnCode::OfflineMode, ApiList::ClaimNotifyAccessoryCollection, request);
}

}  // namespace net::LocalDatabaseManager
