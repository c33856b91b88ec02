#pragma once

#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// The bar of a fusion at work. It fills up, or breaks off half way.
class FuseProcessAnim : public Component {
public:
    DESCRIBED(FuseProcessAnim);

    void PlayAnim(bool isFuseSuccess, Action<> actionComplete);
    void StopAnim();
    void Hide() { canvasGroup->SetAlpha(0); }

private:
    void ReloadSetup();
    void ShowCaption() const;
    void Finish(bool isFuseSuccess, const Action<>& actionComplete);

    Weak<CanvasGroup> canvasGroup;
    Weak<SceneObject> workingGO;  ///< What moves while it works.
    Weak<Slider> processSlider;
    Weak<Image> fillProcessImage;
    Weak<Text> processText;
    Weak<SceneObject> successGO;
    Weak<SceneObject> failGO;
    float timeProcessSuccess = 2;
    float timeProcessFail = 1;
    Color redColor = Colors::Red;
    Color yellowColor = Colors::Yellow;
    Color greenColor = Colors::Green;
};

}  // namespace menu
