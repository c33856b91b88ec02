#include "race/hud/standings/leader_board_ui.h"

#include <algorithm>
#include <cmath>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "race/hud/standings/leader_board_tab_ui.h"
#include "race/items/gameplay_event_manager.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/leader_board_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(LeaderBoardFade, FIELD(_fadeCanvas), FIELD(_duration), FIELD(_alphaChangeSpeed));
DESCRIBE(LeaderBoardUI, FIELD(_firstRankLocalPosition), FIELD(_offset), FIELD(_tabTemplate), FIELD(_leaderBoardFade));

namespace {

constexpr int WindowSlots = 5;
constexpr float EliminationShowMultiplier = 4;

}  // namespace

void LeaderBoardFade::Show(bool isPlayerChanged, float durationMultiplier) {
    if (isPlayerChanged && !IsAchiveNotiShowing()) _timer = _duration * durationMultiplier;
}

void LeaderBoardFade::WhenEnabled() {
    GameplayEventManager::Instance().OnAchieveNotiShow += Bind(this, &LeaderBoardFade::ResetCountTime);
}

void LeaderBoardFade::EachFrame() {
    const float dt = Time::Delta();
    if (IsAchiveNotiShowing()) _achieveNotiShowTime -= dt;
    _timer -= dt;
    _fadeCanvas->SetAlpha(Math::MoveTowards(_fadeCanvas->Alpha(), _timer > 0 ? 1 : 0, _alphaChangeSpeed * dt));
}

void LeaderBoardFade::WhenDisabled() {
    GameplayEventManager::Instance().OnAchieveNotiShow -= Bind(this, &LeaderBoardFade::ResetCountTime);
}

int LeaderBoardUI::PlayerSlot(int place, int carCount) {
    constexpr int middle = WindowSlots / 2;
    if (place < middle) return place;
    const int carsBehind = carCount - place - 1;
    return carsBehind < middle ? WindowSlots - 1 - carsBehind : middle;
}

void LeaderBoardUI::PositionTabs() {
    const int place = _leaderBoard->IndexOf(_playerVehicle);
    if (place < 0) return;

    const int topPlace = place - PlayerSlot(place, _leaderBoard->Count());
    for (const auto& tab : _tabs) {
        const auto slot = static_cast<float>(_leaderBoard->IndexOf(tab->Car()) - topPlace);
        tab->SetTargetLocalPosition(_firstRankLocalPosition + Vectors::Down * slot * _offset);
    }
}

void LeaderBoardUI::UpdateInfo() {
    for (const auto& tab : _tabs) {
        const auto car = tab->Car();
        if (car)
            tab->UpdateInfo(_leaderBoard->IndexOf(car),
                            std::abs(_playerVehicle->TraveledDistance() - car->TraveledDistance()));
    }
}

void LeaderBoardUI::AutoHideBoardOutEdge() {
    for (const auto& tab : _tabs) tab->SetVisible(!IsOutEdge(tab->GetTransform()));
}

bool LeaderBoardUI::IsOutEdge(Weak<Transform> tab) const {
    const float slot = (_firstRankLocalPosition.y - tab->LocalPosition().y) / _offset;
    return slot < -0.5f || slot > WindowSlots - 0.5f;
}

void LeaderBoardUI::EliminateAnItem(Weak<BaseCarController> target) {
    _leaderBoardFade->Show(true, EliminationShowMultiplier);
    const auto tab = std::ranges::find(_tabs, target, [](const auto& each) { return each->Car(); });
    if (tab == _tabs.end()) return;

    _pauseUpdateVisiblity = true;
    (*tab)->Eliminated();
}

void LeaderBoardUI::WhenStarted() {
    Helper::WaitUntil(
        this, [] { return Player::CurrentCar() && GameManagerBlackboard::GetLeaderBoard(); },
        Bind(this, &LeaderBoardUI::CreateTab));
}

void LeaderBoardUI::EachFrame() {
    if (!_leaderBoard || !_playerVehicle) return;

    if (!_pauseUpdateVisiblity) AutoHideBoardOutEdge();
    UpdateInfo();
}

void LeaderBoardUI::WhenDestroyed() {
    if (_leaderBoard) _leaderBoard->Dispose();
}

void LeaderBoardUI::CreateTab() {
    _playerVehicle = Player::CurrentCar();
    _leaderBoard = GameManagerBlackboard::GetLeaderBoard();
    for (const auto& car : _leaderBoard->CarLeaderBoard()) {
        _tabs.push_back(Instantiate(_tabTemplate, GetObject()));
        _tabs.back()->Init(car, car == _playerVehicle, this);
    }
    PositionTabs();
    RegisterEvents(true);
}

void LeaderBoardUI::RegisterEvents(bool isListening) {
    const Listening listen(this, isListening);
    if (_playerVehicle) listen(_playerVehicle->OnChangeLap, &LeaderBoardUI::ShowWhenPassGateTheFirstTime);
    if (!_leaderBoard) return;

    listen(_leaderBoard->OnChange, &LeaderBoardUI::OnOrderChanged);
    listen(_leaderBoard->ElimilateAParticipant, &LeaderBoardUI::EliminateAnItem);
}

void LeaderBoardUI::ShowWhenPassGateTheFirstTime() {
    _leaderBoardFade->Show(true, 1);
    _playerVehicle->OnChangeLap -= Bind(this, &LeaderBoardUI::ShowWhenPassGateTheFirstTime);
}

void LeaderBoardUI::OnOrderChanged(bool isPlayerChanged, float durationMultiplier) {
    _leaderBoardFade->Show(isPlayerChanged, durationMultiplier);
    PositionTabs();
}

}  // namespace race
