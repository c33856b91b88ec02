#pragma once

#include "data/records/record.h"

namespace data {

struct MapProgress;

/// Asks how far users got in start-up during a period.
struct GetAccountLoadingStepRequest {
    DESCRIBED(GetAccountLoadingStepRequest);

    DateTime From{};
    DateTime To{};
    String DataVersion{};
    int PlatformType{};
    bool CheckNewUser{};  ///< Count only new users.
};

/// How many users reached each `LoadingStep`.
struct GetAccountsLoadingStepResponse {
    DESCRIBED(GetAccountsLoadingStepResponse);

    int TotalNewUser{};
    int Step1{};
    int Step2{};
    int Step3{};
    int Step4{};
    int Step5{};
    int Step6{};
    int Step7{};
    int Step8{};
    int Step9{};
    int Step10{};
    int Step11{};
    int Step12{};
};

/// How many users reached each step of start-up, by its name.
struct GetAccountsLoadingStepResponseExtend {
    DESCRIBED(GetAccountsLoadingStepResponseExtend);

    int TotalNewUser{};
    Dictionary<String, int> Progress{};
};

/// Asks how far one day's users got in the campaign.
struct GetAccountsMatchProgressRequest {
    DESCRIBED(GetAccountsMatchProgressRequest);

    DateTime DataDate{};
    DateTime QueryDate{};
    String DataVersion{};
    int PlatformType{};
};

/// How far one day's users got in the campaign.
struct GetAccountsMatchProgressResponse {
    DESCRIBED(GetAccountsMatchProgressResponse);

    int TotalNewUser{};
    List<Shared<MapProgress>> Progress{};  ///< By map.
};

/// How many users reached each match of a map.
struct MapProgress {
    DESCRIBED(MapProgress);

    List<int> Matches{};
};

/// Asks about several days at once.
struct GetAccountsMatchProgressTimeSpansRequest {
    DESCRIBED(GetAccountsMatchProgressTimeSpansRequest);

    List<Shared<GetAccountsMatchProgressRequest>> Data{};
};

/// One answer for each day that was asked about.
struct GetAccountsMatchProgressTimeSpansResponse {
    DESCRIBED(GetAccountsMatchProgressTimeSpansResponse);

    List<Shared<GetAccountsMatchProgressResponse>> Data{};
};

/// One scheduled count of campaign progress.
struct ScheduleUsersMatchProgressResponse {
    DESCRIBED(ScheduleUsersMatchProgressResponse);

    DateTime DataDate{};
    DateTime QueryDate{};
    int PlatformType{};
    int RegionId{};
    String Country{};
    String DataVersion{};
    Dictionary<String, int> Progress{};
};

/// The scheduled counts of campaign progress.
struct GetAccountsMatchProgressTimeSpansScheduleResponse {
    DESCRIBED(GetAccountsMatchProgressTimeSpansScheduleResponse);

    List<Shared<ScheduleUsersMatchProgressResponse>> Data{};
};

/// How many new users reached each step of the three tutorials.
struct GetAccountsTutsStepResponse {
    DESCRIBED(GetAccountsTutsStepResponse);

    int TotalNewUserGamePlayTut{};
    Dictionary<String, int> GamePlayTutSteps{};
    int TotalNewUserGarageTut{};
    Dictionary<String, int> GarageTutSteps{};
    int TotalNewUserWorkshopTut{};
    Dictionary<String, int> WorkShopTutSteps{};
};

}  // namespace data
