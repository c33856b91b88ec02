#include "services/multiplayer/pvp_screens.h"

#include "engine/core/global.h"

namespace services::PvPScreens {
namespace {

struct ScreenState {
    Action<> OnReconnectFail;
    bool IsCountDownReady = false;
    bool HasChatInRoom = false;
};

ScreenState& State() {
    return Global<ScreenState>();
}

}  // namespace

void SetOnReconnectFail(Action<> action) {
    State().OnReconnectFail = std::move(action);
}

void OnReconnectFail() {
    std::exchange(State().OnReconnectFail, {})();
}

bool IsReturningToRoom() {
    return !!State().OnReconnectFail;
}

bool IsCountDownReady() {
    return State().IsCountDownReady;
}

void SetCountDownReady(bool isRunning) {
    State().IsCountDownReady = isRunning;
}

bool HasChatInRoom() {
    return State().HasChatInRoom;
}

void SetHasChatInRoom(bool hasChat) {
    State().HasChatInRoom = hasChat;
}

}  // namespace services::PvPScreens
