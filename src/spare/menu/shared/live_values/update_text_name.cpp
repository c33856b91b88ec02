#include "spare/menu/shared/live_values/update_text_name.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "net/store/player.h"
#include "services/events/player_events.h"

namespace menu {

DESCRIBE(UpdateTextName);

void UpdateTextName::WhenEnabled() {
    EventManager::OnChangeNickNameSuccessLocal += Bind(this, &UpdateTextName::OnChange);
    OnChange({}, DataManagerStatic::NickName());
}

void UpdateTextName::WhenDisabled() {
    EventManager::OnChangeNickNameSuccessLocal -= Bind(this, &UpdateTextName::OnChange);
}

void UpdateTextName::OnChange(String, String newName) {
    Find<Text>()->SetText(EscapeRichText(newName.Str()));
}

}  // namespace menu
