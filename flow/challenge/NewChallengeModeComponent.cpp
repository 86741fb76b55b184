/*
 * Fills the hint texts and sets the glow for the older panel's switch, through overrides of what
 * the base class leaves open.
 */
#include "flow/challenge/NewChallengeModeComponent.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/challenge/ChallengeHints.h"

namespace QProject {

void NewChallengeModeComponent::Reset(const Shared<BattleConfig>& config) {
    // A null battle keeps the one from before instead of clearing it.
    if (config) _config = config;
}

void NewChallengeModeComponent::OnShown() {
    constexpr int kTextFirstRule = 5836, kTextSecondRule = 5837;
    BtnEff->setActive(equipAvailable);
    HintP2CheckedObj->setActive(false);
    // The mode's name goes into both rules first; the finished rules then go into the numbered
    // frame.
    const std::string mode = QUtil::GetString(kTextMode);
    HintDescLbl->setText(format("1.{0} \n\n2.{1}", format(QUtil::GetString(kTextFirstRule), mode),
                                format(QUtil::GetString(kTextSecondRule), mode)));
}

void NewChallengeModeComponent::CheckShowHint() {
    constexpr int kTextSecondPage = 5731;
    ChallengeSwitch::CheckShowHint();
    HintP2DescLbl->setText(format(QUtil::GetString(kTextSecondPage), ChallengeColored(kTextStrongerGun),
                                  ChallengeColored(kTextMode)));
}

void NewChallengeModeComponent::enabled() {
    // The flag starts as false, so enabling the object before the mode was found available shows
    // no hint.
    if (modeAvailable) CheckShowHint();
}

DESCRIBE(NewChallengeModeComponent, ChallengeSwitch) {
    FIELDS(BtnEff, HintP2CheckedObj, HintDescLbl, HintP2DescLbl);
    OPERATIONS(OnCloseHint);
}

}  // namespace QProject
