#include "menu/shared/items/cars/popup_car_stat_description.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "services/cache/garage_tutorial_data.h"

namespace menu {

DESCRIBE(PopupCarStatDescription);
DESCRIBE(CarStatDescription, FIELD(popupCarStatDescription).Optional(), FIELD(infoButton).Optional(),
         FIELD(popupTransform), FIELD(Type), FIELD(DescriptionTerm));

void CarStatDescription::WhenCreated() {
    if (infoButton) infoButton->OnClick += Bind(this, &CarStatDescription::ShowInfoStat);
    if (popupCarStatDescription) popupCarStatDescription->Register(this);
}

std::string CarStatDescription::GetDescription() const {
    return Type == CarIndexType::None ? UITextContent::GetI2(DescriptionTerm.Key)
                                      : TUtilitis::GetCarIndexDescription(Type);
}

void CarStatDescription::ShowInfoStat() {
    if (GarageTutorialData::Current().IsInTutorial || !popupCarStatDescription) return;
    popupCarStatDescription->ShowInfoCarIndex(GetDescription(), popupTransform->Position(), this);
}

}  // namespace menu
