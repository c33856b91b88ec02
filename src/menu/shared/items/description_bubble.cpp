#include "menu/shared/items/description_bubble.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"

namespace menu {

namespace {

/// A bubble beside a button at the screen's edge would stick out.
void KeepWithinSides(RectTransform& bubble, const RectTransform& area) {
    const auto room = area.LocalRect();
    const auto taken = bubble.BoundsIn(area);
    const float left = std::max(room.Min().x - taken.Min().x, 0.0f);
    const float right = std::min(room.Max().x - taken.Max().x, 0.0f);
    bubble.SetAnchoredX(bubble.AnchoredPosition().x + left + right);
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
    if (Input::PointerWentDown()) OnActivePanel();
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
    if (_timeHide > 0) return;
    _isActive = false;
    panelGO->SetActive(false);
}

void PopupDescription::ShowDescription(const std::string& content, Vector3 position, Weak<SceneMember> item) {
    contentGO->SetPosition(position);
    KeepWithinSides(*contentGO, *contentGO->ParentRect());
    contentText->SetText(content);
    ShowDescription(item);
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
