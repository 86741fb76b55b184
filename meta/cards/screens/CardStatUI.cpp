/*
 * Fills the table that compares a card's current values with those after the upgrade. CardStatUI
 * sets the headings and hands each line its index, and the line picks its own value by that index.
 * The base lines need only a card, while the awakening lines need both a current and a next step
 * and are otherwise hidden.
 */
#include "meta/cards/screens/CardStatUI.h"

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/screens/CardUI.h"

namespace QProject {

void CardUpgradeValue::UpdateData(const Shared<ConfigCardRecord>& card, int level, int index) {
    constexpr int kTextPower = 101856;
    Holder->setActive(bool(card));
    if (!card) return;
    // Each entry pairs a name and a unit with the getter for its value, so one piece of code
    // serves all lines. The index must be from 0 to 3.
    const struct {
        std::string name, unit;
        float (ConfigCardRecord::*at)(int) const;
    } values[] = {{std::to_string(kTextPower), "%", &ConfigCardRecord::GetPowerIncrease},
                  {card->DescriptionX, card->UnitX, &ConfigCardRecord::GetValueX},
                  {card->DescriptionY, card->UnitY, &ConfigCardRecord::GetValueY},
                  {card->DescriptionZ, card->UnitZ, &ConfigCardRecord::GetValueZ}};
    const auto& value = values[index];
    const float now = ((*card).*value.at)(level), next = ((*card).*value.at)(level + 1);
    int text = 0;
    // A name that is a number is the id of a text and is looked up; any other name is shown as it
    // stands.
    Desc->setText(tryParse(value.name, text) ? QUtil::GetString(text) : value.name);
    // At level 0 there is no current value, so only the value of level 1 appears, without an
    // arrow.
    ValueCur->setText(level >= 1 ? format("{0} {1}", now, value.unit) : "");
    Arrow->object().setActive(level >= 1);
    ValueNext->setText(format("{0} {1}", next, value.unit));
    // The power line stays in any case. The others are hidden when the next level gives nothing or
    // the description is empty.
    Holder->setActive(index == 0 || (next > 0 && !Desc->text().empty()));
}

void CardUpgradeValue::UpdateData(const ConfigCardAwakenRecord& current, const ConfigCardAwakenRecord& next,
                                  int index) {
    using Step = ConfigCardAwakenRecord;
    constexpr struct {
        int Step::*name;
        float Step::*amount;
        std::string Step::*unit;
    } kValues[] = {{&Step::Desc1, &Step::Value1, &Step::UnitValue1},
                   {&Step::Desc2, &Step::Value2, &Step::UnitValue2},
                   {&Step::Desc3, &Step::Value3, &Step::UnitValue3},
                   {&Step::Desc4, &Step::Value4, &Step::UnitValue4}};
    // Here too the index must be from 0 to 3, as there are four values in a step.
    const auto& value = kValues[index];
    Holder->setActive(next.*value.amount > 0 && current.*value.name > 0);
    // A hidden line keeps its old texts, which nobody sees.
    if (!Holder->isActiveSelf()) return;
    Desc->setText(QUtil::GetString(next.*value.name));
    ValueCur->setText(format("{0} {1}", current.*value.amount, current.*value.unit));
    Arrow->object().setActive(true);
    ValueNext->setText(format("{0} {1}", next.*value.amount, next.*value.unit));
}

void CardStatUI::UpdateData(const Shared<ConfigCardRecord>& card, int level) {
    constexpr int kTextBase = 10834, kTextAwakening = 10835;
    txtBaseName->setText(card ? QUtil::GetString(kTextBase) : "");
    txtBaseCurrentLv->setText(card && level >= 1 ? CardUI::LevelText(level) : "");
    // A card at level 0 shows no current level and Lv01 as its next.
    txtBaseNextLv->setText(card ? CardUI::LevelText(level + 1) : "");
    for (int i = 0; i < upgradeValues.size(); ++i) upgradeValues[i].UpdateData(card, level, i);

    const Shared<ConfigCardAwaken> steps = Tables().ConfigCardAwaken();
    const auto current = card ? steps->GetCurrentConfigByCardIDAndLevel(card->ID, level) : nullptr;
    // Looked up only from a reached step. With steps at levels 5 and 10, a card at level 7 shows
    // Lv07 and Lv10; below the first step or after the last, this part stays empty.
    const auto next = current ? steps->GetNextConfigByCardIDAndLevel(card->ID, level) : nullptr;
    txtAwakenName->setText(next ? QUtil::GetString(kTextAwakening) : "");
    txtAwakenCurrentLv->setText(next ? CardUI::LevelText(level) : "");
    txtAwakenNextLv->setText(next ? CardUI::LevelText(next->LvRequire) : "");
    // The steps are dereferenced only when next exists, which implies that current does too.
    for (int i = 0; i < awakenValues.size(); ++i)
        next ? awakenValues[i].UpdateData(*current, *next, i) : awakenValues[i].Holder->setActive(false);
}

DESCRIBE(CardUpgradeValue) {
    FIELDS(Holder, Desc, ValueCur, Arrow, ValueNext);
}
DESCRIBE(CardStatUI, Component) {
    FIELDS(txtBaseName, txtBaseCurrentLv, txtBaseNextLv, txtAwakenName, txtAwakenCurrentLv, txtAwakenNextLv,
           upgradeValues, awakenValues);
}

}  // namespace QProject
