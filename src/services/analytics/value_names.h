/*
 * Supplies the texts that events send as values, and the counter that numbers the loading steps.
 * Steps are numbered in two ways: the constants carry a fixed number in their text, while the
 * functions at the end take the next one from the shared state when they are called. For those the
 * order of calls decides the number, and ResetStep begins the count again. The texts are what gets
 * reported, so changing one breaks the link with values already collected.
 */
#pragma once

#include <string>
#include <string_view>

/// The values of events' parameters. Those with braces are patterns for `UILogEvent`.
namespace services::FirebaseManager::ValueName {

// These eight carry their numbers in the text and leave the counter alone. A step put in between
// means changing the numbers after it by hand.
inline constexpr std::string_view START_AFTER_LOGO = "Step1_start_after_logo";
inline constexpr std::string_view STEP_GET_SERVER_VERSION = "Step2_get_server_version";
inline constexpr std::string_view STEP_CHECK_FILE_CONFIG = "Step3_check_file_config";
inline constexpr std::string_view STEP_INIT_API = "Step4_init_api";
inline constexpr std::string_view STEP_GET_ACCOUNT = "Step5_get_account";
inline constexpr std::string_view STEP_GET_OTHER_PLAYER_DATA = "Step6_get_other_player_data";
inline constexpr std::string_view STEP_INIT_DOWNLOAD_MANAGER = "Step7_init_download_manager";
inline constexpr std::string_view STEP_START_CHAT_SERVER = "Step8_start_chat_server";

inline constexpr std::string_view FINAL = "Final";
inline constexpr std::string_view WIN = "Win";
inline constexpr std::string_view LOSE = "Lose";
inline constexpr std::string_view CLICK = "Click";
inline constexpr std::string_view QUIT_GAME = "Quit_game";

inline constexpr std::string_view GOLD = "Gold";
inline constexpr std::string_view CASH = "Cash";
inline constexpr std::string_view SHOWROOM_MONEY = "ShowroomMoney";

// The kinds of ad. The texts are singular and need not match the constants' names, so compare
// against the constants and not against a spelling.
inline constexpr std::string_view REWARD_ADS = "reward_ad";
inline constexpr std::string_view INTERSTITIAL_ADS = "interstitial_ad";
inline constexpr std::string_view POPUP_ADS = "popup_ad";
inline constexpr std::string_view BANNER_ADS = "banner_ad";

// The same four outcomes for each of two formats. The format is part of the text, so a value can
// be read without a second parameter.
inline constexpr std::string_view REWARD_FAIL = "reward_fail";
inline constexpr std::string_view REWARD_OPT_IN = "reward_opt_in";
inline constexpr std::string_view REWARD_AVAILABLE = "reward_available";
inline constexpr std::string_view REWARD_COMPLETED = "reward_completed";
inline constexpr std::string_view INTERSTITIAL_FAIL = "interstitial_fail";
inline constexpr std::string_view INTERSTITIAL_OPT_IN = "interstitial_opt_in";
inline constexpr std::string_view INTERSTITIAL_AVAILABLE = "interstitial_available";
inline constexpr std::string_view INTERSTITIAL_COMPLETED = "interstitial_completed";

inline constexpr std::string_view AD_BIDDING_FORMAT = "ad_bidding_format";
inline constexpr std::string_view AD_WATERFALL_FORMAT = "ad_waterfall_format";

// In this group {0} takes the map and {1} the stage, in that order: map 2 and stage 5 give
// "ui_ingame_taptoplay_map2_stage5". Swapped arguments would still make a valid text, only for the
// wrong race.
inline constexpr std::string_view UI_INGAME_TAP_TO_PLAY = "ui_ingame_taptoplay_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_SETTING = "ui_ingame_setting_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_TAP_TO_END = "ui_ingame_taptoend_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_CONTINUE = "ui_ingame_endgame_continue_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_WIN_WATCHAD = "ui_ingame_endgame_win_watchad_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_WIN_HOME = "ui_ingame_endgame_win_home_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_LOSE_WATCHAD = "ui_ingame_endgame_lose_watchad_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_LOSE_HOME = "ui_ingame_endgame_lose_home_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_OPEN_CRATE_TURNING =
    "ui_ingame_endgame_opencrate_tuning_map{0}_stage{1}";
inline constexpr std::string_view UI_INGAME_ENDGAME_OPEN_CRATE_HOME =
    "ui_ingame_endgame_opencrate_home_map{0}_stage{1}";

inline constexpr std::string_view UI_INGAME_ABILITI_NITRO = "ui_ingame_ability_nitro";
// One argument, unlike the map and stage patterns: 2 gives "ui_ingame_ability_skill2". The nitro
// text above has no braces and is sent as it is.
inline constexpr std::string_view UI_INGAME_ABILITI_SKILL = "ui_ingame_ability_skill{0}";
inline constexpr std::string_view UI_INGAME_ABILITI_ITEM = "ui_ingame_ability_item{0}";
inline constexpr std::string_view UI_INGAME_ENDGAME_OPEN_CRATE_FLIP_SLOT = "ui_ingame_endgame_opencrate_flipslot";
inline constexpr std::string_view UI_INGAME_ENDGAME_OPENC_RATE_FLIP_ALL = "ui_ingame_endgame_opencrate_flipall";

// Day 3 gives "popup_dailygift_day3_claim". Closing is reported without the day.
inline constexpr std::string_view UI_DAILYGIFT_CLAIM = "popup_dailygift_day{0}_claim";
inline constexpr std::string_view UI_DAILYGIFT_CLOSE = "popup_dailygift_close";

inline constexpr std::string_view UI_DOWNLOADMANAGER_CLOSE = "ui_download_close";
inline constexpr std::string_view UI_DOWNLOADMANAGER_DOWNLOAD_ALL = "ui_download_downloadall";
// Each switch has one text for on and another for off, so the new state is told by the value
// itself.
inline constexpr std::string_view UI_DOWNLOADMANAGER_CELLULAR_ON = "ui_download_cellular_on";
inline constexpr std::string_view UI_DOWNLOADMANAGER_CELLULAR_OFF = "ui_download_cellular_off";
inline constexpr std::string_view UI_DOWNLOADMANAGER_WIFI_ON = "ui_download_wifi_on";
inline constexpr std::string_view UI_DOWNLOADMANAGER_WIFI_OFF = "ui_download_wifi_off";
inline constexpr std::string_view UI_DOWNLOADMANAGER_MAPS = "ui_download_maps";
inline constexpr std::string_view UI_DOWNLOADMANAGER_OTHER = "ui_download_other";
inline constexpr std::string_view UI_DOWNLOADMANAGER_CARS = "ui_download_cars";

inline constexpr std::string_view UI_DOWNLOADMANAGER_BUNDLE_CAR = "ui_download_car_ {0}_{1}";
inline constexpr std::string_view UI_DOWNLOADMANAGER_BUNDLE_MAP = "car_";
inline constexpr std::string_view UI_DOWNLOADMANAGER_BUNDLE_OTHER = "ui_download_map_{0}_{1}";

inline constexpr std::string_view UI_SHOWROOM_ZOOMCAMERA = "ui_showroom_zoomcamera";
inline constexpr std::string_view UI_SHOWROOM_LOOKAROUND = "ui_showroom_lookaround";
inline constexpr std::string_view UI_SHOWROOM_MOVE = "ui_showroom_move";
inline constexpr std::string_view UI_SHOWROOM_BACKTOMENU = "ui_showroom_backtomenu";
inline constexpr std::string_view UI_SHOWROOM_INCOME = "ui_showroom_income";
inline constexpr std::string_view UI_SHOWROOM_POPUPHISTORY = "ui_showroom_popuphistory";
inline constexpr std::string_view UI_SHOWROOM_INFORHISTORY = "ui_showroom_inforhistory";
inline constexpr std::string_view UI_SHOWROOM_LEADERBOARD = "ui_showroom_leaderboard";
inline constexpr std::string_view UI_SHOWROOM_FRIEND = "ui_showroom_friend";
inline constexpr std::string_view UI_SHOWROOM_STORE = "ui_showroom_store";
inline constexpr std::string_view UI_SHOWROOM_STORE_PACK = "ui_showroom_store_pack";
inline constexpr std::string_view UI_SHOWROOM_STORE_SLOT = "ui_showroom_store_slot";
inline constexpr std::string_view UI_SHOWROOM_STORE_UPLEVEL = "ui_showroom_store_uplevel";

// The slot's number follows the text directly: 4 gives "ui_showroom_selectcar_slot4".
inline constexpr std::string_view UI_SHOWROOM_SELECTCAR_SLOT = "ui_showroom_selectcar_slot{0}";
inline constexpr std::string_view UI_SHOWROOM_CHANGECAR_SLOT = "ui_showroom_changecar_slot{0}";
inline constexpr std::string_view UI_SHOWROOM_INFOCAR_SLOT = "ui_showroom_infocar_slot{0}";
// Takes an argument and is a separate value from the plain "ui_showroom_store_uplevel" above.
inline constexpr std::string_view UI_SHOWROOM_STORE_UPLEVELBUTTON = "ui_showroom_store_uplevelbutton{0}";

// Lives once for the whole program and is reached through Current, so what one caller writes the
// others see.
struct State {
    std::string ad_event_name_value1;  ///< Names the last rewarded ad that was clicked.
    std::string ad_event_name_value2;  ///< The same for interstitials.
    // The number the next step will get, not the last one given. It starts at 1, the value
    // ResetStep puts back.
    int CounterStepStatus = 1;
};
// Returns a reference, so assigning through it changes the shared state; AdClickEvent stores its
// name this way.
State& Current();

/// "Step3_name" for the third call since `ResetStep`.
std::string Step(std::string_view step);
// Resets the counter only; the two ad names stay. Call it before a sequence that is to start at
// "Step1_" again.
void ResetStep();

// A function and not a constant, as the number is known only at the call. Each call uses up a
// number, so keep the result if it is needed twice.
inline std::string STEP_GOOGLE_LOGIN() {
    return Step("google_login");
}
// Called second after a reset it gives "Step2_show_version". If the login step is left out, this
// one takes its number.
inline std::string STEP_SHOW_VERSION() {
    return Step("show_version");
}
inline std::string STEP_LOADING_INIT() {
    return Step("loading_init");
}
// Not the same value as STEP_GET_ACCOUNT, whose text is fixed as "Step5_get_account"; this one
// ends in "get_accounts" and is numbered by the order of calls.
inline std::string STEP_GET_ACCOUNTS() {
    return Step("get_accounts");
}
// Gives "Step5_show_default_layer" when the four functions above have each been called once since
// the reset.
inline std::string STEP_SHOW_DEFAULT_LAYER() {
    return Step("show_default_layer");
}

}  // namespace services::FirebaseManager::ValueName
