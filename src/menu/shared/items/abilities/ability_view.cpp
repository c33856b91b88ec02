/*
 * Puts an ability page on screen, as one pooled text line for each effect and a preview clip that
 * is played once it has loaded.
 */
#include "menu/shared/items/abilities/ability_view.h"

#include "common/loading/loading_helper.h"
#include "engine/effects/video_player.h"

namespace menu {

void ShowEffects(MonoPool<Text>& lines, const AbilityPage& page) {
    constexpr float LaterAlpha = 0.5f;
    lines.BeginSetup();
    for (const auto& effect : page.Effects) {
        const auto line = lines.Get();
        line->SetText(effect.Text);
        line->SetAlpha(effect.IsAtThisLevel ? 1 : LaterAlpha);
    }
    lines.EndSetup();
}

void PlayPreview(Weak<VideoPlayer> player, const AbilityPage& page) {
    if (page.PreviewVideo.empty()) return;

    LoadingHelper::LoadVideoClipAsync(player, page.PreviewVideo, [player] {
        // Loading ends later, so the player may be gone or inactive by then.
        if (player && player->IsActiveAndEnabled()) player->Play();
    });
}

}  // namespace menu
