/*
 * Each page writes its labels once, in started, by putting names or numbers into texts that are
 * looked up by id. Nothing is refreshed later, so a change of language or of a number shows only
 * on a page made afterwards.
 */
#include "meta/inventory/InfoPages.h"

#include "core/texts/Capitals.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/skins/MedalSystemHelper.h"

namespace QProject {

void MedalInfoHelpCtrl::started() {
    constexpr int kTextFeat = 8347, kTextTier = 5663, kTiers = 3;
    // One text serves three labels; only the name in its second place differs.
    const std::string feat = QUtil::GetString(kTextFeat);
    _lbFlame->setText(format(feat, "", Capitals(5194)));
    _lbM4A1->setText(format(feat, "", Capitals(1007)));
    _lbAk->setText(format(feat, "", Capitals(1005)));
    _lbTier->setText(format(QUtil::GetString(kTextTier), kTiers));
}

void MedalSystemComingSoonCtrl::started() {
    constexpr int kText = 10510;
    // The mission is asked from the helper, so this text follows the rule that is kept there.
    _lbDes->setText(format(QUtil::GetString(kText), MedalSystemHelper::MISSION_UNLOCK_MEDAL_SYSTEM()));
}

void TechSystemHelpCtrl::started() {
    const auto text = [](int id) { return QUtil::GetString(id); };
    // The emphasis belongs to the place in the pattern: here the second text is bold and coloured,
    // below the second and fifth are bold.
    _lbText1->setText(format("<size=30>❶</size>\n{0}<b><color=#FFEA80> {1}</color></b>\n{2}", text(10467),
                             text(10468), text(10469)));
    _lbText2->setText(format("<size=30>❷</size>\n{0}<b> {1}</b>\n{2}\n{3}<b> {4}</b>.", text(10470),
                             text(10471), text(10472), text(10473), text(10474)));
}

DESCRIBE(MedalInfoHelpCtrl, Component) {
    FIELDS(_lbFlame, _lbM4A1, _lbAk, _lbTier);
}
DESCRIBE(MedalSystemComingSoonCtrl, Component) {
    FIELDS(_lbDes);
}
DESCRIBE(TechSystemHelpCtrl, Component) {
    FIELDS(_lbText1, _lbText2);
}

}  // namespace QProject
