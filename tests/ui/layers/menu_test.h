#pragma once

#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/open_layer.h"

namespace ui {

/// A menu scene with the campaign screen and the top bar as its root entry. These two, the market and the energy popup
/// are stand-ins from the gallery.
class MenuTest : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        AddTemplates(
            "Prefabs/Layers/CampaignHorizontalLayer: {use: gallery/CampaignHorizontalLayer}\n"
            "Prefabs/Layers/TopBarLayer: {use: gallery/TopBarLayer}\n"
            "Prefabs/Layers/MarketLayer: {use: gallery/MarketLayer}\n"
            "Prefabs/Layers/EnergyLayer: {use: gallery/EnergyLayer}\n");
        ShowScene("gallery/layers");
        Show({LayerType::CampaignHorizontalLayer, LayerType::TopBarLayer}, ShowLayerType::Root);
    }

    void Show(List<LayerType> layerTypes, ShowLayerType showType = ShowLayerType::PopupNormal) {
        Settle(QuickShowStack(layerTypes, showType));
    }

    /// Lets a show and its opening animation finish.
    void Settle(Task<> show = {}) {
        Await(show);
        RunSeconds(0.6);
    }

    void PressBack() {
        PressKey(Key::Escape);
        Settle();
    }

    /// The first layer of each entry, from the bottom up.
    static std::vector<LayerType> Stack() {
        std::vector<LayerType> screens;
        for (const auto& entry : LayerManager::Instance()->GetShowedLayerStack())
            screens.insert(screens.begin(), entry->LayerTypes.First());
        return screens;
    }

    static bool CanPress(std::string_view name) {
        const auto object = ScreenReader::Find(name);
        return object && ScreenReader::PressPoint(object);
    }
};

}  // namespace ui
