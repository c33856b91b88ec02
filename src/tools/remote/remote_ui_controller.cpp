/*
 * Shows one of three panels according to a state and keeps the states left behind on a stack.
 * Every change goes through SetRemoteUIState, which also shows the back button only while the
 * stack holds something. BackButton pops a state and applies it with `isBack` set, so going back
 * records nothing new.
 */
#include "tools/remote/remote_ui_controller.h"

#include "engine/core/describe.h"

namespace tools {

DESCRIBE_ENUM(RemoteUIState, Disconnected, Connected, ChangeConnectionData);
DESCRIBE(RemoteUIController, FIELD(_remoteUIState), FIELD(_remoteUIConnected), FIELD(_remoteUIDisconnected),
         FIELD(_remoteUIChangeConnectionData), FIELD(_backButton), FIELD(_scanResultText), METHOD(SetScanResult));

void RemoteUIController::WhenStarted() {
    SetRemoteUIState(_remoteUIState, false);
    _backButton->OnClick += Bind(this, &RemoteUIController::BackButton);
}

void RemoteUIController::SetRemoteUIState(RemoteUIState state, bool isBack) {
    // Must run before _remoteUIState is overwritten below. The start-up call passes the current
    // state, so it pushes nothing.
    if (!isBack && state != _remoteUIState) backState.push_back(_remoteUIState);
    _backButton->GetObject()->SetActive(!backState.empty());
    _remoteUIState = state;
    _remoteUIDisconnected->SetActive(state == RemoteUIState::Disconnected);
    _remoteUIConnected->SetActive(state == RemoteUIState::Connected);
    _remoteUIChangeConnectionData->SetActive(state == RemoteUIState::ChangeConnectionData);
}

void RemoteUIController::BackButton() {
    if (backState.empty()) return;
    const auto state = backState.back();
    backState.pop_back();
    SetRemoteUIState(state, true);
}

void RemoteUIController::SetScanResult(const std::string& result) {
    _scanResultText->SetText(_scanResultText->GetText() + result + "\n");
}

}  // namespace tools
