#include "tools/effects/item_vacuum_vs.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/input.h"
#include "race/effects/shader_id_lib.h"
#include "race/vehicle/player.h"

namespace tools {

DESCRIBE(ItemVacuumVs::MaterialItemVacuumSetup, FIELD(material), FIELD(dissolveStartEnd));
DESCRIBE(ItemVacuumVs::ParticleInfo, FIELD(particleSystem), FIELD(rateOverTimeParticle));
DESCRIBE(ItemVacuumVs, FIELD(level), FIELD(itemGObj), FIELD(materialItemVacuum), FIELD(particleInfos));
DESCRIBE(ItemVacuumUsingByKeyBoard, FIELD(_speedTime), FIELD(_itemVacuumVsArray), FIELD(_baseCarController).Optional(),
         METHOD(ChangeToNextLevel), METHOD(ResetAllVacuum));

void ItemVacuumVs::SetUp() {
    for (const auto& info : particleInfos) info.particleSystem->Rate = 0;
    Reset();
}

void ItemVacuumVs::ReadyStarting() {
    itemGObj->SetActive(true);
    SetProgressDissolve(0);
}

void ItemVacuumVs::SetProgressDissolve(float progress) {
    const float p = Math::Clamp01(progress);
    for (const auto& [material, dissolve] : materialItemVacuum) {
        material->SetFloat(ShaderIDLib::Dissolve, Math::Lerp(dissolve.x, dissolve.y, p));
    }
    for (const auto& info : particleInfos) {
        info.particleSystem->Rate = p * static_cast<float>(info.rateOverTimeParticle);
    }
}

void ItemVacuumVs::Reset() {
    itemGObj->SetActive(false);
    for (const auto& info : particleInfos) info.particleSystem->Stop();
}

void ItemVacuumUsingByKeyBoard::WhenStarted() {
    if (!_baseCarController) {
        _baseCarController = Player::CurrentCar();
        if (_baseCarController) GetObject()->SetParent(_baseCarController->BodyTrans, Keep::LocalPose);
    }
    SetUpAllVacuum();
}

void ItemVacuumUsingByKeyBoard::EachFrame() {
    if (!_baseCarController || !_baseCarController->IsPlayerCar) return;

    if (Input::KeyWentDown(Key::C)) {
        ChangeToNextLevel();
    } else if (Input::KeyWentDown(Key::X)) {
        ResetAllVacuum();
    }
    if (!_isRunningItem) return;
    _itemDelta += Time::Delta();
    const float progress = std::min(_itemDelta / _speedTime, 1.0f);
    _isRunningItem = progress < 1;
    _itemVacuumVsArray.at(_currentIndex).SetProgressDissolve(progress);
}

void ItemVacuumUsingByKeyBoard::ChangeToNextLevel() {
    ResetAllVacuum();
    _currentIndex = (_currentIndex + 1) % static_cast<int>(_itemVacuumVsArray.size());
    _isRunningItem = true;
    _itemDelta = 0;
    _itemVacuumVsArray.at(_currentIndex).ReadyStarting();
}

void ItemVacuumUsingByKeyBoard::SetUpAllVacuum() {
    for (auto& look : _itemVacuumVsArray) look.SetUp();
}

void ItemVacuumUsingByKeyBoard::ResetAllVacuum() {
    _isRunningItem = false;
    for (auto& look : _itemVacuumVsArray) look.Reset();
}

}  // namespace tools
