#pragma once

#include "data/records/record.h"

namespace data {

/// An account as the account chooser lists it.
struct UserInfo {
    DESCRIBED(UserInfo);

    String Name{};
    int Level{};
    String AccountID{};
    String FacebookID{};
    String GoogleID{};
    String GameCenterID{};
    int RegionId{};
    int AvatarId{};
    int BorderId{};
    int Exp{};
    bool HasCompletedTutorialOne{};
    bool HasCompletedTutorialSecone{};
};

/// The cars of an account that was made on the device, for the server to adopt.
struct NewDataLocal {
    DESCRIBED(NewDataLocal);

    List<String> CarInstanceIds{};
};

/// Asks for a bearer token.
struct GetAccessTokenRequestData {
    DESCRIBED(GetAccessTokenRequestData);

    String deviceId{};
    String accountId{};
    String googleId{};
    String gameCenterId{};
    String buildId{};
    bool isNew{};  ///< The account was made offline and is not yet registered.
    String clientId{};
    String secretKey{};                ///< Never to be logged or shown.
    Shared<NewDataLocal> dataLocal{};  ///< What an account made offline already owns.
};

/// Asks for the accounts of a device, or records its login.
struct GetAccountsRequestData {
    DESCRIBED(GetAccountsRequestData);

    String DeviceId{};
};

/// The accounts that are linked to a device.
struct GetAccountsResponseData {
    DESCRIBED(GetAccountsResponseData);

    List<Shared<UserInfo>> UserInfos{};
};

/// Switches a device to another account.
struct SelectAccountRequestData {
    DESCRIBED(SelectAccountRequestData);

    String AccountId{};
    String DeviceId{};
};

/// The token of the selected account.
struct SelectAccountResponseData {
    DESCRIBED(SelectAccountResponseData);

    String AccessToken{};
};

/// Asks for the devices of an account.
struct GetDeviceIdRequestData {
    DESCRIBED(GetDeviceIdRequestData);

    String AccountId{};
    String NickName{};
};

/// The devices that are linked to an account.
struct GetDeviceIdResponseData {
    DESCRIBED(GetDeviceIdResponseData);

    List<String> DeviceIds{};
};

/// Links the device to a platform's sign-in.
struct LinkDeviceToSocialRequestData {
    DESCRIBED(LinkDeviceToSocialRequestData);

    String SocialID{};
    int ConnectSocialType{};  ///< 2 on Android, 3 on Apple's platform.
};

/// The account that the sign-in belongs to.
struct LinkDeviceToSocialResponseData {
    DESCRIBED(LinkDeviceToSocialResponseData);

    String AccessToken{};
    String AccountId{};
};

/// Asks for a player's whole state.
struct GetPlayerDataRequestDatas {
    DESCRIBED(GetPlayerDataRequestDatas);

    bool IsUpdateTime{};      ///< This fetch is the login.
    String AccountID{};       ///< Null for the player's own.
    int EnergyRecoverTime{};  ///< Seconds a point, for the server to apply.
};

}  // namespace data
