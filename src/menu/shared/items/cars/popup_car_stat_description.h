#pragma once

#include "data/display/stat_labels.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/description_bubble.h"

namespace menu {

/// The bubble that says what a car's stat does, beside the stat's info button. It stays until the next press.
class PopupCarStatDescription : public PopupDescription {
public:
    DESCRIBED(PopupCarStatDescription);
    PopupCarStatDescription() { timeHide = 0; }

    void ShowInfoCarIndex(const std::string& content, Vector3 position, Weak<SceneMember> button) {
        ShowDescription(content, position, button);
    }
};

/// On the info button of a stat. Without a bubble it explains nothing.
class CarStatDescription : public Component {
public:
    DESCRIBED(CarStatDescription);

    void ShowInfoStat();
    std::string GetDescription() const;

private:
    void WhenCreated() override;

    Weak<PopupCarStatDescription> popupCarStatDescription;
    Weak<Button> infoButton;
    Weak<Transform> popupTransform;  ///< Where the bubble goes.
    CarIndexType Type = CarIndexType::None;
    TermKey DescriptionTerm;  ///< For what is no stat.
};

}  // namespace menu
