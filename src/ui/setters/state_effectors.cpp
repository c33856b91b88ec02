/*
 * Applies a stored look to an image or a text, picked by id from a list that content fills. A list
 * effector hands one id on to several images.
 */
#include "ui/setters/state_effectors.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ImageState, FIELD(Id), FIELD(Color), FIELD(Sprite).Optional());
DESCRIBE(ImageEffector, FIELD(image), FIELD(imageStates), METHOD(PlayEffect));
DESCRIBE(ImageEffectorList, FIELD(imageEffectors), METHOD(PlayEffect));
DESCRIBE(TextEffectorData, FIELD(Id), FIELD(text), FIELD(color), FIELD(fontSize));
DESCRIBE(TextEffector, FIELD(textLabel), FIELD(effectorDatas), METHOD(PlayEffect));

void ImageEffector::PlayEffect(int id) {
    const auto state = std::ranges::find(imageStates, id, &ImageState::Id);
    if (state == imageStates.end()) return;

    // Set only after the lookup succeeds, so an unknown id leaves the last one found.
    CurrentStateId = id;
    image->SetColor(state->Color);
    image->SetSprite(state->Sprite);
}

void ImageEffectorList::PlayEffect(int index) {
    if (imageEffectors.empty()) return;

    // Recorded even if no effector in the list knows the index.
    CurrentIndex = index;
    for (const auto& effector : imageEffectors) effector->PlayEffect(index);
}

void TextEffector::PlayEffect(int index) {
    const auto data = std::ranges::find(effectorDatas, index, &TextEffectorData::Id);
    // Both tests must pass: with ids 0, 1 and 5, index 5 is refused although it has an entry,
    // because the count is 3.
    if (index < 0 || index >= std::ssize(effectorDatas) || data == effectorDatas.end()) return;

    const std::string translation = UITextContent::GetI2(data->text);
    textLabel->SetText(translation.empty() ? data->text : translation);
    textLabel->SetColor(data->color);
    textLabel->SetFontSize(data->fontSize);
}

}  // namespace ui
