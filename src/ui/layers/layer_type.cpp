/*
 * Gives the two layer enums their names at run time and turns a layer type into the key of its
 * template. The key is built from the enumerator's own name, so the enum in the header, the list
 * here and the names of the templates have to agree. The numbers play no part in it.
 */
#include "ui/layers/layer_type.h"

#include "engine/core/describe.h"

namespace ui {

// Holds the same members as the enum in the header, in the same order but without their numbers. A
// new layer goes into both, because `GetPath` relies on `EnumName` for the text.
DESCRIBE_ENUM(LayerType, None, BottomBarLayer, ProfileChangeNameLayer, ChatLayer, ChestLayer, DailyGiftLayer,
              DownloadManagerLayer, EnergyLayer, FriendLayer, GarageLayer, LeaderboardLayer, LanguageLayer,
              SelectMapLayer, MailBoxLayer, MainMenuLayer, MenuLayer, MissionDetailLayer, OpenChestLayer,
              PopupRewardLayer, ProfileLayer, RatingLayer, SettingLayer, ShopCashLayer, SupportLayer, TopBarLayer,
              PurchaseItemLayer, PlayMatchLayer, UpgradeCarLayer, PopupOkLayer, LeaderBoardItemDetailLayer,
              PopupListButton, ProfileDisplayLayer, ProfileChangeDescriptionLayer, ProfileCarIntapDetailLayer,
              PopupFriendRequestLayer, DownloadDataLayer, PopupFeedback, FriendBlockListPopup, SettingInGameLayer,
              ResponseLoadingLayer, FriendChatPopup, PopupCarRewardLayer, LockMapLayer, PopupSellAccessory,
              PopupUpgradeAccessory, PopupHowToPlay, LevelUpLayer, PopupAccessoryInfo, BottomBackLayer,
              PopupMoreCurrency, PopupDownloadResourcesLayer, PopupNoInternetLayer, PopupNotEnoughCurrency,
              WorkShopLayer, PopupUpgradeWorkShop, ShowRoomLayer, MarketLayer, PopupChestInfoLayer,
              PopupBuyMoreSellSlot, MarketSellItemLayer, PopupListingOptions, MarketInventoryLayer,
              PopupConfirmTransactionLayer, PopupCarPackInfoLayer, PopupCarDetailLayer, PopupMoreCurrencyLayer,
              ShowRoomProfileLayer, PopupChestInProgressLayer, ShowRoomProfileLayerLandscape, PopupPossibleCarLayer,
              PopupPackDetailCar, PopupPackDetailAccessory, PopupPackDetailReward, PopupSatisfyPowerLayer,
              PopupReadyToRaceLayer, SelectAccountLayer, ShowRoomCarProfileLayer, PopupSatisfyPayload, HowToPlayLayer,
              PopupFuseAccessory, LobbyRoomLayer, PvPMenuLayer, GarageLayerMultiPlay, UpgradeCarLayerMultiPlay,
              PopupSettingLobbyRoom, PopupLobbyRoomAction, PopupMultiPlayChatAction, PopupLobbyInvite, FindMatchLayer,
              LobbyRoomChangeNameLayer, PopupEmoteConfigure, InventoryLayer, PopupBlueprintPreview,
              PopupAccessoryDetail, PopupFragmentRetrive, CampaignHorizontalLayer, DailyQuestLayer,
              PopupRewardTutorialLayer, GalleryLayer, PopupGalleryCarDetailPreview, PopupGalleryAccessoryDetail,
              PopupGalleryInfoSkillAndItem, PopupLocatorLayer, PopupDetailSkillAndItem, PopupSettingRankRoom,
              PopupChangePvPServer, ShortcutLayer, MainPvPLayer, RewardEndGameLayer);
DESCRIBE_ENUM(ShowLayerType, Root, PopupNormal, PopupFullScreen, PopupNotStack);

std::string SourcePath::GetPath(LayerType type) {
    // `GarageLayer` gives "Prefabs/Layers/GarageLayer". Renaming a member therefore changes the
    // key that is looked up, while its number does not matter here. `None` is not singled out and
    // gives "Prefabs/Layers/None", and whether a template exists under the key is left to the
    // caller.
    return "Prefabs/Layers/" + EnumName(type);
}

}  // namespace ui
