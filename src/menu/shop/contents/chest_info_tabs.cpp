/*
 * Draws the heads of a chest's sections and keeps copies of them at the edges of the list. A head
 * that is loaded or switched raises its section's update event, and the heads bound to that event
 * redraw themselves from it, the sender included, so the one in the list and its copies stay
 * alike. A tap also raises `OnChestInfoTabClick`, on which the list folds or unfolds the cells.
 * The stick compares positions after each fill and each scroll, then shows or hides its copies and
 * trims the mask to match.
 */
#include "menu/shop/contents/chest_info_tabs.h"

#include "common/text/ui_text_content.h"
#include "data/rules/chests/chest_odds.h"
#include "engine/core/describe.h"
#include "menu/shop/contents/popup_chest_info_scroll_data.h"
#include "menu/shop/events.h"

namespace menu {
namespace {

constexpr float HeadHeight = 68;
constexpr float HiddenReach = 64;  ///< By so much a head may hide below the lower edge before its copy shows.

const auto& UpdateOf(ChestInfoTabType section) {
    switch (section) {
        case ChestInfoTabType::Car: return EventManager::OnUpdateChestInfoCarTabData;
        case ChestInfoTabType::Accessory: return EventManager::OnUpdateChestInfoAccessoryTabData;
        case ChestInfoTabType::BluePrint: break;
    }
    return EventManager::OnUpdateChestInfoBluePrintTabData;
}

}  // namespace

DESCRIBE(ChestInfoTabBase, FIELD(mainButton), FIELD(arrowImg), FIELD(titleText), FIELD(_titleTerm),
         METHOD(OnMainButtonClick));
DESCRIBE(ChestInfoCarTab);
DESCRIBE(ChestInfoAccessoryTab);
DESCRIBE(ChestInfoBluePrintTab);
DESCRIBE(ChestInfoTabStick, FIELD(scrollRect), FIELD(scrollData), FIELD(rectMask), FIELD(pointCheck), FIELD(carTab),
         FIELD(accessoryTab), FIELD(bluePrintTab), FIELD(isUp));

void ChestInfoTabBase::WhenCreated() {
    // The scale is taken once, before a redraw changes it. Flipping the current scale instead
    // would turn the arrow again on each update.
    _arrowDirection = arrowImg->GetTransform()->LocalScale();
    UpdateOf(Section()) += Bind(this, &ChestInfoTabBase::OnUpdateChestInfoTabData);
}

void ChestInfoTabBase::LoadData(const std::any& data) {
    TabData = std::any_cast<Shared<ChestInfoTabData>>(data);
    SetActiveWithoutNotify(TabData->IsOpen);
}

void ChestInfoTabBase::SetActiveWithoutNotify(bool active) {
    UITabBase::SetActiveWithoutNotify(active);
    // Before the first load there is no data to share. The title, arrow and button are not set
    // here but in `OnUpdateChestInfoTabData`, which this event reaches.
    if (TabData) UpdateOf(Section()).Raise(TabData, active);
}

void ChestInfoTabBase::OnMainButtonClick() {
    SetActive(!IsActive());
    EventManager::OnChestInfoTabClick.Raise(Section(), IsActive());
}

void ChestInfoTabBase::OnUpdateChestInfoTabData(Shared<ChestInfoTabData> data, bool active) {
    TabData = data;
    TabData->IsOpen = active;
    // Calls the base directly: the override in this class would raise the event again and recurse
    // without end.
    UITabBase::SetActiveWithoutNotify(active);

    const auto chest = TabData->ChestData->ChestType;
    const bool isOneOfSeveral = TabData->TabRate < 100;
    const bool canFold = isOneOfSeveral && (chest == ChestInfoType::FreeChest || chest == ChestInfoType::None);
    // In a free chest, a section at 40 percent can be folded and unfolded at will. A section at
    // 100 percent is the only one, so its button is dead and its arrow hidden. For the other kinds
    // of chest a head reacts only while its section is closed.
    mainButton->SetInteractable(canFold || (isOneOfSeveral && !active));
    arrowImg->SetEnabled(canFold);
    arrowImg->GetTransform()->SetLocalScale(_arrowDirection * Vector3(1, active ? 1 : -1, 1));
    const auto title = UITextContent::GetI2(_titleTerm);
    titleText->SetText(isOneOfSeveral ? Rules::WithChance(title, TabData->TabRate) : title);
}

void ChestInfoTabStick::WhenCreated() {
    scrollData->OnInitDataDone += Bind(this, &ChestInfoTabStick::OnUpdateTabState);
    scrollRect->OnValueChanged += Bind(this, [this](Vector2) { OnUpdateTabState(); });
}

void ChestInfoTabStick::OnUpdateTabState() {
    int shown = 0;
    const std::array<Weak<ChestInfoTabBase>, 3> copies{carTab, accessoryTab, bluePrintTab};
    for (const auto section : EnumValues<ChestInfoTabType>()) {
        // The array is indexed by the enum's value, so its order has to follow that of
        // `ChestInfoTabType`.
        const auto copy = copies.at(static_cast<std::size_t>(section))->GetObject();
        const auto head = scrollData->GetTabHolder(section);
        // A section that the chest lacks has no head in the list, and so needs no copy.
        if (!head) {
            copy->SetActive(false);
            continue;
        }
        const float offset = isUp || copy->IsActiveSelf() ? 0 : -HiddenReach;
        // The holder's position is local to the list. `pointCheck` turns it into a world height,
        // which can be compared with that of the copy.
        const float headHeight = pointCheck->TransformPoint(Vector3(head->Position.x, head->Position.y + offset, 0)).y;
        const float beyond = headHeight - copy->GetTransform()->Position().y;
        copy->SetActive(isUp ? beyond > 0 : beyond < 0);
        if (copy->IsActiveSelf()) ++shown;
    }
    // Each copy shown takes one head's height from the list, so two of them cut off 136.
    UpdateMask(HeadHeight * static_cast<float>(shown));
}

void ChestInfoTabStick::UpdateMask(float paddingDelta) {
    const Vector2 low = isUp ? rectMask->OffsetMin() : Vector2(rectMask->OffsetMin().x, paddingDelta);
    const Vector2 high = isUp ? Vector2(rectMask->OffsetMax().x, -paddingDelta) : rectMask->OffsetMax();
    // This runs on each scroll, and mostly the number of copies has not changed.
    if (low == rectMask->OffsetMin() && high == rectMask->OffsetMax()) return;

    rectMask->SetOffsets(low, high);
    // The child gets the opposite offsets, which cancel the mask's own: with the top lowered by
    // 68, the child's top is raised by 68.
    RectTransform::Of(rectMask->GetObject()->Child(0))->SetOffsets(-low, -high);
}

}  // namespace menu
