#include "menu/showroom/picking/select_slot_ui.h"

#include <glm/common.hpp>

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_SelectSlotUI, FIELD(_selectSlotUI), FIELD(_changeSlotItem), FIELD(_viewItemInfor), FIELD(_height),
         FIELD(_onStartShow), FIELD(_onStartHide));

void ShowRoom_SelectSlotUI::WhenCreated() {
    _selectSlotUI->GetObject()->SetActive(false);
    ShowRoomEventManager::OnChangeFloor += Bind(this, [this](int) { HideSelectSlotUI(); });
}

void ShowRoom_SelectSlotUI::SetUp(Action<> change, Action<> info) {
    const auto offer = [this](const Weak<Button>& button, const Action<>& choose) {
        button->OnClick += Bind(this, [this, choose] {
            if (_slot) choose();  // The buttons may be on their way out.
        });
    };
    offer(_changeSlotItem, change);
    offer(_viewItemInfor, info);
}

void ShowRoom_SelectSlotUI::SetUIAtWorldPosition(Weak<IShowRoom_Slot> slot) {
    _slot = slot;
    _selectSlotUI->GetObject()->SetActive(true);
    _onStartShow.Raise();
}

void ShowRoom_SelectSlotUI::HideSelectSlotUI() {
    _slot = nullptr;
    _onStartHide.Raise();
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
    const Vector2 reach = glm::max((room.Size() - _selectSlotUI->Size()) / 2.0f, Vector2());
    _selectSlotUI->SetLocalPosition(Vector3(glm::clamp(*place, room.Center() - reach, room.Center() + reach), 0));
}

}  // namespace menu
