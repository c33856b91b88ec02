#include "menu/showroom/world/clear_view.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/scene/hidden.h"

namespace menu {

DESCRIBE(ShowRoom_ClearView, FIELD(_slotManager), FIELD(carSpace));

void ShowRoom_ClearView::LateInFrame() {
    const auto camera = Camera::Main();
    if (!_playerTrans || !camera) return;

    constexpr int Samples = 9;
    const Vector3 chest = _playerTrans->Position() + Vectors::Up * 1.2f;
    const Vector3 eye = camera->GetTransform()->Position();
    for (const auto& slot : _slotManager->Slots()) {
        bool isInTheWay = false;
        for (int sample = 0; sample < Samples && !isInTheWay; ++sample) {
            const Vector3 point = Lerp(eye, chest, static_cast<float>(sample) / Samples);
            isInTheWay = carSpace.Contains(slot->GetTransform()->InverseTransformPoint(point));
        }
        SetHidden(slot->CarContainer(), isInTheWay);
        for (const auto& sign : slot->BillBoardObjects()) SetHidden(sign, isInTheWay);
    }
}

}  // namespace menu
