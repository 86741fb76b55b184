#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// Shows what the running season of the season pass looks like. Without its bundle there is no picture.
class SeasonPassBanner : public Component {
public:
    Handle<Image> _imgBanner;
    void enabled() override;
};

/// The season's name, as a picture.
class SeasonPassName : public Component {
public:
    Handle<Image> _imgName;
    void enabled() override;
};

}  // namespace QProject
