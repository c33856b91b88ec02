#include "menu/workshop/fuse_process_anim.h"

#include "common/text/ui_text_content.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace menu {
namespace {

constexpr float MarkSeconds = 0.2f;
constexpr float ColorShare = 0.25f;  ///< The last part of the time, in which the bar takes its final colour.
constexpr float BreakingPoint = 0.5f;

}  // namespace

DESCRIBE(FuseProcessAnim, FIELD(canvasGroup), FIELD(workingGO), FIELD(processSlider), FIELD(fillProcessImage),
         FIELD(processText), FIELD(successGO), FIELD(failGO), FIELD(timeProcessSuccess), FIELD(timeProcessFail),
         FIELD(redColor), FIELD(yellowColor), FIELD(greenColor));

void FuseProcessAnim::PlayAnim(bool isFuseSuccess, Action<> actionComplete) {
    ReloadSetup();
    const float seconds = isFuseSuccess ? timeProcessSuccess : timeProcessFail;
    Tweens::SliderValue(processSlider, isFuseSuccess ? 1 : BreakingPoint, seconds)
        .With(isFuseSuccess ? Ease::InOutQuad : Ease::OutQuad)
        .OnUpdate(Bind(this, &FuseProcessAnim::ShowCaption))
        .OnComplete(Bind(this, [=, this] { Finish(isFuseSuccess, actionComplete); }));
    Tweens::Tint(fillProcessImage, isFuseSuccess ? greenColor : redColor, ColorShare * seconds)
        .After((1 - ColorShare) * seconds);
}

void FuseProcessAnim::StopAnim() {
    Tweens::Kill(processSlider);
    Tweens::Kill(fillProcessImage);
    Tweens::Kill(successGO->GetTransform());
    Tweens::Kill(failGO->GetTransform());
}

void FuseProcessAnim::ReloadSetup() {
    StopAnim();
    canvasGroup->SetAlpha(1);
    workingGO->SetActive(true);
    processSlider->SetValueWithoutNotify(0);
    fillProcessImage->SetColor(yellowColor);
    successGO->SetActive(false);
    failGO->SetActive(false);
    ShowCaption();
}

void FuseProcessAnim::ShowCaption() const {
    constexpr float DotsASecond = 3;
    const int dots = static_cast<int>(Time::Now() * DotsASecond) % 4;
    processText->SetText(UITextContent::GetI2("ui_workshop_crafting") +
                         std::string(static_cast<std::size_t>(dots), '.'));
}

void FuseProcessAnim::Finish(bool isFuseSuccess, const Action<>& actionComplete) {
    workingGO->SetActive(false);
    const auto mark = isFuseSuccess ? successGO : failGO;
    mark->SetActive(true);
    Tweens::Scale(mark->GetTransform(), 1, MarkSeconds).From(0).With(Ease::OutBack);
    processText->SetText(UITextContent::GetI2(isFuseSuccess ? "Workshop/Success" : "ui_workshop_again"));
    actionComplete();
}

}  // namespace menu
