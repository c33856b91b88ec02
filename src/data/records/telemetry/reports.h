#pragma once

#include "data/records/record.h"

namespace data {

/// Reports a step of start-up. In all reports, `PlatformType` is 1 on Android, 2 on Apple's platform, 3 elsewhere and 4
/// when unknown; the region is -1 before there is a player.
struct LogLoadingStepRequestData {
    DESCRIBED(LogLoadingStepRequestData);

    String AccountId{};
    String DeviceId{};
    int Step{};  ///< A `LoadingStep`.
    int PlatformType{};
    bool IsNewAcc{};
    int RegionId{};
    String Country{};
    String DataVersion{};
};

/// Reports the campaign match that a player has reached.
struct LogMatchProgressRequestData {
    DESCRIBED(LogMatchProgressRequestData);

    String AccountId{};
    int Map{};
    int Match{};
    int PlatformType{};
    bool IsNewAcc{};
    String DeviceId{};
    int Region{};
    String Country{};
    String DataVersion{};
};

/// Reports a step of a tutorial.
struct LogTutStepRequestData {
    DESCRIBED(LogTutStepRequestData);

    String AccountId{};
    int Tut{};  ///< A `TutType`.
    int TutStep{};
    int PlatformType{};
    bool IsNewAcc{};
    String DeviceId{};
    int RegionId{};
    String Country{};
    String DataVersion{};
};

/// Reports a completed ad.
struct LogAdRequestData {
    DESCRIBED(LogAdRequestData);

    bool isClick{};
    Dictionary<String, int> data{};
    int dayPlay{};
    String dataVersion{};
    String country{};
    int regionId{};
    String accountId{};
    int adType{};  ///< 1 for an interstitial ad, 0 for a rewarded one.
};

}  // namespace data
