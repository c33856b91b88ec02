#include "race/results/screen/cut_scene_layer.h"

#include <utility>

#include "common/console/console_extensions.h"
#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/picture_scale.h"
#include "race/results/race_end_analytics.h"
#include "race/results/race_kind.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/value_names.h"

namespace race {

DESCRIBE(CutSceneLayer, FIELD(_backgroundImage), FIELD(_lastShot), FIELD(_tapText), FIELD(_endGameUi), METHOD(EndGame),
         METHOD(EndgameFlowBasedOnGameMode));

void CutSceneLayer::EndGame() {
    _backgroundImage->SetBlocksTouches(true);
    _pulse = PlayAnim();
    Broker().OnTapToEndGameLayerShow.Raise();
}

void CutSceneLayer::EndgameFlowBasedOnGameMode() {
    constexpr float SecondsToResults = 2;
    if (RaceKind::IsElimination()) Helper::Delay(this, SecondsToResults, Bind(this, &CutSceneLayer::ShowResultLayer));
}

void CutSceneLayer::OnPointerClick(const PointerEvent&) {
    RaceEndAnalytics::LogTap(FirebaseManager::ValueName::UI_INGAME_TAP_TO_END);
    HanldeClickContinueToEndGame();
    StopWaitingForTap();
}

void CutSceneLayer::WhenEnabled() {
    Broker().OnTransitionUI += Bind(this, &CutSceneLayer::TransitionSceneAnim);
    Broker().OnQuickShowEndGameUI += Bind(this, &CutSceneLayer::QuickShowEndGameUI);
}

void CutSceneLayer::WhenDisabled() {
    Broker().OnTransitionUI -= Bind(this, &CutSceneLayer::TransitionSceneAnim);
    Broker().OnQuickShowEndGameUI -= Bind(this, &CutSceneLayer::QuickShowEndGameUI);
    _pulse.Kill();
    _transition.Kill();
    DropPicture();
}

Tween CutSceneLayer::PlayAnim() {
    constexpr float FadeSeconds = 1;
    constexpr float HoldSeconds = 0.1f;
    _tapText->GetObject()->SetActive(true);
    _tapText->SetAlpha(0);
    return Tweens::Sequence(this)
        .Append(Tweens::Fade(_tapText, 1, FadeSeconds).With(Ease::Linear))
        .Wait(HoldSeconds)
        .Append(Tweens::Fade(_tapText, 0, FadeSeconds).With(Ease::Linear))
        .Wait(HoldSeconds)
        .Repeat(Tween::Forever);
}

void CutSceneLayer::StopWaitingForTap() {
    _pulse.Kill();
    _tapText->GetObject()->SetActive(false);
    _backgroundImage->SetBlocksTouches(false);
}

void CutSceneLayer::HanldeClickContinueToEndGame() {
    if (RaceKind::IsPvP()) return ShowUIEndGame();
    if (Player::Ins()->IsInTutorial) return Broker().OnReturnMainMenu.Raise(Player::CurrentCar()->FinishedRace());
    if (!RaceKind::IsElimination()) ShowUIEndGame();
}

void CutSceneLayer::ShowUIEndGame() {
    _endGameUi->SetActive(true);
    ConsoleExtensions::LogWithStackTrace("Open End Game UI");
}

void CutSceneLayer::QuickShowEndGameUI() {
    if (_endGameUi->IsActiveSelf()) return ConsoleExtensions::LogWithStackTrace("End Game UI is already active");
    ShowResultLayer();
}

void CutSceneLayer::ShowResultLayer() {
    ShowUIEndGame();
    StopWaitingForTap();
}

void CutSceneLayer::TransitionSceneAnim(float time, Action<> onCompleted) {
    _transition.Kill();
    _backgroundImage->SetAlpha(0);
    TakePicture();
    _transition = Tweens::Sequence(this)
                      .Append(Tweens::Fade(_backgroundImage, 1, time / 2).With(Ease::Linear))
                      .Call(std::move(onCompleted))
                      .Wait(time)
                      .Append(Tweens::Fade(_backgroundImage, 0, time / 2).With(Ease::Linear))
                      .Call(Bind(this, &CutSceneLayer::DropPicture));
}

void CutSceneLayer::TakePicture() {
    constexpr int SamplesOfAPhone = 4;
    DropPicture();
    const auto camera = Camera::Main();
    if (!camera) return;

    const Vector2 size = Screen::Size() * SharpPictureScale(Screen::Size());
    _picture = RenderTexture::Create(static_cast<int>(size.x), static_cast<int>(size.y),
                                     Graphics::IsSoftware() ? 1 : SamplesOfAPhone);
    const auto target = std::exchange(camera->Target, _picture);
    camera->Render();
    camera->Target = target;
    _lastShot->SetTexture(_picture);
}

void CutSceneLayer::DropPicture() {
    _lastShot->SetTexture({});
    if (_picture) Destroy(std::exchange(_picture, {}));
}

}  // namespace race
