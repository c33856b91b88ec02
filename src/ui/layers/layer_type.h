/*
 * Defines the vocabulary that the layer stack works with: which screen is meant, how showing it
 * changes the stack, and under which key its template is found. A show request pairs one
 * `ShowLayerType` with a list of `LayerType` values. The manager keeps its instances by
 * `LayerType`, and `MenuPlace` uses both enums to work out where the player is.
 */
#pragma once

#include <string>

#include "engine/core/described.h"
#include "ui/layer.h"

namespace ui {

/// Every screen and popup. A member's name ends the key of its template, and the numbers are fixed.
enum class LayerType {
    // The default of the layer fields in `LayerInstance`, `StackLayerData` and `MenuPlace`.
    // `MenuPlace::Now` takes it to mean that an entry matched no known place, so it must stay
    // distinct from every real screen.
    None = 0,
    BottomBarLayer = 1,
    // The numbering has gaps: 2, 7, 20 and 40 have no member. Closing them up would shift the
    // members that follow.
    ProfileChangeNameLayer = 3,
    ChatLayer = 4,
    ChestLayer = 5,
    DailyGiftLayer = 6,
    DownloadManagerLayer = 8,
    EnergyLayer = 9,
    FriendLayer = 10,
    GarageLayer = 11,
    LeaderboardLayer = 12,
    LanguageLayer = 13,
    SelectMapLayer = 14,
    MailBoxLayer = 15,
    MainMenuLayer = 16,
    MenuLayer = 17,
    MissionDetailLayer = 18,
    OpenChestLayer = 19,
    PopupRewardLayer = 21,
    ProfileLayer = 22,
    RatingLayer = 23,
    SettingLayer = 24,
    ShopCashLayer = 25,
    SupportLayer = 26,
    TopBarLayer = 27,
    PurchaseItemLayer = 28,
    PlayMatchLayer = 29,
    UpgradeCarLayer = 30,
    PopupOkLayer = 31,
    // Written with a capital B, unlike `LeaderboardLayer`. The spelling is part of the template
    // key, so the two cannot be brought into line here alone.
    LeaderBoardItemDetailLayer = 32,
    PopupListButton = 33,
    ProfileDisplayLayer = 34,
    ProfileChangeDescriptionLayer = 35,
    ProfileCarIntapDetailLayer = 36,
    PopupFriendRequestLayer = 37,
    DownloadDataLayer = 38,
    PopupFeedback = 39,
    FriendBlockListPopup = 41,
    SettingInGameLayer = 42,
    ResponseLoadingLayer = 43,
    FriendChatPopup = 44,
    PopupCarRewardLayer = 45,
    LockMapLayer = 46,
    PopupSellAccessory = 47,
    PopupUpgradeAccessory = 48,
    PopupHowToPlay = 49,
    LevelUpLayer = 50,
    PopupAccessoryInfo = 51,
    BottomBackLayer = 52,
    PopupMoreCurrency = 53,
    PopupDownloadResourcesLayer = 54,
    PopupNoInternetLayer = 55,
    PopupNotEnoughCurrency = 56,
    WorkShopLayer = 57,
    PopupUpgradeWorkShop = 58,
    ShowRoomLayer = 59,
    MarketLayer = 60,
    PopupChestInfoLayer = 61,
    PopupBuyMoreSellSlot = 62,
    MarketSellItemLayer = 63,
    PopupListingOptions = 64,
    MarketInventoryLayer = 65,
    PopupConfirmTransactionLayer = 66,
    PopupCarPackInfoLayer = 67,
    PopupCarDetailLayer = 68,
    // A separate member from `PopupMoreCurrency`, 53, with a template key of its own.
    PopupMoreCurrencyLayer = 69,
    ShowRoomProfileLayer = 70,
    PopupChestInProgressLayer = 71,
    ShowRoomProfileLayerLandscape = 72,
    PopupPossibleCarLayer = 73,
    PopupPackDetailCar = 74,
    PopupPackDetailAccessory = 75,
    PopupPackDetailReward = 76,
    PopupSatisfyPowerLayer = 77,
    PopupReadyToRaceLayer = 78,
    SelectAccountLayer = 79,
    ShowRoomCarProfileLayer = 80,
    PopupSatisfyPayload = 81,
    HowToPlayLayer = 82,
    PopupFuseAccessory = 83,
    // The numbers jump from 83 to 1000 here and run on without a gap to 1028.
    LobbyRoomLayer = 1000,
    PvPMenuLayer = 1001,
    GarageLayerMultiPlay = 1002,
    UpgradeCarLayerMultiPlay = 1003,
    PopupSettingLobbyRoom = 1004,
    PopupLobbyRoomAction = 1005,
    PopupMultiPlayChatAction = 1006,
    PopupLobbyInvite = 1007,
    FindMatchLayer = 1008,
    LobbyRoomChangeNameLayer = 1009,
    PopupEmoteConfigure = 1010,
    InventoryLayer = 1011,
    PopupBlueprintPreview = 1012,
    PopupAccessoryDetail = 1013,
    PopupFragmentRetrive = 1014,
    CampaignHorizontalLayer = 1015,
    DailyQuestLayer = 1016,
    PopupRewardTutorialLayer = 1017,
    GalleryLayer = 1018,
    PopupGalleryCarDetailPreview = 1019,
    PopupGalleryAccessoryDetail = 1020,
    PopupGalleryInfoSkillAndItem = 1021,
    PopupLocatorLayer = 1022,
    PopupDetailSkillAndItem = 1023,
    PopupSettingRankRoom = 1024,
    PopupChangePvPServer = 1025,
    ShortcutLayer = 1026,
    MainPvPLayer = 1027,
    RewardEndGameLayer = 1028,
};
// Goes with the `DESCRIBE_ENUM` list in `layer_type.cpp`, which needs the same members.
DESCRIBED_ENUM(LayerType);

/// What a show does to the stack.
enum class ShowLayerType {
    // Counting starts at 1, so a zeroed value equals none of the four. The one entry left after
    // such a show is also the bottom one, which `MenuPlace::Root` reads.
    Root = 1,             ///< Replaces it.
    PopupNormal = 2,      ///< Goes on top.
    PopupFullScreen = 3,  ///< Sweeps the normal popups off, makes the rest invisible, and goes on top.
    // `CloseTopLayer` and `CloseLayer` look through the stack, so they do not find a layer shown
    // this way.
    PopupNotStack = 4,    ///< Is drawn on top without joining it.
};
DESCRIBED_ENUM(ShowLayerType);

namespace SourcePath {

/// The key of the layer's template.
std::string GetPath(LayerType type);

}  // namespace SourcePath
}  // namespace ui
