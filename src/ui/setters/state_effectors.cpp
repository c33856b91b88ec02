#include "ui/setters/state_effectors.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ImageState, FIELD(Id), FIELD(Color), FIELD(Sprite).Optional());
DESCRIBE(ImageEffector, FIELD(_image), FIELD(_imageStates), METHOD(PlayEffect));
DESCRIBE(ImageEffectorList, FIELD(_imageEffectors), METHOD(PlayEffect));
DESCRIBE(TextEffectorData, FIELD(Id), FIELD(Text), FIELD(Color), FIELD(FontSize));
DESCRIBE(TextEffector, FIELD(_textLabel), FIELD(_effectorDatas), METHOD(PlayEffect));

void ImageEffector::PlayEffect(int id) {
    const auto state = std::ranges::find(_imageStates, id, &ImageState::Id);
    if (state == _imageStates.end()) return;

    CurrentStateId = id;
    _image->SetColor(state->Color);
    _image->SetSprite(state->Sprite);
}

void ImageEffectorList::PlayEffect(int index) {
    if (_imageEffectors.empty()) return;

    CurrentIndex = index;
    for (const auto& effector : _imageEffectors) effector->PlayEffect(index);
}

void TextEffector::PlayEffect(int index) {
    const auto data = std::ranges::find(_effectorDatas, index, &TextEffectorData::Id);
    if (index < 0 || index >= std::ssize(_effectorDatas) || data == _effectorDatas.end()) return;

    const std::string translation = UITextContent::GetI2(data->Text);
    _textLabel->SetText(translation.empty() ? data->Text : translation);
    _textLabel->SetColor(data->Color);
    _textLabel->SetFontSize(data->FontSize);
}

}  // namespace ui
