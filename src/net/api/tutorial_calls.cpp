/*
 * Reports tutorial steps and menu unlocks to the server, and reads the unlock states. Except for
 * `IgnoreMenuTutorial`, each call has a twin that can do the work on the device. Where there is a
 * request record, it is built once and given to both, so that server and device work from the same
 * values.
 */
#include "net/api/tutorial_calls.h"

#include "data/records/campaign/tutorial.h"
#include "net/api/call_sequence.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {
namespace {

/// A tutorial must go on whatever the server says, so a refused step is queued too.
Endpoint TutorialStep(const Endpoint& endpoint) {
    // The two settings belong together: any code but `OK` leaves the step to be sent again, and
    // lets the twin answer meanwhile.
    return endpoint.RetryUnless({ReturnCode::OK}).With(TwinAnswers::UnlessOk);
}

}  // namespace

ApiCall<> SetDoneTutorialFirst(bool skipTutorial) {
    const auto request = New<SetDoneTutorialRequestData>({.TutIndex = 1, .SkipTutorial = skipTutorial});
    return Call(TutorialStep(Post(ApiList::SetDoneTutorialFirst, request)),
                Twin(LocalDatabaseManager::SetDoneTutorial, request));
}

ApiCall<> SetCompleteMenuTutorial(MenuTutorialType tutorialType, int section) {
    // The type travels as a number, so renumbering `MenuTutorialType` would change which tutorial
    // a request means.
    const auto request = New<TutorialCompleteData>({.Type = static_cast<int>(tutorialType), .Section = section});
    return Call(TutorialStep(Post(ApiList::SetCompleteMainMenuTutorial, request)),
                Twin(LocalDatabaseManager::SetCompleteMainMenuTutorial, request));
}

ApiCall<> SetCompleteAllSectionMenuTutorial(MenuTutorialType tutorialType) {
    // `Section` stays at its default, since the route stands for all sections of the type.
    const auto request = New<TutorialCompleteData>({.Type = static_cast<int>(tutorialType)});
    return Call(TutorialStep(Post(ApiList::SetAllSectionsCompleteMainMenuTutorial, request)),
                Twin(LocalDatabaseManager::SetCompleteAllSectionMenuTutorial, request));
}

ApiCall<> IgnoreMenuTutorial() {
    // Without a twin, this takes effect only through the server.
    return Call(Post(ApiList::IgnoreAllTutorialMainMenu));
}

ApiCall<> OnSkipGarageTutorial() {
    // Not wrapped in `TutorialStep`, so a refusal is treated as for an ordinary call.
    return Call(Get(ApiList::SkipGarageTutorial), Twin(LocalDatabaseManager::SkipGarageTutorial));
}

ApiCall<> CompleteGarageTutSection(int garageTutSectionId) {
    const auto request = New<CompleteGarageTutSectionRequestData>({.Section = garageTutSectionId});
    return Call(Post(ApiList::CompleteGarageTutSection, request),
                Twin(LocalDatabaseManager::CompleteGarageTutSection, request));
}

ApiCall<Dictionary<String, Shared<UnlockObject>>> GetUnlockStatus() {
    return Call<Dictionary<String, Shared<UnlockObject>>>(Get(ApiList::GetUnlockStatus),
                                                          Twin(LocalDatabaseManager::GetUnlockStatus));
}

ApiCall<Dictionary<String, Shared<UnlockObject>>> UpdateUnlockTabs() {
    // No body names the tabs: whoever answers, server or twin, decides which ones change.
    return Call<Dictionary<String, Shared<UnlockObject>>>(Post(ApiList::UpdateUnlockTabs),
                                                          Twin(LocalDatabaseManager::UpdateUnlockTabs));
}

ApiCall<Shared<UnlockObject>> UnlockTabAnim(String key) {
    // The key itself is the body, and only that tab's state comes back, not the whole table.
    return Call<Shared<UnlockObject>>(Post(ApiList::UnlockTabAnim, key),
                                      Twin(LocalDatabaseManager::UnlockTabAnim, key));
}

}  // namespace net::ApiManager
