#pragma once

#include "data/display/profile_views.h"
#include "data/records/player/profile.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/rich_text.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "ui/icons/icon_tables.h"

namespace menu {

class ProfileCellBase;

/// The top of a profile: who this is, and how far they have come.
class ProfileHeaderController : public Component {
public:
    DESCRIBED(ProfileHeaderController);

    /// `other` is absent for the player's own profile, which the header then follows.
    void InitDataExternal(Shared<GetOtherProfileResponseData> other);
    void ShowName(const String& name) { _nameTMP->SetText(EscapeRichText(name)); }
    /// The looks that are worn, in place of those that are only tried on.
    void LoadSprite();

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<PlayerPortrait> _portrait;

private:
    template <class Change>
    void ForEachSlot(Change change);

    void LoadAccountData();
    void LoadExpData();
    void HandleRank();
    void ShowDescription(const String& description);

    void HandleClickGeneralEditBtn();
    void OnClickChangeNameButton();
    void OnClickChangeDescriptionButton();
    void HandleChangedName(String name);
    void HandleEquippedNewDecorateItem(Weak<ProfileCellBase> cell);

    Weak<Text> _nameTMP;
    Weak<Text> _levelTMP;
    Weak<Text> _expTextTMP;
    Weak<Image> _expBarSlideImg;
    Weak<Text> _descriptionTMP;
    Weak<Image> rankIconImg;
    Weak<RankIconSO> rankIconSO;
    Weak<SceneObject> generalEditBtn;
    Weak<SceneObject> changeInfoParentTrans;  ///< Offers to change the name or the description.

    Shared<GetOtherProfileResponseData> _other;
};

}  // namespace menu
