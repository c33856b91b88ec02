#include "menu/profile/profile_header.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "data/config/progression_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/rank/player_rank.h"
#include "engine/core/describe.h"
#include "menu/profile/events.h"
#include "menu/profile/open.h"
#include "menu/shared/events/bar_events.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/analytics/analytics.h"
#include "services/events/player_events.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(ProfileHeaderController, FIELD(_portrait), FIELD(_nameTMP), FIELD(_levelTMP), FIELD(_expTextTMP),
         FIELD(_expBarSlideImg), FIELD(_descriptionTMP), FIELD(rankIconImg), FIELD(rankIconSO),
         FIELD(generalEditBtn).Optional(), FIELD(changeInfoParentTrans).Optional(), METHOD(HandleClickGeneralEditBtn),
         METHOD(OnClickChangeNameButton), METHOD(OnClickChangeDescriptionButton));

namespace {

/// In per cent. A level that is not quite complete never shows as 100.
int ExpPercent(float share) {
    constexpr int full = 100;
    return share < 1 ? std::min(Math::RoundToInt(share * full), full - 1) : full;
}

}  // namespace

template <class Change>
void ProfileHeaderController::ForEachSlot(Change change) {
    change(EventManager::OnChangeNameSuccess, &ProfileHeaderController::HandleChangedName);
    change(EventManager::OnEquipNewProfileDecorateItem, &ProfileHeaderController::HandleEquippedNewDecorateItem);
    change(EventManager::OnProfileDescriptionChangeSuccessLocal, &ProfileHeaderController::ShowDescription);
    change(EventManager::OnUpLevelComplete, &ProfileHeaderController::LoadExpData);
}

void ProfileHeaderController::WhenEnabled() {
    ForEachSlot([this](const auto& slot, auto handler) { slot += Bind(this, handler); });
}

void ProfileHeaderController::WhenDisabled() {
    ForEachSlot([this](const auto& slot, auto handler) { slot -= Bind(this, handler); });
}

void ProfileHeaderController::InitDataExternal(Shared<GetOtherProfileResponseData> other) {
    _other = std::move(other);
    LoadAccountData();
    LoadExpData();
}

void ProfileHeaderController::LoadAccountData() {
    LoadSprite();
    ShowName(_other ? _other->displayName : DataManagerStatic::NickName());
    ShowDescription(_other ? _other->Description : QuorUtils::GetPlayerDescription());
    if (generalEditBtn) generalEditBtn->SetActive(!_other);
    if (changeInfoParentTrans) changeInfoParentTrans->SetActive(false);
    HandleRank();
}

void ProfileHeaderController::LoadSprite() {
    if (_other) {
        _portrait->Show(_other->avatarId, _other->borderId, _other->regionId);
    } else {
        _portrait->Show(DataManagerStatic::AvatarId(), DataManagerStatic::FrameBorderID(),
                        DataManagerStatic::PlayerRegionId());
    }
}

/// A player who has written nothing gets a default text, which may also have been saved as the own description.
void ProfileHeaderController::ShowDescription(const String& description) {
    const auto own = UITextContent::GetI2("ui_main_profile_describes_default_self");
    const bool isBlank = description.IsNullOrEmpty() || description == own;
    const auto standIn = _other ? UITextContent::GetI2("ui_main_profile_describes_default_other") : own;
    _descriptionTMP->SetText(isBlank ? standIn : EscapeRichText(description));
}

void ProfileHeaderController::LoadExpData() {
    const int level = _other ? _other->level : DataManagerStatic::CurrentLevel();
    const int exp = _other ? _other->exp : DataManagerStatic::CurrentExp();
    const float share = Math::Clamp01(static_cast<float>(exp) / ConfigData::GetLevelUpExpOfLevel(level));
    _levelTMP->SetText(std::to_string(level));
    _expTextTMP->SetText(Format("{0}%", ExpPercent(share)));
    _expBarSlideImg->SetFillAmount(share);
}

void ProfileHeaderController::HandleRank() {
    const int score = _other ? static_cast<int>(_other->RankScore) : DataManagerStatic::PlayerRankScore();
    rankIconSO->SetupRankIcon(rankIconImg, ConfigData::GetRankIdByScore(score));
}

void ProfileHeaderController::HandleClickGeneralEditBtn() {
    changeInfoParentTrans->SetActive(!changeInfoParentTrans->IsActiveSelf());
    FirebaseManager::FirebaseUITrackingLog("ui_profile", "ui_profile_change");
}

void ProfileHeaderController::OnClickChangeNameButton() {
    if (NoInternetHelper::CheckNoInternet()) return;
    ShowProfileChangeName();
    changeInfoParentTrans->SetActive(false);
}

void ProfileHeaderController::OnClickChangeDescriptionButton() {
    if (NoInternetHelper::CheckNoInternet()) return;
    ShowProfileChangeDescription();
    changeInfoParentTrans->SetActive(false);
}

void ProfileHeaderController::HandleChangedName(String name) {
    if (!_other) ShowName(name);
}

void ProfileHeaderController::HandleEquippedNewDecorateItem(Weak<ProfileCellBase>) {
    LoadSprite();
}

}  // namespace menu
