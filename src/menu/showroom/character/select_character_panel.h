#pragma once

#include "data/records/showroom/showroom_config.h"
#include "engine/animation/animator.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/showroom/panels/panel.h"

namespace menu {

/// Lets the player choose who walks their showroom. The first choice is free, and has to be made; a later one has a
/// price.
class ShowRoom_SelectCharacterPanel : public ShowRoom_Panel {
public:
    DESCRIBED(ShowRoom_SelectCharacterPanel);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    void OnOkButtonClick();
    Task<> ChangeSexConfirm();
    SexType SelectSex() const;
    void Pose();

    Weak<Button> okButton;
    Weak<Text> _okButtonText;
    Weak<Text> _titleText;
    Weak<Button> _closeButton;
    Weak<Toggle> leftToggle;
    Weak<Toggle> rightToggle;
    Weak<Animator> leftAtor;   ///< The man, whom the left toggle stands for.
    Weak<Animator> rightAtor;  ///< The woman.
};

}  // namespace menu
