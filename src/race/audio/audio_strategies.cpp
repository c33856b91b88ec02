#include "race/audio/audio_strategies.h"

#include "race/audio/car_audio_controller.h"
#include "race/blackboard/game_world.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

void PvEAudio::Setup(bool isActive) {
    if (_listAudioController.empty()) FindAudioController(_listAudioController);
    for (const auto& sounds : _listAudioController) sounds->SetActiveSounds(isActive);
}

bool PvEAudio::PreSetupCondition() const {
    return !GameWorldBlackboard::GetStoredVehicleList().IsEmpty();
}

void PvEAudio::FindAudioController(std::vector<Weak<CarAudioController>>& listAudioController) {
    std::vector<Weak<CarAudioController>> found;
    for (const auto& car : GameWorldBlackboard::GetStoredVehicleList()) {
        if (const auto sounds = car->FindInChildren<CarAudioController>(Inactive::Include)) found.push_back(sounds);
    }
    listAudioController = _listAudioController = std::move(found);
}

}  // namespace race
