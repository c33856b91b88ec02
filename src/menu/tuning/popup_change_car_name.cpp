#include "menu/tuning/popup_change_car_name.h"

#include "common/text/ui_text_content.h"
#include "data/rules/cars/car_names.h"
#include "engine/core/describe.h"
#include "menu/tuning/events.h"
#include "net/store/garage/garage.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(PopupChangeCarName, FIELD(carNameInputField), METHOD(ApplyCarName), METHOD(OnValidateInputField),
         METHOD(Hide));

void PopupChangeCarName::BeginEditCarName(String carInstanceId, String oldName) {
    _carInstanceId = carInstanceId;
    _oldCarName = oldName;
    GetObject()->SetActive(true);
    carNameInputField->SetText(oldName.Str());
    carNameInputField->Select();
}

void PopupChangeCarName::OnValidateInputField() {
    carNameInputField->SetText(Rules::AllowedCarName(carNameInputField->GetText()));
}

Task<> PopupChangeCarName::ApplyCarName() {
    const auto id = _carInstanceId;
    const String name = carNameInputField->GetText();
    bool isDone = name == _oldCarName;
    if (!isDone) {
        const auto request = New<ChangeCarSubNameRequest>({id, name});
        isDone = IsSuccess(co_await Covered(DataManagerStatic::OnChangeCarSubName(request)));
        if (isDone) EventManager::OnChangeCarSubNameDone.Raise(id, name);
    }
    ui::ShowPopupFeedback(UITextContent::GetI2(isDone ? "ui_garage_change_car_name_success" : "Tuning/NameNotChanged"));
    if (IsAlive()) Hide();
}

}  // namespace menu
