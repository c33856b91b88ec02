#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

struct SpriteAndDescribeData {
    DESCRIBED(SpriteAndDescribeData);

    Weak<Sprite> Image;
    std::string Describe;
};

/// On a toggle: an entry of a bar, with its picture and name.
class BottomBarItem : public Component {
public:
    DESCRIBED(BottomBarItem);

    void Init(Weak<Sprite> sprite, const std::string& name);
    bool IsActive() const { return Find<Toggle>()->IsOn(); }

private:
    Weak<Image> icon;
    Weak<Text> desctip;
};

/// Fills a bar with the entries that content lists, one a frame.
class BottomBarItemRow : public Component {
public:
    DESCRIBED(BottomBarItemRow);

private:
    void WhenStarted() override { StartRoutine(InitItem()); }
    Routine InitItem();

    std::vector<SpriteAndDescribeData> itemData;
    Weak<BottomBarItem> barItemSource;
    Weak<Transform> instanceParent;
};

}  // namespace menu
