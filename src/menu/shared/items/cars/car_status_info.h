#pragma once

#include "data/display/passive_effects.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Lists what a car's accessories do to the combat items that hit it. Without accessories it closes.
class PopupCarStatusInfo : public Component {
public:
    DESCRIBED(PopupCarStatusInfo);

    /// One line for each item: the sum of the first effect of each fitted accessory.
    void SetupData(const String& carInstanceId);
    /// One line for every effect, in its own words. The instance id makes no difference.
    Task<> SetupDataExtend(String carInstanceId, List<Shared<AccessoryData>> accessoryDatas);

private:
    void WhenCreated() override;

    Weak<Text> advantageStatTxt;
    Weak<Text> disAdvantageStatTxt;
    Weak<Transform> content;
    Weak<Button> dimButton;
    MonoPool<Text> _advantageStatHolder;
    MonoPool<Text> _disAdvantageStatHolder;
};

}  // namespace menu
