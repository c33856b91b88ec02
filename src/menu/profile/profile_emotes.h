#pragma once

#include <vector>

#include "menu/shared/emotes/emote_cells.h"

namespace menu {

class ProfileLayer;

/// The emotes of the quick chat on a profile. On the player's own, a button leads to their choice.
class ProfileEmoteSectionManager : public Component {
public:
    DESCRIBED(ProfileEmoteSectionManager);

    void OnOpenProfile() { InitializeEmoteData(); }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Task<> InitializeEmoteData();
    /// In slot order.
    static Task<List<int>> EquippedOf(Shared<UserProfileData> owner);
    void ShowEmoteConfigurePopup();
    void StopAllEmoteAnimation();

    Weak<ProfileLayer> profileLayer;
    Weak<SceneObject> _config;  ///< Only on the player's own profile.
    std::vector<Weak<ProfileEmoteCell>> emoteSlots;
};

}  // namespace menu
