#pragma once

#include <vector>

#include "data/records/rank/rank_config.h"
#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/effects/shine_image_effect.h"
#include "ui/icons/icon_tables.h"

namespace ui {

/// A band of text, which opens from its middle, and then moves to the place that the template gives it.
struct UpRankHeader {
    DESCRIBED(UpRankHeader);

    Weak<RectTransform> Rect;
    Weak<Image> FilledLeft;  ///< This and the next cover the text until it opens.
    Weak<Image> FilledRight;
    Weak<engine::Text> Text;
    float StartHeight = 0;  ///< The anchored y at which it opens.

    float EndHeight = 0;
    Vector2 FullSize;
};

/// Celebrates the rank that a ranked race has lifted the player to, over the results. It provides
/// `EventManager::OpenUpRankLayer`.
class UpRankEffect : public Component {
public:
    DESCRIBED(UpRankEffect);

    /// `callBack` runs when the player taps to go on.
    void Init(Shared<RankTypeConverter> rank, Action<> callBack);
    void Hide();
    /// Jumps to the end of the animation.
    void Skip();

private:
    void WhenCreated() override;

    void SetData(const RankTypeConverter& rank);
    void ResetAll();
    void DoAnimation();
    void OpenHeader(const Tween& sequence, const UpRankHeader& header, bool joinsBand) const;
    void AwaitTap();
    void ClickTapToContinue();

    Weak<Canvas> _canvas;
    Weak<CanvasGroup> canvasGroup;
    Weak<RankIconSO> RankIconSo;
    UpRankHeader _header1;
    UpRankHeader _header2;
    Weak<Image> _imgIconRank;
    Weak<Image> _imgShadowRank;   ///< The icon's echo.
    Weak<Image> _imgShineEffect;  ///< Lies over the icon.
    Weak<ShineEffect> _shineEffect;
    Weak<Text> _rankTypeText;
    Weak<Text> _rankTypeShadowText;  ///< The name's echo.
    Weak<Button> _tapToContinueBtn;
    Weak<Text> _tapToConitueText;
    std::vector<Weak<ParticleSystem>> _particleSystems;
    std::vector<Weak<AudioClip>> _upRankSounds;  ///< The first is played.

    // Seconds.
    float _durationMoveHeader = 0.2f;
    float _durationAppearHeader = 0.3f;
    float _durationAppearTextHeader = 0.3f;
    float _durationAppearRankIcon = 0.3f;
    float _durationShine = 0.3f;
    float _durationAppearRankTypeFade = 0.3f;
    float _durationAppearRankTypeScale = 0.3f;
    float _durationAppearTapToContinue = 0.3f;
    float _durationYoyoTapToContinue = 0.3f;  ///< Each way.
    float _timeWaitShowTapToContinue = 1.5f;
    float _timeWaitMoveHeader = 0.2f;
    float _timeWaitAppeapRankIcon = 0.15f;

    Ease _easeScaleRank = Ease::OutBack;
    float _scaleRankIconStart = 1.5f;  ///< Also the scale at which its echo ends.
    float _scaleRankTypeStart = 0.7f;
    float _scaleRankTypeShadowEnd = 1.4f;

    Tween _sequence;
    Tween _tapToContinueTween;
    Action<> OnClickTapToContinue;
};

}  // namespace ui
