#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"
#include "ui/emotes/emote_prefab_handler.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace race {

/// One slot of the quick chat's menu.
class QuickChatContentInputItem : public Component {
public:
    DESCRIBED(QuickChatContentInputItem);

    /// Content of another type than the slot's is kept, but not shown. `index` counts from 1.
    void SetupContentQuickChat(QuickChatSharedProperties::QuickChatType type,
                               Shared<QuickChatSharedProperties::QuickChatContentPreset> content, int index);
    void PlayEmoteAnim(bool play);

    Shared<QuickChatSharedProperties::QuickChatContentPreset> thisPresetContent;

private:
    QuickChatSharedProperties::QuickChatType quickChatType = QuickChatSharedProperties::QuickChatType::PresetText;
    Weak<Text> textContentField;  ///< Optional, as is the next.
    Weak<Text> emojiIndex;
    Weak<Transform> emojiContainer;

    Weak<EmotePrefabHandler> currentEmoteHandler;
};

/// Four emotes in a half circle. It opens under a finger, and sends the one that the finger points to when it lifts.
class RadialChatMenu : public Component {
public:
    DESCRIBED(RadialChatMenu);

    /// Entries beyond the slots are left out.
    void SetUpMenu(const QuickChatSharedProperties::Presets& contents);
    void Open() { isMenuActive = true; }
    void PointAt(Vector2 screenPoint);
    /// Closes the menu. An empty slot sends nothing.
    void Send();
    /// The sector for an angle, in degrees counter-clockwise from the right; the first when none covers it.
    int SelectItem(float angle) const;
    /// Shows the marker of the quarter that lies that way, in degrees; none for an angle in between.
    void SetActiveEmoteAtIndex(float Angles);

private:
    void WhenStarted() override { menuRoot->SetLocalScale(Vectors::Zero); }
    void EachFrame() override;
    void MoveSelector(int index);
    void ShowMarker(int index);

    Weak<Transform> menuRoot;
    Weak<RectTransform> center;
    Weak<Transform> selectObject;
    std::vector<Weak<SceneObject>> IndexObjActive;  ///< A marker for each sector.
    Weak<Image> joystick;                           ///< The knob, a child of the centre.
    float joystickRadius = 5;
    float openMenuSpeed = 0.15f;  ///< Of scale a frame, as is the next.
    float closeMenuSpeed = 0.3f;
    bool allowedToPlayAnim = true;
    /// The lowest and highest angle of each sector, for the layout `Left` and for the other.
    std::vector<Vector2> EmoteAngleSlots_L;
    std::vector<Vector2> EmoteAngleSlots_R;
    std::vector<Weak<QuickChatContentInputItem>> emojiChatPresetSlots;
    float _slotDistance = 160;  ///< From the centre.

    bool isMenuActive = false;
    int currentItemSelected = 0;
};

/// Hands the finger that presses the knob to the menu, so that another may go on steering.
class QuickChatJoystickEvent : public Component, public IPressHandler, public IDragHandler {
public:
    DESCRIBED(QuickChatJoystickEvent);

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { chatmenu->PointAt(event.Position); }
    void OnPointerUp(const PointerEvent&) override { chatmenu->Send(); }
    bool WaitsForDragThreshold() const override { return false; }

private:
    Weak<RadialChatMenu> chatmenu;
};

}  // namespace race
