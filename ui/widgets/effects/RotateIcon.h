#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// An icon that turns while something goes on.
class RotateIcon : public Component {
public:
    int rotateDir = 0;  ///< way and speed; 0: it stands still and is white
    Color activeColor = Color::white();

    void Rotate(int dir);  ///< by as much as belongs to one frame

    void created() override;
    void frame() override { Rotate(rotateDir); }

private:
    Handle<Image> image;
};

}  // namespace QProject
