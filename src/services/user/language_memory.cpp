#include "data/device/preference_keys.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "engine/scene/component.h"
#include "services/layer.h"

namespace services {

/// Keeps the language of the terms from one run to the next. The settings hold only its number in a list that comes
/// with the design configuration, which is too late for the first screens.
class LanguageMemory : public Component {
public:
    DESCRIBED(LanguageMemory);

private:
    void WhenCreated() override {
        Terms::SetLanguage(Preferences::GetString(PreferenceKeys::Language, Terms::Language()));
        Terms::OnLanguageChanged() +=
            Bind(this, [] { Preferences::SetString(PreferenceKeys::Language, Terms::Language()); });
    }
};

DESCRIBE(LanguageMemory);

}  // namespace services
