#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/profile/entry/history_tracking.h"
#include "ui/setters/image_setters.h"

namespace menu {

/// On the button that opens the player's own profile.
class ButtonShowProfile : public Component {
public:
    DESCRIBED(ButtonShowProfile);

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void OnMoreButtonClick();
    void InitTrackingTime();

    Weak<ProfileHistoryTracking> _profileHistoryTracking;  ///< The scene's, if it has one.
    bool _lastTimeHaveInternetConnection = false;
};

/// On an image: the flag of the last region that was announced.
class UpdateImageRegion : public UpdateImage {
public:
    DESCRIBED(UpdateImageRegion);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnChange(int id) override;
};

/// The emblem of the player's campaign rank beside that button, once they have one.
class ProfileTopBarController : public Component {
public:
    DESCRIBED(ProfileTopBarController);

private:
    void WhenEnabled() override;
    void Init();

    Weak<Image> _badge;
};

/// Announces the player's region when the menu starts. One who has never chosen any gets that of their country, once.
class UpdateImageRegionSupporter : public Component {
public:
    DESCRIBED(UpdateImageRegionSupporter);

private:
    void WhenStarted() override;
    Task<> GetRegion();
};

}  // namespace menu
