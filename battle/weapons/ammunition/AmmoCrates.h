#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class SpecialBulletData;
struct RovivuDeadEvent;

/// Crates of special ammunition: every so many kills a zombie leaves one, which flies to the player and loads
/// the gun in hand. A notice tells how long that lasts.
class AmmoCrates : public Component {
public:
    // Authored.
    int missionsBefore = 0;                 ///< to be won
    int killsForOne = 25;                   ///< also from the start of the battle
    Handle<SceneObject> crate;              ///< its template
    List<Handle<SpecialBulletData>> kinds;  ///< looks of the ammunition, in the order of its kinds
    Handle<SceneObject> notice;
    Handle<Label> text;

    void enabled() override;
    void disabled() override;
    void frame() override;

    void Load(int kind);  ///< the gun in hand; from 0

private:
    void OnRovivuDead(const RovivuDeadEvent& event);
    Routine Deliver(Vector3 from);

    int kills = 0;
    std::string name;  ///< of what is loaded
    int shown = 0;     ///< seconds in the notice
};

}  // namespace QProject
