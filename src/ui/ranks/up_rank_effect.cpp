#include "ui/ranks/up_rank_effect.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "services/events/screen_events.h"
#include "services/sound/sound_manager.h"
#include "ui/basics/widget_tools.h"

namespace ui {
namespace {

constexpr int ShownOrder = 10000;
constexpr int HiddenOrder = -10000;
constexpr float CoveredHalf = 0.5f;
constexpr float FaintestTap = 0.4f;

std::string TextOr(std::string_view term, std::string_view fallback) {
    const auto text = UITextContent::GetI2(term);
    return text.empty() ? std::string(fallback) : text;
}

/// Shows the graphic at once, and has it fade while it grows.
Tween Echo(Weak<Graphic> graphic, float scale, float seconds) {
    return Tweens::Sequence(graphic)
        .Call(Bind(graphic, [graphic] { graphic->SetAlpha(1); }))
        .Append(Tweens::Scale(graphic->GetTransform(), scale, seconds).With(Ease::Linear))
        .Join(Tweens::Fade(graphic, 0, seconds).With(Ease::Linear));
}

void SetScale(Weak<Graphic> graphic, float scale) {
    graphic->GetTransform()->SetLocalScale(Vector3(scale));
}

}  // namespace

DESCRIBE(UpRankHeader, FIELD(Rect), FIELD(FilledLeft), FIELD(FilledRight), FIELD(Text), FIELD(StartHeight));
DESCRIBE(UpRankEffect, FIELD(_canvas), FIELD(canvasGroup), FIELD(RankIconSo), FIELD(_header1), FIELD(_header2),
         FIELD(_imgIconRank), FIELD(_imgShadowRank), FIELD(_imgShineEffect), FIELD(_shineEffect), FIELD(_rankTypeText),
         FIELD(_rankTypeShadowText), FIELD(_tapToContinueBtn), FIELD(_tapToConitueText), FIELD(_particleSystems),
         FIELD(_upRankSounds), FIELD(_durationMoveHeader), FIELD(_durationAppearHeader),
         FIELD(_durationAppearTextHeader), FIELD(_durationAppearRankIcon), FIELD(_durationShine),
         FIELD(_durationAppearRankTypeFade), FIELD(_durationAppearRankTypeScale), FIELD(_durationAppearTapToContinue),
         FIELD(_durationYoyoTapToContinue), FIELD(_timeWaitShowTapToContinue), FIELD(_timeWaitMoveHeader),
         FIELD(_timeWaitAppeapRankIcon), FIELD(_easeScaleRank), FIELD(_scaleRankIconStart), FIELD(_scaleRankTypeStart),
         FIELD(_scaleRankTypeShadowEnd), METHOD(Skip), METHOD(ClickTapToContinue));

void UpRankEffect::WhenCreated() {
    for (auto* const header : {&_header1, &_header2}) {
        header->EndHeight = header->Rect->AnchoredPosition().y;
        header->FullSize = header->Rect->SizeDelta();
    }
    Hide();
    EventManager::OpenUpRankLayer.Set(Bind(this, &UpRankEffect::Init));
}

void UpRankEffect::Init(Shared<RankTypeConverter> rank, Action<> callBack) {
    OnClickTapToContinue = std::move(callBack);
    TUtilitis::SetActive(canvasGroup, true);
    _canvas->SetSortingOrder(ShownOrder);
    for (const auto& particles : _particleSystems) {
        particles->GetObject()->SetActive(true);
        particles->Play();
    }
    SetData(*rank);
    ResetAll();
    DoAnimation();
    if (const auto sound = SoundManager::Instance(); sound && !_upRankSounds.empty())
        sound->PlayOneShotFx(_upRankSounds.front());
}

void UpRankEffect::SetData(const RankTypeConverter& rank) {
    _header1.Text->SetText(Strings::ToUpper(TextOr("ui_popup_noti_congrat", "CONGRATUNATIONS")));
    _header2.Text->SetText(Strings::ToUpper(TextOr("ui_rank_promote_sub", "YOU HAVE BEEN PROMOTED!")));
    _tapToConitueText->SetText(TextOr("ui_utility_taptocontinue", "Tap to continue"));
    const auto name = Strings::ToUpper(TUtilitis::GetRankName(New<RankTypeConverter>(rank)));
    _rankTypeText->SetText(name);
    _rankTypeShadowText->SetText(name);
    for (const auto& image : {_imgIconRank, _imgShadowRank, _imgShineEffect})
        image->SetSprite(RankIconSo->GetRankIconByRankId(rank.RankId));
}

void UpRankEffect::ResetAll() {
    _sequence.Kill();
    _tapToContinueTween.Kill();
    for (const auto& header : {_header1, _header2}) {
        header.Rect->SetAnchoredY(header.StartHeight);
        header.Rect->SetSizeDelta({0, header.FullSize.y});
        header.FilledLeft->SetFillAmount(CoveredHalf);
        header.FilledRight->SetFillAmount(CoveredHalf);
        header.Text->SetAlpha(0);
    }
    SetScale(_imgIconRank, _scaleRankIconStart);
    SetScale(_rankTypeText, _scaleRankTypeStart);
    SetScale(_imgShadowRank, 1);
    SetScale(_rankTypeShadowText, 1);
    for (const Weak<Graphic> graphic :
         {Weak<Graphic>(_imgIconRank), Weak<Graphic>(_imgShadowRank), Weak<Graphic>(_imgShineEffect),
          Weak<Graphic>(_rankTypeText), Weak<Graphic>(_rankTypeShadowText), Weak<Graphic>(_tapToConitueText)})
        graphic->SetAlpha(0);
    // Until it is on again, a tap reaches the button that skips, which lies below it.
    _tapToContinueBtn->GetObject()->SetActive(false);
}

void UpRankEffect::OpenHeader(const Tween& sequence, const UpRankHeader& header, bool joinsBand) const {
    const auto band = Tweens::Resize(header.Rect, header.FullSize, _durationAppearHeader).With(Ease::Linear);
    joinsBand ? sequence.Join(band) : sequence.Append(band);
}

void UpRankEffect::DoAnimation() {
    const auto linear = [](const Tween& tween) { return tween.With(Ease::Linear); };
    const auto openText = [&](const UpRankHeader& header) {
        return Tweens::Sequence(this)
            .Call(Bind(this, [text = header.Text] { text->SetAlpha(1); }))
            .Append(linear(Tweens::Fill(header.FilledLeft, 0, _durationAppearTextHeader)))
            .Join(linear(Tweens::Fill(header.FilledRight, 0, _durationAppearTextHeader)));
    };
    const auto moveUp = [&](const UpRankHeader& header) {
        return linear(Tweens::Slide(header.Rect, Along::Y, header.EndHeight, _durationMoveHeader));
    };

    _sequence = Tweens::Sequence(this);
    OpenHeader(_sequence, _header1, false);
    _sequence.Append(openText(_header1));
    OpenHeader(_sequence, _header2, true);
    _sequence.Append(openText(_header2))
        .Wait(_timeWaitMoveHeader)
        .Append(moveUp(_header1))
        .Append(moveUp(_header2))
        .Wait(_timeWaitAppeapRankIcon)
        .Append(Tweens::Scale(_imgIconRank->GetTransform(), 1, _durationAppearRankIcon).With(_easeScaleRank))
        .Join(linear(Tweens::Fade(_imgIconRank, 1, _durationAppearRankIcon)))
        .Append(Echo(_imgShadowRank, _scaleRankIconStart, _durationAppearRankIcon))
        .Append(linear(Tweens::Fade(_rankTypeText, 1, _durationAppearRankTypeFade)))
        .Append(linear(Tweens::Scale(_rankTypeText->GetTransform(), 1, _durationAppearRankTypeScale)))
        .Append(Echo(_rankTypeShadowText, _scaleRankTypeShadowEnd, _durationAppearRankTypeScale))
        .Call(Bind(this,
                   [this] {
                       _imgShineEffect->SetAlpha(1);
                       _shineEffect->Shine(_durationShine);
                   }))
        .Wait(_timeWaitShowTapToContinue)
        .Append(linear(Tweens::Fade(_tapToConitueText, 1, _durationAppearTapToContinue)))
        .OnComplete(Bind(this, &UpRankEffect::AwaitTap));
}

void UpRankEffect::AwaitTap() {
    _tapToContinueBtn->GetObject()->SetActive(true);
    _tapToContinueTween.Kill();
    _tapToContinueTween =
        Tweens::Fade(_tapToConitueText, FaintestTap, _durationYoyoTapToContinue).Repeat(Tween::Forever, Loop::Yoyo);
}

void UpRankEffect::Skip() {
    _sequence.Kill();
    for (const auto& header : {_header1, _header2}) {
        header.Rect->SetSizeDelta(header.FullSize);
        header.Rect->SetAnchoredY(header.EndHeight);
        header.FilledLeft->SetFillAmount(0);
        header.FilledRight->SetFillAmount(0);
        header.Text->SetAlpha(1);
    }
    SetScale(_imgIconRank, 1);
    SetScale(_rankTypeText, 1);
    _imgIconRank->SetAlpha(1);
    _rankTypeText->SetAlpha(1);
    _imgShadowRank->SetAlpha(0);
    _rankTypeShadowText->SetAlpha(0);
    _tapToConitueText->SetAlpha(1);
    AwaitTap();
}

void UpRankEffect::Hide() {
    _sequence.Kill();
    _tapToContinueTween.Kill();
    TUtilitis::SetActive(canvasGroup, false);
    _canvas->SetSortingOrder(HiddenOrder);
    for (const auto& particles : _particleSystems) {
        particles->Stop();
        particles->GetObject()->SetActive(false);
    }
}

void UpRankEffect::ClickTapToContinue() {
    // The celebration itself stays in view until the results have closed.
    _tapToContinueBtn->GetObject()->SetActive(false);
    OnClickTapToContinue();
}

}  // namespace ui
