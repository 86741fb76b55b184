/*
 * Turns events from the QSystem bus into one dot that is on or off. A Check for its own place
 * decides by the value, where an empty one hides the dot, and a change of resources hides it
 * whatever the place.
 */
#include "meta/lobby/NotifierHolder.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"
#include "meta/lobby/NotifierManager.h"

namespace QProject {

void NotifierHolder::created() {
    QSystem::Events().AddEventHandler<&NotifierHolder::OnEventFire>(this);
    Hide();
}

void NotifierHolder::destroyed() {
    if (QSystem::instance()) QSystem::Events().RemoveEventHandler<&NotifierHolder::OnEventFire>(this);
}

void NotifierHolder::ActiveNoti(bool active) {
    if (!_notiGo) return;
    // IsShow keeps what was asked for, even when IsInvi holds the dot back.
    IsShow = active;
    _notiGo->setActive(active && !IsInvi);
}

void NotifierHolder::OnEventFire(const NotifierEvent& event) {
    if (!isEnabled()) return;
    // Cleared by checks for other places too, though these leave the dot as it is.
    _name = _value = "";
    if (event.Type == NotifierEvent::EType::UpdateGameResource) return Hide();
    if (event.Type != NotifierEvent::EType::Check || event.Place != _notifierPlace) return;
    if (event.value.empty()) return Hide();
    _name = event.Name;
    _value = event.value;
    Show();
    Watch();
}

void NotifierHolder::SetNameSkin(std::string_view gunName, int index) {
    // The gun key Gun12 with index -1 gives Gun12=0.
    _multiPlaceName = format("{0}={1}", NotifierManager::KeyOfGun(gunName), std::max(index, 0));
}

Routine NotifierHolder::DelayWatch() {
    co_await seconds(1);
    Watch();
}

DESCRIBE(NotifierHolder, Component) {
    FIELDS(IsInvi, _notiGo, _notifierPlace);
}

}  // namespace QProject
