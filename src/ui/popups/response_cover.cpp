#include "ui/popups/response_cover.h"

#include <utility>

#include "engine/core/global.h"

namespace ui {
namespace {

struct Covers {
    int Count = 0;
    int Round = 0;  ///< Covers of earlier ones have been given up.
    bool IsMessageAwaited = false;
};

void Raise() {
    ++Global<Covers>().Count;
    EventManager::ShowReponseLoading.CallIfSet(true);  // Without a menu there is nothing to cover.
}

void Lower() {
    if (--Global<Covers>().Count == 0) EventManager::ShowReponseLoading.CallIfSet(false);
}

}  // namespace

ResponseCover::ResponseCover() : _round(Global<Covers>().Round) {
    Raise();
}

ResponseCover::~ResponseCover() {
    if (!IsGivenUp()) Lower();
}

bool ResponseCover::IsGivenUp() const {
    return _round != Global<Covers>().Round;
}

void ResponseCover::GiveUp() {
    Global<Covers>() = {.Round = Global<Covers>().Round + 1};
}

void MessageCover::Show() {
    Hide();
    Global<Covers>().IsMessageAwaited = true;
    Raise();
}

bool MessageCover::IsUp() {
    return Global<Covers>().IsMessageAwaited;
}

void MessageCover::Hide() {
    if (std::exchange(Global<Covers>().IsMessageAwaited, false)) Lower();
}

}  // namespace ui
