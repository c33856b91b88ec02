#include "menu/showroom/picking/select_slot_ui.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "menu/showroom/events.h"

namespace menu {
namespace {

constexpr float EdgeWidth = 100;  ///< Where the zoom lies. The buttons stay beside it, also over a car at the edge.

}  // namespace

DESCRIBE(ShowRoom_SelectSlotUI, FIELD(_selectSlotUI), FIELD(_changeSlotItem), FIELD(_viewItemInfor), FIELD(_height),
         FIELD(_onStartShow));

void ShowRoom_SelectSlotUI::WhenCreated() {
    HideSelectSlotUI();
    ShowRoomEventManager::OnChangeFloor += Bind(this, [this](int) { HideSelectSlotUI(); });
}

void ShowRoom_SelectSlotUI::SetUp(Action<> change, Action<> info) {
    _changeSlotItem->OnClick += std::move(change);
    _viewItemInfor->OnClick += std::move(info);
}

void ShowRoom_SelectSlotUI::SetUIAtWorldPosition(Weak<IShowRoom_Slot> slot) {
    _slot = slot;
    _selectSlotUI->GetObject()->SetActive(true);
    _onStartShow.Raise();
}

void ShowRoom_SelectSlotUI::HideSelectSlotUI() {
    _slot = nullptr;
    _selectSlotUI->GetObject()->SetActive(false);
}

void ShowRoom_SelectSlotUI::LateInFrame() {
    const auto camera = Camera::Main();
    if (!_slot || !camera) return;

    const auto point = _slot->GetTransform()->Position() + Vectors::Up * _height;
    const auto view = camera->WorldToViewportPoint(point);
    const bool isInView = view.z > 0 && view.x >= 0 && view.x <= 1 && view.y >= 0 && view.y <= 1;
    _selectSlotUI->GetObject()->SetActive(isInView);
    if (!isInView) return;
    const auto parent = _selectSlotUI->Parent().As<RectTransform>();
    const auto place = parent->ScreenToLocal(Vector2(camera->WorldToScreenPoint(point)));
    if (!place) return;
    const Rect room = parent->LocalRect();
    const float reach = std::max((room.width - _selectSlotUI->Width()) / 2 - EdgeWidth, 0.0f);
    const float x = std::clamp(place->x, room.Center().x - reach, room.Center().x + reach);
    _selectSlotUI->SetLocalPosition(Vector3(x, place->y, 0));
}

}  // namespace menu
