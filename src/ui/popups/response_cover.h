#pragma once

#include "engine/tasks/task.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace services::EventManager {

/// Raises the spinner's cover, or takes it away. Only `ResponseCover` asks for it.
inline constexpr Provider<void(bool)> ShowReponseLoading;

}  // namespace services::EventManager

namespace ui {

/// Covers the menu with the spinner for as long as one of them lives, so that the cover also goes when a call fails.
class ResponseCover {
public:
    ResponseCover();
    ~ResponseCover();
    ResponseCover(const ResponseCover&) = delete;

    /// Whether the player has taken the spinner's way out meanwhile, or it has gone by itself. Whatever leads them
    /// elsewhere after the wait asks this first. What has been paid for or earned is theirs all the same, and does not
    /// ask.
    bool IsGivenUp() const;

    /// The spinner has gone by itself, or with its scene. Those that still live are not waited for any more.
    static void GiveUp();

private:
    int _round;
};

/// What a call comes to, with the menu covered until then.
template <class T>
Task<T> Covered(Task<T> call) {
    const ResponseCover cover;
    co_return co_await call;
}

/// For an answer that comes as a message of its own, as from the matchmaking server.
namespace MessageCover {

void Show();
/// Whether one is up: not once the player has given it up, as with `ResponseCover::IsGivenUp`.
bool IsUp();
/// Whoever hears the message ends the wait. Nothing happens when there is none.
void Hide();

}  // namespace MessageCover

}  // namespace ui
