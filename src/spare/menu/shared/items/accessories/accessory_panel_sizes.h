#pragma once

#include "menu/layer.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// Fits the panel of one accessory to whether there is a block.
class AccessoryDetailPanelSize : public Component {
public:
    DESCRIBED(AccessoryDetailPanelSize);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnCheckPassiveEffect(bool IsShow);

    Weak<Image> Panel;  ///< The block's frame.
    Weak<RectTransform> DetailPanel;
    std::vector<Vector2> Size;  ///< With the block, and without.
};

/// The same for a panel that compares the player's accessory with another.
class AccessoryComparePanelSize : public Component {
public:
    DESCRIBED(AccessoryComparePanelSize);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnCheckPassiveCurrent(bool IsShowCurrent, bool IsCurrent);
    void OnCheckPassiveCompare(bool IsShowCompare, bool IsCompare);
    void SetSizePanel();

    Weak<RectTransform> PanelTrans;
    Weak<SceneObject> PassiveCurrent;
    Weak<SceneObject> PassiveSell;  ///< Of the accessory that it is compared with.
    std::vector<Vector2> Size;      ///< With both blocks, with one, and with none.
    bool IsCurrentShow = false;
    bool IsCompareShow = false;
};

}  // namespace menu
