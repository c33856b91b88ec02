#include "menu/showroom/entry/showroom_resources_manager.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoomResourcesManager, FIELD(_mapTransParent), FIELD(_charController), FIELD(_cameraController));

Task<Weak<ShowRoom_LevelManager>> ShowRoomResourcesManager::LoadLevel(Shared<ShowRoomData> showRoomData) {
    if (!showRoomData) co_return nullptr;

    if (_levelAsset) Destroy(std::exchange(_levelAsset, nullptr));
    _levelAsset = co_await LoadingHelper::InstantiateAsync("ShowRoomLevel", _mapTransParent);
    if (!_levelAsset) {
        Log::Error("Failed to load Showroom level");
        co_return nullptr;
    }
    const auto level = _levelAsset->Find<ShowRoom_LevelManager>();
    if (level) level->Setup(_charController, _cameraController);
    co_return level;
}

Task<> ShowRoomResourcesManager::LoadCharacter() {
    try {
        if (!_characterModel) {
            const auto model = co_await LoadingHelper::InstantiateAsync("HarleyGirl", _mapTransParent, true);
            _characterModel = model->Find<ShowRoom_CharacterModel>();
        }
        _charController->SetCharacter(_characterModel);
    } catch (const std::exception& error) {
        Log::Info("Error when load character: {}", error.what());
    }
}

}  // namespace menu
