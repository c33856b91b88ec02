#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/text/text.h"
#include "race/results/result_records.h"
#include "ui/icons/icon_tables.h"

namespace race {

/// One car's row of the standings.
class RaceStandingItem : public Component {
public:
    DESCRIBED(RaceStandingItem);

    const RaceStandingItemData& Data() const { return _data; }
    void SetData(const RaceStandingItemData& data, Weak<LineLayout> verticalLayout);
    /// Shows that place, from 1, whatever the row's own.
    void SetRank(int rankNumber);
    /// Slides to the slot of that place, and takes its number on the way.
    Tween DoMoveSwap(int rankNumber);
    Tween DoScalePlayer(bool scaleOut) const;
    /// Slides the row's content in, from wherever it has been put aside.
    Tween DoMoveIn() const;
    /// Lifts the row out of the others at once.
    void SetPlayer() const;
    void SetScore(int score, bool qualified) const;
    /// The first place that does not qualify is `notQualifiedMilestone`.
    void SetScore(int rankNumber, int score, int notQualifiedMilestone) const {
        SetScore(score, rankNumber < notQualifiedMilestone);
    }

private:
    std::string TimeText() const;
    void SetScore() const;
    void SetLook();
    float GetPosYByRank(int rankNumber) const;

    Weak<RectTransform> _contentRect;
    Weak<Text> _rankNumberText;
    Weak<Text> _nameText;
    Weak<Text> _timeText;
    Weak<Text> _scoreText;
    Weak<Image> _frameRankNumberImg;
    Weak<Image> _avatarImg;
    Weak<Image> _regionImg;
    Weak<Image> _borderImg;
    Weak<SceneObject> _scoreObj;
    Weak<SceneObject> _notQualifiedObj;
    Color _playerTextColor = Colors::White;
    Color _notPlayerTextColor = Colors::White;
    List<Weak<Sprite>> _medalSprites;  ///< By place.
    float _durationSwap = 0.3f;
    Ease _easeMoveIn = Ease::OutQuad;
    float _durationScalePlayer = 0.4f;
    Weak<Image> _playerBackground;
    Weak<Sprite> _playerBackgroundImg;
    Weak<Sprite> _nonPlayerBackgroundImg;
    // For ranked races.
    Weak<Image> rankBackgroundImg;
    // What a ranked race adds to the rank: for the achievements, and for the place.
    Weak<SceneObject> pointsCup;
    Weak<SceneObject> cupGO;
    Weak<RankIconSO> rankIconSo;

    RaceStandingItemData _data;
    Weak<LineLayout> _verticalLayout;
};

/// The board of all cars. The player's row starts at the bottom and climbs past those that it has beaten.
class RaceStandings : public Component {
public:
    DESCRIBED(RaceStandings);

    void Init(const List<RaceStandingItemData>& datas);
    /// For when the board shows.
    Tween StartAnimation();

private:
    void WhenEnabled() override;

    /// Hands the rows back to the layout, in their final order, so that they follow the width of the screen.
    void LayOut();

    Weak<RaceStandingItem> _itemPrefab;
    Weak<RectTransform> _contentRect;
    Weak<AudioSource> _audio;
    Weak<AudioClip> _whoshSound;
    Weak<LineLayout> _vertical;
    Weak<Text> text1;  ///< The heading over the times.
    Weak<Text> text2;  ///< The heading over the scores.

    List<Weak<RaceStandingItem>> _items;
    Weak<RaceStandingItem> _playerItem;
};

}  // namespace race
