/*
 * Builds quest texts from templates in which {0} is the goal and {1} the name of an object. The
 * overloads of Of differ in where they take these from and meet in FillQuestText; Progress writes
 * the counter separately.
 */
#include "meta/quests/QuestTexts.h"

#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"

namespace QProject {

namespace {

/// The object's text is only looked up where it is named: most quests have none.
std::string FillQuestText(const std::string& text, int objective, int objectText) {
    // A template without {1} gets an empty second argument, which it does not print.
    const bool namesObject = text.find("{1}") != std::string::npos;
    return format(text, objective, namesObject ? QUtil::GetString(objectText) : std::string());
}

}  // namespace

std::string QuestTexts::Of(const DailyQuestData& quest) {
    return FillQuestText(Capitals(quest.descriptionId), quest.counterObjective, quest.objectId);
}

std::string QuestTexts::Of(const NewQuestData& quest) {
    return FillQuestText(QUtil::GetString(quest.descriptionId), quest.counterObjective, quest.objectId);
}

std::string QuestTexts::Of(const QuestRecord& row, const MainQuestData& quest) {
    // Wording and object come from the table row, the goal from the player's own data.
    return FillQuestText(QUtil::GetString(row.descId), quest.questCounterObjDefine, row.idObjectName);
}

std::string QuestTexts::Progress(const MainQuestData& quest) {
    return format("({0}/{1})", quest.questCounter, quest.questCounterObjDefine);
}

}  // namespace QProject
