#pragma once

#include "engine/gui/text/text.h"
#include "engine/scene/hidden.h"
#include "menu/layer.h"

namespace menu {

/// A bubble that explains whatever button was pressed, and stands beside it. A second press on that button closes it,
/// as does a press on anything else. A panel has one, on an object that is active while the panel is.
class PopupDescription : public Component, public RunsWhileHidden {
public:
    DESCRIBED(PopupDescription);

    /// `item` is on the object that the player presses.
    void Register(Weak<SceneMember> item);
    /// For a click on a registered item. `position` is in the world.
    void ShowDescription(const std::string& content, Vector3 position, Weak<SceneMember> item);
    /// The same for a bubble that always says the same in one place.
    void ShowDescription(Weak<SceneMember> item);

protected:
    float timeHide = 3;  ///< In seconds; 0 leaves it open.

private:
    void WhenCreated() override;
    void EachFrame() override;
    void OnActivePanel();
    void AutoHideLayer();
    void Close();

    Weak<SceneObject> panelGO;
    Weak<RectTransform> contentGO;  ///< Moves to the item, as far as its panel reaches.
    Weak<Text> contentText;

    std::vector<Weak<SceneObject>> _descriptionItem;
    Weak<SceneObject> _currentItem;  ///< The one shown last.
    bool _isActive = false;          ///< What the press decided for the click that follows.
    float _timeHide = 0;
};

/// On a button that explains something.
class DescriptionItem : public Component {
public:
    DESCRIBED(DescriptionItem);

    void RegisterPopup(Weak<PopupDescription> popup);
    void ShowDescription(const std::string& text);

private:
    void WhenStarted() override;

    Weak<PopupDescription> popupDescription;
    Weak<Transform> placeTransform;  ///< Where the bubble goes; by default to the button itself.
};

}  // namespace menu
