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
    List<Shared<MarketSellData>> FilterHandle(const List<Shared<MarketSellData>>& listings) const {
        return Applied().Apply(listings);
    }
    /// As the toggles stand.
    MarketFilter Applied() const;

    Event<> OnClickApply;

protected:
    /// The catalogue has made that choice. The panel no longer offers it, and a reset keeps it.
    void SetFilterItem(MarketFilterKind kind, int value);

private:
    void WhenCreated() override;

    void OnReset();
    void OnApply();
    void OnClose();
    void WhenGroupChanges(MarketFilterKind kind);
    void FillCarModels();
    void SetResetButtonActive();
    bool IsOffered(MarketFilterKind kind) const;
    Weak<MarketLayer_FilterBase> Group(MarketFilterKind kind) const;

    std::vector<Weak<MarketLayer_FilterBase>> groups;
    std::vector<Weak<SceneObject>> basicFilter;  ///< What the catalogue's choice makes pointless.
    Weak<FoldOut> advanceFilter;
    Weak<Button> buttonReset;

    bool _isInCatalog = false;
    std::map<MarketFilterKind, std::vector<int>> _startValue;  ///< The choice when the panel was shown.
};

class MarketLayer_CarFilter : public MarketLayer_Filter_Base {
public:
    DESCRIBED(MarketLayer_CarFilter);

    void SetFilterCarItem(int carId) { SetFilterItem(MarketFilterKind::CarModel, carId); }
};

class MarketLayer_AccessoryFilter : public MarketLayer_Filter_Base {
public:
    DESCRIBED(MarketLayer_AccessoryFilter);

    void SetFilterAccessoryType(AccessoryType type) {
        SetFilterItem(MarketFilterKind::AccessoryType, static_cast<int>(type));
    }
};

}  // namespace menu
