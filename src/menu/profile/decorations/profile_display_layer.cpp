#include "menu/profile/decorations/profile_display_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/config/rank_queries.h"
#include "data/display/names.h"
#include "data/records/cars/car.h"
#include "data/records/values/identifi_data.h"
#include "data/rules/player/decorations.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/profile/events.h"
#include "menu/profile/open.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(ProfileBottomBarController, FIELD(_cellTitle), FIELD(_activeCellNameTMP), FIELD(_obtainDescriptionText),
         FIELD(_equipButton), FIELD(_inUseMark), FIELD(_priceButtons), FIELD(soundEquip), METHOD(OnEquipClicked));
DESCRIBE(ProfileDisplayLayer, FIELD(_portrait), FIELD(_name), FIELD(_tabs), FIELD(_cells), FIELD(gridCanvasGroup),
         FIELD(_bottomBar), METHOD(ShowAvatars), METHOD(ShowFrames), METHOD(ShowRegions), METHOD(OnLayerClose));

namespace {

ProfileDecorateType DecorateTypeOf(ProfileTabType type) {
    switch (type) {
        case ProfileTabType::Avatar: return ProfileDecorateType::Avatar;
        case ProfileTabType::Frame: return ProfileDecorateType::Border;
        case ProfileTabType::Region: break;
    }
    return ProfileDecorateType::Region;
}

/// The offer's name in analytics.
std::string_view ShortfallPrefix(ProfileTabType type) {
    switch (type) {
        case ProfileTabType::Avatar: return "103_1__20_2_";
        case ProfileTabType::Frame: return "103_1__20_1_";
        case ProfileTabType::Region: break;
    }
    return "103_1__20_0_";
}

Shared<IdentifiData> EntryOf(const DecorationItemData& item) {
    return QuorUtils::GetIdentifiData(item.ProfileTabType).Find([&](const auto& entry) {
        return entry->Id == item.ID;
    });
}

}  // namespace

void ProfileBottomBarController::Show(const DecorationItemData& item, Handler<Task<bool>(PriceType, Bill)> buy) {
    _buy = buy;
    const auto entry = EntryOf(item);
    const auto state = StateOf(item);
    const bool isOnSale = state == DecorationState::LockGold || state == DecorationState::LockAds;
    constexpr std::string_view titles[] = {"ui_main_profile_avatar", "ui_main_profile_frame", "ui_main_profile_region"};
    _cellTitle->SetText(QuorUtils::GetI2(titles[static_cast<int>(item.ProfileTabType)]));
    _activeCellNameTMP->SetText(QuorUtils::GetI2(entry->Name));
    _inUseMark->SetActive(state == DecorationState::Equipped);
    _equipButton->GetObject()->SetActive(state == DecorationState::PurchasedNotEquip);
    _obtainDescriptionText->GetObject()->SetActive(state == DecorationState::LockObtain);
    if (state == DecorationState::LockObtain) _obtainDescriptionText->SetText(ObtainText(item, *entry));
    if (!isOnSale) return _priceButtons->Hide();

    const bool isAvatar = item.ProfileTabType == ProfileTabType::Avatar;
    const bool isRegion = item.ProfileTabType == ProfileTabType::Region;
    const int regionCost = Rules::RegionChangeCost(*DataManagerStatic::PlayerData());
    _priceButtons->Show({.Price = isRegion ? New<data::Price>({.Gold = regionCost}) : entry->Price,
                         .AdKind = isAvatar ? AdUnlockType::Avatar : AdUnlockType::Frame,
                         .Id = item.ID,
                         .Placement = isAvatar ? RewardedVideoType::FreeAvatar : RewardedVideoType::FreeFrame,
                         .ShortfallId = Format("{0}{1}", ShortfallPrefix(item.ProfileTabType), item.ID),
                         .Buy = std::move(buy)});
}

std::string ProfileBottomBarController::ObtainText(const DecorationItemData& item, const IdentifiData& entry) {
    const auto pattern = UITextContent::GetI2(entry.Description);
    if (item.ProfileTabType == ProfileTabType::Frame)
        return UITextContent::StringFormat(pattern,
                                           TUtilitis::GetRankName(ConfigData::GetRankTypeConverterById(entry.RankId)));
    const auto car = ConfigData::GetCarById(entry.CarId);
    return UITextContent::StringFormat(pattern, car ? car->Name : String());
}

Task<> ProfileBottomBarController::OnEquipClicked() {
    if (co_await _buy(PriceType::Gold, {})) SoundManager::Instance()->PlayOneShotFx(soundEquip);
}

void ProfileDisplayLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (!IsActive()) return;
        _name->SetText(EscapeRichText(DataManagerStatic::NickName()));
        ChooseItem({.ID = _chosenId, .ProfileTabType = _type});
    });
}

void ProfileDisplayLayer::WhenEnabled() {
    EventManager::UpdateProfileCellsVisualOnUnlockNewCars += Bind(this, &ProfileDisplayLayer::ReloadCells);
}

void ProfileDisplayLayer::WhenDisabled() {
    EventManager::UpdateProfileCellsVisualOnUnlockNewCars -= Bind(this, &ProfileDisplayLayer::ReloadCells);
}

void ProfileDisplayLayer::SetupData() {
    _name->SetText(EscapeRichText(DataManagerStatic::NickName()));
    for (const auto& tab : _tabs) tab->SetActiveWithoutNotify(tab == _tabs.front());
    OnChangeProfileBottomTab(ProfileTabType::Avatar);
}

void ProfileDisplayLayer::ShowAvatars(bool isOn) {
    if (isOn) OnChangeProfileBottomTab(ProfileTabType::Avatar);
}

void ProfileDisplayLayer::ShowFrames(bool isOn) {
    if (isOn) OnChangeProfileBottomTab(ProfileTabType::Frame);
}

void ProfileDisplayLayer::ShowRegions(bool isOn) {
    if (isOn) OnChangeProfileBottomTab(ProfileTabType::Region);
}

void ProfileDisplayLayer::Track(ProfileTabType type) {
    constexpr std::string_view keys[] = {"ui_profile_avatar", "ui_profile_frame", "ui_profile_region"};
    FirebaseManager::FirebaseUITrackingLog("ui_profile", keys[static_cast<int>(type)]);
}

void ProfileDisplayLayer::FadeInGrid(float seconds) {
    Tweens::Kill(gridCanvasGroup);
    Tweens::Fade(gridCanvasGroup, 1, seconds).From(0).With(Ease::Linear);
}

void ProfileDisplayLayer::OnChangeProfileBottomTab(ProfileTabType type) {
    Track(type);
    if (_shownTabs.insert(type).second) FadeInGrid(0.4f);
    _type = type;
    _decorationItemDatas = QuorUtils::GetIdentifiData(type).Select(
        [&](const auto& entry) { return DecorationItemData{.ID = entry->Id, .ProfileTabType = type}; });
    _decorationItemDatas.Sort([](const auto& one, const auto& other) { return one.ID < other.ID; });
    _chosenId = GetEquippedId();
    _cells->Show<ProfileCellBase>(_decorationItemDatas, [this](ProfileCellBase& cell, const DecorationItemData& item) {
        cell.LoadData(item, item.ID == _chosenId);
    });
    _cells->JumpTo(_decorationItemDatas.FindIndex([&](const auto& item) { return item.ID == _chosenId; }), 0.5f);
    ChooseItem({.ID = _chosenId, .ProfileTabType = type});
}

int ProfileDisplayLayer::GetEquippedId() const {
    switch (_type) {
        case ProfileTabType::Avatar: return DataManagerStatic::AvatarId();
        case ProfileTabType::Frame: return DataManagerStatic::FrameBorderID();
        case ProfileTabType::Region: break;
    }
    return DataManagerStatic::PlayerRegionId();
}

void ProfileDisplayLayer::ChooseItem(DecorationItemData item) {
    _chosenId = item.ID;
    const auto shown = [&](ProfileTabType type, int worn) { return item.ProfileTabType == type ? item.ID : worn; };
    _portrait->Show(shown(ProfileTabType::Avatar, DataManagerStatic::AvatarId()),
                    shown(ProfileTabType::Frame, DataManagerStatic::FrameBorderID()),
                    shown(ProfileTabType::Region, DataManagerStatic::PlayerRegionId()));
    ReloadCells();
    _bottomBar->Show(item, Bind(this, [this, item](PriceType priceType, Bill bill) {
                         return Buy(item, priceType, std::move(bill));
                     }));
}

Task<bool> ProfileDisplayLayer::Buy(DecorationItemData item, PriceType priceType, Bill bill) {
    const auto before = StateOf(item);
    const auto request = New<BuyDecorateItemRequest>(
        {.decorateType = DecorateTypeOf(item.ProfileTabType), .priceType = priceType, .itemId = item.ID});
    if (!co_await CheckOut(bill, [=] { return DataManagerStatic::BuyNewDecorateItem(request); })) co_return false;
    if (!IsAlive() || item.ProfileTabType != _type) co_return true;

    ChooseItem(item);
    if (StateOf(item) != DecorationState::Equipped) co_return true;  // More ads are to be watched.
    const auto object =
        _cells->CellOf(_decorationItemDatas.FindIndex([&](const auto& each) { return each.ID == item.ID; }));
    const auto cell = object ? object->Find<ProfileCellBase>() : nullptr;
    if (cell && before != DecorationState::PurchasedNotEquip) cell->UnlockSuccessful();
    EventManager::OnEquipNewProfileDecorateItem(cell);
    co_return true;
}

void ProfileDisplayLayer::OnLayerClose() {
    CloseTopLayer();
}

Task<> ShowProfileDisplayLayer(Weak<ProfileLayer>, Action<> onDone) {
    return OpenLayer<ProfileDisplayLayer>(
        ShowLayerData::NormalPopup(LayerType::ProfileDisplayLayer),
        [](ProfileDisplayLayer& layer) { layer.SetupData(); }, std::move(onDone));
}

}  // namespace menu
