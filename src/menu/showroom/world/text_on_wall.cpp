#include "menu/showroom/world/text_on_wall.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(ShowRoom_TextOnWall, FIELD(textName), FIELD(textLevel), FIELD(levelTerm), FIELD(widestName));

void ShowRoom_TextOnWall::WhenStarted() {
    const auto reload = Bind(this, &ShowRoom_TextOnWall::ReloadLoadTextWall);
    ShowRoomEventManager::OnReloadUI += reload;
    ShowRoomEventManager::OnUpgrade += reload;
    EventManager::UpdateLocalDataDone += reload;
    ReloadLoadTextWall();
}

void ShowRoom_TextOnWall::ReloadLoadTextWall() {
    const auto owner = ShowRoomDataManager::PlayerData();
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    SetText(owner ? owner->NickName : String(), showRoom ? showRoom->Level : 0);
}

void ShowRoom_TextOnWall::SetText(const String& playerName, int level) {
    textName->SetText(EscapeRichText(Strings::ToUpper(playerName.Str())));
    textLevel->SetText(Strings::ToUpper(Format(levelTerm.Text(), level + 1)));

    const auto place = textName->GetTransform();
    place->SetLocalScale(Vectors::One);
    const float width = textName->WorldBounds().Size.x;
    if (width > widestName) place->SetLocalScale(Vectors::One * (widestName / width));
}

}  // namespace menu
