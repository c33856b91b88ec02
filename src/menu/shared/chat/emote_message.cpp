#include "menu/shared/chat/emote_message.h"

#include "data/config/profile_queries.h"
#include "data/records/social/emote.h"
#include "engine/core/describe.h"
#include "ui/emotes/quick_chat_shared_properties.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

bool IsChatOnTop() {
    using enum LayerType;
    const auto top = LayerManager::Instance()->GetLastStackLayerType();
    return top.Any([](LayerType layer) {
        return layer == ChatLayer || layer == FriendChatPopup || layer == PopupMultiPlayChatAction ||
               layer == LobbyRoomLayer;
    });
}

void Return(const EmotePrefabHandler& emote) {
    emote.Find<EmotePoolObject>()->poolActive = true;
    emote.GetObject()->SetActive(false);
}

}  // namespace

DESCRIBE(EmoteMessage, FIELD(emoteContainer), FIELD(emoteScale), METHOD(OnEmoteClick));

Task<> EmoteMessage::SetUpEmoteMessage(int emoteId, bool isOld) {
    _wantedId = emoteId;
    ReturnEmote();
    const auto design = ConfigData::GetAllEmotes().Find([=](const auto& emote) { return emote->Id == emoteId; });
    if (!design) co_return;

    const auto preset =
        co_await QuickChatSharedProperties::ConvertEmoteDatas(design, QuickChatSharedProperties::EmoteStatus::Locked);
    const auto emote = preset->emoteContent->Find<EmotePrefabHandler>();
    if (!IsAlive() || _wantedId != emoteId) {
        Return(*emote);
        co_return;
    }
    ReturnEmote();
    _emote = emote;
    emote->ApplyOriginalEmoteColors();
    emote->GetObject()->SetParent(emoteContainer, Keep::LocalPose);
    emote->GetTransform()->SetLocalPosition({});
    emote->GetTransform()->SetLocalScale(emoteScale);
    emote->GetObject()->SetActive(true);
    SetEmoteEffect(!isOld);
}

void EmoteMessage::SetEmoteEffect(bool play) {
    if (_emote) _emote->ExecuteEmoteAnimation(play, IsChatOnTop());
}

void EmoteMessage::ReturnEmote() {
    if (_emote) Return(*std::exchange(_emote, nullptr));
}

}  // namespace menu
