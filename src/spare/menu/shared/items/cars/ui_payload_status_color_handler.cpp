#include "spare/menu/shared/items/cars/ui_payload_status_color_handler.h"

#include "engine/core/describe.h"
#include "menu/layer.h"
#include "menu/shared/events/accessory_events.h"

namespace menu {

DESCRIBE(UIPayloadStatusColorHandler, FIELD(payloadCapacityTxt), FIELD(payloadInnerImg), FIELD(payloadOuterImg),
         FIELD(normalColorTxt), FIELD(overloadColorTxt), FIELD(normalColorInner), FIELD(overloadColorInner),
         FIELD(normalColorOuter), FIELD(overloadColorOuter));

void UIPayloadStatusColorHandler::SetPayloadUIStatus(float progress) {
    const bool isOver = progress > 1;
    payloadCapacityTxt->SetColor(isOver ? overloadColorTxt : normalColorTxt);
    payloadInnerImg->SetColor(isOver ? overloadColorInner : normalColorInner);
    payloadOuterImg->SetColor(isOver ? overloadColorOuter : normalColorOuter);
    SetPayloadProgressUI(progress);
}

}  // namespace menu
