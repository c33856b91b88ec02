#include "race/results/screen/race_standings.h"

#include "common/components/hierarchy.h"
#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/rank_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "engine/gui/text/rich_text.h"
#include "engine/scene/instantiate.h"
#include "engine/text/format.h"
#include "race/results/race_kind.h"

namespace race {

DESCRIBE(RaceStandingItem, FIELD(_contentRect), FIELD(_rankNumberText), FIELD(_nameText), FIELD(_timeText),
         FIELD(_scoreText), FIELD(_frameRankNumberImg), FIELD(_avatarImg), FIELD(_regionImg), FIELD(_borderImg),
         FIELD(_scoreObj), FIELD(_notQualifiedObj), FIELD(_playerTextColor), FIELD(_notPlayerTextColor),
         FIELD(_medalSprites), FIELD(_durationSwap), FIELD(_easeMoveIn), FIELD(_durationScalePlayer),
         FIELD(_playerBackground), FIELD(_playerBackgroundImg), FIELD(_nonPlayerBackgroundImg),
         FIELD(rankBackgroundImg), FIELD(pointsCup), FIELD(cupGO), FIELD(rankIconSo));
DESCRIBE(RaceStandings, FIELD(_itemPrefab), FIELD(_contentRect), FIELD(_audio), FIELD(_whoshSound), FIELD(_vertical),
         FIELD(text1), FIELD(text2));

namespace {

constexpr const char* StillRacingText = "--:--";
constexpr float LiftedScale = 1.05f;

bool IsStillInElimination(const RaceStandingItemData& row) {
    return RaceKind::IsElimination() && !row.FinishedCurrentRace;
}

/// A copy in which the player is last, and those behind have moved up.
List<RaceStandingItemData> WithProvisionalRanks(const List<RaceStandingItemData>& datas) {
    const auto player = datas.Find(&RaceStandingItemData::IsPlayer);
    return datas.Select([&](RaceStandingItemData row) {
        const bool isBehindPlayer = player.IsPlayer && row.RankNumber() > player.RankNumber();
        row.FakeRankNumber = row.IsPlayer ? datas.Count() : row.RankNumber() - (isBehindPlayer ? 1 : 0);
        return row;
    });
}

}  // namespace

void RaceStandingItem::SetData(const RaceStandingItemData& data, Weak<LineLayout> verticalLayout) {
    _data = data;
    _verticalLayout = verticalLayout;
    _nameText->SetText(EscapeRichText(data.Name));
    _timeText->SetText(TimeText());
    SetScore();
    SetRank(data.FakeRankNumber);
    SetLook();
    LoadingHelper::LoadSpriteAsync(_avatarImg, data.AvatarPath.Str());
    LoadingHelper::LoadSpriteAsync(_regionImg, data.RegionPath.Str());
    LoadingHelper::LoadSpriteAsync(_borderImg, data.BorderPath.Str());
}

void RaceStandingItem::SetRank(int rankNumber) {
    if (rankNumber < 1) throw RangeError("rankNumber");
    _rankNumberText->SetText(Format("{0:00}", rankNumber));
    const bool hasMedal = _medalSprites.HasIndex(rankNumber - 1);
    Helper::SetActive(_frameRankNumberImg, hasMedal);
    if (hasMedal) _frameRankNumberImg->SetSprite(_medalSprites[rankNumber - 1]);
}

Tween RaceStandingItem::DoMoveSwap(int rankNumber) {
    return Tweens::Sequence(this)
        .Append(Tweens::Slide(RectTransform::Of(this), Along::Y, GetPosYByRank(rankNumber), _durationSwap))
        .CallAt(_durationSwap / 3, Bind(this, [this, rankNumber] { SetRank(rankNumber); }));
}

Tween RaceStandingItem::DoScalePlayer(bool scaleOut) const {
    return Tweens::Scale(_contentRect, scaleOut ? LiftedScale : 1, _durationScalePlayer);
}

Tween RaceStandingItem::DoMoveIn() const {
    return Tweens::Slide(_contentRect, Along::X, 0, _durationSwap).With(_easeMoveIn);
}

void RaceStandingItem::SetPlayer() const {
    _contentRect->SetLocalScale(Vector3(LiftedScale));
}

void RaceStandingItem::SetScore(int score, bool qualified) const {
    _scoreObj->SetActive(qualified);
    _notQualifiedObj->SetActive(!qualified);
    _scoreText->SetText(Format("+ {0:N0}", score));
}

std::string RaceStandingItem::TimeText() const {
    if (IsStillInElimination(_data)) return StillRacingText;
    if (RaceKind::IsPvP()) return RaceKind::IsRanked() ? std::to_string(_data.Score) : "";
    // Rounded down, a time trial lost by a moment would read as won.
    const bool isTooLate = GameStatic::Mode() == ModePlay::TimeTrial && !_data.Qualified;
    const int seconds = isTooLate ? Math::CeilToInt(_data.Time) : Math::RoundToInt(_data.Time);
    return Format("{0:D2}m:{1:D2}s", seconds / 60, seconds % 60);
}

void RaceStandingItem::SetScore() const {
    SetScore(_data.Score, RaceKind::IsElimination() ? !_data.Eliminated : RaceKind::IsPvP() || _data.Qualified);
    if (IsStillInElimination(_data)) {
        _scoreText->SetText(StillRacingText);
    } else if (RaceKind::IsRanked() && !RaceKind::IsElimination()) {
        const int points = ConfigData::GetRankPoint(_data.RankNumber());
        _scoreText->SetText(fmt::format("{} {}", points < 0 ? '-' : '+', std::abs(points)));
    }
}

void RaceStandingItem::SetLook() {
    for (const auto& text : {_nameText, _timeText, _scoreText})
        text->SetColor(_data.IsPlayer ? _playerTextColor : _notPlayerTextColor);
    if (_data.IsPlayer) _notQualifiedObj->Find<Text>()->SetColor(_playerTextColor);
    _playerBackground->SetSprite(_data.IsPlayer ? _playerBackgroundImg : _nonPlayerBackgroundImg);
    for (const auto& cup : {pointsCup, cupGO}) cup->SetActive(RaceKind::IsRanked());
    Helper::SetActive(rankBackgroundImg, RaceKind::IsRanked());
    if (RaceKind::IsRanked()) rankIconSo->SetupRankIcon(rankBackgroundImg, _data.RankId);
}

float RaceStandingItem::GetPosYByRank(int rankNumber) const {
    const float height = RectTransform::Of(GetObject())->Height();
    return -static_cast<float>(rankNumber - 1) * (height + _verticalLayout->Spacing()) -
           _verticalLayout->Padding().Top - height / 2;
}

void RaceStandings::Init(const List<RaceStandingItemData>& datas) {
    _items.Clear();
    for (const auto& data : WithProvisionalRanks(datas).OrderBy(&RaceStandingItemData::FakeRankNumber)) {
        const auto row = Instantiate(_itemPrefab, _contentRect);
        row->SetData(data, _vertical);
        _items.Add(row);
        if (data.IsPlayer) _playerItem = row;
    }
}

Tween RaceStandings::StartAnimation() {
    _audio->PlayOneShot(_whoshSound);
    if (!_playerItem) return Tweens::Sequence(this);

    // The layout places the rows once, and then leaves them to the tweens.
    Layout::RebuildNow(_contentRect);
    _vertical->SetEnabled(false);

    const auto climb = Tweens::Sequence(this);
    for (const auto& row : _items.OrderByDescending([](const auto& item) { return item->Data().RankNumber(); })) {
        const auto& data = row->Data();
        if (data.IsPlayer || data.RankNumber() == data.FakeRankNumber) continue;
        climb.Append(row->DoMoveSwap(data.RankNumber())).Join(_playerItem->DoMoveSwap(data.FakeRankNumber));
    }
    return Tweens::Sequence(this)
        .Append(_playerItem->DoScalePlayer(true))
        .Append(climb.With(Ease::OutQuart))
        .Append(_playerItem->DoScalePlayer(false))
        .Call(Bind(this, &RaceStandings::LayOut));
}

void RaceStandings::LayOut() {
    for (const auto& row : _items.OrderBy([](const auto& item) { return item->Data().RankNumber(); }))
        row->GetObject()->SetAsLastSibling();
    _vertical->SetEnabled(true);
}

void RaceStandings::WhenEnabled() {
    const bool isRanked = RaceKind::IsRanked();
    const bool isLobby = RaceKind::IsPvP() && !isRanked;
    text1->SetText(isLobby ? ""
                           : UITextContent::GetI2(isRanked ? "ui_ingame_result_points" : "ui_ingame_result_times"));
    text2->SetText(UITextContent::GetI2(isRanked ? "RANK POINT" : "ui_ingame_result_totalscore"));
}

}  // namespace race
