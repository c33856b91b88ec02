#include "race/hud/chat/quick_chat_in_game_ui.h"

#include "common/time/delays.h"
#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "net/store/social/emotes.h"
#include "race/hud/chat/radial_chat_menu.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(QuickChatContentOutputItem, FIELD(quickChatType), FIELD(textContentField).Optional());
DESCRIBE(QuickChatInGameUI, FIELD(chatMenu), FIELD(showEmoteOnScreen), FIELD(outPutEmote), FIELD(previewSection),
         FIELD(previewScale));

namespace {

constexpr float EmotePreviewSeconds = 4;

}  // namespace

void QuickChatContentOutputItem::SetupContentQuickChat(
    QuickChatSharedProperties::QuickChatType type, const QuickChatSharedProperties::QuickChatContentPreset& content) {
    const bool isText = type == quickChatType && type == QuickChatSharedProperties::QuickChatType::PresetText;
    if (isText && textContentField) textContentField->SetText(content.textContent.Str());
}

void QuickChatInGameUI::OnReceivedEmoteMessageInfo(int emoteID) {
    for (const auto& preview : emoteOwnedContentsForPreview)
        preview->emoteContent->SetActive(preview->emoteID == emoteID);
    if (!showEmoteOnScreen) return;

    outPutEmote->GetObject()->SetActive(true);
    _hiding.Stop();
    _hiding =
        Helper::Delay(this, EmotePreviewSeconds, Bind(this, [this] { outPutEmote->GetObject()->SetActive(false); }));
}

void QuickChatInGameUI::WhenStarted() {
    outPutEmote->GetObject()->SetActive(false);
    if (const auto car = Player::CurrentCar())
        car->SendEmote += Bind(this, &QuickChatInGameUI::OnReceivedEmoteMessageInfo);

    const auto equipped = QuickChatSharedProperties::GetEmotesByID(ConfigData::GetAllEmotes(),
                                                                   DataManagerStatic::GetEquippedEmotes(), true);
    if (!equipped.IsNull()) StartRoutine(LoadPresets(equipped));
}

Routine QuickChatInGameUI::LoadPresets(List<Shared<Emote>> emotesEquiped) {
    using namespace QuickChatSharedProperties;
    chatMenu->SetUpMenu(co_await ConvertEmoteDatas(emotesEquiped, EmoteStatus::Equiped));

    emoteOwnedContentsForPreview = co_await ConvertEmoteDatas(emotesEquiped, EmoteStatus::Equiped);
    for (const auto& preview : emoteOwnedContentsForPreview) {
        const auto emote = preview->emoteContent;
        emote->Find<EmotePrefabHandler>()->ExecuteEmoteAnimation(false, false);
        emote->SetParent(previewSection, Keep::LocalPose);
        emote->GetTransform()->SetLocalScale(previewScale);
        emote->SetActive(false);
    }
}

}  // namespace race
