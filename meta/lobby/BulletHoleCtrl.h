#pragma once

#include "core/Game.h"
#include "core/assets/ObjectToPool.h"

namespace engine {
class Image;
}

namespace QProject {

/// A bullet hole that is shot into a screen, and fades.
class BulletHoleCtrl : public ObjectToPool {
public:
    // Set in the template.
    Handle<Image> hole1;
    float existTime = 2;  ///< seconds

    void Show(float delay);  ///< the shot is heard at once
};

}  // namespace QProject
