#pragma once

#include "data/display/profile_views.h"
#include "engine/animation/clip_player.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// How the player comes by a decoration.
enum class DecorationState { Equipped, PurchasedNotEquip, LockGold, LockObtain, LockAds };

DecorationState StateOf(const DecorationItemData& item);

/// An avatar, a frame or a flag to choose from.
class ProfileCellBase : public Component {
public:
    DESCRIBED(ProfileCellBase);

    /// The chosen one has an outline.
    void LoadData(const DecorationItemData& item, bool isChosen);
    const DecorationItemData& GetItemData() const { return _itemData; }
    void UnlockSuccessful();

private:
    void Choose();
    void SetMainSprite();

    Weak<Image> _mainImg;
    Weak<SceneObject> _iconNomeImg;  ///< For the item that is none.
    Weak<SceneObject> _equipImg;
    Weak<SceneObject> _lockObject;
    Weak<SceneObject> _chosenMark;
    Weak<ClipPlayer> unlockAnim;
    DecorationItemData _itemData;
};

}  // namespace menu
