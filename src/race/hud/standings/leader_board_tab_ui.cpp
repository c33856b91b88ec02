#include "race/hud/standings/leader_board_tab_ui.h"

#include <fmt/core.h>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "race/hud/standings/leader_board_ui.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(LeaderBoardItemEliminatedMark, FIELD(darkenLayerImage), FIELD(markImage), FIELD(fillSpeed), FIELD(delay));
DESCRIBE(LeaderBoardTabUI, FIELD(_canvas), FIELD(_indexText), FIELD(_nameText), FIELD(_distanceText),
         FIELD(_playerBoardColor), FIELD(_gradientEffect), FIELD(eliminatedMark).Optional());

namespace {

constexpr float ShortestMarkSeconds = 0.5f;
constexpr float TabGlideRate = 9;
constexpr float TabSwellRate = 4;
constexpr Vector3 PlayerTabScale{1.1f, 1, 1};
constexpr Vector3 MovingPlayerTabScale{1.2f, 1.2f, 1.2f};

}  // namespace

void LeaderBoardItemEliminatedMark::ShowUp() {
    _timer = 0;
    darkenLayerImage->SetEnabled(true);
    darkenLayerImage->SetFillAmount(0);
    for (const auto& image : markImage) image->SetFillAmount(0);
    showingUp = true;
}

void LeaderBoardItemEliminatedMark::EachFrame() {
    if (!showingUp) return;
    _timer += Time::Delta();
    if (_timer <= delay) return;

    for (const auto& image : markImage) image->SetFillAmount(image->FillAmount() + fillSpeed * Time::Delta());
    if (darkenLayerImage->FillAmount() < 1 || _timer < delay + ShortestMarkSeconds) return;

    showingUp = false;
    leaderBoardUI->ResumeHiding();
}

void LeaderBoardTabUI::Init(Weak<BaseCarController> car, bool highlight, Weak<LeaderBoardUI> controller) {
    _car = car;
    _nameText->SetText(EscapeRichText(car->Name()));
    if (highlight) Highlight();
    if (eliminatedMark) eliminatedMark->SetUp(controller);
}

void LeaderBoardTabUI::UpdateInfo(int rank, float distance) {
    _indexText->SetText(std::to_string(rank + 1));
    _distanceText->SetText(distance == 0 ? "---" : Format("{0:F2}m", distance));
}

void LeaderBoardTabUI::Eliminated() {
    SetVisible(true);
    if (eliminatedMark) eliminatedMark->ShowUp();
}

void LeaderBoardTabUI::EachFrame() {
    const auto tab = GetTransform();
    const float dt = Time::Delta();
    const float wayLeft = Distance(tab->LocalPosition(), _targetLocalPosition);
    if (wayLeft >= Vectors::Tolerance)
        tab->SetLocalPosition(Lerp(tab->LocalPosition(), _targetLocalPosition, TabGlideRate * dt));
    if (_isHighlight)
        tab->SetLocalScale(
            Lerp(tab->LocalScale(), wayLeft > 0.01f ? MovingPlayerTabScale : PlayerTabScale, TabSwellRate * dt));
}

void LeaderBoardTabUI::Highlight() {
    _isHighlight = true;
    _indexText->SetFontSize(_indexText->FontSize() + 10);
    _indexText->SetAlpha(1);
    _nameText->SetAlpha(1);
    _gradientEffect->SetGradient(
        CornerColors::Horizontal(_playerBoardColor.WithAlpha(1), _gradientEffect->GetGradient().TopRight));
    _canvas->SetOverridesSorting(true);
    _canvas->SetSortingOrder(10);
    GetTransform()->SetLocalScale(PlayerTabScale);
}

}  // namespace race
