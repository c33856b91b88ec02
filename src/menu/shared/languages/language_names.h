#pragma once

#include <vector>

#include "engine/core/asset.h"
#include "engine/core/string.h"
#include "menu/layer.h"

namespace menu {

/// What the player reads for each language: its name in that language.
class LanguageDataSO : public Asset {
public:
    DESCRIBED(LanguageDataSO);

    /// An index without a name gives the first.
    const std::string& GetLanguageDataByIndex(int index) const;

private:
    std::vector<std::string> LanguageDatas;
};

/// What the analytics call a language; null for one that they do not know.
String LanguageNameInLatina(int languageID);

}  // namespace menu
