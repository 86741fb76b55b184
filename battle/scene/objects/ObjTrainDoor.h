#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class TweenComponent;
}  // namespace engine

namespace QProject {

/// Slides back and forth before a train's door, until that is opened.
class ObjTrainDoor : public Component {
public:
    // Authored.
    Handle<TweenComponent> TweenDoor1, TweenDoor2;  ///< open the two halves
    float speed = 1;                                ///< metres in a second
    float distance = 1;                             ///< after which it turns back

    void Open();

    void frame() override;

private:
    float movedistance = 0;  ///< since it turned
};

}  // namespace QProject
