#include "race/hud/progress/mode_announcements.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/tasks/wait.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/leader_board_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(EliminatedAnnouncementItem, FIELD(config), FIELD(CrossNameWhenEliminated), FIELD(_canvasGroup), FIELD(nameTag),
         FIELD(sloganText), FIELD(missionFailedText), FIELD(crossImage), FIELD(darkenLayer),
         FIELD(AnnouncementAudioSource));
DESCRIBE(TimeModesAnnouncementItem, FIELD(CheckPointConfig), FIELD(TimeTrialConfig), FIELD(DimLayer),
         FIELD(OoTCanvasgroup), FIELD(OutOfTimeField), FIELD(OoTSloganField), FIELD(OnShown));

namespace {

constexpr float CrossOutDelay = 0.75f;
constexpr float BannerFadePerFrame = 0.075f;

}  // namespace

void EliminatedAnnouncementItem::AnnounceAEliminatedCar(Weak<BaseCarController> participant) {
    const bool isPlayer = participant->IsPlayerCar;
    Setup(isPlayer ? config->PlayerNameText.Text() : participant->Name(), isPlayer);
    AnnouncementAudioSource->PlayOneShot(isPlayer ? config->PlayerAnnouncementSoundEffect
                                                  : config->BotAnnouncementSoundEffect);
}

void EliminatedAnnouncementItem::Setup(const std::string& name, bool isPlayer) {
    _canvasGroup->SetAlpha(1);
    nameTag->SetText(EscapeRichText(name));
    sloganText->SetTerm((isPlayer ? config->PlayerTerminatedText : config->BotTerminatedText).Key);
    missionFailedText->SetText(isPlayer ? config->FailedText.Text() : "");
    darkenLayer->SetEnabled(isPlayer);
    if (CrossNameWhenEliminated)
        Tweens::Fill(crossImage, 1, config->AnnouncementNameMarkDuration).From(0.0f).After(CrossOutDelay);
    isPlayer ? StopRoutines() : void(StartRoutine(AutoHide()));
}

void EliminatedAnnouncementItem::WhenCreated() {
    if (GameStatic::Mode() != ModePlay::Elimination) return GetObject()->SetActive(false);

    crossImage->SetEnabled(CrossNameWhenEliminated);
    if (const auto board = GameManagerBlackboard::GetLeaderBoard())
        board->ElimilateAParticipant += Bind(this, &EliminatedAnnouncementItem::AnnounceAEliminatedCar);
}

void EliminatedAnnouncementItem::WhenDisabled() {
    if (const auto board = GameManagerBlackboard::GetLeaderBoard())
        board->ElimilateAParticipant -= Bind(this, &EliminatedAnnouncementItem::AnnounceAEliminatedCar);
    StopRoutines();
}

Routine EliminatedAnnouncementItem::AutoHide() {
    co_await WaitSeconds(config->AnnouncementDuration);
    while (_canvasGroup->Alpha() > 0) {
        _canvasGroup->SetAlpha(_canvasGroup->Alpha() - BannerFadePerFrame);
        co_await NextFrame();
    }
}

void TimeModesAnnouncementItem::OnCarRunOutOfTime(Weak<BaseCarController> car) {
    if (!car->IsPlayerCar) return;

    Tweens::Fade(DimLayer, 0.3f, 0.75f);
    Tweens::Fade(OoTCanvasgroup, 1, 1.5f);
    OnShown.Raise();
}

void TimeModesAnnouncementItem::WhenCreated() {
    const bool isTimeTrial = GameStatic::Mode() == ModePlay::TimeTrial;
    if (!isTimeTrial && GameStatic::Mode() != ModePlay::CheckPoint) return GetObject()->SetActive(false);

    OutOfTimeField->SetTerm((isTimeTrial ? TimeTrialConfig->FailedText : CheckPointConfig->FailedText).Key);
    OoTSloganField->SetTerm((isTimeTrial ? TimeTrialConfig->SloganText : CheckPointConfig->SloganText).Key);
    if (const auto board = GameManagerBlackboard::GetLeaderBoard())
        board->RanOutOfTime += Bind(this, &TimeModesAnnouncementItem::OnCarRunOutOfTime);
}

void TimeModesAnnouncementItem::WhenDisabled() {
    if (const auto board = GameManagerBlackboard::GetLeaderBoard())
        board->RanOutOfTime -= Bind(this, &TimeModesAnnouncementItem::OnCarRunOutOfTime);
}

}  // namespace race
