#pragma once

#include <vector>

#include "common/stats/stat_fields.h"
#include "engine/gui/controls/slider.h"
#include "race/vehicle/base_car_controller.h"
#include "tools/items/item_ui.h"

namespace tools {

/// Hands any item or attachment to any car of the race, and stops the game's time.
class ItemTestToolBehavior : public Component {
public:
    DESCRIBED(ItemTestToolBehavior);

    /// Selects the car, or takes it out of the selection.
    void SelectCar(Weak<BaseCarController> car);
    /// The same for every car, and for the toggles that show it.
    void SelectAll();
    /// The selected cars get the item at the slider's level. All but the player's use it at once.
    void ReceiveItem(Ability::Identity identity);
    void AttachToCar(Weak<Attachment> attachment);
    void ZaWarudo(bool isOn) { _timerScaler->Value = isOn ? 0.0f : 1.0f; }

private:
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;

    void SpawnCarGroup();
    void SpawnItemGroup();
    void SpawnAttachmentGroup();
    Weak<ItemUI> AddCell(Weak<SceneObject> group, bool isToggle);
    void UpdateLevelText(float level);

    Weak<ItemUI> _cell;
    Weak<SceneObject> CarGroup;
    Weak<SceneObject> ItemGroup;
    Weak<SceneObject> AttachmentGroup;
    Weak<Toggle> SelectAllCar;
    Weak<Slider> LevelSlider;  ///< From 1, as players count levels.
    Weak<Text> LevelText;
    std::vector<Weak<Attachment>> Attachments;

    List<Weak<BaseCarController>> _carList;
    std::vector<Weak<ItemUI>> _carCells;
    std::vector<Weak<BaseCarController>> _selectedCar;
    FloatModifier _timerScaler{"Item Test Tool", FloatStatModify::Multiply, 1};
};

}  // namespace tools
