/*
 * Picks the portals that take part in a battle and passes wave starts, battle end and questions
 * about hidden zombies on to them. Init() has to run first, since it fills activePortal, over
 * which the other methods loop.
 */
#include "battle/scene/objects/TeleportBlocker.h"

#include <algorithm>

#include "battle/BattleEvent.h"
#include "battle/scene/portals/Portal.h"
#include "core/EventManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

void TeleportBlocker::Init(const List<std::string>& fields) {
    const bool takesAll = fields.size() <= BEGIN_PORTAL_INDEX;
    if (takesAll && listPortal.empty()) return log::error("CONFIG PORTAL FOR THIS MAP");
    List<int> wanted;
    // The numbers are indexes into listPortal, counted from 0: fields "teleport", a name, "0" and
    // "2" switch on the first and third portal. A number beyond the list matches nothing, and if
    // no field can be read, no portal is used.
    for (int i = BEGIN_PORTAL_INDEX; i < fields.size(); ++i) {
        if (int number = 0; tryParse(fields[i], number)) {
            wanted.add(number);
        } else {
            log::error(format("\"{0}\" is no number of a portal", fields[i]));
        }
    }
    activePortal.clear();  // a battle can be played again
    for (int i = 0; i < listPortal.size(); ++i) {
        const bool isUsed = takesAll || wanted.contains(i);
        listPortal[i]->object().setActive(isUsed);
        if (!isUsed) continue;
        listPortal[i]->Init();
        activePortal.add(listPortal[i]);
    }
    // Removed first, so that a second Init() does not leave the handler registered twice.
    QSystem::Events().RemoveEventHandler<&TeleportBlocker::OnBattleEnd>(this);
    QSystem::Events().AddEventHandler<&TeleportBlocker::OnBattleEnd>(this);
}

void TeleportBlocker::destroyed() {
    // The handler is bound to this object and must not outlive it.
    QSystem::Events().RemoveEventHandler<&TeleportBlocker::OnBattleEnd>(this);
}

void TeleportBlocker::ActivePortal() {
    for (const Handle<Portal>& portal : activePortal) portal->ActivePortal();
}

bool TeleportBlocker::IsProtectedZb(const Handle<RovivuBase>& zombie) const {
    return std::ranges::any_of(activePortal, [&](const auto& portal) { return portal->IsProtected(zombie); });
}

void TeleportBlocker::OnBattleEnd(const OnBattleEndEvent& /*event*/) {
    for (const Handle<Portal>& portal : activePortal) portal->Reset();
}

DESCRIBE(TeleportBlocker, Component) {
    FIELDS(listPortal);
}

}  // namespace QProject
