/*
 * Moves text that is too wide for its place, in two separate ways. AutoMovingText shifts the
 * glyphs themselves in each frame. UISyncText instead measures a set of labels, sizes the panel
 * and starts a ScrollTextLooting for each label that is too wide, whose routine then moves a row
 * of content. IsInitDone ties these two together: the routines wait until the sizing has finished.
 */
#include "spare/ui/motion/marquee.h"

#include <cmath>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(AutoMovingText, FIELD(_text), FIELD(_speed), FIELD(_isStartMoving), METHOD(SetText));
DESCRIBE(ScrollTextLooting, FIELD(matchInfoAnim).Optional(), FIELD(uISyncText), FIELD(_textContent),
         FIELD(ContentParent), FIELD(_scrollSpeed), FIELD(IsScrollType2), FIELD(timeToMove), FIELD(timeToStop),
         FIELD(posA), FIELD(posB), FIELD(movingToPosA), FIELD(DefaultPos));
DESCRIBE(UISyncText, FIELD(scrollTextLooting), FIELD(rectTransform), FIELD(rectTransform2), FIELD(contentSizeFitter),
         FIELD(PanelRect), FIELD(PanelRect2), FIELD(LimitWidth), FIELD(ResetWidth), FIELD(addSpace), FIELD(DefaulPos),
         FIELD(DefaulSize), FIELD(ChangeSize), FIELD(ChangeSize2));

void AutoMovingText::EachFrame() {
    if (!_isStartMoving) return;

    const auto rect = _text->GetRectTransform();
    _xValue += _speed * Time::Delta();
    if (_xValue >= rect->Width()) _xValue = 0;
    if (_text->PreferredWidth() <= rect->ParentRect()->Width()) return;

    // The shift below is the whole way since the last wrap, not one frame's step, so it needs
    // glyphs in their laid out places.
    _text->ResetGlyphs();
    const float left = rect->LocalRect().Min().x;
    for (GlyphQuad& glyph : _text->EditGlyphs()) {
        // A letter wraps whole, judged by one corner. With a width of 200 and the left edge at
        // -100, a shift of 30 takes a corner from -80 to -110, and the wrap puts it at 90.
        const bool hasLeft = glyph.Corners.back().Position.x - _xValue < left;
        for (DrawVertex& corner : glyph.Corners) corner.Position.x += (hasLeft ? rect->Width() : 0) - _xValue;
    }
}

void ScrollTextLooting::SetScrollTextLooting() {
    _scrolling.Stop();
    _scrolling = StartRoutine(IsScrollType2 ? ScrollToAndFro() : ScrollEndlessly());
}

Routine ScrollTextLooting::ScrollEndlessly() {
    co_await WaitUntil([this] { return uISyncText->IsInitDone(); });
    if (!_textContentClone) _textContentClone = Instantiate(_textContent, ContentParent);

    const auto row = ContentParent->Find<RowLayout>();
    for (float scroll = 0; _textContent && IsEnabled(); scroll += _scrollSpeed * Time::Delta()) {
        if (_textContentClone) _textContentClone->SetText(_textContent->GetText());
        // After this width the copy stands where the label began, so the jump back does not show.
        // At width 100, a scroll of 130 gives -30.
        const float width = _textContent->PreferredWidth() + row->Spacing();
        ContentParent->SetAnchoredX(width > 0 ? std::fmod(-scroll, width) : 0);
        co_await NextFrame();
    }
}

Routine ScrollTextLooting::ScrollToAndFro() {
    co_await WaitUntil([this] { return uISyncText->IsInitDone() && (!matchInfoAnim || matchInfoAnim->IsShowDone()); });
    ContentParent->SetAnchoredPosition(DefaultPos);
    // The direction is a field, so a restart keeps it. This loop notices disabling only after a
    // leg and its rest.
    for (; IsEnabled(); movingToPosA = !movingToPosA) {
        co_await Helper::IETo(ContentParent->AnchoredPosition().x, Bind(ContentParent, &RectTransform::SetAnchoredX),
                              movingToPosA ? posA : posB, timeToMove);
        co_await WaitSeconds(timeToStop);
    }
}

void UISyncText::SetSizePanelSyncText(std::vector<Weak<RectTransform>> textRect) {
    // Cleared first, so that routines started below wait until the labels and the panel have their
    // sizes.
    _isInitDone = false;
    if (rectTransform.empty()) return;

    bool isAnyTooWide = false;
    for (std::size_t index = 0; index < textRect.size(); ++index) {
        rectTransform.at(index)->SetWidth(ResetWidth + addSpace);
        if (textRect[index]->Width() >= LimitWidth) {
            isAnyTooWide = true;
            StartScrolling(index);
        }
        rectTransform2.at(index)->SetAnchoredPosition(DefaulPos);
    }
    // The default sizes apply only when no label is too wide, as they also switch off the
    // scrollers.
    isAnyTooWide ? PanelRect->SetSizeDelta(ChangeSize) : UseDefaultSizes();
    _isInitDone = true;
}

void UISyncText::ResetSizeContent() {
    for (const auto& fitter : contentSizeFitter) fitter->SetEnabled(true);
}

void UISyncText::StartScrolling(std::size_t index) {
    contentSizeFitter.at(index)->SetEnabled(false);
    PanelRect2->SetSizeDelta(ChangeSize2.at(0));
    TextIndex = static_cast<int>(index);
    // Enabled before the start, because the routines end when they find the component disabled.
    scrollTextLooting.at(index)->SetEnabled(true);
    scrollTextLooting.at(index)->SetScrollTextLooting();
}

void UISyncText::UseDefaultSizes() {
    PanelRect->SetSizeDelta(DefaulSize);
    PanelRect2->SetSizeDelta(ChangeSize2.at(1));
    for (std::size_t index = 0; index < rectTransform.size(); ++index) {
        contentSizeFitter.at(index)->SetEnabled(false);
        rectTransform2.at(index)->SetAnchoredPosition(DefaulPos);
        rectTransform[index]->SetWidth(ResetWidth);
        scrollTextLooting.at(index)->SetEnabled(false);
    }
}

}  // namespace ui
