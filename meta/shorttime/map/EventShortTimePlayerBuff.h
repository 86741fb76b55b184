#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

enum class EventShortTimePlayerBuffType : std::int32_t {
    HiddenObject = 0,  ///< found in the present battle
    TokenBoost = 1     ///< bought for the event
};

/// Shows that one of the two runs. Only an event with tokens has them.
class EventShortTimePlayerBuff : public Component {
public:
    // Set in the template.
    List<Handle<SceneObject>> _buffs;  ///< a badge for each type
    EventShortTimePlayerBuffType _type{};
    Handle<Label> _buffValue;
    Handle<SceneObject> _controlSizeGO;  ///< keeps the badge's room
    Handle<SceneObject> _root;           ///< its parent is laid out anew when the badge comes or goes

    void enabled() override;
    void frame() override;

private:
    bool IsRunning() const;
    void Show(bool isRunning);
};

}  // namespace QProject
