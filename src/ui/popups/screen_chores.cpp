#include "ui/popups/screen_chores.h"

#include "data/display/names.h"
#include "engine/platform/preferences.h"
#include "services/sound/sound_manager.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"

namespace data::QuorUtils {

bool CheckNoInternet() {
    return ui::NoInternetHelper::CheckNoInternet();
}

void ShowPopupFeedBack(std::string_view content) {
    ui::ShowPopupFeedback(GetI2(content));
}

void PlayBuySound(bool isSuccess, Weak<AudioClip> soundEnoughCurrency, Weak<AudioClip> soundNotEnoughtCurrency) {
    const auto clip = isSuccess ? soundEnoughCurrency : soundNotEnoughtCurrency;
    if (clip) services::SoundManager::Instance()->PlayOneShotFx(clip);
}

void SetPlayerPref(std::string_view key, std::string_view value) {
    Preferences::SetString(key, value);
    Preferences::Save();
}

}  // namespace data::QuorUtils
