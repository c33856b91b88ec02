#include "menu/profile/profile_emotes.h"

#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "menu/friends/open.h"
#include "menu/profile/profile_layer.h"
#include "menu/shared/emotes/emote_repair.h"
#include "menu/shared/events/chat_events.h"
#include "net/store/player.h"
#include "net/store/social/emotes.h"

namespace menu {

DESCRIBE(ProfileEmoteSectionManager, FIELD(profileLayer), FIELD(_config), FIELD(emoteSlots), METHOD(OnOpenProfile),
         METHOD(ShowEmoteConfigurePopup));

void ProfileEmoteSectionManager::WhenCreated() {
    // Before the slot's own listener, which lets the tapped emote play.
    for (const auto& slot : emoteSlots) {
        slot->UnresisterAllOnclickEvent();
        slot->ResisterOnclickEvent(Bind(this, [this, slot] {
            StopAllEmoteAnimation();
            slot->SetRunEmoteAnimation(true);
            slot->SetRunEmoteAudio(true);
        }));
    }
    EventManager::OnUpdatedEmotesEquiped += Bind(this, &ProfileEmoteSectionManager::OnOpenProfile);
}

void ProfileEmoteSectionManager::WhenDestroyed() {
    EventManager::OnUpdatedEmotesEquiped -= Bind(this, &ProfileEmoteSectionManager::OnOpenProfile);
}

Task<> ProfileEmoteSectionManager::InitializeEmoteData() {
    const auto owner = profileLayer->ProfileUserData();
    if (!owner) co_return;
    _config->SetActive(owner->IsPlayerProfile);
    for (const auto& slot : emoteSlots) slot->GetObject()->SetActive(false);
    const auto equipped = co_await EquippedOf(owner);
    const auto emotes = QuickChatSharedProperties::GetEmotesByID(ConfigData::GetAllEmotes(), equipped, true);
    const auto entries = co_await QuickChatSharedProperties::ConvertEmoteDatas(emotes, EmoteStatus::Equiped);
    // By now the screen may show another player, whose own emotes are on their way.
    if (!IsAlive() || owner != profileLayer->ProfileUserData()) co_return;
    for (int index = 0; index < std::ssize(emoteSlots) && entries.HasIndex(index); ++index) {
        emoteSlots[index]->GetObject()->SetActive(true);
        emoteSlots[index]->SetupEmoteCell(entries[index], index + 1, false, false);
    }
}

Task<List<int>> ProfileEmoteSectionManager::EquippedOf(Shared<UserProfileData> owner) {
    if (owner->IsPlayerProfile) {
        co_await EmoteRepair::RepairOwned();
        co_await EmoteRepair::RepairEquipped();
        co_return DataManagerStatic::GetEquippedEmotes();
    }
    const auto reply = co_await DataManagerStatic::GetUserEmoteData(owner->AccountId);
    if (!reply) co_return QuickChatSharedProperties::DefaultEmotesID();
    co_return DataManagerStatic::IsResponseSuccess(reply, true) ? reply->data->equipedEmoteIDs : nullptr;
}

void ProfileEmoteSectionManager::ShowEmoteConfigurePopup() {
    menu::ShowPopupEmoteConfigure();
}

void ProfileEmoteSectionManager::StopAllEmoteAnimation() {
    for (const auto& slot : emoteSlots) slot->SetRunEmoteAnimation(false);
}

}  // namespace menu
