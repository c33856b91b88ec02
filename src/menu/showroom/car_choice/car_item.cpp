#include "menu/showroom/car_choice/car_item.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/level_texts.h"
#include "data/display/names.h"
#include "data/records/cars/car.h"
#include "data/rules/showroom/income.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoom_CarItemBase, FIELD(_clickButton), FIELD(_parkingSign), FIELD(qualitySprites), FIELD(carLevel),
         FIELD(catagory), FIELD(carName), FIELD(incomePerHour), FIELD(typeBackground), FIELD(carIcon),
         FIELD(stateSigns), METHOD(OnClick));
DESCRIBE(ShowRoom_CarItem);

void ShowRoom_CarItemBase::WhenCreated() {
    _clickButton->OnClick += Bind(this, &ShowRoom_CarItemBase::OnClick);
}

void ShowRoom_CarItemBase::Init(Shared<data::CarData> carData, ShowRoomSlotState state) {
    CarData = carData;
    SlotState = state;
    _parkingSign->SetActive(IsEquipped());
    const auto design = ConfigData::GetCarById(carData->Id);
    if (!design) return;

    carLevel->SetText(QuorUtils::GetLevelTxt(carData->Level));
    if (!design->Name.IsNullOrEmpty()) carName->SetText(design->Name.Str());
    catagory->SetText(UITextContent::GetI2(Format("ui_main_linfo_type_{0}", static_cast<int>(design->Type))));
    SetQualityBackground();
    SetIncomePerHour();
    SetStateSign();
    carIcon->Show(carData, TUtilitis::GetCarImageKey(carData));
}

void ShowRoom_CarItemBase::LoadData(const std::any& data) {
    const auto cell = std::any_cast<Shared<ShowRoomCarCellData>>(&data);
    if (!cell) return;
    _cellData = *cell;
    Init(_cellData->CarData, _cellData->SlotState);
}

void ShowRoom_CarItemBase::OnClick() {
    if (_cellData) _cellData->OnSelect(this);
    OnSelect(this);
}

void ShowRoom_CarItemBase::SetIncomePerHour() {
    incomePerHour->SetText(
        Format("{0}/{1}", Rules::ShowRoomCoinPerHour(*CarData), UITextContent::GetI2("ui_showroom_hour")));
}

void ShowRoom_CarItemBase::SetStateSign() {
    const int shown = static_cast<int>(SlotState) - static_cast<int>(ShowRoomSlotState::Equiped);
    for (int index = 0; index < std::ssize(stateSigns); ++index) stateSigns[index]->SetActive(index == shown);
}

void ShowRoom_CarItemBase::SetQualityBackground() {
    const int index = static_cast<int>(CarData->Quality) - static_cast<int>(Quality::Common);
    if (index >= 0 && index < std::ssize(qualitySprites)) typeBackground->SetSprite(qualitySprites[index]);
}

}  // namespace menu
