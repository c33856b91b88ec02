#pragma once

#include <optional>
#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "engine/tasks/task.h"
#include "services/layer.h"

namespace services {

/// Stands in for a dialog of the phone's own, over everything that the game shows. The back key refuses it.
class SystemCard : public Component {
public:
    DESCRIBED(SystemCard);

    /// Shows that template. The answer is what the player has typed, and absent when they refuse.
    static Task<std::optional<std::string>> Ask(std::string_view templateKey);

private:
    void WhenCreated() override;
    void EachFrame() override;

    void Accept();
    void Refuse() { Answer(std::nullopt); }
    void Answer(std::optional<std::string> answer);

    Weak<InputField> field;  ///< Optional. The card cannot be accepted while it is blank.
    Weak<Button> acceptButton;
    TaskCompletion<std::optional<std::string>> _answer;
};

}  // namespace services
