#include "data/config/profile_queries.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "services/user/user_data.h"

namespace services {

/// Makes the settings name the language in which the terms are read, without saving them. It needs the design
/// configuration, so it belongs in the menu's scene.
class CarLanguageManager : public Component {
public:
    DESCRIBED(CarLanguageManager);

private:
    void WhenCreated() override {
        for (int index = 0; index < ConfigData::GetTotalLanguageConfig(); ++index) {
            if (ConfigData::GetLanguageName(index) == Terms::Language()) UserData::SettingData()->LanguageIndex = index;
        }
    }
};

DESCRIBE(CarLanguageManager);

}  // namespace services
