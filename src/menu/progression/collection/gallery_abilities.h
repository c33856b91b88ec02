#pragma once

#include "data/records/combat/combat_info.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/progression/collection/gallery_panels.h"
#include "ui/icons/icon_tables.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The icon of a skill or an item. A tap explains it.
class SkillAndItem_Item : public Component {
public:
    DESCRIBED(SkillAndItem_Item);

    void SetupDataItem(const Shared<CombatItemInfo>& item);
    void SetupDataSkill(const Shared<CombatSkillInfo>& skill);
    void OnShowDetail() { _showDetail(); }

private:
    Weak<CarMainSkillIconSO> carMainSkillIconSO;
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> iconImg;
    Weak<Text> nameTxt;

    Action<> _showDetail;
};

/// All skills, or all items.
class GallerySkillAndItemGroup : public Component {
public:
    DESCRIBED(GallerySkillAndItemGroup);

    void LoadItem(TypeSkillItem type);
    void OnShowInfo();

private:
    Weak<Text> titleTxt;
    Weak<SkillAndItem_Item> itemElement;
    Weak<RectTransform> container;

    TypeSkillItem _type{};
    MonoPool<SkillAndItem_Item> _items;
};

/// A catalogue of what cars can do in combat. It does not depend on what the player has collected.
class GallerySkillAndItemPanel : public GalleryPanelBase {
public:
    DESCRIBED(GallerySkillAndItemPanel);

private:
    void WhenStarted() override;

    Weak<GallerySkillAndItemGroup> skills;
    Weak<GallerySkillAndItemGroup> items;
};

/// Explains what skills are, or items.
class PopupGalleryInfoSkillAndItem : public LayerBase {
public:
    DESCRIBED(PopupGalleryInfoSkillAndItem);

    void SetupData(TypeSkillItem type);

private:
    void OnClosePopup();

    Weak<Text> titleTxt;
    Weak<Text> contentTxt;
};

Task<> ShowPopupGalleryInfoSkillAndItem(TypeSkillItem type, Action<> onDone = {});

}  // namespace menu
