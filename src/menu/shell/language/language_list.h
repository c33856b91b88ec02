#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/lists/list_glide.h"

namespace menu {

struct LanguageData {
    int ID = 0;  ///< Into the supported languages.
    std::string LanguageName;
};

/// What the cells of one list share.
struct LanguageContext {
    int SelectedIndex = -1;
    Action<LanguageData> OnSelectLanguage;
};

/// A cell. A tap chooses its language, once the fonts for that are on the device.
class ToggleLanguage : public Component {
public:
    DESCRIBED(ToggleLanguage);

    void UpdateContent(const LanguageData& itemData, const Shared<LanguageContext>& context);

private:
    void InvokeLanguageSelected(bool isOn);
    /// By value, because the list may give this cell another language meanwhile.
    static Task<> InvokeLanguageSelectedAction(LanguageData chosen, Shared<LanguageContext> context);

    Weak<Image> Flag;
    Weak<Text> LanguageTxt;
    Weak<Image> ChooseLanguage;  ///< Marks the language in use.
    Weak<Toggle> toggle;
    LanguageData _data;
    Shared<LanguageContext> _context;
};

/// The languages to choose from, with one of them marked.
class LanguageScroll : public Component {
public:
    DESCRIBED(LanguageScroll);

    /// Marks the language in use.
    void UpdateLanguageData(const List<LanguageData>& items);
    void UpdateSelection(int index);
    void JumpTo(int index, Alignment alignment);
    void ScrollTo(int index, float duration, Ease easing, Alignment alignment);
    void OnLanguageSelected(Action<LanguageData> callBack) { _context->OnSelectLanguage = std::move(callBack); }

private:
    Weak<RecyclingList> _list;
    Shared<LanguageContext> _context = New<LanguageContext>();
};

}  // namespace menu
