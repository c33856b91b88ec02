#include "menu/startup/bundle_fonts.h"

#include "common/loading/loading_helper.h"
#include "engine/tasks/wait.h"
#include "net/download/download_manager.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

constexpr const char* FontBundle = "o_font_assets_all.bundle";
constexpr float FontSeconds = 30;

void AddFallbackFonts(Weak<Font> asset, const List<Weak<Font>>& fallbackFonts) {
    if (!asset) return;
    for (const auto& fallback : fallbackFonts) asset->AddFallback(fallback);
}

Task<> LoadFontAssetsAsync(std::vector<Weak<Font>> fonts, std::vector<AssetReference> fontReferences) {
    if (!UserData::HasBundleFile(FontBundle) || !DownloadManager::Instance()->Mount(FontBundle))
        co_return UserData::SetLanguageIndex(0);

    const auto fallbackFonts = co_await LoadingHelper::AssetBundleLoadDataByLableAsync<Font>("Font");
    for (const auto& font : fonts) AddFallbackFonts(font, fallbackFonts);
    for (const auto& reference : fontReferences) {
        AddFallbackFonts(co_await LoadingHelper::AssetReferenceLoadAsync<Font>(reference), fallbackFonts);
    }
}

}  // namespace

Task<> LoadBundleFonts(std::vector<Weak<Font>> fonts, std::vector<AssetReference> fontReferences) {
    if (!UserData::IsLanguageLoadInBundle()) co_return;

    const auto loading = LoadFontAssetsAsync(std::move(fonts), std::move(fontReferences));
    if (co_await WaitUntil([loading] { return loading.IsDone(); }).OrAfter(FontSeconds)) co_return loading.Result();
    UserData::SetLanguageIndex(0);
}

}  // namespace menu
