#pragma once

#include "data/records/cars/car.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/red_dots/notification_node.h"
#include "ui/icons/quality_displays.h"

namespace data {
struct ChestItem;
}

namespace menu {

/// A day of the calendar of gifts.
struct DailyGiftDay {
    int Number = 0;  ///< From 1, over all weeks.
    List<Shared<RewardItem>> Rewards;
    bool IsClaimed = false;
    bool IsAction = false;      ///< It can be claimed now.
    bool IsComingSoon = false;  ///< It is the next one after that, or after the one that was claimed today.
};

/// A place for one gift. It turns a spinner until it has been filled.
class DailyGiftSlotUI : public Component {
public:
    DESCRIBED(DailyGiftSlotUI);

    void LoadingUI();
    void Show(const Shared<RewardItem>& reward, const std::string& name, const std::string& quantity = {});
    void ShowCar(const Shared<RewardItem>& reward, const Car& car);
    using Component::SetName;  // Names the object.
    /// Shows the name after a prefix, which is white whatever the name's colour.
    void SetName(std::string_view prefix, std::string_view name);

private:
    Weak<Image> Icon;
    Weak<SceneObject> LoadingIcon;
    Weak<Text> NameField;
    Weak<Text> QuantityField;
    Weak<Text> TypeField;
    Weak<Text> QualityField;
    Weak<Image> QualityBG;
    Weak<CarQualityDisplaySO> carQualityDisplaySO;
};

/// One day of the week in view. Its claim button gives all of the day's gifts.
class DailyGiftButton : public Component {
public:
    DESCRIBED(DailyGiftButton);

    void LoadingUI();
    void SetData(DailyGiftDay day);

    Task<> OnClaimClick();
    /// A chest tells what may be in it, and an accessory what it is. Another gift is claimed at once.
    void OnClick();

    Event<> OnClaimed;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void InitializeUI();
    void OnClaimChestDailyGift(Shared<data::ChestItem> chest);

    Weak<DailyGiftSlotUI> _normalSlot;
    Weak<DailyGiftSlotUI> _carSlot;  ///< Only a seventh day has it.
    Weak<Text> _dayText;
    Weak<SceneObject> _claimedObject;
    Weak<SceneObject> _claimObject;
    Weak<SceneObject> _commingSoonObject;
    Weak<SceneObject> _flareEffect;
    Weak<NotificationNode> dailyGiftButtonNode;

    DailyGiftDay _day;
};

}  // namespace menu
