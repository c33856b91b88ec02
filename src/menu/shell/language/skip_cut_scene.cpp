#include "menu/shell/language/skip_cut_scene.h"

#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE(SkipCutScene, FIELD(skipCutSceneToggle), METHOD(UpdateSkipCutScenePreference));

void SkipCutScene::WhenCreated() {
    UserData::Current().SkipCutScene = Preferences::GetInt(SkipPreferenceKey, 0) == 1;
    skipCutSceneToggle->SetIsOnWithoutNotify(UserData::Current().SkipCutScene);
}

void SkipCutScene::UpdateSkipCutScenePreference(bool isEnabled) {
    Preferences::SetInt(SkipPreferenceKey, isEnabled ? 1 : 0);
    UserData::Current().SkipCutScene = isEnabled;
}

}  // namespace menu
