#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shell/language/language_list.h"
#include "ui/layers/layer_base.h"

namespace menu {

class LanguageDataSO;

/// Offers the game's languages. A tap only marks one; applying it starts the menu anew, in that language.
class LanguageLayer : public LayerBase {
public:
    DESCRIBED(LanguageLayer);

    /// Begins at the language in use.
    void InitLayer();

private:
    void WhenCreated() override;

    void OnLanguageSelected(LanguageData data);
    void OnLoadApplyState(int languageIndex);
    void OnApplyChangeLanguage();
    void CloseLanguage();

    Weak<LanguageDataSO> _languageDataSO;
    Weak<LanguageScroll> _languageScroll;
    Weak<Text> _languageUsing;  ///< The name of the marked language.
    Weak<Button> _applyBtn;
    Weak<Image> _applyIcon;
    Weak<Sprite> _defaultSprite;
    Weak<Sprite> _lockSprite;  ///< While there is nothing to apply.
    int _curentLanguageIndexSelected = -1;
};

}  // namespace menu
