#pragma once

#include "data/records/enums/return_code.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Changes the player's nickname. The first time is free.
class ProfileChangeNameLayer : public LayerBase {
public:
    DESCRIBED(ProfileChangeNameLayer);

    void InitLayer();

private:
    void WhenCreated() override;

    void ShowPrice();
    void OnNameChange(std::string newText);
    void OnApplyClicked();
    Task<> OnApplyNewName();
    void Explain(ReturnCode refusal);
    void ShowFault(Weak<SceneObject> fault);
    /// In gold.
    static int Price();
    void OnLayerClose();

    Weak<Button> _freeButton;
    Weak<Button> _goldButton;
    Weak<Text> _goldText;
    Weak<InputField> _nameInputField;
    Weak<SceneObject> _nameIncorrectFormText;
    Weak<SceneObject> _duplicateNameText;
    Weak<SceneObject> _freeText;  ///< What a name is made of, as long as there is no fault.
    Weak<AudioClip> soundEnoughCurrency;
    Weak<AudioClip> soundNotEnoughtCurrency;
};

/// Changes the line that the player says about themselves.
class ProfileChangeDescriptionLayer : public LayerBase {
public:
    DESCRIBED(ProfileChangeDescriptionLayer);

    void InitLayer();

private:
    void OnDescriptionChange(std::string newText);
    Task<> OnApplyNewDescription();
    void OnLayerClose();

    Weak<InputField> DescriptionInputField;
    Weak<Text> RestrictionText;  ///< How much of the room is taken.
};

}  // namespace menu
