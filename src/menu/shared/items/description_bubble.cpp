#include "menu/shared/items/description_bubble.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "ui/basics/widget_tools.h"

namespace menu {

namespace {

/// A bubble beside a button at the screen's edge would stick out.
void KeepWithin(const RectTransform& area, RectTransform& bubble) {
    const auto room = area.LocalRect();
    const auto taken = bubble.BoundsIn(area);
    const Vector2 inwards =
        glm::max(room.Min() - taken.Min(), Vector2()) + glm::min(room.Max() - taken.Max(), Vector2());
    bubble.SetAnchoredPosition(bubble.AnchoredPosition() + inwards);
}

}  // namespace

DESCRIBE(PopupDescription, FIELD(panelGO), FIELD(contentGO).Optional(), FIELD(contentText).Optional(), FIELD(timeHide));
DESCRIBE(DescriptionItem, FIELD(popupDescription).Optional(), FIELD(placeTransform).Optional());

void PopupDescription::WhenCreated() {
    panelGO->SetActive(false);
}

void PopupDescription::Register(Weak<SceneMember> item) {
    _descriptionItem.push_back(item->GetObject());
}

void PopupDescription::EachFrame() {
    if (IsHidden(*this)) return Close();  // Or it would stand there when the player comes back.
    if (Input::PointerWentDown()) OnActivePanel();
    // The window may have got another shape meanwhile.
    if (contentGO && panelGO->IsActiveSelf()) KeepWithin(*contentGO->ParentRect(), *contentGO);
    AutoHideLayer();
}

void PopupDescription::OnActivePanel() {
    const auto pressed = PointerRouter::Selected();
    const bool closesIt = _isActive && pressed == _currentItem;
    _isActive = pressed && std::ranges::count(_descriptionItem, pressed) > 0 && !closesIt;
    panelGO->SetActive(false);
}

void PopupDescription::AutoHideLayer() {
    if (timeHide <= 0 || !panelGO->IsActiveSelf()) return;

    _timeHide -= Time::Delta();
    if (_timeHide <= 0) Close();
}

void PopupDescription::Close() {
    _isActive = false;
    panelGO->SetActive(false);
}

void PopupDescription::ShowDescription(const std::string& content, Vector3 position, Weak<SceneMember> item) {
    contentText->SetText(content);
    ShowDescription(item);
    contentGO->SetPosition(position);
    TUtilitis::ForceUpdateCanvas(contentGO);  // It is as high as its text.
    KeepWithin(*contentGO->ParentRect(), *contentGO);
}

void PopupDescription::ShowDescription(Weak<SceneMember> item) {
    _currentItem = item->GetObject();
    _timeHide = timeHide;
    panelGO->SetActive(_isActive);
}

void DescriptionItem::WhenStarted() {
    if (popupDescription) popupDescription->Register(this);
}

void DescriptionItem::RegisterPopup(Weak<PopupDescription> popup) {
    popupDescription = popup;
    if (popup) popup->Register(this);
}

void DescriptionItem::ShowDescription(const std::string& text) {
    const auto place = placeTransform ? placeTransform : GetTransform();
    if (popupDescription) popupDescription->ShowDescription(text, place->Position(), this);
}

}  // namespace menu
