#include "race/tutorial/overlays/prompt_parts.h"

#include <limits>

#include "common/rendering/render_cameras.h"
#include "common/text/ui_text_content.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(SwipeHandAnimation, FIELD(_virtualJoystickRect), FIELD(_trackRect), FIELD(_handTap), FIELD(_handUntap),
         FIELD(_canvasGroup), FIELD(_swipeHandDuration), FIELD(_fadeTimeDuration), FIELD(_easeSwipeHand),
         METHOD(ChangeHand));
DESCRIBE(StoryTutorial, FIELD(_storyObjs));
DESCRIBE(DialogueTextAnim, FIELD(_text), FIELD(_key), FIELD(_timeDelay), FIELD(_typingCenter), FIELD(_startOnEnable),
         METHOD(StartTyping), METHOD(ShowFullText));
DESCRIBE(RawImageResize, FIELD(_rawImage));

namespace {

/// Where the tag or the UTF-8 character that begins at `start` ends.
std::size_t EndOfKeystroke(std::string_view sentence, std::size_t start) {
    if (const auto close = sentence.find('>', start); sentence[start] == '<' && close != std::string_view::npos)
        return close + 1;

    auto end = start + 1;
    while (end < sentence.size() && (sentence[end] & 0xC0) == 0x80) ++end;
    return end;
}

}  // namespace

Tween SwipeHandAnimation::StartAnim() {
    constexpr float RestSeconds = 0.5f;
    const float reach = _trackRect->Width() / 2;
    const auto swipe = [this](float x, float share) {
        return Tweens::Slide(_virtualJoystickRect, Along::X, x, _swipeHandDuration * share).With(_easeSwipeHand);
    };

    _loop.Kill();
    _virtualJoystickRect->SetAnchoredPosition({});
    _canvasGroup->SetAlpha(0);
    return _loop = Tweens::Sequence(this)
                       .Append(Tweens::Fade(_canvasGroup, 1, _fadeTimeDuration))
                       .Call(Bind(this, [this] { ChangeHand(true); }))
                       .Append(swipe(-reach, 1.0f / 3))
                       .Append(swipe(reach, 2.0f / 3))
                       .Call(Bind(this, [this] { ChangeHand(false); }))
                       .Append(Tweens::Fade(_canvasGroup, 0, _fadeTimeDuration))
                       .Wait(RestSeconds)
                       .Repeat(Tween::Forever)
                       .Unscaled();
}

void SwipeHandAnimation::StopAnim(Action<> complete) {
    _loop.Kill();
    Tweens::Fade(_canvasGroup, 0, _fadeTimeDuration).Unscaled().OnComplete(std::move(complete));
}

void SwipeHandAnimation::ChangeHand(bool tapHand) {
    _handTap->SetActive(tapHand);
    _handUntap->SetActive(!tapHand);
}

Tween StoryTutorial::StartStory() {
    constexpr float GapSeconds = 0.5f;
    constexpr float SlideSeconds = 3.4f;
    const auto story = Tweens::Sequence(this);
    for (const auto& slide : _storyObjs) {
        story.Wait(GapSeconds).Call([slide] { slide->SetActive(true); });
        story.Wait(SlideSeconds).Call([slide] { slide->SetActive(false); });
    }
    return story;
}

void DialogueTextAnim::StartTyping() {
    auto sentence = UITextContent::GetI2(_key.Key);
    if (sentence.empty() || sentence == _key.Key) sentence = "Missing term: " + _key.Key;

    _typing.Stop();
    if (!GetObject()->IsActiveInHierarchy())
        return Log::Warning("Can't start typing because gameobject {} inactive!", Name());
    _typing = StartRoutine(_typingCenter ? Append(sentence) : Reveal(sentence));
}

void DialogueTextAnim::ShowFullText() {
    _typing.Stop();
    _text->SetText(UITextContent::GetI2(_key.Key));
    _text->SetVisibleCharacters(std::numeric_limits<int>::max());
}

void DialogueTextAnim::WhenEnabled() {
    _text->SetText("");
    if (_startOnEnable) StartTyping();
}

Routine DialogueTextAnim::Reveal(std::string sentence) {
    _text->SetText(sentence);
    for (int count = 1; count <= _text->CharacterCount(); ++count) {
        _text->SetVisibleCharacters(count);
        co_await WaitRealSeconds(_timeDelay);
    }
}

Routine DialogueTextAnim::Append(std::string sentence) {
    for (std::size_t end = 0; end < sentence.size();) {
        end = EndOfKeystroke(sentence, end);
        _text->SetText(sentence.substr(0, end));
        co_await WaitRealSeconds(_timeDelay);
    }
}

void RawImageResize::WhenCreated() {
    _camera = RenderCameraManager::Instance()->GetRenderCamera(RenderCameraName::RawCamera)->TargetCamera;
    _formerTarget = _camera->Target;
    _rawImage->SetEnabled(false);  // Without a picture it would be white.
}

void RawImageResize::EachFrame() {
    const Vector2 size = _rawImage->GetRectTransform()->Size();
    const bool hasPicture = std::exchange(_currentSize, size) == size;
    _rawImage->SetEnabled(hasPicture);  // The camera has drawn it in the frame before.
    if (hasPicture) return;

    Destroy(_texture);
    _texture = RenderTexture::Create(static_cast<int>(size.x), static_cast<int>(size.y));
    _rawImage->SetTexture(_texture);
    _camera->Target = _texture;
}

void RawImageResize::WhenDisabled() {
    if (_camera && _camera->Target == _texture)
        _camera->Target = _formerTarget;  // Without one it would draw the screen.
    Destroy(_texture);
    _currentSize = {};
    _rawImage->SetEnabled(false);
}

}  // namespace race
