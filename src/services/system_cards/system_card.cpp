/*
 * Shows a card and turns the player's choice into the result of a task. `Ask` returns the task of
 * the new card, and both accepting and refusing end in `Answer`, which completes it.
 */
#include "services/system_cards/system_card.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "services/cache/back_key.h"

namespace services {

DESCRIBE(SystemCard, FIELD(field).Optional(), FIELD(acceptButton), METHOD(Accept), METHOD(Refuse));

Task<std::optional<std::string>> SystemCard::Ask(std::string_view templateKey) {
    const auto card = Instantiate(Content::Load<SystemCard>(templateKey));
    // A scene change would otherwise destroy the card and leave its caller waiting.
    Scenes::KeepAcrossLoads(card);
    return card->_answer.GetTask();
}

void SystemCard::WhenCreated() {
    // Otherwise the back key would also close the screen beneath.
    BackKey::Hold(this);
}

void SystemCard::EachFrame() {
    if (field) acceptButton->SetInteractable(!Strings::Trim(field->GetText()).empty());
    if (Input::BackWasPressed()) Refuse();
}

void SystemCard::Accept() {
    // A card without a field accepts with empty text, which callers can tell from the absent
    // answer of a refusal.
    Answer(field ? std::string(Strings::Trim(field->GetText())) : std::string());
}

void SystemCard::Answer(std::optional<std::string> answer) {
    // The card is put away first, so that code resumed by the answer does not run beneath it.
    GetObject()->SetActive(false);
    Destroy(GetObject());
    _answer.Complete(std::move(answer));
}

}  // namespace services
