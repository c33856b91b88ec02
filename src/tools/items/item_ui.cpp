#include "tools/items/item_ui.h"

#include "engine/core/describe.h"

namespace tools {

DESCRIBE(ItemUI, FIELD(Button), FIELD(Toggle), FIELD(Icon), FIELD(Text));

void ItemUI::ButtonOption(bool useToggle) {
    Toggle->GetObject()->SetActive(useToggle);
    Button->GetObject()->SetActive(!useToggle);
}

}  // namespace tools
