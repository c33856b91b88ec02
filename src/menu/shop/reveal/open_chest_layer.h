#pragma once

#include <optional>

#include "menu/shop/open.h"
#include "ui/chests/chest_opening.h"
#include "ui/layers/list_stack_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {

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
    std::optional<ResponseCover> _cover;  ///< Until there is something to see.
};

}  // namespace menu
