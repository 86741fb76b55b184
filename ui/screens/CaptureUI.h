#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace QProject {

/// The widgets of the panel that shows a picture of the battle. Others fill them.
class CaptureUI : public Component {
public:
    Handle<Label> title, caption;
    Handle<Image> screenshot_bg;
    Handle<Picture> screenshot;
    Handle<Texture> screenshot_HiQuality;
    Handle<SceneObject> loadingObj;
    bool isCaptureByTrigger = true;
};

/// Marks widgets that were taken over from an older screen.
class UGUIConverter : public Component {};

}  // namespace QProject
