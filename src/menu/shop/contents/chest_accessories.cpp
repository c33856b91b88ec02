#include "menu/shop/contents/chest_accessories.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(LockScrollByContentSize, FIELD(scrollRect));

void LockScrollByContentSize::WhenCreated() {
    scrollRect->OnValueChanged += Bind(this, [this](Vector2) {
        scrollRect->SetScrolls(AxisY, scrollRect->Content()->Size().y > scrollRect->Viewport()->Size().y);
    });
}

}  // namespace menu
