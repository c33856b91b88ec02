#include "menu/shared/emotes/emote_repair.h"

#include "net/store/player.h"
#include "net/store/social/emotes.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace menu::EmoteRepair {
namespace {

constexpr int LeastEmotes = 4;

}  // namespace

Task<> RepairOwned() {
    const auto owned = DataManagerStatic::GetOwnedEmotes();
    if (owned.Count() >= LeastEmotes && !owned.Contains(0)) co_return;

    QuickChatSharedProperties::ResetRecentlyUsedEmotes();
    const auto defaults = QuickChatSharedProperties::DefaultEmotesID();
    const auto reply = co_await DataManagerStatic::UnlockListEmotes(defaults);
    if (!reply) DataManagerStatic::SetOwnedEmotes(defaults);
    if (DataManagerStatic::IsResponseSuccess(reply, true)) DataManagerStatic::SetOwnedEmotes(reply->data);
}

Task<> RepairEquipped() {
    const auto equipped = DataManagerStatic::GetEquippedEmotes();
    if (equipped.Count() == LeastEmotes && !equipped.Contains(0)) co_return;

    QuickChatSharedProperties::ResetRecentlyUsedEmotes();
    const auto defaults = QuickChatSharedProperties::DefaultEmotesID();
    const auto reply = co_await DataManagerStatic::EquipListEmotes(defaults);
    if (!reply || reply->returnCode == ReturnCode::OK) DataManagerStatic::SetEquippedEmotes(defaults.Copy());
}

}  // namespace menu::EmoteRepair
