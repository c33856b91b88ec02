#include "spare/menu/shell/bars/bottom_bar_items.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace menu {

DESCRIBE(SpriteAndDescribeData, FIELD(Image), FIELD(Describe));
DESCRIBE(BottomBarItem, FIELD(icon), FIELD(desctip));
DESCRIBE(BottomBarItemRow, FIELD(itemData), FIELD(barItemSource), FIELD(instanceParent));

void BottomBarItem::Init(Weak<Sprite> sprite, const std::string& name) {
    icon->SetSprite(sprite);
    desctip->SetText(name);
}

Routine BottomBarItemRow::InitItem() {
    for (const auto& [picture, name] : itemData) {
        Instantiate(barItemSource, instanceParent)->Init(picture, name);
        co_await NextFrame();
    }
}

}  // namespace menu
