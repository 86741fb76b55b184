#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// Marks a point of the world map as one of the event's special space.
class EventShortTimeTag : public Component {
public:
    Handle<Image> image;  ///< set in the template

    void SetAlphaColor(float alpha);
    void SetImageEnable(bool isShown);
};

}  // namespace QProject
