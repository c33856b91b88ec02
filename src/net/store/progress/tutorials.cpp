#include "net/store/progress/tutorials.h"

#include "data/config/campaign_queries.h"
#include "data/config/tutorial_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/player_data.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/tutorials.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/api/tutorial_calls.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/rewards.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

constexpr int FramesBeforeStageTutorial = 10;

Save SaveIf(bool saveUserData) {
    return saveUserData ? Save::Always : Save::Never;
}

ApiCall<UnlockStates> TakeUnlockStates(ApiCall<UnlockStates> call) {
    return Perform(
        call, [](const auto& reply) { PlayerData()->UnlockStatus = reply->data; }, Save::Always, Needs::Data);
}

}  // namespace

ApiCall<> SetDoneFirstTutorial(bool skipTutorial, bool saveUserData) {
    const auto apply = [=] {
        PlayerData()->HasCompletedTutorialOne = true;
        if (!skipTutorial)
            AddItemProcess(ConfigData::GetTutorialRewardItems(), false, ApiList::SetDoneTutorialFirst, "");
        UpdateHighestStageProperties();
    };
    return Perform(ApiManager::SetDoneTutorialFirst(skipTutorial), apply, SaveIf(saveUserData));
}

ApiCall<> SetCompleteMenuTutorial(MenuTutorialType tutorialType, int section, bool saveUserData) {
    const auto apply = [=] { Rules::CompleteMenuTutorialSection(*PlayerData(), tutorialType, section); };
    return Perform(ApiManager::SetCompleteMenuTutorial(tutorialType, section), apply, SaveIf(saveUserData));
}

ApiCall<> SetCompleteAllSectionMenuTutorial(MenuTutorialType tutorialType, bool saveUserData) {
    return Perform(
        ApiManager::SetCompleteAllSectionMenuTutorial(tutorialType),
        [=] { Rules::CompleteMenuTutorialsUpTo(*PlayerData(), tutorialType); }, SaveIf(saveUserData));
}

Task<> HandleSetCompleteAllSectionMenuTutorial(Shared<UpdateRaceResultRequest> request) {
    co_await WaitFrames(FramesBeforeStageTutorial);

    const int stage = ConfigData::GetMatchNumber(request->RaceInfo->MapIndex, request->RaceInfo->LevelIndex);
    const auto tutorial = ConfigData::TryGetMainMenuTutorial(stage);
    const bool isNormal = static_cast<CampaignModeType>(request->CampaignModePlay) == CampaignModeType::Normal;
    if (!tutorial || !isNormal || !request->Qualified) co_return;

    if (IsResponseFail(co_await SetCompleteAllSectionMenuTutorial(tutorial->Type, false))) {
        Log::Error("lỗi lưu tiến trình!");
    } else {
        Log::Info("[Main menu Tut] Set done tut {}", EnumName(tutorial->Type));
    }
}

ApiCall<> OnSkipGarageTutorial() {
    Tell(MenuSlots::SetCashGoldCheckActive, true);
    return Perform(ApiManager::OnSkipGarageTutorial(), [] {
        // A section that the server has just paid is on nobody's screen any more.
        if (!Account().UnpaidSections.empty()) ApiManager::TappedCalls::NoteLostChange();
        Rules::SkipGarageTutorial(*PlayerData());
        Log::Info("GarageTutorialData.IsInTutorial false");
        GarageTutorialData::Current().IsInTutorial = false;
        Tell(EventManager::OnSkipGarageTutorialDone);
        Tell(EventManager::OnCompleteGarageTutorialDone);
    });
}

ApiCall<> OnCompleteGarageTutorialSection(int section) {
    // The server pays the section's reward now, and the device only in `RewardGarageTut`.
    Tell(MenuSlots::SetCashGoldCheckActive, false);
    return Perform(ApiManager::CompleteGarageTutSection(section), [=] {
        // The tutorial has been skipped meanwhile, so nobody claims the reward.
        if (PlayerData()->TutorialGarageCompletes.Contains(section)) return ApiManager::TappedCalls::NoteLostChange();
        PlayerData()->TutorialGarageCompletes.Add(section);
        Account().UnpaidSections.insert(section);
    });
}

void RewardGarageTut(int section) {
    Tell(EventManager::OnCompleteGarageTutorialDone);
    Tell(MenuSlots::SetCashGoldCheckActive, true);
    // The account may have been taken over while the reward was on show, with the payment in it.
    if (Account().UnpaidSections.erase(section) == 0) return;
    AddItemProcess(ConfigData::GetGarageTutorialRewardBySection(section), false, ApiList::CompleteGarageTutSection,
                   "null");
}

UnlockStates UnlockStatus() {
    return OfPlayer(&data::PlayerData::UnlockStatus);
}

std::pair<bool, Shared<UnlockObject>> GetUnlockObject(const String& key) {
    return {static_cast<bool>(ConfigData::GetUnlockObject(key)), UnlockStatus().GetOrDefault(key)};
}

ApiCall<UnlockStates> GetUnlockStatusAsync() {
    return TakeUnlockStates(ApiManager::GetUnlockStatus());
}

ApiCall<UnlockStates> UpdateUnlockTabs() {
    return TakeUnlockStates(ApiManager::UpdateUnlockTabs());
}

ApiCall<Shared<UnlockObject>> UnlockTabAnim(String key) {
    const auto apply = [=] {
        if (Rules::MarkUnlockShown(*PlayerData(), key)) UpdateLocalUserData();
    };
    return Perform(ApiManager::UnlockTabAnim(key), apply, Save::Never);
}

}  // namespace net::DataManagerStatic
