#include "spare/menu/showroom/world/show_room_bill_board_object.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoom_BillBoardObject, FIELD(_target).Optional());

void ShowRoom_BillBoardObject::EachFrame() {
    if (_target) GetTransform()->LookAt(_target->Position());
}

}  // namespace menu
