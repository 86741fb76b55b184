#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
class SpriteRenderer;
}  // namespace engine

// Small widgets that any screen can have, and that follow the short-time event.

namespace QProject {

/// The time that is left of the event; it is written anew once a second.
class EventShortTimeTimer : public Component {
public:
    Handle<Label> Text;  ///< set in the template

    void enabled() override;
    void frame() override;

private:
    std::int64_t shown = -1;  ///< seconds
};

/// Shows a picture out of the event's own bundle.
class EventShortTimeSpecialSprite : public Component {
public:
    // Set in the template.
    std::string spriteName;
    bool checkTheme = false;  ///< an event with a theme has a picture of its own, "<name>_<theme>"
    Handle<SpriteRenderer> spriteRenderer;
    Handle<Image> image;

    void enabled() override;
};

/// Base of what changes with the player's space.
class EventSpaceWidget : public Component {
public:
    void created() override;
    void destroyed() override;
    void enabled() override { Follow(); }

protected:
    virtual void Follow() = 0;
};

/// In the special space the image shows the event's picture of the same name.
class EventShortTimeImageOverride : public EventSpaceWidget {
public:
    enum class AtlasType : std::int32_t { RGB = 0, RGBA = 1 };
    AtlasType atlasType = AtlasType::RGBA;  ///< set in the template

    void created() override;

private:
    void Follow() override;

    Handle<Image> image;
    Handle<Sprite> cacheSprite;  ///< of the normal space
};

/// Shows an object in the special space only.
class EventShortTimeOnly : public EventSpaceWidget {
public:
    Handle<SceneObject> Dummy;  ///< that one; set in the template

private:
    void Follow() override;
};

/// Shows the way to a feature in the normal space only, once the player has that feature.
class EventShortTimeExcept : public EventSpaceWidget {
public:
    enum class MyType : std::int32_t { None = 0, SkinCollection = 1, EventLiveOps = 2 };

    // Set in the template.
    Handle<SceneObject> Dummy;
    MyType MyTypeVal = MyType::None;

private:
    void Follow() override;
};

}  // namespace QProject
