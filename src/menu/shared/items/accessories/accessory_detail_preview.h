#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/effects/video_player.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/layout/layout_element.h"
#include "menu/shared/items/abilities/ability_view.h"
#include "services/events/menu_enums.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// Presents the combat item that an accessory strengthens, level by level, with a clip of it at work.
class AccessoryDetail_Preview : public Component {
public:
    DESCRIBED(AccessoryDetail_Preview);

    /// Begins at the first level.
    void LoadPreviewData(const Shared<AccessoryData>& accessoryData, const Shared<Accessory>& accessoryConfig);
    void NextEquipmentLevelClick(bool isNext);

    /// Shows the accessory on its car in the garage, for the collection.
    static Task<> SetPreviewCarData(Shared<Accessory> accessoryConfig);

private:
    void WhenCreated() override;
    Task<> LoadLoadPreviewLevel();

    Weak<Text> _itemBoosterName;
    Weak<Text> _itemBoosterDescription;
    Weak<RectTransform> _booserEffectContainer;
    Weak<Text> _effectText;
    Weak<Image> _itemBosterImage;
    std::vector<Weak<Button>> _itemBoosterLevelButtons;  ///< Down, and up.
    Weak<Text> _itemBoosterLevelText;
    Weak<VideoPlayer> _videoPreview;
    Weak<RectTransform> _boosterRectTransform;
    Weak<LayoutElement> _previewLayoutElement;  ///< Becomes as high as that.
    Weak<CombatItemIconSO> _combatItemIconSO;

    int _combatItemId = 0;
    int _totalLevel = 1;
    int _currentLevel = 1;
    MonoPool<Text> _effectTextPool;
};

}  // namespace menu
