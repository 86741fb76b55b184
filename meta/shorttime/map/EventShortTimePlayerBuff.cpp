/*
 * Shows or hides one badge for a boost, by the type set in the template. enabled brings everything
 * to a known state and then shows the badge if its boost runs. After that only the HiddenObject
 * type is checked each frame; a TokenBoost badge changes when the component is enabled again.
 */
#include "meta/shorttime/map/EventShortTimePlayerBuff.h"

#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "core/definitions/ESTForm.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeBattleController.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

DESCRIBE_ENUM(EventShortTimePlayerBuffType, HiddenObject, TokenBoost);

bool EventShortTimePlayerBuff::IsRunning() const {
    // Checked first, so the battle controller is asked only within an event with tokens.
    if (!EventShortTimeController::IsInSpecialSpace() ||
        EventShortTimeController::Instance()->EventForm() != ESTForm::Tokens)
        return false;
    return _type == EventShortTimePlayerBuffType::TokenBoost
               ? User().EST_activeTokenBoost
               : EventShortTimeBattleController::Instance().IsHiddenObjectDestroyed();
}

void EventShortTimePlayerBuff::enabled() {
    // Show acts only on a change and compares with the badge alone, so the badges and
    // _controlSizeGO must start out off together, or they could disagree.
    for (const Handle<SceneObject>& badge : _buffs) badge->setActive(false);
    _controlSizeGO->setActive(false);
    Show(IsRunning());
    const auto boosters = Tables().ConfigESTTokenBooster();
    const auto boost = boosters ? boosters->GetTokenBoostConfig() : nullptr;
    if (_type == EventShortTimePlayerBuffType::TokenBoost && boost)
        _buffValue->setText(format("+{0}%", boost->BoostValue));
}

void EventShortTimePlayerBuff::frame() {
    if (_type == EventShortTimePlayerBuffType::HiddenObject) Show(IsRunning());
}

void EventShortTimePlayerBuff::Show(bool isRunning) {
    // A type without a badge in the list shows nothing.
    if (int(_type) >= _buffs.size()) return;
    const Handle<SceneObject>& badge = _buffs[int(_type)];
    // Called each frame for one type, so the new layout is done only when the badge really
    // changes.
    if (badge->isActiveSelf() == isRunning) return;
    badge->setActive(isRunning);
    _controlSizeGO->setActive(isRunning);
    if (const Handle<SceneObject> parent = _root->parent(); parent && parent->box())
        parent->box()->layOutNow();
}

DESCRIBE(EventShortTimePlayerBuff, Component) {
    FIELDS(_buffs, _type, _buffValue, _controlSizeGO, _root);
}

}  // namespace QProject
