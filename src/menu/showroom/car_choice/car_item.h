#pragma once

#include <vector>

#include "data/records/cars/car_data.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/racer_car_icon.h"
#include "ui/dynamic_list/element.h"

namespace menu {

class ShowRoom_CarItemBase;

/// The record of a car's cell in a list that loads its cells.
struct ShowRoomCarCellData {
    Shared<data::CarData> CarData;
    ShowRoomSlotState SlotState = ShowRoomSlotState::Locked;
    Action<Weak<ShowRoom_CarItemBase>> OnSelect;
};

/// A car in the showroom's lists: what it is, what it earns by the hour, and how it stands in the hall.
class ShowRoom_CarItemBase : public GuiComponent, public IDataLoader {
public:
    DESCRIBED(ShowRoom_CarItemBase);

    /// `state` is that of the car's slot; `Locked` stands for a car on none.
    virtual void Init(Shared<data::CarData> carData, ShowRoomSlotState state);
    /// Takes a `Shared<ShowRoomCarCellData>`.
    void LoadData(const std::any& data) override;
    virtual void OnClick();

    bool IsEquipped() const { return SlotState > ShowRoomSlotState::Unlocked; }

    Shared<data::CarData> CarData;
    ShowRoomSlotState SlotState = ShowRoomSlotState::Locked;
    Action<Weak<ShowRoom_CarItemBase>> OnSelect;

protected:
    void WhenCreated() override;

    Weak<Button> _clickButton;
    Weak<SceneObject> _parkingSign;

private:
    void SetIncomePerHour();
    void SetStateSign();
    void SetQualityBackground();

    std::vector<Weak<Sprite>> qualitySprites;  ///< From common up.
    Weak<Text> carLevel;
    Weak<Text> catagory;
    Weak<Text> carName;
    Weak<Text> incomePerHour;
    Weak<Image> typeBackground;
    Weak<RacerCarIcon> carIcon;
    std::vector<Weak<SceneObject>> stateSigns;  ///< For a car that waits, one that earns, and one that has earned.
    Shared<ShowRoomCarCellData> _cellData;
};

/// The cell of the list in which the player chooses a car.
class ShowRoom_CarItem : public ShowRoom_CarItemBase {
public:
    DESCRIBED(ShowRoom_CarItem);
};

}  // namespace menu
