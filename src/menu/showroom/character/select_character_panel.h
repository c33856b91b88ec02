#pragma once

#include "data/records/showroom/showroom_config.h"
#include "engine/animation/animator.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/render/camera.h"
#include "engine/tasks/task.h"
#include "menu/showroom/panels/panel.h"

namespace menu {

/// Where the two figures stand side by side for their picture.
class ShowRoom_CharacterStage : public Component {
public:
    DESCRIBED(ShowRoom_CharacterStage);

    /// Draws both figures as large as the picture allows.
    void DrawOn(Weak<RenderTexture> picture);

    Weak<Animator> leftAtor;   ///< The man.
    Weak<Animator> rightAtor;  ///< The woman.
    Weak<Camera> Eye;
};

/// Lets the player choose who walks their showroom. The first choice is free, and a later one has a price.
class ShowRoom_SelectCharacterPanel : public ShowRoom_Panel {
public:
    DESCRIBED(ShowRoom_SelectCharacterPanel);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    Task<> PrepareStage();
    Task<> ChangeSexConfirm();
    static SexType SexInUse();
    SexType SelectSex() const;
    /// Nobody pays for the figure that they have.
    void ShowChoice();
    /// The chosen figure greets the player.
    void Pose();

    Weak<Button> okButton;
    Weak<Text> _okButtonText;
    Weak<Text> _titleText;
    Weak<Button> _closeButton;
    Weak<Toggle> leftToggle;
    Weak<Toggle> rightToggle;
    Weak<Image> _view;
    std::string _stagePrefab;  ///< It comes with the hall's downloaded content.

    Weak<ShowRoom_CharacterStage> _stage;
    Weak<RenderTexture> _picture;
    bool _isFirst = false;  ///< Whether it offers the free choice.
};

}  // namespace menu
