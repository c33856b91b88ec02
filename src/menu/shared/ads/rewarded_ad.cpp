#include "menu/shared/ads/rewarded_ad.h"

#include <optional>
#include <set>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/tasks/wait.h"
#include "net/store/account/player_analytics.h"
#include "services/ads/admob_manager.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_helper.h"

namespace menu {
namespace {

void Report(const std::string& name, const char* status) {
    DataManagerStatic::LogAdsImpressionStatus("reward_ad", status, name, "ad_waterfall_format");
}

/// How an ad ended. It listens for as long as somebody waits for it.
struct AdEnding : Tracked {
    enum class Kind { Paid, Closed, Failed };

    /// The first counts: an ad closes after it has paid.
    void Settle(Kind kind) {
        if (!Ending) Ending = kind;
    }
    std::optional<Kind> Ending;
};

struct KeptAds {
    std::set<std::pair<RewardedVideoType, std::string>> Aims;
};

}  // namespace

void KeepRewardedAd(RewardedVideoType placement, std::string aim) {
    Global<KeptAds>().Aims.emplace(placement, std::move(aim));
}

Task<bool> WatchRewardedAd(RewardedVideoType placement, std::string reportedAs, std::string aim) {
    const auto ads = AdmobManager::Instance();
    if (!ads || NoInternetHelper::CheckNoInternet()) co_return false;
    if (Global<KeptAds>().Aims.erase({placement, aim}) > 0) co_return true;

    if (reportedAs.empty()) reportedAs = EnumName(placement);
    ads->rewardedVideoType = placement;
    Report(reportedAs, "reward_opt_in");
    ads->OnRewardedAdClickedEvent_Manually();
    if (!ads->RewardVideoIsLoaded()) {
        ads->RequestRewardedVideo();
        PopupOkHelper::ShowPopupOk(UITextContent::GetI2("code_PopupContent_NoAds"));
        co_return false;
    }
    Report(reportedAs, "reward_available");

    using Kind = AdEnding::Kind;
    const auto ending = New<AdEnding>();
    ads->OnVideoRewarded += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Paid); });
    ads->OnVideoClosed += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Closed); });
    ads->OnVideoFailedToLoad += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Failed); });
    ads->ShowRewardVideo(placement);
    co_await WaitUntil([ending] { return ending->Ending.has_value(); });

    if (ending->Ending == Kind::Paid) Report(reportedAs, "reward_completed");
    if (ending->Ending == Kind::Failed) Report(reportedAs, "reward_fail");
    co_return ending->Ending == Kind::Paid;
}

}  // namespace menu
