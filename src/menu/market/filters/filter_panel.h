#pragma once

#include <optional>

#include "engine/gui/controls/button.h"
#include "menu/market/filters/filter_group.h"
#include "menu/market/filters/fold_out.h"

namespace menu {

/// Narrows the list of the cars, or of the accessories, that are on offer. What the player chooses counts once they
/// apply it.
class MarketLayer_Filter_Base : public Component {
public:
    DESCRIBED(MarketLayer_Filter_Base);

    void SetShow(bool isShow);
    /// Closes it without applying the choice. False when it does not show.
    bool GoBack();
    /// Back to a list of everything.
    void ResetAllFilter();
    /// The catalogue has chosen a car model or a type of accessory. The panel no longer offers that choice, and a reset
    /// keeps it.
    void SetFilterItem(MarketFilterKind kind, int value);

    List<Shared<MarketSellData>> FilterHandle(const List<Shared<MarketSellData>>& listings) const {
        return Applied().Apply(listings);
    }
    /// As the toggles stand.
    MarketFilter Applied() const;

    Event<> OnClickApply;

private:
    void WhenCreated() override;

    void OnReset();
    void OnApply();
    void OnClose();
    void WhenGroupChanges(MarketFilterKind kind);
    void FillCarModels();
    void ShowResetButton();
    bool IsOffered(MarketFilterKind kind) const;
    Weak<MarketLayer_FilterBase> Group(MarketFilterKind kind) const;

    std::vector<Weak<MarketLayer_FilterBase>> groups;
    std::vector<Weak<SceneObject>> basicFilter;  ///< What the catalogue's choice makes pointless.
    Weak<FoldOut> advanceFilter;
    Weak<Button> buttonReset;

    bool _isInCatalog = false;
    std::map<MarketFilterKind, std::vector<int>> _startValue;  ///< The choice when the panel was shown.
};

}  // namespace menu
