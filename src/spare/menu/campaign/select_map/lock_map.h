#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "services/events/slots.h"

namespace services::EventManager {

/// The map that has to be finished first.
inline constexpr Multicast<int> OnCheckMapLock;

}  // namespace services::EventManager

namespace menu {

/// Says which map has to be finished first. It unfolds over the height of the screen.
class LockMapUIControll : public Component {
public:
    DESCRIBED(LockMapUIControll);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void SetAnim();
    void OnCheckMapLock(int mapIndex);
    void OnBack();

    Weak<RectTransform> myRect;
    Weak<Text> Contenttxt;
    Color LockContentColor = Colors::White;
    float StartHeight = 524;
    float Duration = 0.5f;
};

/// Fades the notice in and out.
class LockMapAnim : public Component {
public:
    DESCRIBED(LockMapAnim);

    void OnShowAnim();
    void OnHideAnim();

private:
    Weak<SceneObject> LockMapPanel;
    Weak<CanvasGroup> LockMapCVG;
    float Duration = 1;
};

}  // namespace menu
