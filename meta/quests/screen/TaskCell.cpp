/*
 * Builds the rows of a daily quest list and fills the parts that different kinds of row share. A
 * derived row sets data or data_battlepass first, as the methods here read whichever is set, and
 * data wins.
 */
#include "meta/quests/screen/TaskCell.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "meta/quests/DailyQuestManager.h"

namespace QProject {

Handle<SceneObject> TaskCell::MakeRow(const Handle<SceneObject>& pattern, const Handle<SceneObject>& list,
                                      std::string_view name, int index) {
    const Handle<SceneObject> row = world().copy(pattern, list);
    row->setName(format("{0}{1}", name, index + 1));
    // Index 0 lies at the top and index 2 at y = -234.
    row->setLocalPlace(PlaceOfRow(index), {}, Vector3::one());
    row->setActive(false);
    return row;
}

void TaskCell::ShowRewards(Label& first, Label& second, const Handle<Sprite>& gold,
                           const Handle<Sprite>& cash) {
    // Gold 50 with no cash fills only the first slot; cash 200 with no gold moves into that slot;
    // with both, cash takes the second.
    const bool hasGold = data->rewardGold > 0, hasCash = data->rewardMoney > 0;
    groupReward->setActive(hasGold || hasCash);
    reward01Icon->setSprite(hasGold ? gold : cash);
    first.setText(QUtil::GetStringFormatNum(hasGold ? data->rewardGold : data->rewardMoney));
    reward02Icon->setSprite(cash);
    reward02Icon->object().setActive(hasGold && hasCash);
    second.setText(hasGold && hasCash ? QUtil::GetStringFormatNum(data->rewardMoney) : "");
}

void TaskCell::ShowPassReward(Label& first, Label& second) {
    // The row may have shown a quest without reward before, which hides the group.
    groupReward->setActive(true);
    first.setText(toText(data_battlepass->rewardAmount));
    reward02Icon->object().setActive(false);
    second.setText("");
}

float TaskCell::ShowButtons() {
    const int counter = data ? data->curCounter : data_battlepass->curCounter;
    const int objective = data ? data->counterObjective : data_battlepass->counterObjective;
    const bool isReached = counter >= objective;
    btnClaim->object().setActive(isReached);
    // Undoes the lock of a claimed row, so a caller marks the row as claimed after this call.
    btnClaim->interactable = true;
    btnGo->object().setActive(!isReached &&
                              DailyQuestManager::GetQuestAction(Kind()).action != DailyQuestAction::NONE);
    // A counter of 2 out of 5 gives 0.4. The division is reached only below the objective, so an
    // objective of 0 with a counter of 0 answers 1.
    return isReached ? 1 : float(counter) / float(objective);
}

void TaskCell::ClaimShown() {
    data ? DailyQuestManager::Claim(data) : DailyQuestManager::Claim(data_battlepass);
}

DESCRIBE(TaskCell, Component) {
    FIELDS(groupReward, reward01Icon, reward02Icon, btnClaim, btnGo);
}

}  // namespace QProject
