/*
 * Keeps the paused and focused states with their events, and a separate flag that asks for the end
 * of the run. A setter stores the new value before it raises the event, so listeners already read
 * the new one.
 */
#include "engine/core/application.h"

#include <atomic>
#include <utility>

#include "engine/core/global.h"

namespace engine {
namespace {

// Kept outside the global state, so that `Quit` only stores an atomic and does not touch `Global`.
std::atomic<bool> quitting;

struct ApplicationState {
    // The flag outlives the state, so a new state has to clear it.
    ApplicationState() { quitting = false; }

    bool Paused = false;
    bool Focused = true;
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
    quitting = true;
}

bool Application::IsQuitting() {
    return quitting;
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
