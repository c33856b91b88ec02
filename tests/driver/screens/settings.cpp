/*
 * Opens the settings, account, support and rating screens. Only the account list needs preparing:
 * ShowAccounts adds two sample accounts to those the store returns before it shows the layer.
 */
#include "data/records/account/account.h"
#include "menu/settings/open.h"
#include "net/store/account/account.h"
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

/// Lists the accounts as on a device that has three.
Task<> ShowAccounts() {
    // The list has to arrive before anything can be added to it, hence the wait.
    auto accounts = co_await DataManagerStatic::GetUserInfos();
    accounts.Add(New<UserInfo>({.Name = "Maximiliana Featherstone",
                                .Level = 41,
                                .AccountID = "maximiliana",
                                .FacebookID = "a",
                                .GoogleID = "b",
                                .GameCenterID = "c",
                                .RegionId = 3,
                                .AvatarId = 4,
                                .BorderId = 5}));
    // Bo sets no sign-in ids and has a very short name, while the account above has three ids and
    // a long name.
    accounts.Add(New<UserInfo>({.Name = "Bo", .Level = 2, .AccountID = "bo", .RegionId = 5, .AvatarId = 2}));
    co_await ShowSelectAccountLayer();
}

// The lambda drops the Task from ShowAccounts, so whoever opens the screen does not wait for it to
// end.
const ScreenSet settingsScreens{
    {LayerType::SettingLayer, [] { ShowSettingLayer(); }},
    {LayerType::SelectAccountLayer, [] { ShowAccounts(); }},
    {LayerType::SupportLayer, [] { QuickShowStack({LayerType::SupportLayer}, ShowLayerType::PopupNormal); }},
    {LayerType::RatingLayer, [] { ShowRatingUsLayer({}); }},
};

}  // namespace
}  // namespace driver
