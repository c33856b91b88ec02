#include "menu/showroom/character/select_character_panel.h"

#include <algorithm>
#include <cmath>

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "engine/core/describe.h"
#include "engine/render/render_texture.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/showroom/events.h"
#include "menu/stand/cameras/view_texture.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "services/cache/back_key.h"

namespace menu {

DESCRIBE(ShowRoom_SelectCharacterPanel, FIELD(okButton), FIELD(_okButtonText), FIELD(_titleText), FIELD(_closeButton),
         FIELD(leftToggle), FIELD(rightToggle), FIELD(_view), FIELD(_stagePrefab));
DESCRIBE(ShowRoom_CharacterStage, FIELD(leftAtor), FIELD(rightAtor), FIELD(Eye));

void ShowRoom_CharacterStage::DrawOn(Weak<RenderTexture> picture) {
    constexpr Vector2 metres(1.68f, 2.15f);  // With room for a waving hand.
    const float aspect = static_cast<float>(picture->Width()) / static_cast<float>(picture->Height());
    const float height = std::max(metres.y, metres.x / aspect);
    const float distance = -Eye->GetTransform()->LocalPosition().z;
    Eye->FieldOfView = 2 * std::atan(height / 2 / distance) * Math::Rad2Deg;
    Eye->Target = picture;
}

void ShowRoom_SelectCharacterPanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    _closeButton->OnClick += Bind(this, &ShowRoom_SelectCharacterPanel::Hide);
    okButton->OnClick += Bind(this, [this] { ChangeSexConfirm(); });
    for (const auto& toggle : {leftToggle, rightToggle})
        toggle->OnValueChanged += Bind(this, &ShowRoom_SelectCharacterPanel::ShowChoice);
    // The phone may have been turned meanwhile, and this be the panel for the way that it is held now.
    ShowRoomEventManager::OnReloadUI += Bind(this, [this] {
        if (IsShowing() && _isFirst && !DataManagerStatic::ShowRoomData()->FirstTimeEnter) Hide();
    });
}

void ShowRoom_SelectCharacterPanel::WhenEnabled() {
    const auto showRoom = DataManagerStatic::ShowRoomData();
    if (!showRoom) return;
    _isFirst = showRoom->FirstTimeEnter;
    const int price = ConfigData::GetShowRoomConfig()->ChangeCharacterPrice->Gold;
    const auto change = Format(UITextContent::GetI2("Showroom/Change"), price);
    _okButtonText->SetText(_isFirst ? UITextContent::GetI2("Showroom/Select") : change);
    _titleText->SetText(UITextContent::GetI2(_isFirst ? "Showroom/SelectSex" : "Showroom/ChangeSex"));
    _closeButton->GetObject()->SetActive(!_isFirst);
    if (_isFirst) BackKey::Hold(this);

    (SexInUse() == SexType::Female ? rightToggle : leftToggle)->SetIsOn(true);
    ShowChoice();
    PrepareStage();
}

Task<> ShowRoom_SelectCharacterPanel::PrepareStage() {
    if (!_stage) {
        const auto stage = co_await LoadingHelper::InstantiateAsync(_stagePrefab);
        if (!stage || !IsAlive()) co_return;
        _stage = stage->Find<ShowRoom_CharacterStage>();
    }
    if (!IsActiveAndEnabled()) co_return _stage->GetObject()->SetActive(false);

    EachFrame();  // Its camera would draw the screen if it had no picture yet.
    _stage->GetObject()->SetActive(true);
    Pose();
}

void ShowRoom_SelectCharacterPanel::WhenDisabled() {
    BackKey::LetGo(this);
    if (_stage) _stage->GetObject()->SetActive(false);
    if (_picture) Destroy(_picture);
    _picture = nullptr;
    _view->SetEnabled(false);  // Without a picture it would be white.
}

void ShowRoom_SelectCharacterPanel::EachFrame() {
    if (!_stage) return;
    _picture = FitViewTexture(_view, _picture);
    _stage->DrawOn(_picture);
    _view->SetTexture(_picture);
    _view->SetEnabled(true);
}

SexType ShowRoom_SelectCharacterPanel::SexInUse() {
    const auto character = DataManagerStatic::ShowRoomData()->CharacterData;
    return character ? character->SexType : SexType::Male;
}

SexType ShowRoom_SelectCharacterPanel::SelectSex() const {
    return rightToggle->IsOn() ? SexType::Female : SexType::Male;
}

void ShowRoom_SelectCharacterPanel::ShowChoice() {
    okButton->SetInteractable(DataManagerStatic::ShowRoomData()->FirstTimeEnter || SelectSex() != SexInUse());
    Pose();
}

void ShowRoom_SelectCharacterPanel::Pose() {
    if (_stage) (SelectSex() == SexType::Female ? _stage->rightAtor : _stage->leftAtor)->SetTrigger("CutePose");
}

Task<> ShowRoom_SelectCharacterPanel::ChangeSexConfirm() {
    Bill bill;
    if (!DataManagerStatic::ShowRoomData()->FirstTimeEnter)
        bill.Costs = Rules::CostsOf(*ConfigData::GetShowRoomConfig()->ChangeCharacterPrice);
    const auto request = New<SelectShowRoomSexRequest>({.sexType = SelectSex()});
    if (!co_await CheckOut(bill, [=] { return DataManagerStatic::SelectShowRoomSex(request); })) co_return;

    ShowRoomEventManager::OnReloadUI.Raise();
    if (IsAlive() && IsShowing()) Hide();
}

}  // namespace menu
