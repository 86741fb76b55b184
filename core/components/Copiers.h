#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

// Each shows in every frame what another widget shows.

class CopySprite : public Component {
public:
    Handle<Image> target;
    void frame() override;
};

class CopyText : public Component {
public:
    Handle<Label> target;
    void frame() override;
};

/// The colour alone.
class ImgCopy : public Component {
public:
    Handle<Image> targetImg;
    void frame() override;
};

}  // namespace QProject
