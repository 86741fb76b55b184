/*
 * Shows the battle speed button and moves to the next speed when it is clicked. On start the
 * manager checks the unlock first, then SetActive decides whether the button can be seen. The
 * speed itself stays in TimeScaleManager; label and background are redrawn from it on showing and
 * after a click.
 */
#include "battle/hud/BattleSpeedUI.h"

#include "battle/hud/Shown.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void BattleSpeedUI::started() {
    Init();
    SetActive(true);
}

void BattleSpeedUI::Init() {
    if (const auto speeds = TimeScaleManager::instance()) speeds->CheckIfUnlockSpeedMode();
}

void BattleSpeedUI::SetActive(bool isActive) {
    const Handle<TimeScaleManager> speeds = TimeScaleManager::instance();
    // The argument is only a wish: without a manager, or in a battle that doesn't support speeds,
    // the root is hidden. UpdateUI then isn't reached, which matters as it uses the manager
    // without a null check.
    const bool isShown = isActive && speeds && speeds->IsAvailableInBattle && speeds->IsSupportModeBattle();
    SetShown(_root, isShown);
    if (isShown) UpdateUI();
    // Sent on hiding too, and carries the outcome, so a refused SetActive(true) reports "False".
    QSystem::Events().HandleEvent(TimeScaleEvent(TimeScaleManager::EventAction::ActiveInBattle,
                                                 TimeScaleManager::TimeScaleType::HomeScene,
                                                 isShown ? "True" : "False"));
}

void BattleSpeedUI::UpdateUI() {
    const float speed = TimeScaleManager::instance()->GetBattleTimeScale();
    const Color fast{1, 0.7f, 0.12f};
    const Color color = speed > TimeScaleManager::DefaultTimeScale ? fast : Color::white();
    if (_xSpeedLbl) {
        _xSpeedLbl->setText(format("x{0}", speed));
        _xSpeedLbl->color = color;
    }
    if (_bg) _bg->color = color;
}

void BattleSpeedUI::Click() {
    if (!_root || !_root->isActive()) return;
    TimeScaleManager::instance()->NextBattleSpeedMode();
    UpdateUI();
}

void BattleSpeedUI::UpdatePosition(bool nearProgressBar) {
    object().box()->setAnchoredX(nearProgressBar ? -424.0f : -240.0f);
}

DESCRIBE(BattleSpeedUI, Component) {
    FIELDS(_root, _xSpeedLbl, _bg);
    OPERATIONS(Click);
}

}  // namespace QProject
