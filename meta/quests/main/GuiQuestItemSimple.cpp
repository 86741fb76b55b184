/*
 * Shows a main quest in short form: its text, its progress and a mark once it is finished. SetInfo
 * joins the table row with the player's data and needs both; ShownShare also serves GuiQuestItem.
 */
#include "meta/quests/main/GuiQuestItemSimple.h"

#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/QuestTexts.h"

namespace QProject {

float GuiQuestItemSimple::ShownShare(const MainQuestData& quest) {
    constexpr float kFinest = 1000;
    // Shares below a thousandth count as none: 0.0004 becomes 0, while 0.002 stays as it is.
    return int(quest.GetDivCounter() * kFinest) == 0 ? 0 : quest.GetDivCounter();
}

void GuiQuestItemSimple::SetInfo(int questId) {
    const Shared<QuestRecord> row = Tables().configQuest()->GetQuest(questId);
    const Shared<MainQuestData> quest = row ? QuestManager::GetQuestData(questId) : nullptr;
    // These three lines also run without a quest, and then hide everything left from an earlier
    // one.
    lbDes->object().setActive(bool(quest));
    goFinished->setActive(quest && quest->IsCompleted());
    Progress->object().setActive(quest && !quest->IsCompleted() && quest->questCounter > 0);
    if (!quest) return;
    Progress->setValue(ShownShare(*quest));
    lbDes->setText(toUpper(QuestTexts::Of(*row, *quest)));
    lbprogress->setText(QuestTexts::Progress(*quest));
}

DESCRIBE(GuiQuestItemSimple, Component) {
    FIELDS(lbDes, lbprogress, goFinished, Progress);
}

}  // namespace QProject
