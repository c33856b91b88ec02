#pragma once

#include "data/display/passive_effects.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// The first advantage and the first disadvantage of an accessory, with what a fusion would change about each.
class WSAccessoryPassive : public Component {
public:
    DESCRIBED(WSAccessoryPassive);

    void SetupData(const Shared<AccessoryData>& accessory);

private:
    static void Show(const AccessoryData& accessory, PassiveEffects::Side side, Weak<SceneObject> line,
                     Weak<Text> text);

    Weak<SceneObject> advantageEffectGO;
    Weak<SceneObject> disAdvantageEffectGO;
    Weak<Text> advantageText;
    Weak<Text> disAdvantageText;
};

}  // namespace menu
