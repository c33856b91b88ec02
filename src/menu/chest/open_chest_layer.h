#pragma once

#include "menu/layer.h"
#include "race/chest/chest_opening.h"
#include "ui/layers/list_stack_layer.h"

namespace menu {

/// What the chest screen asks of the shop's pack that opened the chest.
class IChestPack {
public:
    virtual void UpdateChestContext() = 0;
    /// Buys ten more, not by ads, and on success shows the screen again.
    virtual void OpenTenFromChestScreen() = 0;

protected:
    ~IChestPack() = default;
};

struct OpenChestData {
    List<Shared<ChestReward>> ChestRewardData{};
    Weak<IChestPack> ChestPack{};  ///< Absent unless it was bought in the shop.
    Shared<data::ChestItem> ChestItem{};
    bool IsShowRoomChest = false;  ///< Also a battle chest. It leads neither to ten more nor to the garage.
    String ChestInstanceID{};
};

/// Opens the garage's list on the panel for the kind of card that was shown last. The garage provides it.
inline constexpr Provider<void(ChestOpenProcessStep)> ShowGarageForChestCards;

/// Reveals what a chest that was opened in the menu gave.
class OpenChestLayer : public LayerBase {
public:
    DESCRIBED(OpenChestLayer);

    /// `callBack` runs once there is something to see.
    void SetupData(OpenChestData openChestData, Action<> callBack);
    const OpenChestData& Data() const { return _data; }

    void OpenX10Click();
    void MoveToTurning();

private:
    void WhenCreated() override;
    void Showloading(bool isActive);
    void OpenChestDone() const;
    void FlyRewardsAndClose();
    void Leave() const;

    Weak<ChestOpening> opening;
    Weak<ChestCells> cells;
    Weak<ChestVideo> video;
    Weak<Button> openX10Button;
    Weak<Text> openX10PriceTxt;
    Weak<Button> turningButton;
    Weak<ListStackLayer> turningLayerStack;  ///< Without it the turning button does not show the garage.

    OpenChestData _data;
    Action<> _callBack;
};

/// The screen shows itself once its clip is ready, which is after `onDone`.
Task<> ShowOpenChestLayer(OpenChestData data, Action<> onDone = {});

}  // namespace menu
