#include "engine/platform/preferences.h"
#include "menu/settings/open.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowSettingLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::SettingLayer), {}, std::move(onDone));
}

bool IsShowRating() {
    constexpr const char* askedKey = "rateBattleIndex";
    constexpr int never = -1;
    constexpr int levelsBetween = 5;

    const int level = DataManagerStatic::CurrentLevel();
    const int asked = Preferences::GetInt(askedKey);
    if (level == 0 || level % levelsBetween != 0 || level == asked || asked == never) return false;
    Preferences::SetInt(askedKey, level);
    return true;
}

Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone) {
    const bool isShown = co_await OpenLayers(ShowLayerData::NormalPopup(LayerType::RatingLayer), {}, onDone);
    if (!isShown) data.OnClose();
}

}  // namespace menu
