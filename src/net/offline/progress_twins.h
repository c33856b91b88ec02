#pragma once

#include "data/records/api/single_values.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/event/event_messages.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/race/race_result.h"
#include "data/records/values/unlock_object.h"
#include "net/http/api_call.h"

/// The offline twins of races, levels, quests, live events, tutorials, unlocks and collections.
namespace net::LocalDatabaseManager {

ApiReply<> UpdateRaceResult(const Shared<UpdateRaceResultRequest>& request);
ApiReply<Shared<Bytes>> UpdateRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request);
ApiReply<> BonusAdsRewardEndGame(const Shared<UpdateRaceResultRequest>& request);
ApiReply<Shared<FinishQuestResponse>> OnFinishQuest(const Shared<FinishQuestRequest>& request);
/// Queues each by itself.
ApiReply<> UpdateEventLastShows(const List<Shared<UpdateEventLastShowRequestData>>& requests);

// Tutorials.

ApiReply<> SetDoneTutorial(const Shared<SetDoneTutorialRequestData>& request);
ApiReply<> SetCompleteMainMenuTutorial(const Shared<TutorialCompleteData>& request);
ApiReply<> SetCompleteAllSectionMenuTutorial(const Shared<TutorialCompleteData>& request);
ApiReply<> SkipGarageTutorial();
ApiReply<> CompleteGarageTutSection(const Shared<CompleteGarageTutSectionRequestData>& request);

// These three work on the player's own unlock states, and neither save nor queue.

using UnlockStates = Dictionary<String, Shared<UnlockObject>>;
ApiReply<UnlockStates> GetUnlockStatus();
ApiReply<UnlockStates> UpdateUnlockTabs();
ApiReply<Shared<UnlockObject>> UnlockTabAnim(const String& key);

// Collections.

ApiReply<> ClaimCollectionCarRewardByRarity(const Shared<CarCollectedData>& request);
ApiReply<> ClaimCollectionCarRewardAllRarities(const Shared<IntegerRequestData>& request);
ApiReply<> ClaimAllCollectionCarRewards();
ApiReply<> ClaimNotifyCarCollection(const Shared<ListIntRequestData>& request);
ApiReply<> ClaimCollectionAccessoryRewardByRarity(const Shared<AccessoryCollectedData>& request);
ApiReply<> ClaimCollectionAccessoryRewardAllRarities(const Shared<ListIntRequestData>& request);
ApiReply<> ClaimAllRewardCollectionAccessory();
ApiReply<> ClaimNotifyAccessoryCollection(const Shared<ListIntRequestData>& request);

}  // namespace net::LocalDatabaseManager
