/*
 * Queues notices by title and runs the timer of the bar. ShowDailyQuest adds to the queue, while
 * frame drains it as long as the bar is hidden. MoveIn sets isShow and timeToHide; frame counts
 * the time down and calls MoveOut when it has run out.
 */
#include "meta/quests/QNofitication.h"

#include <utility>

#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<QNofitication> QNofitication::Instance() {
    if (const Handle<QNofitication> present = world().first<QNofitication>()) return present;
    return world().copy(load<SceneObject>("Prefab/UI/Quest/QuestNotice"))->component<QNofitication>();
}

void QNofitication::ShowDailyQuest(const std::string& title, std::string message) {
    dicMessage.set(format("E7701E|{0}", title), {NotifycationType::DailyQuest, std::move(message)});
}

void QNofitication::frame() {
    if (dicMessage.empty() && !isShow) return;
    if (timeToHide > 0) timeToHide -= TimeScaleManager::UnScaleDeltaTime();
    // While the bar is hidden with no time left, one entry goes per frame: three queued titles are
    // gone after three frames.
    if (!isShow && timeToHide <= 0) {
        dicMessage.remove(dicMessage.keys().first());
        return;
    }
    // Must come before the check below: a bar with two seconds left then moves out in this same
    // frame.
    if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_LOADING_SENCE) timeToHide = 0;
    if (isShow && timeToHide <= 0) MoveOut();
}

void QNofitication::MoveIn() {
    constexpr float kSeconds = 3;
    thisPanel->setEnabled(true);
    isShow = true;
    timeToHide = kSeconds;
    if (!boardCollider) boardCollider = group->component<TouchArea>();
    // The state is read at this moment only; a change while the bar is shown does not switch its
    // touch area.
    boardCollider->setEnabled(QSystem::instance()->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE);
    group->setLocalPosition(positionIn->localPosition());
    group->setActive(true);
}

void QNofitication::MoveOut() {
    thisPanel->setEnabled(false);
    isShow = false;
    group->setLocalPosition(positionOut->localPosition());
    group->setActive(false);
}

DESCRIBE(QNofitication, Component) {
    FIELDS(group, positionIn, positionOut, lbTitle, lbCaption, thisPanel);
    OPERATIONS(MoveIn, MoveOut);
}

}  // namespace QProject
