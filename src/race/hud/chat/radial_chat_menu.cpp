#include "race/hud/chat/radial_chat_menu.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "data/records/player/setting_config.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(QuickChatContentInputItem, FIELD(quickChatType), FIELD(textContentField).Optional(),
         FIELD(emojiIndex).Optional(), FIELD(emojiContainer));
DESCRIBE(RadialChatMenu, FIELD(menuRoot), FIELD(center), FIELD(selectObject), FIELD(IndexObjActive), FIELD(joystick),
         FIELD(joystickRadius), FIELD(openMenuSpeed), FIELD(closeMenuSpeed), FIELD(allowedToPlayAnim),
         FIELD(EmoteAngleSlots_L), FIELD(EmoteAngleSlots_R), FIELD(emojiChatPresetSlots), FIELD(_slotDistance),
         METHOD(SetActiveEmoteAtIndex));
DESCRIBE(QuickChatJoystickEvent, FIELD(chatmenu));

namespace {

constexpr float EmoteScaleInSlot = 0.3f;
constexpr float DegreesBetweenSlots = 60;

bool IsLeftLayout() {
    return UserData::SettingData()->ButtonLayout == SettingButtonLayout::Left;
}

/// The first slot is straight up; the others follow round the side that faces the middle of the screen.
Quaternion TurnToSlot(int index) {
    return Euler(0, 0, static_cast<float>(IsLeftLayout() ? index : -index) * DegreesBetweenSlots);
}

}  // namespace

void QuickChatContentInputItem::SetupContentQuickChat(QuickChatSharedProperties::QuickChatType type,
                                                      Shared<QuickChatSharedProperties::QuickChatContentPreset> content,
                                                      int index) {
    using QuickChatSharedProperties::QuickChatType;
    thisPresetContent = content;
    if (type != quickChatType) return;
    if (type == QuickChatType::PresetText && textContentField) textContentField->SetText(content->textContent.Str());
    if (type != QuickChatType::Emote || !content->emoteContent) return;

    if (emojiIndex) emojiIndex->SetText(Format("{0:00}", index));
    const auto emote = content->emoteContent;
    emote->SetParent(emojiContainer, Keep::LocalPose);
    emote->SetActive(true);
    emote->GetTransform()->SetLocalScale(Vectors::One * EmoteScaleInSlot);
    currentEmoteHandler = emote->Find<EmotePrefabHandler>();
    currentEmoteHandler->ExecuteEmoteAnimation(false, false);
}

void QuickChatContentInputItem::PlayEmoteAnim(bool play) {
    if (currentEmoteHandler && currentEmoteHandler->emoteAnimator->IsEnabled() != play)
        currentEmoteHandler->ExecuteEmoteAnimation(play, false);
}

void RadialChatMenu::SetUpMenu(const QuickChatSharedProperties::Presets& contents) {
    for (int index = 0; index < std::min(contents.Count(), static_cast<int>(emojiChatPresetSlots.size())); ++index) {
        emojiChatPresetSlots[index]->GetObject()->SetActive(true);
        emojiChatPresetSlots[index]->SetupContentQuickChat(QuickChatSharedProperties::QuickChatType::Emote,
                                                           contents[index], index + 1);
    }
}

void RadialChatMenu::PointAt(Vector2 screenPoint) {
    const Vector2 offset = center->ScreenToLocal(screenPoint).value_or(Vector2());
    currentItemSelected = SelectItem(glm::degrees(std::atan2(0 - offset.y, 0 - offset.x)) + 180);
    MoveSelector(currentItemSelected);
    joystick->GetRectTransform()->SetAnchoredPosition(ClampLength(offset, joystickRadius));
}

void RadialChatMenu::Send() {
    if (!std::exchange(isMenuActive, false)) return;

    const auto content = emojiChatPresetSlots.at(currentItemSelected)->thisPresetContent;
    if (const auto car = Player::CurrentCar(); car && content) car->SendEmote.Raise(content->emoteID);
}

int RadialChatMenu::SelectItem(float angle) const {
    const auto& sectors = IsLeftLayout() ? EmoteAngleSlots_L : EmoteAngleSlots_R;
    // A sector may run on past 360.
    const auto found = std::ranges::find_if(
        sectors, [&](Vector2 sector) { return Math::Repeat(angle - sector.x, 360) <= sector.y - sector.x; });
    return found == sectors.end() ? 0 : static_cast<int>(found - sectors.begin());
}

void RadialChatMenu::SetActiveEmoteAtIndex(float Angles) {
    constexpr std::array MarkerAngles{90.0f, 0.0f, 270.0f, 180.0f};
    ShowMarker(static_cast<int>(std::ranges::find(MarkerAngles, Angles) - MarkerAngles.begin()));
}

void RadialChatMenu::EachFrame() {
    joystick->SetEnabled(isMenuActive);
    const float scale = menuRoot->LocalScale().x;
    const float next = Math::Clamp01(scale + (isMenuActive ? openMenuSpeed : -closeMenuSpeed));
    if (next != scale) menuRoot->SetLocalScale(Vectors::One * next);
}

void RadialChatMenu::MoveSelector(int index) {
    selectObject->SetLocalRotation(TurnToSlot(index));
    ShowMarker(index);
    for (int number = 0; const auto& slot : emojiChatPresetSlots) {
        slot->GetTransform()->SetLocalPosition(TurnToSlot(number) * Vectors::Up * _slotDistance);
        if (allowedToPlayAnim) slot->PlayEmoteAnim(number == index);
        ++number;
    }
}

void RadialChatMenu::ShowMarker(int index) {
    for (int marker = 0; marker < std::ssize(IndexObjActive); ++marker)
        IndexObjActive[marker]->SetActive(marker == index);
}

void QuickChatJoystickEvent::OnPointerDown(const PointerEvent& event) {
    chatmenu->Open();
    chatmenu->PointAt(event.Position);
}

}  // namespace race
