#include "menu/showroom/world/billboards.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace menu {

DESCRIBE(ShowRoom_BillBoardManager);

void ShowRoom_BillBoardManager::AddBillBoardObject(const std::vector<Weak<Transform>>& objects) {
    for (const auto& object : objects) {
        if (std::ranges::find(_billBoardObjects, object) == _billBoardObjects.end())
            _billBoardObjects.push_back(object);
    }
}

void ShowRoom_BillBoardManager::LateInFrame() {
    if (!_targetTransform) return;
    const auto target = _targetTransform->Position();
    for (const auto& object : _billBoardObjects) {
        if (!object->GetObject()->IsActiveInHierarchy()) continue;
        const auto direction = Normalized(target - object->Position());
        object->SetRotation(direction == Vectors::Zero ? NoRotation : LookRotation(direction));
    }
}

}  // namespace menu
