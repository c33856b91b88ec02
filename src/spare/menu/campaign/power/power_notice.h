#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

struct SatisfyData {
    int PowerValue = 0;
    bool IsSatisfy = false;
};

struct SatisfyDisplayData {
    DESCRIBED(SatisfyDisplayData);

    bool IsSatisfy = false;
    engine::Color Color = Colors::White;
    Weak<engine::Sprite> Sprite;
};

/// One of two figures side by side: the power that a car has, or the power that a stage asks for.
class PowerConditionItem : public Component {
public:
    DESCRIBED(PowerConditionItem);

    enum class PowerType { Current, Require };

    void LoadSatisfyItemData(const SatisfyData& data);

private:
    Weak<Image> _iconSatisfy;
    Weak<Text> _powerText;
    PowerType _powerType = PowerType::Current;  ///< What is required always looks satisfied.
    std::vector<SatisfyDisplayData> _satisfyDisplayDatas;
};
DESCRIBED_ENUM(PowerConditionItem::PowerType);

/// A short notice that the car lacks power, with a button that races all the same.
class PopupNotifyPower : public Component {
public:
    DESCRIBED(PopupNotifyPower);

    /// The power of the car and that of the stage. `raceAction` runs once at the most.
    void LoadPowerData(std::pair<int, int> powerValueTuple, Action<> raceAction);

private:
    void Race();

    Weak<Text> _powerText;
    Weak<Button> _raceButton;
    Action<> _raceAction;
};

}  // namespace menu
