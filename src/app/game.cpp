/*
 * Takes the process from its options to the first scene. `PrepareGame` goes from the platform's
 * folders to the screen size, the content, the window and the server address, and makes the
 * persistent root once all of these are in place. `StartGame` belongs after it.
 */
#include "app/game.h"

#include "app/home_server.h"
#include "engine/audio/sound_output.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "engine/platform/screen.h"
#include "engine/platform/window/window.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/graphics.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "services/root/content_packs.h"
#include "services/root/persistent_root.h"
#include "services/settings/deployment.h"

namespace app {

namespace {

void OpenWindow() {
    Graphics::OpenWindow("Tessaloon");
    const auto icon = Content::Load<EncodedTexture>("window_icon")->Decode();
    Window::SetIcon(icon.Width(), icon.Data());
}

}  // namespace

void PrepareGame(const GameOptions& options) {
    Platform::Configure(
        {.DataFolder = options.DataFolder, .Arguments = options.Arguments, .Headless = options.Headless});
    Platform::ClaimPersistentFolder();
    ResizeScreen(options.Size);
    // Mounted before the window opens, because `OpenWindow` loads its icon from here.
    Content::Mount(Platform::ReadOnlyFolder() / "content");
    for (const auto& pack : ContentPacks()) Content::Mount(Platform::ReadOnlyFolder() / pack);
    if (!options.Headless) {
        OpenWindow();
        SoundOutput::OpenSpeakers();
    }
    if (!options.Server.empty()) Deployment::Override(Deployment::ServerUrl, options.Server);
    // Asked after the override, so an address from the options also keeps the home server out.
    if (options.HasHomeServer && Deployment::Get(Deployment::ServerUrl).empty()) HomeServer::Join();
    CreatePersistentRoot();
}

void StartGame() {
    Scenes::Load("scene_Intro");
}

void ResizeScreen(const std::string& size) {
    const auto sides = Strings::Split(size, "x");
    const auto side = [&](std::size_t index) {
        // A wrong number of parts and a part that is no number both become 0, so the one range
        // check below refuses "540", "540x" and "0x960" alike.
        const int pixels = sides.size() == 2 ? ParseNumber<int>(sides[index]).value_or(0) : 0;
        if (pixels < 1 || pixels > Picture::MaxSide)
            throw FormatError(fmt::format("'{}' is not a size such as 540x960", size));
        return pixels;
    };
    // Both sides are checked before the call, so a bad height leaves the screen as it was.
    Screen::Resize(side(0), side(1));
}

}  // namespace app
