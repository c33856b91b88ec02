#include "menu/profile/decorations/decoration_cell.h"

#include "common/loading/loading_helper.h"
#include "data/rules/player/decorations.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/profile/decorations/profile_display_layer.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(ProfileCellBase, FIELD(_mainImg), FIELD(_iconNomeImg), FIELD(_equipImg), FIELD(_lockObject),
         FIELD(_chosenMark), FIELD(unlockAnim), METHOD(Choose));

namespace {

/// As the cells are called in the scene.
std::string NameOf(const DecorationItemData& item) {
    constexpr std::string_view kinds[] = {"Avatar", "Frame", "Region"};
    return Format("{0}_{1}", kinds[static_cast<int>(item.ProfileTabType)], item.ID);
}

}  // namespace

DecorationState StateOf(const DecorationItemData& item) {
    const auto decorations = QuorUtils::GetPlayerProfileDecorateData();
    const auto stateAmong = [&](int worn, const List<int>& owned, const List<int>& earned, const List<int>& gold,
                                const List<int>& ads) {
        return item.ID == worn            ? DecorationState::Equipped
               : owned.Contains(item.ID)  ? DecorationState::PurchasedNotEquip
               : earned.Contains(item.ID) ? DecorationState::LockObtain
               : gold.Contains(item.ID)   ? DecorationState::LockGold
               : ads.Contains(item.ID)    ? DecorationState::LockAds
                                          : DecorationState::PurchasedNotEquip;
    };
    switch (item.ProfileTabType) {
        case ProfileTabType::Avatar:
            return stateAmong(decorations.AvatarId, decorations.OwnedAvatar, decorations.LockObtainIdAvatars,
                              decorations.LockGoldIdAvatars, decorations.LockAdsIdAvatars);
        case ProfileTabType::Frame:
            return stateAmong(decorations.BorderId, decorations.OwnedBorder, decorations.LockObtainIdFrames,
                              decorations.LockGoldIdFrames, decorations.LockAdsIdFrames);
        case ProfileTabType::Region: break;
    }
    if (item.ID == decorations.RegionID) return DecorationState::Equipped;
    const int cost = Rules::RegionChangeCost(*DataManagerStatic::PlayerData());
    return cost > 0 ? DecorationState::LockGold : DecorationState::PurchasedNotEquip;
}

void ProfileCellBase::LoadData(const DecorationItemData& item, bool isChosen) {
    if (const auto name = NameOf(item); GetObject()->Name() != name) {
        _itemData = item;
        GetObject()->SetName(name);
        SetMainSprite();
    }
    const auto state = StateOf(item);
    _equipImg->SetActive(state == DecorationState::Equipped);
    _lockObject->SetActive(state != DecorationState::Equipped && state != DecorationState::PurchasedNotEquip);
    // An opened padlock has shrunk to nothing.
    _lockObject->GetTransform()->SetLocalScale(Vectors::One);
    _lockObject->GetTransform()->SetLocalEulerAngles({});
    _chosenMark->SetActive(isChosen);
}

void ProfileCellBase::SetMainSprite() {
    constexpr int noFrame = 0, noRegion = 1;
    const bool isNone = (_itemData.ProfileTabType == ProfileTabType::Frame && _itemData.ID == noFrame) ||
                        (_itemData.ProfileTabType == ProfileTabType::Region && _itemData.ID == noRegion);
    _iconNomeImg->SetActive(isNone);
    _mainImg->GetObject()->SetActive(!isNone);
    if (!isNone) LoadingHelper::LoadSpriteAsync(_mainImg, AssetsManager::GetSpritePathById(_itemData));
}

void ProfileCellBase::UnlockSuccessful() {
    _lockObject->SetActive(true);
    unlockAnim->Play();
}

void ProfileCellBase::Choose() {
    ProfileDisplayLayer::Track(_itemData.ProfileTabType);
    FindInParents<ProfileDisplayLayer>()->ChooseItem(_itemData);
}

}  // namespace menu
