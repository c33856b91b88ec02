#include "menu/showroom/popups/tooltip.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/platform/input.h"

namespace menu {

DESCRIBE_ENUM(ShowRoomTooltip::ArrowDirectType, Top, Bottom, Left, Right);
DESCRIBE(ShowRoomTooltip, FIELD(_panelPopupAnimation), FIELD(_arrowTransforms), FIELD(_text));
DESCRIBE(ShowRoomTooltipManager, FIELD(_tooltipTransform), FIELD(_tooltip));
DESCRIBE(ShowRoomTooltipTarget, FIELD(_spawnTrans));

namespace {

using Side = ShowRoomTooltip::ArrowDirectType;

/// The edge of the tooltip that faces the target. One that covers it counts as lying to the left.
Side EdgeTowards(const Rect& target, const Rect& tooltip) {
    if (tooltip.Max().x <= target.Min().x) return Side::Right;
    if (tooltip.Min().x >= target.Max().x) return Side::Left;
    if (tooltip.Min().y >= target.Max().y) return Side::Bottom;
    if (tooltip.Max().y <= target.Min().y) return Side::Top;
    return Side::Right;
}

}  // namespace

void ShowRoomTooltip::WhenStarted() {
    if (_arrowTransforms.IsEmpty()) Log::Error("Không tìm thấy các vị trí của mũi tên.");
}

void ShowRoomTooltip::Show(Weak<RectTransform> target) {
    _isShowing = true;
    SetArrowPosition(target);
    _panelPopupAnimation->GetObject()->SetActive(true);
}

void ShowRoomTooltip::Hide() {
    _panelPopupAnimation->StartHide();
    _isShowing = false;
}

void ShowRoomTooltip::SetArrowPosition(Weak<RectTransform> target) {
    // How far the arrow may go from the middle, in halves of its edge.
    constexpr float reachAcross = 0.8f;
    constexpr float reachUp = 0.5f;

    const auto edge = EdgeTowards(target->ScreenRect(), GetRectTransform()->ScreenRect());
    for (const auto& [side, arrow] : _arrowTransforms) arrow->GetObject()->SetActive(side == edge);
    const auto arrow = _arrowTransforms.GetOrDefault(edge);
    if (!arrow) return;

    const auto towards =
        Vector2(GetTransform()->InverseTransformPoint(target->Position())) - GetRectTransform()->LocalRect().Center();
    const auto reach = GetRectTransform()->Size() * 0.5f;
    if (edge == Side::Top || edge == Side::Bottom) {
        arrow->SetAnchoredX(std::clamp(towards.x, -reachAcross * reach.x, reachAcross * reach.x));
    } else {
        arrow->SetAnchoredY(std::clamp(towards.y, -reachUp * reach.y, reachUp * reach.y));
    }
}

void ShowRoomTooltipManager::ShowTooltip(Weak<RectTransform> target, Weak<RectTransform> spawn, std::string text) {
    if (_tooltip->IsShowing()) return _tooltip->Hide();
    if (!text.empty()) _tooltip->SetText(std::move(text));
    _tooltipTransform->SetPosition(spawn->Position());
    _tooltip->Show(target);
}

void ShowRoomTooltipManager::LateInFrame() {
    // The tap that opens it comes when the finger lifts, so it does not close it again.
    if (_tooltip->IsShowing() && Input::PointerWentDown()) _tooltip->Hide();
}

void ShowRoomTooltipTarget::OnPointerClick(const PointerEvent&) {
    if (const auto manager = ShowRoomTooltipManager::Instance())
        manager->ShowTooltip(GetRectTransform(), _spawnTrans, {});
}

}  // namespace menu
