#include "spare/menu/pvp/season/season_list.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"

namespace menu {
namespace {

constexpr float SecondsBeforeScrolling = 0.5f;
constexpr float SecondsBeforeTheFlight = 0.5f;
constexpr float SecondsInTheAir = 0.3f;

}  // namespace

DESCRIBE(LeaderBoardButton_Extend, FIELD(_card), FIELD(_background), FIELD(_playerBG_Sprite),
         FIELD(_notPlayerBG_Sprite), FIELD(_button), FIELD(_canvasContent), FIELD(_room), METHOD(Ask));
DESCRIBE(LeaderBoardRank, FIELD(_leaderBoardButtonExtendSource), FIELD(_contentTransform), FIELD(_scrollRect),
         FIELD(_playerRankRect), FIELD(_blockRaycast), FIELD(_playerRankClone), FIELD(_cloneGroup),
         FIELD(_scrollSeconds), FIELD(_durationMoveTop), FIELD(_durationPushDown), FIELD(_durationMoveToTarget),
         FIELD(_scaleZoomIn), METHOD(RollScrollBarToItemSelect), METHOD(PlayAnimationUpRank));

void LeaderBoardButton_Extend::LoadLeaderBoardItemData(const LeaderBoardItemData& data) {
    _data = data;
    _card->LoadData(data);
    _background->SetSprite(data.IsPlayer ? _playerBG_Sprite : _notPlayerBG_Sprite);
    _button->SetInteractable(!data.IsPlayer);
    _room->SetPreferredHeight(_openHeight);
    ShowContent(true);
}

void LeaderBoardButton_Extend::SetZeroSizeDetal() {
    _room->SetPreferredHeight(0);
    ShowContent(false);
}

Tween LeaderBoardButton_Extend::DoSize(float duration) {
    return Tweens::PreferredSize(_room, {_room->PreferredSize().x, _openHeight}, duration).With(Ease::Linear);
}

Tween LeaderBoardButton_Extend::DoZeroSize(float duration) {
    return Tweens::PreferredSize(_room, {_room->PreferredSize().x, 0}, duration).With(Ease::Linear);
}

void LeaderBoardRank::WhenCreated() {
    _leaderBoardButtonExtendSource->GetObject()->SetActive(false);
    _blockRaycast->SetActive(false);
    _cloneGroup->SetAlpha(0);
}

Task<> LeaderBoardRank::InitLeaderBoardItem(List<Shared<LeaderBoardItem>> rows, Shared<PlayerData> player) {
    _playerData = player;
    _listLeaderBoardItemData = rows;
    Fill();
    co_await WaitSeconds(SecondsBeforeScrolling, DestructionToken());
    CheckActivePlayerRankByViewPort();
    RollScrollBarToItemSelect();
}

void LeaderBoardRank::Fill() {
    auto& views = _listLeaderBoardButtonExtend;
    while (std::ssize(views) < _listLeaderBoardItemData.Count())
        views.push_back(Instantiate(_leaderBoardButtonExtendSource, _contentTransform));

    _leaderBoardButtonExtend_Player = nullptr;
    for (int index = 0; index < std::ssize(views); ++index) {
        const auto& view = views.at(index);
        view->GetObject()->SetActive(_listLeaderBoardItemData.HasIndex(index));
        if (!_listLeaderBoardItemData.HasIndex(index)) continue;
        const auto data = LoadLeaderBoardData(*_listLeaderBoardItemData[index], index);
        view->LoadLeaderBoardItemData(data);
        if (data.IsPlayer && !_leaderBoardButtonExtend_Player) _leaderBoardButtonExtend_Player = view;
    }
}

void LeaderBoardRank::CheckActivePlayerRankByViewPort() {
    const bool isLong = _contentTransform->Height() >= _scrollRect->Viewport()->Height();
    _playerRankRect->SetAlpha(isLong && !_isPlayingAnimationUpRank ? 1 : 0);
}

LeaderBoardItemData LeaderBoardRank::LoadLeaderBoardData(const LeaderBoardItem& row, int index) const {
    LeaderBoardItemData data{.AccountID = row.AccountID,
                             .RankNumber = index + 1,
                             .RankScore = row.EloScore,
                             .IsPlayer = row.AccountID == _playerData->AccountId,
                             .Name = row.NickName,
                             .RankType = row.RankType,
                             .CarID = row.CarID,
                             .AvatarID = row.AvatarID,
                             .BorderID = row.BorderID,
                             .RegionID = row.RegionID};
    if (data.IsPlayer) {  // The list may be older than the player's looks.
        data.Name = _playerData->NickName;
        data.AvatarID = _playerData->AvatarId;
        data.BorderID = _playerData->BorderId;
        data.RegionID = _playerData->RegionID;
    }
    return data;
}

void LeaderBoardRank::ScrollTo(Weak<LeaderBoardButton_Extend> row) {
    _scrollRect->Reveal(row->Find<RectTransform>());
}

void LeaderBoardRank::RollScrollBarToItemSelect() {
    std::vector<int> places;
    for (int index = 0; index < _listLeaderBoardItemData.Count(); ++index) {
        if (_listLeaderBoardItemData[index]->AccountID == _playerData->AccountId) places.push_back(index);
    }
    if (places.empty()) return;
    ScrollTo(_listLeaderBoardButtonExtend.at(places.at(_carIndexInPlayerList % places.size())));
    _carIndexInPlayerList = (_carIndexInPlayerList + 1) % static_cast<int>(places.size());
}

void LeaderBoardRank::HandleNewRank(List<Shared<LeaderBoardItem>> newRows, Shared<PlayerData> player, int oldRank) {
    _flight.Kill();
    _playerData = player;
    _listLeaderBoardItemData = newRows;
    Fill();
    const auto row = _leaderBoardButtonExtend_Player;
    if (!row) return;

    const auto own = newRows[row->RankNumber() - 1];
    row->SetZeroSizeDetal();
    _leaderBoardButtonExtend_Player_Old = Instantiate(_leaderBoardButtonExtendSource, _contentTransform);
    _leaderBoardButtonExtend_Player_Old->GetObject()->SetActive(true);
    _leaderBoardButtonExtend_Player_Old->LoadLeaderBoardItemData(LoadLeaderBoardData(*own, oldRank - 1));
    // Behind the template, and behind the player's closed row.
    _leaderBoardButtonExtend_Player_Old->GetObject()->SetSiblingIndex(
        _leaderBoardButtonExtendSource->GetObject()->SiblingIndex() + oldRank + 1);
    _playerRankClone->LoadData(LoadLeaderBoardData(*own, row->RankNumber() - 1));
    ScrollTo(_leaderBoardButtonExtend_Player_Old);
}

float LeaderBoardRank::HeightOf(Weak<LeaderBoardButton_Extend> row) const {
    const auto board = _playerRankClone->GetTransform()->Parent();
    return board->InverseTransformPoint(row->GetTransform()->Position()).y;
}

void LeaderBoardRank::PlayAnimationUpRank() {
    if (!_leaderBoardButtonExtend_Player_Old || _isPlayingAnimationUpRank) return;
    _isPlayingAnimationUpRank = true;
    CheckActivePlayerRankByViewPort();
    _blockRaycast->SetActive(true);
    const auto clone = _playerRankClone->GetTransform();
    clone->SetLocalPosition({clone->LocalPosition().x, HeightOf(_leaderBoardButtonExtend_Player_Old), 0});
    _cloneGroup->SetAlpha(1);
    _leaderBoardButtonExtend_Player_Old->ShowContent(false);

    const auto linear = [](const Tween& tween) { return tween.With(Ease::Linear); };
    const auto land = [=, this] {
        const float target = HeightOf(_leaderBoardButtonExtend_Player);
        _flight = Tweens::Sequence(this)
                      .Append(linear(Tweens::MoveLocal(clone, Along::Y, target, _durationMoveToTarget)))
                      .Join(linear(Tweens::Scale(clone, 1, _durationMoveToTarget)))
                      .Append(_leaderBoardButtonExtend_Player_Old->DoZeroSize(_durationPushDown))
                      .OnKill(Bind(this, &LeaderBoardRank::EndAnimation));
    };
    _flight = Tweens::Sequence(this)
                  .Wait(SecondsBeforeTheFlight)
                  .Append(linear(Tweens::MoveLocal(clone, Along::Y, 0, _durationMoveTop)))
                  .Join(linear(Tweens::Scale(clone, _scaleZoomIn, _durationMoveTop)))
                  .Wait(SecondsInTheAir)
                  .Call(Bind(this, [this] { ScrollTo(_leaderBoardButtonExtend_Player); }))
                  .Wait(_scrollSeconds)
                  .Append(_leaderBoardButtonExtend_Player->DoSize(_durationPushDown))
                  .OnComplete(Bind(this, land));
}

void LeaderBoardRank::EndAnimation() {
    if (!std::exchange(_isPlayingAnimationUpRank, false)) return;
    CheckActivePlayerRankByViewPort();
    _blockRaycast->SetActive(false);
    _cloneGroup->SetAlpha(0);
    Destroy(_leaderBoardButtonExtend_Player_Old->GetObject());
    _leaderBoardButtonExtend_Player_Old = nullptr;
    _leaderBoardButtonExtend_Player->ShowContent(true);
}

}  // namespace menu
