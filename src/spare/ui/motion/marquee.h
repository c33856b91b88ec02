#pragma once

#include <vector>

#include "engine/gui/layout/layout_element.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// Lets the letters of a text that is wider than its parent pass by. Each comes back in at the right.
class AutoMovingText : public Component {
public:
    DESCRIBED(AutoMovingText);

    void SetText(std::string text) { _text->SetText(std::move(text)); }

private:
    void EachFrame() override;

    Weak<Text> _text;
    float _speed = 20;  ///< Units a second.
    bool _isStartMoving = true;

    float _xValue = 0;
};

/// An entrance that a scrolling text waits for. The match panel's `MatchInfoAnim` is one.
class IEntranceAnimation {
public:
    virtual bool IsShowDone() const = 0;

protected:
    ~IEntranceAnimation() = default;
};

class UISyncText;

/// Scrolls a label that is too long for its panel: endlessly, with a copy behind it, or to and fro.
class ScrollTextLooting : public Component {
public:
    DESCRIBED(ScrollTextLooting);

    void SetScrollTextLooting();
    void OnDestroyCloneText() { Destroy(_textContentClone ? _textContentClone->GetObject() : nullptr); }

private:
    Routine ScrollEndlessly();
    Routine ScrollToAndFro();

    Weak<IEntranceAnimation> matchInfoAnim;
    Weak<UISyncText> uISyncText;
    Weak<Text> _textContent;
    Weak<RectTransform> ContentParent;  ///< What moves: a row of the label and its copy.
    float _scrollSpeed = 10;

    bool IsScrollType2 = false;  ///< To and fro.
    float timeToMove = 2;
    float timeToStop = 1;
    float posA = 40;
    float posB = -80;
    bool movingToPosA = true;
    Vector2 DefaultPos;

    Weak<Text> _textContentClone;
    RoutineHandle _scrolling;
};

/// Sizes a panel of labels, and starts the scrolling of those that are too wide. Each list has one entry for each
/// label.
class UISyncText : public Component {
public:
    DESCRIBED(UISyncText);

    void SetSizePanelSyncText(std::vector<Weak<RectTransform>> textRect);
    void ResetSizeContent();
    bool IsInitDone() const { return _isInitDone; }

    int TextIndex = 0;  ///< Of the last label that was too wide.

private:
    void StartScrolling(std::size_t index);
    void UseDefaultSizes();

    std::vector<Weak<ScrollTextLooting>> scrollTextLooting;
    std::vector<Weak<RectTransform>> rectTransform;   ///< The labels' windows.
    std::vector<Weak<RectTransform>> rectTransform2;  ///< What moves in them.
    std::vector<Weak<FitToContent>> contentSizeFitter;
    Weak<RectTransform> PanelRect;
    Weak<RectTransform> PanelRect2;
    float LimitWidth = 0;
    float ResetWidth = 0;
    float addSpace = 0;
    Vector2 DefaulPos;
    Vector2 DefaulSize;
    Vector2 ChangeSize;
    std::vector<Vector2> ChangeSize2;  ///< Of the second panel: with scrolling, then without.

    bool _isInitDone = false;
};

}  // namespace ui
