#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class Portal;
class RovivuBase;
struct OnBattleEndEvent;

/// The portals of a scene, which swallow zombies and set them free elsewhere.
class TeleportBlocker : public Component {
public:
    static constexpr int BEGIN_PORTAL_INDEX = 2;  ///< the first field that names a portal

    List<Handle<Portal>> listPortal;    ///< set in the template
    List<Handle<Portal>> activePortal;  ///< those of this battle

    /// "teleport", the template's name, and the numbers of the portals; without numbers all of them.
    void Init(const List<std::string>& fields);
    void ActivePortal();                                         ///< with each wave
    bool IsProtectedZb(const Handle<RovivuBase>& zombie) const;  ///< a portal holds it
    void OnBattleEnd(const OnBattleEndEvent& event);

    void destroyed() override;
};

}  // namespace QProject
