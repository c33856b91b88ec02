#pragma once

#include <array>

#include "menu/shop/contents/chest_info_data.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

namespace menu {

/// The list of what a chest can give, in sections that fold.
class PopupChestInfoScrollData : public Component {
public:
    DESCRIBED(PopupChestInfoScrollData);
    using PlaceHolder = DynamicScrollViewData::PlaceHolder;

    /// A chest of no known kind has an empty list.
    void InitChestData(Shared<menu::ChestData> chest);
    /// Adds a cell below the sections, which stays there.
    void AddFooter(PlaceHolder footer);

    /// The section's head; absent when the chest has nothing of it.
    PlaceHolder GetTabHolder(ChestInfoTabType section) const { return SectionOf(section).Head; }

    Event<> OnInitDataDone;  ///< The list has been filled anew.

private:
    struct Section {
        Shared<ChestInfoTabData> Data;
        PlaceHolder Head;
        List<PlaceHolder> Cells;  ///< Those that folding removes.
    };

    void WhenCreated() override;
    void OnChestInfoTabClick(ChestInfoTabType section, bool isActive);

    Section& SectionOf(ChestInfoTabType section) { return _sections.at(static_cast<std::size_t>(section)); }
    const Section& SectionOf(ChestInfoTabType section) const { return _sections.at(static_cast<std::size_t>(section)); }
    void MakeCells(ChestInfoTabType section);
    void ListSections();

    Weak<DynamicScrollViewData> dynamicScrollViewData;
    Weak<DynamicScrollViewElement> tabCarElement;
    Weak<DynamicScrollViewElement> tabAccessoryElement;
    Weak<DynamicScrollViewElement> tabBluePrintElement;
    Weak<DynamicScrollViewElement> rateCarElement;
    Weak<DynamicScrollViewElement> rateAccessoryElement;
    Weak<DynamicScrollViewElement> carItemElement;
    Weak<DynamicScrollViewElement> accessoryElement;
    Weak<DynamicScrollViewElement> bluePrintElement;

    Shared<menu::ChestData> ChestData;
    std::array<Section, 3> _sections;
    PlaceHolder _footer;
};

}  // namespace menu
