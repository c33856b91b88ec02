/*
 * Passes clipboard text, links and the wish for a waking screen on to SDL, and keeps its own
 * record in one global `DesktopState`. Without a display that record alone serves the clipboard. A
 * link is checked first, then given to SDL unless headless, and then raised as an event.
 */
#include "engine/platform/desktop.h"

#include <memory>

#include <SDL.h>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/platform/platform.h"
#include "engine/text/regex.h"

namespace engine::Desktop {

namespace {

struct DesktopState {
    std::string Clipboard;
    Event<std::string> UrlOpened;
    bool IsScreenKeptAwake = false;
};

bool HasDisplay() {
    return !Platform::IsHeadless() && SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

bool IsOpenableLink(std::string_view url) {
    return Regex(R"(\A(https?://|market://|mailto:)\P{Cc}*\z)", Regex::Case::Ignored).IsMatch(url);
}

}  // namespace

std::string ClipboardText() {
    if (!HasDisplay()) return Global<DesktopState>().Clipboard;

    // SDL hands over memory that the caller must release with `SDL_free`.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void SetClipboardText(std::string_view text) {
    // The copy ends in a null character, which SDL needs and a view does not promise.
    const auto& stored = Global<DesktopState>().Clipboard = text;
    if (HasDisplay() && SDL_SetClipboardText(stored.c_str()) != 0) {
        Log::Warning("Could not copy to the clipboard: {}", SDL_GetError());
    }
}

void KeepScreenAwake(bool awake) {
    Global<DesktopState>().IsScreenKeptAwake = awake;
    if (HasDisplay()) awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool IsScreenKeptAwake() {
    return Global<DesktopState>().IsScreenKeptAwake;
}

bool OpenUrl(std::string_view url) {
    if (!IsOpenableLink(url)) {
        Log::Warning("Refused to open a link that is not for the web, mail or the store");
        return false;
    }
    const std::string link(url);
    if (!Platform::IsHeadless() && SDL_OpenURL(link.c_str()) != 0) {
        Log::Warning("Could not open a link: {}", SDL_GetError());
        return false;
    }
    OnUrlOpened().Raise(link);
    return true;
}

Event<std::string>& OnUrlOpened() {
    return Global<DesktopState>().UrlOpened;
}

}  // namespace engine::Desktop
