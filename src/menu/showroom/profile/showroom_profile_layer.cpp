#include "menu/showroom/profile/showroom_profile_layer.h"

#include "common/events/channels.h"
#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "data/records/cars/car.h"
#include "data/records/player/profile.h"
#include "data/rules/player/belongings.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "menu/shared/players/friendship.h"
#include "menu/showroom/data/screen_orientation_choice.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/players/visit.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "net/store/social/profile.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

LayerType TypeFor(bool isPortrait) {
    return isPortrait ? LayerType::ShowRoomProfileLayer : LayerType::ShowRoomProfileLayerLandscape;
}

}  // namespace

DESCRIBE(ShowRoomProfileLayer::FriendStateButton, FIELD(FriendStatus), FIELD(Button));
DESCRIBE(ShowRoomProfileLayer, FIELD(portrait), FIELD(LevelTxt), FIELD(PlayerNameTxt), FIELD(DescriptionTxt),
         FIELD(OpenDayTxt), FIELD(TotalCoinTxt), FIELD(CarPointTxt), FIELD(ShowroomPointTxt), FIELD(DecorationPointTxt),
         FIELD(CarCountTxts), FIELD(Panel), FIELD(noCarYet), FIELD(carIcon), FIELD(CarNameTxt), FIELD(CarSubNameTxt),
         FIELD(TierTxt), FIELD(TypeTxt), FIELD(QualityTxt), FIELD(TotalEarnCoinTxt), FIELD(QualityColorImage),
         FIELD(QualityColors), FIELD(_friendButtons), FIELD(_friendStateButtons), FIELD(_enterShowRoomButton),
         METHOD(RequestAddFriend), METHOD(CancelRequestAddFriend), METHOD(AcceptRequestAddFriend),
         METHOD(GoToOtherShowRoom), METHOD(CloseLayer));

void ShowRoomProfileLayer::WhenCreated() {
    LayerBase::WhenCreated();
    ChannelCenter::AddListener(Channels::OnChangeShowRoomScreenOrientation,
                               Bind(this, &ShowRoomProfileLayer::FollowScreen));
}

void ShowRoomProfileLayer::SetupData(ShowRoomPanelLoadData showRoomData) {
    if (!showRoomData.ShowRoomData || !showRoomData.PlayerData) return;
    _panelData = std::move(showRoomData);
    ShowHeader();
    ShowDescription();
    ShowPoints();
    ShowCarCounts();
    ShowBestCar();

    const auto& owner = _panelData.PlayerData->AccountId;
    _enterShowRoomButton->SetActive(owner != ShowRoomUtilities::CurrentShowRoomID());
    _friendButtons->SetActive(false);
    if (owner != DataManagerStatic::AccountID()) SetActiveFriendButtons();
}

void ShowRoomProfileLayer::ShowHeader() {
    const auto& owner = *_panelData.PlayerData;
    const auto& showRoom = *_panelData.ShowRoomData;
    portrait->Show(owner.AvatarId, owner.BorderId, owner.RegionID);
    LevelTxt->SetText(ToText(showRoom.Level + 1, "00"));
    PlayerNameTxt->SetText(EscapeRichText(owner.NickName));
    OpenDayTxt->SetText(ToText(showRoom.OpenShowRoomDay, "dd/MM/yyyy"));
}

Task<> ShowRoomProfileLayer::ShowDescription() {
    const auto owner = _panelData.PlayerData;
    DescriptionTxt->SetText("");
    String description = QuorUtils::GetPlayerDescription();
    if (owner->AccountId != DataManagerStatic::AccountID()) {
        const auto reply =
            co_await DataManagerStatic::GetOtherProfile(New<GetOtherProfileRequestData>({owner->AccountId}));
        if (!IsAlive() || owner != _panelData.PlayerData || !reply || reply->returnCode != ReturnCode::OK) co_return;
        description = ProtobufSerializer::Deserialize<Shared<GetOtherProfileResponseData>>(*reply->data)->Description;
    }
    DescriptionTxt->SetText(description.IsNullOrEmpty()
                                ? UITextContent::GetI2("ui_main_profile_describes_default_other")
                                : EscapeRichText(description));
}

void ShowRoomProfileLayer::ShowPoints() {
    const auto points = _panelData.ShowRoomData->ShowRoomPoint;
    const auto show = [](const Weak<Text>& label, int value) { label->SetText(ToText(value, "N0")); };
    show(CarPointTxt, points ? points->CarPoint : 0);
    show(ShowroomPointTxt, points ? points->LevelPoint : 0);
    show(DecorationPointTxt, points ? points->DecorationPoint : 0);
    show(TotalCoinTxt, points ? points->GetTotalPoint() : 0);
}

void ShowRoomProfileLayer::ShowCarCounts() {
    const auto isOnShow = [&](const auto& car) {
        return _panelData.ShowRoomData->ShowRoomCarSlots.Any([&](const auto& slot) {
            return slot->State >= ShowRoomSlotState::Equiped && slot->Data && slot->Data->InstanceId == car->InstanceID;
        });
    };
    const auto shown = _panelData.PlayerData->CarDatas.Where(isOnShow);
    for (std::size_t index = 0; index < CarCountTxts.size(); ++index) {
        const int count =
            shown.Count([&](const auto& car) { return static_cast<std::size_t>(car->Quality) == index + 1; });
        CarCountTxts[index]->SetText(count > 0 ? ToText(count, "00") : "0");
    }
}

void ShowRoomProfileLayer::ShowBestCar() {
    const auto best =
        _panelData.ShowRoomData->EarnCoinByItems.OrderByDescending(&ShowRoomEarnCoin::EarnCoin).FirstOrDefault();
    const auto car = best ? Rules::FindCar(*_panelData.PlayerData, best->InstanceId) : nullptr;
    Panel->SetActive(static_cast<bool>(car));
    noCarYet->SetActive(!car);
    if (!car) return;

    const auto design = ConfigData::GetCarById(car->Id);
    CarNameTxt->SetText(design->Name);
    CarSubNameTxt->SetText(design->SubName);
    TierTxt->SetText(TUtilitis::GetCategoryTxt(design->Category, true));
    TypeTxt->SetText(Strings::ToUpper(TUtilitis::GetCarTypeTxt(design->Type)));
    QualityTxt->SetText(TUtilitis::GetQualityTxt(car->Quality));
    QualityColorImage->SetColor(QualityColors.at(static_cast<std::size_t>(car->Quality) - 1));
    TotalEarnCoinTxt->SetText(ToText(best->EarnCoin, "N0"));
    carIcon->Show(car, TUtilitis::GetFullCarImageKey(car));
}

Task<> ShowRoomProfileLayer::SetActiveFriendButtons() {
    const auto owner = _panelData.PlayerData;
    const auto status = co_await DataManagerStatic::GetFriendStatus(owner->AccountId);
    if (!IsAlive() || owner != _panelData.PlayerData) co_return;
    _friendButtons->SetActive(status != FriendStatus::Accept);
    ActiveFriendButton(status);
}

void ShowRoomProfileLayer::ActiveFriendButton(FriendStatus friendStatus) {
    for (const auto& each : _friendStateButtons) each.Button->GetObject()->SetActive(each.FriendStatus == friendStatus);
}

Task<> ShowRoomProfileLayer::RequestAddFriend() {
    const auto owner = _panelData.PlayerData;
    if (co_await ChangeFriendship(owner->AccountId, FriendStatus::Pending, "ui_popup_fb_add"))
        ActiveFriendButton(FriendStatus::Pending);
}

Task<> ShowRoomProfileLayer::CancelRequestAddFriend() {
    const auto owner = _panelData.PlayerData;
    if (co_await ChangeFriendship(owner->AccountId, FriendStatus::None, "showroom_cancelrequest"))
        ActiveFriendButton(FriendStatus::None);
}

Task<> ShowRoomProfileLayer::AcceptRequestAddFriend() {
    const auto owner = _panelData.PlayerData;
    if (co_await ChangeFriendship(owner->AccountId, FriendStatus::Accept, "ui_main_sidebar_friend_addfriend"))
        _friendButtons->SetActive(false);
}

void ShowRoomProfileLayer::GoToOtherShowRoom() {
    CloseLayer();
    VisitShowRoom(_panelData);
}

void ShowRoomProfileLayer::CloseLayer() {
    CloseTopLayer();
}

void ShowRoomProfileLayer::FollowScreen() {
    if (!IsActive()) return;
    ui::CloseLayer(TypeFor(!ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait()));
    ShowShowRoomProfileLayer(_panelData, {});
}

Task<> ShowShowRoomProfileLayer(ShowRoomPanelLoadData showRoomData, Action<> onDone) {
    const bool isPortrait = ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait();
    const auto layerType = TypeFor(isPortrait);
    const bool isShown = co_await OpenLayer<ShowRoomProfileLayer>(
        ShowLayerData::NormalPopup(layerType), [=](ShowRoomProfileLayer& layer) { layer.SetupData(showRoomData); },
        std::move(onDone));
    if (!isShown || isPortrait == ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait()) co_return;

    // The screen was turned while it was loading.
    ui::CloseLayer(layerType);
    ShowShowRoomProfileLayer(showRoomData, {});
}

}  // namespace menu
