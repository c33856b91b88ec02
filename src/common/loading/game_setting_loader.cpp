/*
 * Loads the referenced asset and hands it to the `Install` slot; a failed load is logged and
 * leaves the slot uncalled.
 */
#include "common/loading/game_setting_loader.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {

DESCRIBE(GameSettingLoader, FIELD(_gameSettingRef));

DelegateObject<void(Weak<Asset>)>& GameSettingLoader::Install() {
    // A type of its own keeps this slot apart from others with the same signature.
    struct Slot : DelegateObject<void(Weak<Asset>)> {};
    return Global<Slot>();
}

Task<> GameSettingLoader::Load() {
    const auto setting = co_await LoadingHelper::AssetReferenceLoadAsync<Asset>(_gameSettingRef);
    if (!setting) co_return Log::Error("Failed to load GameSetting.");

    Install()(setting);
    Log::Info("GameSetting {} loaded successfully.", setting->Name());
}

}  // namespace common
