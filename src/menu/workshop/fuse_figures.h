#pragma once

#include <optional>
#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "data/records/enums/car_enums.h"
#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// A figure of an accessory, and what a fusion would make of it.
class FuseFigure : public Component {
public:
    DESCRIBED(FuseFigure);

    /// Hides the row for an accessory that has no such figure.
    void SetupData(const Shared<AccessoryData>& accessory);

protected:
    virtual bool AppliesTo(const AccessoryData&) const { return true; }
    virtual std::string ValueOf(const Shared<AccessoryData>& accessory) const = 0;
    virtual std::string ValueAfterFusion(const Shared<AccessoryData>& fused) const { return ValueOf(fused); }

private:
    Weak<Text> preValueTxt;
    Weak<Text> nextValueTxt;
    Weak<SceneObject> arrowGO;
};

class WSAccessoryIndex : public FuseFigure {
public:
    DESCRIBED(WSAccessoryIndex);

private:
    bool AppliesTo(const AccessoryData& accessory) const override { return RollOf(accessory) > 0; }
    std::string ValueOf(const Shared<AccessoryData>& accessory) const override;
    float RollOf(const AccessoryData& accessory) const;

    StatType Type = StatType::Speed;
};

class WSFuseCombatPower : public FuseFigure {
public:
    DESCRIBED(WSFuseCombatPower);

private:
    std::string ValueOf(const Shared<AccessoryData>& accessory) const override;
    /// From what is certain to the best that it may turn out to be.
    std::string ValueAfterFusion(const Shared<AccessoryData>& fused) const override;
};

/// The levels that it adds to its combat item.
class WSCombatItem : public FuseFigure {
public:
    DESCRIBED(WSCombatItem);

private:
    std::string ValueOf(const Shared<AccessoryData>& accessory) const override;

    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> combatItemImage;
};

class WSAccessoryFusePayload : public FuseFigure {
public:
    DESCRIBED(WSAccessoryFusePayload);

private:
    std::string ValueOf(const Shared<AccessoryData>& accessory) const override;
};

/// All of them in a block.
class FuseFigures : public Component {
public:
    DESCRIBED(FuseFigures);

    void SetupData(const Shared<AccessoryData>& accessory);
    /// The block grows, while its rows fan out from the place of the first.
    Tween PlayEntrance();

private:
    std::vector<Weak<FuseFigure>> rows;
    Weak<CanvasGroup> indexCanvasGroups;  ///< Fades the rows in, where they have an entrance.
    float indexDuration = 0.5f;
};

}  // namespace menu
