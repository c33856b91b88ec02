#pragma once

#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/gui_mesh.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/math/color.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"
#include "spare/common/gui/gradient_ui.h"

namespace race {

/// Replaces the colours of its object's graphic by a gradient from the left to the right.
class HorizontalGradientEffect : public Component, public IMeshEffect {
public:
    DESCRIBED(HorizontalGradientEffect);

    void ModifyMesh(GuiMesh& mesh) override;

private:
    void WhenEnabled() override { _graphic->MarkMeshDirty(); }
    void WhenDisabled() override;

    Weak<Graphic> _graphic;
    Color leftColor = Colors::White;
    Color rightColor = Colors::Black;
};

/// Gives its image's material a `_Mask`.
class UIMaskSetter : public Component {
public:
    DESCRIBED(UIMaskSetter);

private:
    void WhenStarted() override;

    Weak<Texture> _maskTexture;
    Weak<Image> _renderer;
};

/// Each time it is switched on, light gathers in a card and bursts out of it, through `_ElapsedTime` of two materials.
class LegendaryCardEffect : public Component {
public:
    DESCRIBED(LegendaryCardEffect);

    /// Starts anew.
    void PlayEffect();

private:
    void WhenEnabled() override { PlayEffect(); }
    Routine Reveal();

    Weak<Image> _legendaryCard;
    Weak<Image> _legendaryCardExplosion;
    float _implosionDuration = 0.5f;
    float _explosionDuration = 0.5f;
};

/// Keeps its text at its full size.
class TurnOffAutoSize : public Component {
public:
    DESCRIBED(TurnOffAutoSize);

private:
    void WhenStarted() override { _text->SetMinFontSize(0); }

    Weak<Text> _text;
};

}  // namespace race
