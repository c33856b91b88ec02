/*
 * Runs the garage's tutorial as a chain of sections. The start event picks a section from the
 * player's recorded completions and plays it; when a section reports that it is done, its reward
 * is shown, its step is reported, and the next one plays or the tutorial ends. Finishing, skipping
 * and having nothing left to play all leave through End, which clears the shared
 * GarageTutorialData and raises the events that lower the screens. The section views and the skip
 * panel are expected to be assigned before any of this runs.
 */
#include "menu/tutorial/garage/garage_tutorial_manager.h"

#include "data/config/tutorial_queries.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/tutorial/events.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/store_events.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

// One past the highest recorded section, not the first gap: nothing recorded gives 1, {1} gives 2,
// and {2} alone gives 3.
int FirstUnfinishedSection() {
    int next = 1;
    for (const int section : DataManagerStatic::PlayerData()->TutorialGarageCompletes)
        next = std::max(next, section + 1);
    return next;
}

/// A section needs the one before it.
bool CheckPlayTutRequire(int section) {
    return section == 1 || DataManagerStatic::PlayerData()->TutorialGarageCompletes.Contains(section - 1);
}

}  // namespace

DESCRIBE(GarageTutorialManager, FIELD(_garaTutSec01), FIELD(_garaTutSec02), FIELD(sections), FIELD(skipPanel),
         FIELD(garageTutorialReward), METHOD(SkipTutorial));

void GarageTutorialManager::WhenCreated() {
    GarageTutorialData::Current() = {};
    EventManager::OnPlayGarageTutorial.Set(Bind(this, &GarageTutorialManager::StartGarageTutorial));
    EventManager::OnShowPopupSkipTutorial.Set(Bind(this, [this](Weak<SceneObject>) { OpenSkipTutorial(); }));
    EventManager::OnCompleteGarageTutorialSectionDone +=
        Bind(this, &GarageTutorialManager::OnCompleteGarageTutorialSectionDone);
}

void GarageTutorialManager::WhenDestroyed() {
    GarageTutorialData::Current() = {};
    EventManager::OnPlayGarageTutorial.Clear();
    EventManager::OnShowPopupSkipTutorial.Clear();
    // Bound afresh from the same object and method, so the removal relies on the two bindings
    // comparing equal.
    EventManager::OnCompleteGarageTutorialSectionDone -=
        Bind(this, &GarageTutorialManager::OnCompleteGarageTutorialSectionDone);
}

/// A popup over the garage's screens, such as that of a lost connection, has its turn first.
void GarageTutorialManager::EachFrame() {
    const auto stack = LayerManager::Instance() ? LayerManager::Instance()->GetShowedLayerStack() : nullptr;
    // Looks at the first layer of the stack alone; an empty stack counts as uncovered.
    const bool isCovered = !stack.IsEmpty() && stack.First()->ShowType == ShowLayerType::PopupNormal;
    // Covered sections turn transparent but stay active, so SkipTutorial can still tell from the
    // active state whether the first one is running.
    sections->SetAlpha(isCovered ? 0.0f : 1.0f);
    sections->SetBlocksTouches(!isCovered);
}

void GarageTutorialManager::StartGarageTutorial() {
    const int section = FirstUnfinishedSection();
    // With two sections configured and both recorded, the next is 3, so the tutorial ends without
    // having shown anything.
    if (section > ConfigData::GetGarageTutorialSectionAmount()) return End();
    PlayTutorial(section);
}

void GarageTutorialManager::PlayTutorial(int section) {
    // Closing both first means that two sections are not left open together.
    HideAllSection();
    if (section == 1) _garaTutSec01->Play();
    if (section == 2) _garaTutSec02->Play();
    if (section > 2) End();  // The configuration may name more than there are.
}

void GarageTutorialManager::HideAllSection() {
    _garaTutSec01->Close();
    _garaTutSec02->Close();
}

void GarageTutorialManager::OnCompleteGarageTutorialSectionDone(int section) {
    constexpr int LastStepOfFirstSection = 6;
    constexpr int LastStepOfSecondSection = 9;
    const bool isLast = section >= ConfigData::GetGarageTutorialSectionAmount();
    // The reward panel is not awaited: the report and the next section follow while the player may
    // still be looking at it.
    ShowReward(section, isLast);
    if (section <= 2) ReportGarageTutorial(section == 1 ? LastStepOfFirstSection : LastStepOfSecondSection);

    // The next one cannot begin while the server has not confirmed this one.
    if (isLast || !CheckPlayTutRequire(section + 1)) return End();
    PlayTutorial(section + 1);
}

void GarageTutorialManager::ShowReward(int section, bool isLast) {
    const auto rewards = ConfigData::GetGarageTutorialRewardBySection(section);
    // A section without rewards opens no panel, and then the hand that Claim shows after the last
    // section does not appear either.
    if (!rewards.IsEmpty()) garageTutorialReward->SetupData(section, rewards, isLast);
}

void GarageTutorialManager::SkipTutorial() {
    // The first section is recorded, and paid by the server, a step before it ends.
    const bool isPaid = DataManagerStatic::PlayerData()->TutorialGarageCompletes.Contains(1);
    // Has to come before End closes the sections, since it asks whether the first one is still
    // active. It passes true because no section follows a skip.
    if (isPaid && _garaTutSec01->GetObject()->IsActiveSelf()) ShowReward(1, true);

    DataManagerStatic::OnSkipGarageTutorial();
    ReportGarageTutorial(static_cast<int>(GarageTutorialTab::skip_tut));
    End();
}

void GarageTutorialManager::End() {
    HideAllSection();
    skipPanel->SetActive(false);

    // Has the screens lower what they have lifted for the tutorial.
    const auto accessory = GarageTutorialData::Current().GarageTutorialAccessoryDataData;
    // The accessory is taken out beforehand, because this reset would lose it before the next
    // event hands it on.
    GarageTutorialData::Current() = {};
    EventManager::OnShowUpgradeItemTutorial.Raise(accessory, false);
    EventManager::OnShowUpgradeSelectItemTutorial.Raise(false);
    EventManager::OnShowCarMainSkillTutorial.Raise(false);
    EventManager::OnShowButtonUpgradeTutorial.Raise(false);
    // Raised after a normal finish as well as a skip; the garage's tab and the screens' canvas
    // lists lower themselves on it.
    EventManager::OnSkipGarageTutorialDone.Raise();
    EventManager::EndGarageTutorial.Raise();
}

}  // namespace menu
