#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/market/filters/market_filter.h"
#include "ui/icons/icon_tables.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// One value of a group: a picture where there is one, otherwise its name.
class MarketLayer_FilterBase_Item : public Component {
public:
    DESCRIBED(MarketLayer_FilterBase_Item);

    void Init(MarketFilterKind kind, int value, Action<> onItemClick);
    /// Makes it stand for all values.
    void InitButtonAll(Action<> onItemClick);
    /// Tells nobody.
    void SetToggle(bool isOn) { toggle->SetIsOnWithoutNotify(isOn); }
    bool IsOn() const { return toggle->IsOn(); }

    int Data = 0;

private:
    void WhenCreated() override;

    Weak<Toggle> toggle;
    Weak<Text> textName;
    Weak<Image> IconImg;
    Weak<AccessoryIconDefaultSO> accessoryIcons;
    Weak<CombatItemIconSO> combatItemIcons;
    Weak<AccessoryIndexIconSO> statIcons;
    Action<> _onItemClick;
    CancellationSource _iconLoad;
};

/// The toggles for one kind of value. None that is on stands for all of them.
class MarketLayer_FilterBase : public Component {
public:
    DESCRIBED(MarketLayer_FilterBase);

    MarketFilterKind Kind() const { return kind; }
    /// Lists the values anew, all off.
    void Init(const MarketFilter& chosen);
    /// Those that are on.
    std::vector<int> GetFilterData() const;
    void Choose(const std::vector<int>& values);
    /// For a toggle beside them that stands for all.
    void OnToggleAllValueChanged(bool isOn);

    Event<> OnChangeFilter;  ///< The player has changed it.

private:
    void WhenCreated() override;

    MarketFilterKind kind = MarketFilterKind::Rarity;
    Weak<MarketLayer_FilterBase_Item> itemSource;
    Weak<Transform> container;
    MonoPool<MarketLayer_FilterBase_Item> _itemPool;
};

}  // namespace menu
