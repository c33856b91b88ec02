/*
 * Shows the progress of bundle downloads on two bars. While enabled, the component is the handler
 * of `BundleLoadingBar` and listens to `BundleDownloading`, which shows or hides the display. Each
 * size report starts a short tween from `_currentSize`, and every step of it redraws the present
 * bundle and then the batch.
 */
#include "menu/downloads/bundle_progress.h"

#include "engine/animation/tweens.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/text/format.h"
#include "net/download/file_info.h"
#include "services/events/loading_events.h"

namespace menu {
namespace {

std::string ToSizeStr(std::int64_t size) {
    return size == 0 ? "0B" : FileInfo::ToSizeStr(size);
}

}  // namespace

DESCRIBE(UpdateBundleProgress, FIELD(_bundleDownload), FIELD(_bundleStateDownloadPercentTxt), FIELD(_bundleLoadingBar),
         FIELD(_bundleLoadingText), FIELD(_progressTxt), FIELD(_progressBar));

void UpdateBundleProgress::WhenEnabled() {
    // A glide left from before would go on writing old numbers.
    _tween.Kill();
    _bundleDownload->SetActive(false);
    EventManager::BundleLoadingBar.Set(Bind(this, &UpdateBundleProgress::UpdateBundleBarProgress));
    EventManager::BundleDownloading += Bind(this, &UpdateBundleProgress::BundleDownloading);
}

void UpdateBundleProgress::WhenDisabled() {
    EventManager::BundleLoadingBar.Clear();
    EventManager::BundleDownloading -= Bind(this, &UpdateBundleProgress::BundleDownloading);
}

void UpdateBundleProgress::BundleDownloading(bool isDownloading) {
    if (isDownloading) {
        // Resets `_currentSize` as well, so the next glide starts from 0.
        ShowBundle(0, 0, 0);
        _progressBar->SetLocalScale({0, 1, 1});
    }
    _bundleDownload->SetActive(isDownloading);
}

void UpdateBundleProgress::UpdateBundleBarProgress(std::int64_t size, std::int64_t newSize, int totalBundleDownload,
                                                   int current, StateType stateType) {
    _tween.Kill();
    // Nothing has arrived yet, so the bundle's bar is emptied at once instead of gliding back from
    // the previous bundle's size.
    if (newSize == 0 && stateType == StateType::Loading) {
        ShowBundle(0, size, current + 1);
        ShowBatch(static_cast<float>(current), totalBundleDownload);
        // Has to come after `ShowBundle`, which writes sizes into the same text.
        _bundleLoadingText->SetText(Terms::Get("ui_stage_connect"));
        return;
    }

    constexpr float glideSeconds = 0.1f;
    const Action<std::int64_t> show = Bind(this, [=, this](std::int64_t loaded) {
        // With 50 of 100 bytes loaded, `current` 2 and a total of 4, the share is 0.5 and the
        // batch bar stands at 2.5 / 4 = 0.625.
        ShowBatch(ShowBundle(loaded, size, current + 1) + static_cast<float>(current), totalBundleDownload);
    });
    // `ShowBundle` updates `_currentSize` at each step, so a report that interrupts a glide
    // continues from the size on display.
    _tween = Tweens::Count(_currentSize, newSize, glideSeconds, show).With(Ease::Linear);
}

float UpdateBundleProgress::ShowBundle(std::int64_t loaded, std::int64_t size, int stage) {
    _currentSize = loaded;
    // An unknown size of 0 counts as nothing loaded, and the clamp keeps the bar within its frame
    // if more arrives than announced.
    const float share = size == 0 ? 0 : Math::Clamp01(static_cast<float>(loaded) / static_cast<float>(size));
    _bundleLoadingBar->SetLocalScale({share, 1, 1});
    _bundleStateDownloadPercentTxt->SetText(
        Format("{0}% - {1} {2}", static_cast<int>(share * 100), Terms::Get("ui_stage"), stage));
    _bundleLoadingText->SetText(ToSizeStr(loaded) + "/" + ToSizeStr(size));
    return share;
}

void UpdateBundleProgress::ShowBatch(float done, int total) {
    // `total` is the divisor and must be above 0. The text cuts off the fraction, so 2.5 of 4
    // reads "2/4".
    _progressBar->SetLocalScale({done / static_cast<float>(total), 1, 1});
    _progressTxt->SetText(Format("{0}/{1}", static_cast<int>(done), total));
}

}  // namespace menu
