#pragma once

#include "engine/audio/audio_clip.h"
#include "ui/layers/layer_manager.h"

// Small things that every screen does.
namespace data::QuorUtils {

/// True, with the usual popup, when the device is offline.
bool CheckNoInternet();
inline void HideCurrentLayerStack(Action<ui::LayerManager::Response> callBack = {}) {
    ui::LayerManager::Instance()->HideLastStackLayer(std::move(callBack));
}
/// Shows a term as a toast.
void ShowPopupFeedBack(std::string_view content);
void PlayBuySound(bool isSuccess, Weak<AudioClip> soundEnoughCurrency, Weak<AudioClip> soundNotEnoughtCurrency);
/// Saves at once.
void SetPlayerPref(std::string_view key, std::string_view value);

/// The T of a layer that is showing: nothing when none of the type is, and an absent handle when it has no T.
template <class T>
std::optional<Weak<T>> GetIndividualLayer(ui::LayerType type) {
    const auto manager = ui::LayerManager::Instance();
    if (!manager) return std::nullopt;

    for (const auto& shown : manager->GetLayerBaseShowing()) {
        if (shown.LayerType == type && shown.LayerBase) return shown.LayerBase->template Find<T>();
    }
    return std::nullopt;
}

}  // namespace data::QuorUtils
