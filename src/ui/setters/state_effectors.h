#pragma once

#include <string>
#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

struct ImageState {
    DESCRIBED(ImageState);

    int Id = 0;
    engine::Color Color = Colors::White;
    Weak<engine::Sprite> Sprite;
};

/// Switches an image between stored looks.
class ImageEffector : public Component {
public:
    DESCRIBED(ImageEffector);

    /// An unknown id changes nothing.
    void PlayEffect(int id);

    int CurrentStateId = 0;

private:
    Weak<Image> image;
    std::vector<ImageState> imageStates;
};

class ImageEffectorList : public Component {
public:
    DESCRIBED(ImageEffectorList);

    void PlayEffect(int index);

    int CurrentIndex = 0;

private:
    std::vector<Weak<ImageEffector>> imageEffectors;
};

struct TextEffectorData {
    DESCRIBED(TextEffectorData);

    int Id = 0;
    std::string text;  ///< A term, or else shown as it is.
    Color color = Colors::White;
    float fontSize = 36;
};

/// Switches a text between stored looks.
class TextEffector : public Component {
public:
    DESCRIBED(TextEffector);

    /// Shows the entry with that id, which must also be below the number of entries.
    void PlayEffect(int index);

private:
    Weak<Text> textLabel;
    std::vector<TextEffectorData> effectorDatas;
};

}  // namespace ui
