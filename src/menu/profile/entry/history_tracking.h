#pragma once

#include <filesystem>

#include "data/records/record.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// How long the player has played, as it was last reported.
struct ProfileHistoryTrackingData {
    DESCRIBED(ProfileHistoryTrackingData);

    String AccountId = "default";
    int LastCalculatedTotalDuration = 0;
    int LastDurationPlayed = 0;  ///< In seconds.
};

/// The cars that the player owned when they last looked at their profile.
struct OwnedCarTrackingData {
    DESCRIBED(OwnedCarTrackingData);

    String AccountId = "default";
    List<int> Cars = List<int>::New();  ///< Their designs.
};

/// Remembers on the device what the profile last knew of its player. Another account begins anew.
class ProfileHistoryTracking : public Component {
public:
    DESCRIBED(ProfileHistoryTracking);

    /// Reads the records of whoever plays, and begins to count. Without effect once the server has taken a report.
    void InitFirstTime();
    bool ShouldStart() const { return _shouldStart; }

    List<int> GetOwnedCarHistory() const;
    void SavedOwnCarHistory(List<int> newHistory);

    struct PlayTime {
        int Elapsed = 0;  ///< Since the last accepted report.
        int Total = 0;
    };
    /// In seconds.
    PlayTime GetTotalTime() const;
    void TrySaveDuration(int increase);
    /// Reports the saved duration; a report that fails is followed by one of no time.
    Task<> SendOnlineDurationToServer();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void ReTryInIt();
    void InitTracking();
    void LoadDataAll();
    Task<bool> Report(int seconds);

    DateTime _lastRecordedTime;
    bool _shouldStart = false;
};

/// Gives the player the avatars that belong to their new cars.
class ProfileUnlockAvatarSupporter : public Component {
public:
    DESCRIBED(ProfileUnlockAvatarSupporter);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    Task<> HandleCheckUnlockAvatarBasedOnNewCars();

    Weak<ProfileHistoryTracking> _tracking;
};

}  // namespace menu
