#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/tabs/ui_tabs.h"
#include "menu/shop/contents/chest_info_data.h"
#include "ui/dynamic_list/element.h"

namespace menu {

class PopupChestInfoScrollData;

/// The head of a section in a chest's contents. A tap folds the section, unless it is the only one. The head in the
/// list and its copies at the list's edges show the same.
class ChestInfoTabBase : public UITabBase, public IDataLoader {
public:
    DESCRIBED(ChestInfoTabBase);

    void LoadData(const std::any& data) override;
    void SetActiveWithoutNotify(bool active) override;
    void OnMainButtonClick();
    void OnUpdateChestInfoTabData(Shared<ChestInfoTabData> data, bool active);

protected:
    void WhenCreated() override;
    virtual ChestInfoTabType Section() const = 0;

private:
    Weak<Button> mainButton;
    Weak<Image> arrowImg;
    Weak<Text> titleText;

    Vector3 _arrowDirection;
    std::string _titleTerm;
    Shared<ChestInfoTabData> TabData;
};

class ChestInfoCarTab : public ChestInfoTabBase {
public:
    DESCRIBED(ChestInfoCarTab);

private:
    ChestInfoTabType Section() const override { return ChestInfoTabType::Car; }
};

class ChestInfoAccessoryTab : public ChestInfoTabBase {
public:
    DESCRIBED(ChestInfoAccessoryTab);

private:
    ChestInfoTabType Section() const override { return ChestInfoTabType::Accessory; }
};

class ChestInfoBluePrintTab : public ChestInfoTabBase {
public:
    DESCRIBED(ChestInfoBluePrintTab);

private:
    ChestInfoTabType Section() const override { return ChestInfoTabType::BluePrint; }
};

/// Keeps copies of the heads at one edge of the list while their sections lie beyond it.
class ChestInfoTabStick : public Component {
public:
    DESCRIBED(ChestInfoTabStick);

private:
    void WhenCreated() override;
    void OnUpdateTabState();
    /// Cuts the list off beside the copies. What is in the mask stays where it is.
    void UpdateMask(float paddingDelta);

    Weak<ScrollView> scrollRect;
    Weak<PopupChestInfoScrollData> scrollData;
    Weak<RectTransform> rectMask;
    Weak<RectTransform> pointCheck;  ///< At the origin of the list's positions.
    Weak<ChestInfoCarTab> carTab;
    Weak<ChestInfoAccessoryTab> accessoryTab;
    Weak<ChestInfoBluePrintTab> bluePrintTab;
    bool isUp = true;  ///< The upper edge.
};

}  // namespace menu
