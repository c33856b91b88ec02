/*
 * Scrolls texts that are too wide for their place. AutoMovingText shifts the glyphs of a single
 * text and wraps them round. For the other two classes, SetSizePanelSyncText measures the texts,
 * sizes the panels and starts a ScrollTextLooting for each text that reaches the limit. That
 * scroller runs as a routine, either endlessly with a cloned text or to and fro between two
 * positions, and waits for IsInitDone before it moves anything.
 */
#include "ui/motion/marquee.h"

#include <cmath>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(AutoMovingText, FIELD(_text), FIELD(_speed), FIELD(_isStartMoving), METHOD(SetText));
DESCRIBE(ScrollTextLooting, FIELD(_matchInfoAnim).Optional(), FIELD(_uISyncText), FIELD(_textContent),
         FIELD(_contentParent), FIELD(_scrollSpeed), FIELD(_isScrollType2), FIELD(_timeToMove), FIELD(_timeToStop),
         FIELD(_posA), FIELD(_posB), FIELD(_movingToPosA), FIELD(_defaultPos));
DESCRIBE(UISyncText, FIELD(_scrollTextLooting), FIELD(_rectTransform), FIELD(_rectTransform2),
         FIELD(_contentSizeFitter), FIELD(_panelRect), FIELD(_panelRect2), FIELD(_limitWidth), FIELD(_resetWidth),
         FIELD(_addSpace), FIELD(_defaulPos), FIELD(_defaulSize), FIELD(_changeSize), FIELD(_changeSize2));

void AutoMovingText::EachFrame() {
    if (!_isStartMoving) return;

    const auto rect = _text->GetRectTransform();
    _xValue += _speed * Time::Delta();
    if (_xValue >= rect->Width()) _xValue = 0;
    // A text that fits stays still, though its offset keeps running.
    if (_text->PreferredWidth() <= rect->ParentRect()->Width()) return;

    // The offset counts from the original layout, so the glyphs must be put back first or the
    // shifts would add up.
    _text->ResetGlyphs();
    const float left = rect->LocalRect().Min().x;
    for (GlyphQuad& glyph : _text->EditGlyphs()) {
        // One test decides for the whole glyph, so its corners stay together. With width 200, left
        // edge -100 and offset 30, a last corner at -80 would reach -110, so the glyph moves by
        // 170 instead.
        const bool hasLeft = glyph.Corners.back().Position.x - _xValue < left;
        for (DrawVertex& corner : glyph.Corners) corner.Position.x += (hasLeft ? rect->Width() : 0) - _xValue;
    }
}

void ScrollTextLooting::SetScrollTextLooting() {
    // Two routines at once would both move the container.
    _scrolling.Stop();
    _scrolling = StartRoutine(_isScrollType2 ? ScrollToAndFro() : ScrollEndlessly());
}

Routine ScrollTextLooting::ScrollEndlessly() {
    co_await WaitUntil([this] { return _uISyncText->IsInitDone(); });
    // Made once and kept, so a restart does not add another copy.
    if (!_textContentClone) _textContentClone = Instantiate(_textContent, _contentParent);

    const auto row = _contentParent->Find<RowLayout>();
    for (float scroll = 0; _textContent && IsEnabled(); scroll += _scrollSpeed * Time::Delta()) {
        if (_textContentClone) _textContentClone->SetText(_textContent->GetText());
        // One text plus the gap is the distance to the clone, so jumping back by it is not seen.
        const float width = _textContent->PreferredWidth() + row->Spacing();
        // The remainder keeps the sign of -scroll: at width 300, a scroll of 650 gives -50. The
        // check avoids a division by 0.
        _contentParent->SetAnchoredX(width > 0 ? std::fmod(-scroll, width) : 0);
        co_await NextFrame();
    }
}

Routine ScrollTextLooting::ScrollToAndFro() {
    co_await WaitUntil(
        [this] { return _uISyncText->IsInitDone() && (!_matchInfoAnim || _matchInfoAnim->IsShowDone()); });
    _contentParent->SetAnchoredPosition(_defaultPos);
    for (; IsEnabled(); _movingToPosA = !_movingToPosA) {
        co_await Helper::IETo(_contentParent->AnchoredPosition().x, Bind(_contentParent, &RectTransform::SetAnchoredX),
                              _movingToPosA ? _posA : _posB, _timeToMove);
        co_await WaitSeconds(_timeToStop);
    }
}

void UISyncText::SetSizePanelSyncText(std::vector<Weak<RectTransform>> textRect) {
    // Scrollers started in the loop below wait on this until all sizes are set. With no rectangles
    // it stays false, and they go on waiting.
    _isInitDone = false;
    if (_rectTransform.empty()) return;

    bool isAnyTooWide = false;
    for (std::size_t index = 0; index < textRect.size(); ++index) {
        // The lists run in parallel: each text needs an entry at its index, or `at` throws.
        _rectTransform.at(index)->SetWidth(_resetWidth + _addSpace);
        if (textRect[index]->Width() >= _limitWidth) {
            isAnyTooWide = true;
            StartScrolling(index);
        }
        _rectTransform2.at(index)->SetAnchoredPosition(_defaulPos);
    }
    // One wide text is enough for the changed size. The defaults must not follow then, as they
    // switch every scroller off.
    isAnyTooWide ? _panelRect->SetSizeDelta(_changeSize) : UseDefaultSizes();
    _isInitDone = true;
}

void UISyncText::ResetSizeContent() {
    for (const auto& fitter : _contentSizeFitter) fitter->SetEnabled(true);
}

void UISyncText::StartScrolling(std::size_t index) {
    _contentSizeFitter.at(index)->SetEnabled(false);
    _panelRect2->SetSizeDelta(_changeSize2.at(0));
    // With several wide texts, the last one's index remains.
    TextIndex = static_cast<int>(index);
    // Enabled first, because both routines end once IsEnabled is false.
    _scrollTextLooting.at(index)->SetEnabled(true);
    _scrollTextLooting.at(index)->SetScrollTextLooting();
}

void UISyncText::UseDefaultSizes() {
    _panelRect->SetSizeDelta(_defaulSize);
    _panelRect2->SetSizeDelta(_changeSize2.at(1));
    for (std::size_t index = 0; index < _rectTransform.size(); ++index) {
        _contentSizeFitter.at(index)->SetEnabled(false);
        _rectTransform2.at(index)->SetAnchoredPosition(_defaulPos);
        _rectTransform[index]->SetWidth(_resetWidth);
        _scrollTextLooting.at(index)->SetEnabled(false);
    }
}

}  // namespace ui
