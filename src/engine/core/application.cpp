#include "engine/core/application.h"

#include <utility>

#include "engine/core/global.h"

namespace engine {
namespace {

struct ApplicationState {
    bool Paused = false;
    bool Focused = true;
    bool Quitting = false;
    Event<bool> OnPause;
    Event<bool> OnFocus;
    Event<> OnQuit;
};

}  // namespace

void Application::SetPaused(bool paused) {
    if (std::exchange(Global<ApplicationState>().Paused, paused) != paused) OnPause().Raise(paused);
}

void Application::SetFocused(bool focused) {
    if (std::exchange(Global<ApplicationState>().Focused, focused) != focused) OnFocus().Raise(focused);
}

bool Application::IsPaused() {
    return Global<ApplicationState>().Paused;
}

bool Application::IsFocused() {
    return Global<ApplicationState>().Focused;
}

void Application::Quit() {
    Global<ApplicationState>().Quitting = true;
}

bool Application::IsQuitting() {
    return Global<ApplicationState>().Quitting;
}

Event<bool>& Application::OnPause() {
    return Global<ApplicationState>().OnPause;
}

Event<bool>& Application::OnFocus() {
    return Global<ApplicationState>().OnFocus;
}

Event<>& Application::OnQuit() {
    return Global<ApplicationState>().OnQuit;
}

}  // namespace engine
