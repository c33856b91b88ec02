#include "net/store/account/progress_reports.h"

#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/records/quest/collection.h"
#include "data/records/telemetry/reports.h"
#include "engine/core/log.h"
#include "net/api/telemetry_calls.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/user/user_data.h"

namespace data::QuorUtils {

int GetApplicationPlatform() {
#ifdef __ANDROID__
    return 1;
#else
    return 3;
#endif
}

// All conditions must hold: level 1 with 0 experience before the first tutorial is new, but 1
// point of experience ends that. Without a player the answer is false.
bool IsNewAcc() {
    const auto player = net::DataManagerStatic::PlayerData();
    return player && !player->HasCompletedTutorialOne && player->Level <= 1 && player->Exp < 1;
}

}  // namespace data::QuorUtils

namespace net::DataManagerStatic {
namespace {

/// A report with the members that all three have.
template <class Report>
Shared<Report> Signed(Report report) {
    // An empty id lets a report go out before the account has been loaded, as loading steps may
    // need.
    report.AccountId = PlayerData() ? PlayerData()->AccountId : "";
    report.DeviceId = Config::Current().DeviceId;
    report.PlatformType = QuorUtils::GetApplicationPlatform();
    report.Country = UserData::Current().CountryCode;
    return New<Report>(std::move(report));
}

int ReportedRegion() {
    // -1 marks a region that is not known yet.
    return PlayerData() ? PlayerData()->RegionID : -1;
}

}  // namespace

BytesCall LogLoadingStep(int step) {
    if (ConfigData::NoInternet()) return {};

    // Captures the step by value, since it may run after this function has returned.
    const auto apply = [=] {
        Log::Info("LogLoadingStep: {}", step);
        Tell(MenuSlots::CountLoggedLoadingStep);
    };
    const auto report = Signed(LogLoadingStepRequestData{.Step = step, .RegionId = ReportedRegion()});
    // Only this report goes through `Perform`, because it has a local effect, the count of logged
    // steps; the other two are handed straight to the API.
    return Perform(ApiManager::LogLoadingStep(report), apply, Save::Never);
}

BytesCall LogMatchProgress(int map, int match) {
    if (ConfigData::NoInternet()) return {};
    return ApiManager::LogMatchProcess(Signed(LogMatchProgressRequestData{
        .Map = map, .Match = match, .IsNewAcc = QuorUtils::IsNewAcc(), .Region = ReportedRegion()}));
}

BytesCall LogTutStep(int tut, int step) {
    if (ConfigData::NoInternet()) return {};
    return ApiManager::LogTutStep(
        Signed(LogTutStepRequestData{.Tut = tut, .TutStep = step, .IsNewAcc = QuorUtils::IsNewAcc()}));
}

}  // namespace net::DataManagerStatic
