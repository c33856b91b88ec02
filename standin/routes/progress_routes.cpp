// Tutorials, the menu's locked tabs, and the player's level.

#include <algorithm>

#include "data/config/tutorial_queries.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/values/unlock_object.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/level_up.h"
#include "data/rules/player/tutorials.h"
#include "data/rules/showroom/income.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

using UnlockStates = Dictionary<String, Shared<UnlockObject>>;

// A tutorial step that is already done is answered as a success: the client queues every one that is refused.

void FinishFirstTutorial(Account& account, const SetDoneTutorialRequestData& request) {
    if (std::exchange(account.Player->HasCompletedTutorialOne, true) || request.SkipTutorial) return;
    account.Grant(ConfigData::GetTutorialRewardItems());
}

void FinishMenuTutorialSection(Account& account, const TutorialCompleteData& request) {
    constexpr int MaxSection = 100;
    const auto type = static_cast<MenuTutorialType>(request.Type);
    Require(IsEnumMember(type) && request.Section <= MaxSection, ReturnCode::OutOfRange);
    Rules::CompleteMenuTutorialSection(*account.Player, type, request.Section);
}

void FinishMenuTutorial(Account& account, const TutorialCompleteData& request) {
    Rules::CompleteMenuTutorialsUpTo(*account.Player, static_cast<MenuTutorialType>(request.Type));
}

void SkipMenuTutorials(Account& account) {
    for (const auto type : EnumValues<MenuTutorialType>()) Rules::CompleteMenuTutorialsUpTo(*account.Player, type);
}

void SkipGarageTutorial(Account& account) {
    Rules::SkipGarageTutorial(*account.Player);
}

void FinishGarageTutorialSection(Account& account, const CompleteGarageTutSectionRequestData& request) {
    auto& done = account.Player->TutorialGarageCompletes;
    Require(request.Section > 0 && request.Section <= ConfigData::GetGarageTutorialSectionAmount(),
            ReturnCode::OutOfRange);
    Require(!done.Contains(request.Section), ReturnCode::AlreadyClaimRewards);
    done.Add(request.Section);
    account.Grant(ConfigData::GetGarageTutorialRewardBySection(request.Section));
}

UnlockStates GetUnlockStatus(Account& account) {
    return account.Player->UnlockStatus.Copy();
}

UnlockStates UpdateUnlockTabs(Account& account) {
    Rules::RefreshUnlockStatus(account.Player);
    return GetUnlockStatus(account);
}

Shared<UnlockObject> MarkUnlockShown(Account& account, const String& tab) {
    return Found(Rules::MarkUnlockShown(*account.Player, tab));
}

void LevelUp(Account& account, const LevelUpRequestData& request) {
    const auto now = Rules::ToUnixMilliseconds(DateTime::UtcNow());
    account.SettleEnergy(Rules::FromUnixMilliseconds(std::clamp<std::int64_t>(request.ClaimedAt, 0, now)));
    account.Keep(Rules::UpLevelAndClaimReward(account.Player, request));
}

int GetCurrentExp(Account& account) {
    return account.Player->Exp;
}

}  // namespace

Routes ProgressRoutes() {
    return {
        On(ApiList::SetDoneTutorialFirst, FinishFirstTutorial),
        On(ApiList::SetCompleteMainMenuTutorial, FinishMenuTutorialSection),
        On(ApiList::SetAllSectionsCompleteMainMenuTutorial, FinishMenuTutorial),
        On(ApiList::IgnoreAllTutorialMainMenu, SkipMenuTutorials),
        On(ApiList::SkipGarageTutorial, SkipGarageTutorial),
        On(ApiList::CompleteGarageTutSection, FinishGarageTutorialSection),
        On(ApiList::GetUnlockStatus, GetUnlockStatus),
        On(ApiList::UpdateUnlockTabs, UpdateUnlockTabs),
        On(ApiList::UnlockTabAnim, MarkUnlockShown),
        On(ApiList::GetCurrentExp, GetCurrentExp),
        On(ApiList::UpLevelAndClaimReward, LevelUp),
    };
}

}  // namespace standin
