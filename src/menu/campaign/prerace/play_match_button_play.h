#pragma once

#include "engine/gui/controls/button.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Takes the player from the menu into the selected campaign race: chooses the bots, offers the download of what is
/// missing, pays the energy and leaves. While it is at work, further presses do nothing.
class PlayMatchButtonPlay : public Component {
public:
    DESCRIBED(PlayMatchButtonPlay);

    /// `button` takes no taps from then on, unless the start fails.
    Task<> OnPlayButtonClicked(Weak<Button> button);

private:
    /// False, with the offer to download them, while bundles are missing.
    bool CheckBundleEnough();
    Task<> StartAfterDownload();
    Task<> OnPlayMatch();

    bool _isStarting = false;
};

}  // namespace menu
