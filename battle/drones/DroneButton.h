#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace QProject {

class PlayerController;

/// The button of the HUD that deploys the player's drone. Its ring shows how long the drone still fights, or
/// how far it has rested. Only a player who brings a drone has it.
class DroneButton : public Component {
public:
    // Authored.
    Handle<Button> button;
    Handle<Image> ring;

    static void AddFor(const Handle<PlayerController>& owner);
    void Deploy();  ///< nothing unless the drone is ready

    void frame() override;

private:
    bool IsReady() const;
    float RingShare() const;

    Handle<PlayerController> player;
};

}  // namespace QProject
