#pragma once

#include <vector>

#include "engine/animation/ease.h"
#include "engine/animation/tween.h"
#include "engine/content/terms.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/render/camera.h"
#include "engine/render/render_texture.h"
#include "race/layer.h"

// What the tutorial's prompts are made of.
namespace race {

/// A hand that swipes to the left and to the right, in real time, for as long as it is enabled.
class SwipeHandAnimation : public Component {
public:
    DESCRIBED(SwipeHandAnimation);

    Tween StartAnim();
    /// Fades out, then calls back.
    void StopAnim(Action<> complete = {});
    void ChangeHand(bool tapHand);

private:
    void WhenEnabled() override { StartAnim(); }
    void WhenDisabled() override { _loop.Kill(); }

    Weak<RectTransform> _virtualJoystickRect;  ///< The knob, with the hand.
    Weak<RectTransform> _trackRect;
    Weak<SceneObject> _handTap;
    Weak<SceneObject> _handUntap;
    Weak<CanvasGroup> _canvasGroup;
    float _swipeHandDuration = 1.5f;
    float _fadeTimeDuration = 0.4f;
    Ease _easeSwipeHand = Ease::InOutSine;
    Tween _loop;
};

/// Shows slides one after another, in game time.
class StoryTutorial : public Component {
public:
    DESCRIBED(StoryTutorial);

    Tween StartStory();

private:
    std::vector<Weak<SceneObject>> _storyObjs;
};

/// Types a term into its object's text, in real time.
class DialogueTextAnim : public Component {
public:
    DESCRIBED(DialogueTextAnim);

    void StartTyping();
    void ShowFullText();

private:
    void WhenEnabled() override;
    void WhenDisabled() override { _typing.Stop(); }

    Routine Reveal(std::string sentence);
    Routine Append(std::string sentence);

    Weak<Text> _text;
    TermKey _key;
    float _timeDelay = 0.015f;   ///< Seconds a character.
    bool _typingCenter = false;  ///< The text grows, and its lines flow anew. Otherwise it appears in its final place.
    bool _startOnEnable = false;
    RoutineHandle _typing;
};

/// Shows the highlight camera's picture on its image while it is enabled, through a texture of the image's size.
class RawImageResize : public Component {
public:
    DESCRIBED(RawImageResize);

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDisabled() override;

    Weak<Image> _rawImage;
    Weak<Camera> _camera;
    Weak<RenderTexture> _formerTarget;
    Weak<RenderTexture> _texture;
    Vector2 _currentSize;
};

}  // namespace race
