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

/// In analytics, where some ads go by another name than that of their placement.
std::string NameOf(RewardedVideoType placement) {
    using enum RewardedVideoType;
    switch (placement) {
        case FreeGoldShop: return "ad_free_gold";
        case FreeEnergy: return "ad_free_energy";
        case SkipQuest: return "ad_free_quest";
        case FreeAvatar: return "ad_free_avatar";
        case FreeFrame: return "ad_free_frame";
        case FreeEmote: return "ad_free_emote";
        case ad_free_car_pack1:
        case ad_free_car_pack2: return "ad_free_car_pack";
        case ad_more_gold: return "ad_mini_pack";
        default: return EnumName(placement);
    }
}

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

Task<bool> WatchRewardedAd(RewardedVideoType placement, std::string aim) {
    const auto ads = AdmobManager::Instance();
    if (!ads || NoInternetHelper::CheckNoInternet()) co_return false;
    if (Global<KeptAds>().Aims.erase({placement, aim}) > 0) co_return true;

    const auto name = NameOf(placement);
    ads->rewardedVideoType = placement;
    Report(placement == RewardedVideoType::ad_x3_levelup ? "ad_x3reward" : name, "reward_opt_in");
    ads->OnRewardedAdClickedEvent_Manually();
    if (!ads->RewardVideoIsLoaded()) {
        ads->RequestRewardedVideo();
        PopupOkHelper::ShowPopupOk(UITextContent::GetI2("code_PopupContent_NoAds"));
        co_return false;
    }
    Report(name, "reward_available");

    using Kind = AdEnding::Kind;
    const auto ending = New<AdEnding>();
    ads->OnVideoRewarded += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Paid); });
    ads->OnVideoClosed += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Closed); });
    ads->OnVideoFailedToLoad += Bind(ending, [&ending = *ending] { ending.Settle(Kind::Failed); });
    ads->ShowRewardVideo(placement);
    co_await WaitUntil([ending] { return ending->Ending.has_value(); });

    if (ending->Ending == Kind::Paid) Report(name, "reward_completed");
    if (ending->Ending == Kind::Failed) Report(name, "reward_fail");
    co_return ending->Ending == Kind::Paid;
}

}  // namespace menu
