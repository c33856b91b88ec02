#include "data/config/config_store.h"
#include "data/config/profile_queries.h"
#include "data/device/config.h"
#include "data/records/account/meta_file.h"
#include "data/records/values/identifi_data.h"
#include "engine/content/terms.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/scene/scene.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shell/language/language_list.h"
#include "menu/shell/open.h"
#include "services/user/user_data.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

class LanguageScreen : public MenuTest {
protected:
    void TapText(std::string_view text) { Tap(RectTransform::Of(ScreenReader::FindText(text))->ScreenRect().Center()); }
    static void SupportLanguages(int count) {
        while (ConfigData::GetTotalLanguage() < count) ConfigData::GetLanguageSupport().Add(New<IdentifiData>());
    }
    static bool CanApply() { return Named<Button>("ApplyBtn")->IsInteractable(); }
};

TEST_F(LanguageScreen, ATapOnlyMarksALanguageAndApplyingItStartsTheMenuAnew) {
    AddScenes("scene_Feature: [{name: StartUp}]");
    Config::Current().IsPlayed = true;
    UserData::SelectStage({0, 1});

    Settle(ShowLanguagePanel());
    EXPECT_FALSE(CanApply());
    TapText("Português");
    EXPECT_EQ(Named<Text>("LanguageUsing")->GetText(), "Português");
    EXPECT_TRUE(CanApply());
    TapText("English");
    EXPECT_FALSE(CanApply());
    EXPECT_EQ(UserData::SettingData()->LanguageIndex, 0);

    TapText("Português");
    Tap("ApplyBtn");
    Settle();
    Tap("OkButton");
    EXPECT_TRUE(RunUntil([] { return !!Scenes::FindByName("StartUp"); }));
    EXPECT_EQ(Terms::Get("ui_popup_no"), "Cancelar");
    EXPECT_EQ(UserData::SettingData()->LanguageIndex, 1);
    EXPECT_EQ(UserData::SelectedStage(), CampaignStage());
    EXPECT_FALSE(Config::Current().IsPlayed);

    std::vector<std::string> taps;
    for (const auto& line : test::AnalyticsLines("ui_setting")) taps.push_back(line["ui_key"].ToString());
    EXPECT_THAT(taps,
                testing::ElementsAre("\"ui_setting_other_language_portugal\"", "\"ui_setting_other_language_english\"",
                                     "\"ui_setting_other_language_portugal\"", "\"ui_setting_other_language_apply\""));
}

TEST_F(LanguageScreen, EachShowingBeginsAtTheLanguageInUse) {
    Settle(ShowLanguagePanel());
    TapText("Português");
    Tap("LanguageLayer/CloseButton");
    Settle(ShowLanguagePanel());
    EXPECT_EQ(Named<Text>("LanguageUsing")->GetText(), "English");
    EXPECT_FALSE(CanApply());
}

TEST_F(LanguageScreen, OneWithFontsOfItsOwnFirstOffersToDownloadThem) {
    constexpr const char* fonts = "o_font_assets_all.bundle";
    constexpr int korean = 16;
    ConfigData::SetMetaFileCollection(New<MetaFileCollection>({.metaFiles = {New<MetaFile>({.name = fonts})}}));
    SupportLanguages(korean + 1);
    Settle(ShowLanguagePanel());

    const auto list = Named<RecyclingList>("LanguageScroll");
    const auto tapKorean = [&] {
        list->JumpTo(korean);
        Tap(RectTransform::Of(list->CellOf(korean))->ScreenRect().Center());
        Settle();
    };
    tapKorean();
    EXPECT_EQ(Stack().back(), LayerType::PopupDownloadResourcesLayer);
    PressBack();
    EXPECT_FALSE(CanApply());
    EXPECT_FALSE(list->CellOf(korean)->Find<Toggle>()->IsOn());

    Files::Write(Platform::PersistentFolder() / fonts, "fonts");
    UserData::Current().IsBundleComplete = [](String) { return true; };
    tapKorean();
    EXPECT_TRUE(CanApply());
}

TEST_F(LanguageScreen, TheListGlidesToALanguageAndMarksIt) {
    SupportLanguages(12);
    Settle(ShowLanguagePanel());
    Named<LanguageScroll>("LanguageScroll")->ScrollTo(11, 0.4f, Ease::Linear, Alignment::Middle);
    RunSeconds(0.2);
    const auto list = Named<RecyclingList>("LanguageScroll");
    EXPECT_FALSE(list->CellOf(11));
    RunSeconds(0.3);
    EXPECT_TRUE(list->CellOf(11)->Find<Toggle>()->IsOn());
}

using CutScenes = test::WithRoot<test::GuiTest>;

TEST_F(CutScenes, TheChoiceToSkipThemIsKept) {
    ShowScreen("{use: shell/SkipCutScenes}");
    EXPECT_FALSE(UserData::SkipCutScene());
    Tap("SkipCutScenes");
    Restart();
    EXPECT_TRUE(UserData::SkipCutScene());
}

}  // namespace
}  // namespace menu
