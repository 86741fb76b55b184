/*
 * Fills the sign of one mission from its battle record: numbered name, pay in cash and gold, and
 * the mark of a new mission.
 */
#include "flow/map/MissionSign.h"

#include "config/missions/ConfigBattle.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void MissionSign::Show(const BattleConfig& battle, bool isNew) {
    nameText->setText(format("{0}. {1}", battle.battleInfoID, QUtil::GetString(battle.id_NameIconMap)));
    cashText->setText(QUtil::GetStringFormatNum(battle.gamemoney));
    goldText->setText(QUtil::GetStringFormatNum(battle.paymoney));
    // Icon and number are separate objects, so both are switched: with paymoney 0 both vanish,
    // with 5 both show.
    goldPart->setActive(battle.paymoney > 0);
    goldText->object().setActive(battle.paymoney > 0);
    newMark->setActive(isNew);
}

DESCRIBE(MissionSign, Component) {
    FIELDS(nameText, cashText, goldText, goldPart, newMark);
}

}  // namespace QProject
