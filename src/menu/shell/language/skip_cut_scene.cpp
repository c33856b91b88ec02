#include "menu/shell/language/skip_cut_scene.h"

#include "engine/core/describe.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE(SkipCutScene, FIELD(skipCutSceneToggle), METHOD(UpdateSkipCutScenePreference));

void SkipCutScene::WhenCreated() {
    skipCutSceneToggle->SetIsOnWithoutNotify(UserData::SkipCutScene());
}

void SkipCutScene::UpdateSkipCutScenePreference(bool isEnabled) {
    UserData::SetSkipCutScene(isEnabled);
}

}  // namespace menu
