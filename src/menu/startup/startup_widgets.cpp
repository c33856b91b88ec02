#include "menu/startup/startup_widgets.h"

#include <algorithm>
#include <cmath>

#include "common/events/channels.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "engine/text/format.h"
#include "menu/shared/texts/startup_texts.h"
#include "menu/startup/download_data_layer.h"
#include "menu/startup/events.h"

namespace menu {

DESCRIBE(DownloadDataLayerBackground, FIELD(_canvas));
DESCRIBE(DownloadDataLoadingBar, FIELD(_control), FIELD(_loadingSlider), FIELD(_loadingText));
DESCRIBE(UpdateConfigProgress, FIELD(_configDownload), FIELD(_configLoadingBar), FIELD(_progressTxt));

void DownloadDataLayerBackground::WhenCreated() {
    ChannelCenter::AddListener(Channels::CompleteDownloadData, Bind(this, &DownloadDataLayerBackground::Hide));
    ChannelCenter::AddListener(Channels::StartDownloadData, Bind(this, &DownloadDataLayerBackground::OnStartDownload));
}

void DownloadDataLayerBackground::OnStartDownload() {
    const auto cameras = Camera::All();
    const auto found = std::ranges::find_if(cameras, [](const auto& camera) { return camera->Name() == "UICamera"; });
    _canvas->SetSpace(DrawSpace::Camera);
    _canvas->SetCamera(found == cameras.end() ? nullptr : *found);
}

void DownloadDataLoadingBar::WhenCreated() {
    _originalSizeDelta = _loadingSlider->SizeDelta();
    _loadingSlider->SetSizeDelta({0, _originalSizeDelta.y});
}

void DownloadDataLoadingBar::EachFrame() {
    constexpr float catchUpRate = 10;
    const float fullWidth = _originalSizeDelta.x;
    const float gap = _control->CurrentProgress() * fullWidth - _width;
    _width = std::clamp(_width + gap * Math::Clamp01(Time::UnscaledDelta() * catchUpRate), 0.0f, fullWidth);

    _loadingSlider->SetSizeDelta({_width, _originalSizeDelta.y});
    _loadingText->SetText(Format("{0} {1}%", StartupText("ui_loading"), std::lrint(_width / fullWidth * 100)));
}

void UpdateConfigProgress::WhenEnabled() {
    _tween.Kill();
    _configDownload->SetActive(false);
    EventManager::ConfigLoadingBar.Set(Bind(this, &UpdateConfigProgress::UpdateConfigBarProgress));
    EventManager::ConfigDownloading += Bind(this, &UpdateConfigProgress::ConfigDownloading);
}

void UpdateConfigProgress::WhenDisabled() {
    EventManager::ConfigLoadingBar.Clear();
    EventManager::ConfigDownloading -= Bind(this, &UpdateConfigProgress::ConfigDownloading);
}

void UpdateConfigProgress::ConfigDownloading(bool isDownloading) {
    if (isDownloading && !_configDownload->IsActiveSelf()) {
        SetProgress(0);
        _progressTxt->SetText(StartupText("ui_stage") + " 0");
    }
    _configDownload->SetActive(isDownloading);
}

void UpdateConfigProgress::UpdateConfigBarProgress(int step, float percent) {
    constexpr float glideSeconds = 0.1f;
    const Action<float> show = Bind(this, [this, step](float progress) {
        SetProgress(progress);
        _progressTxt->SetText(
            Format("{0}% - {1} {2}", static_cast<int>(progress * 100), StartupText("ui_stage"), step));
    });
    _tween = Tweens::Value(_currentProgress, percent, glideSeconds, show).With(Ease::Linear);
}

void UpdateConfigProgress::SetProgress(float progress) {
    _currentProgress = progress;
    _configLoadingBar->SetLocalScale({progress, 1, 1});
}

}  // namespace menu
