#include "menu/showroom/panels/panel.h"

#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/scene/hidden.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE_ENUM(ShowRoomPanelType, QuitTheShowRoom, SelectCharacter, OpenShowRoomFriend, IncomePanel, ShopPanel,
              ReceiveIncome, VistorHistory, Rank, SelectCar);
DESCRIBE(ShowRoom_Panel, FIELD(OnShow), FIELD(OnHide), FIELD(IsDisableCamareWhenShowing), FIELD(canvas),
         FIELD(_sheet).Optional(), METHOD(Show), METHOD(Hide));

void ShowRoom_Panel::WhenCreated() {
    SetDrawn(false);
}

void ShowRoom_Panel::Show() {
    if (isShowing) return;
    GetObject()->SetActive(true);
    GetObject()->SetAsLastSibling();
    ShowRoomLayerManager::Instance()->Add(this);
    if (IsDisableCamareWhenShowing) ShowRoomEventManager::ActiveCharacterCamera.CallIfSet(false);
    OnShow.Raise();
    SetDrawn(true);
    if (_sheet) _sheet->Play();
    PointerRouter::IgnoreSecondTap();
    isShowing = true;
}

void ShowRoom_Panel::Hide() {
    OnHide.Raise();
    ShowRoomLayerManager::Instance()->RemoveLastLayer(this);
    if (IsDisableCamareWhenShowing) ShowRoomEventManager::ActiveCharacterCamera.CallIfSet(true);
    SetDrawn(false);
    isShowing = false;
}

void ShowRoom_Panel::SetDrawn(bool isDrawn) {
    canvas->SetEnabled(isDrawn);
    SetHidden(this, !isDrawn);
    SetEnabled(isDrawn);
}

}  // namespace menu
