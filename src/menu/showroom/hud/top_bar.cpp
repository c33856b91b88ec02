#include "menu/showroom/hud/top_bar.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "data/config/progression_queries.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/data/subject_int.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_TopBarUI, FIELD(_playerName), FIELD(_playerLevel), FIELD(_expPercent), FIELD(_expFill),
         FIELD(_showRoomLevelTxt), FIELD(_showRoomPointTxt), FIELD(_portrait), FIELD(_profileButton),
         FIELD(_visitHistoryInforClick), FIELD(_visitHistoryInforPopup), FIELD(_tweenTime));
DESCRIBE(ShowRoom_HUDSetting, FIELD(_mineSRHUD), FIELD(_otherSRHUD));

void ShowRoom_TopBarUI::WhenCreated() {
    _profileButton->OnClick += Bind(this, [this] { HandleOpenShowRoomProfile(); });
    _visitHistoryInforClick->OnClick += Bind(this, &ShowRoom_TopBarUI::ShowVisitHistoryInfor);
    SubjectIntManager::GetSubject(SubjectName::ShowRoomTotalDecorationPoint)
        ->Attach(Bind(this, &ShowRoom_TopBarUI::ShowRoomPointUpdate));
    ShowRoomEventManager::OnReloadUI += Bind(this, &ShowRoom_TopBarUI::ReloadProfileData);
    ShowRoomEventManager::OnUpgrade += Bind(this, &ShowRoom_TopBarUI::ReloadProfileData);
    EventManager::UpdateLocalDataDone += Bind(this, &ShowRoom_TopBarUI::ReloadProfileData);
}

void ShowRoom_TopBarUI::WhenDestroyed() {
    SubjectIntManager::GetSubject(SubjectName::ShowRoomTotalDecorationPoint)
        ->Detach(Bind(this, &ShowRoom_TopBarUI::ShowRoomPointUpdate));
}

void ShowRoom_TopBarUI::ReloadProfileData() {
    _showRoomData = ShowRoomDataManager::ShowRoomData();
    _currentPlayerData = ShowRoomDataManager::PlayerData();
    SetShowRoomInfor();
    if (_currentPlayerData) SetPlayerInfor();
}

void ShowRoom_TopBarUI::SetShowRoomInfor() {
    const auto points = _showRoomData ? _showRoomData->ShowRoomPoint : nullptr;
    _tween.Kill();
    SetShowRoomPoint(points ? points->GetTotalPoint() : 0);
    _showRoomLevelTxt->SetText(_showRoomData ? ToText(_showRoomData->Level + 1) : "");
}

void ShowRoom_TopBarUI::SetShowRoomPoint(std::int64_t points) {
    _shownPoints = points;
    _showRoomPointTxt->SetText(ToText(points, "N0") + " " + UITextContent::GetI2("ui_showroom_point"));
}

void ShowRoom_TopBarUI::SetPlayerInfor() {
    const auto& owner = *_currentPlayerData;
    _playerName->SetText(EscapeRichText(owner.NickName.Str()));
    _playerLevel->SetText(ToText(owner.Level));
    _portrait->Show(owner.AvatarId, owner.BorderId, owner.RegionID);

    const int needed = ConfigData::GetLevelUpExpOfLevel(owner.Level);
    const float fraction = std::clamp(static_cast<float>(owner.Exp) / static_cast<float>(needed), 0.0f, 1.0f);
    _expPercent->SetText(ToText(Math::RoundToInt(fraction * 100)) + "%");
    _expFill->SetFillAmount(fraction);
}

void ShowRoom_TopBarUI::ShowRoomPointUpdate(int newValue) {
    if (!_showRoomData || !_showRoomData->ShowRoomPoint) return;
    auto& points = *_showRoomData->ShowRoomPoint;
    points.CarPoint = std::max(points.CarPoint + newValue - points.GetTotalPoint(), 0);
    _tween.Kill();
    _tween = Tweens::Count(_shownPoints, std::max(newValue, 0), _tweenTime,
                           Bind(this, &ShowRoom_TopBarUI::SetShowRoomPoint));
}

Task<> ShowRoom_TopBarUI::HandleOpenShowRoomProfile() {
    const ResponseCover cover;
    ReloadProfileData();
    co_await ShowShowRoomProfileLayer({_showRoomData, _currentPlayerData});
}

void ShowRoom_TopBarUI::ShowVisitHistoryInfor() {
    _visitHistoryInforPopup->GetObject()->SetActive(true);
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_inforhistory");
}

void ShowRoom_HUDSetting::WhenStarted() {
    ShowRoomEventManager::OnReloadUI += Bind(this, &ShowRoom_HUDSetting::SetupHUD);
    SetupHUD();
}

void ShowRoom_HUDSetting::SetupHUD() {
    const bool isMine = ShowRoomUtilities::IsMineShowRoom();
    for (const auto& part : _mineSRHUD) part->SetActive(isMine);
    _otherSRHUD->SetActive(!isMine);
    if (!isMine) return;
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyClaimableSlot, ShowRoomDataManager::IsAnyClaimableSlot());
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyActivedSlot, ShowRoomDataManager::IsAnyActivedSlot());
}

}  // namespace menu
