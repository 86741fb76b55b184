/*
 * Builds the texts that explain the challenge mode and places the bubbles that show them. Both
 * bubbles write the same intro unless the template brings its own text; one is placed once per
 * Show, the other is moved after its target again and again by late. The panel merely closes and
 * reports that to its owner.
 */
#include "flow/challenge/ChallengeHints.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

namespace {

std::string ChallengeIntroText() {
    constexpr int kTextIntro = 5851, kTextThisGun = 5853, kTextMode = 5730;
    return format(QUtil::GetString(kTextIntro), ChallengeColored(kTextThisGun), ChallengeColored(kTextMode));
}

}  // namespace

std::string ChallengeColored(int text) {
    return format("<color=#dcb43a>{0}</color>", QUtil::GetString(text));
}

void ChallengeHintPanel::Close() {
    object().setActive(false);
    // Called after the panel is off, so the owner may open the next hint from here.
    if (OnClose) OnClose();
}

void ChallengeIntroduce::Show(const Handle<SceneObject>& target) {
    Root->setPosition(target->position());
    if (descString.empty()) DescLabel->setText(ChallengeIntroText());
    object().setActive(true);
}

void ChallengeModeIntroInShopCtrl::Show(const Handle<SceneObject>& target) {
    constexpr float kUpTo = 40, kSeconds = 0.5f;
    object().setActive(true);
    _target = target;
    // Places the bubble at once, so that it does not first appear at its old position.
    late();
    if (descString.empty()) _lbTutor->setText(ChallengeIntroText());
    // The arrow's tween loops without end, so a further Show must not start a second one on the
    // same arrow.
    if (_tween.isActive()) return;
    const Handle<Box> arrow = _arrow->box();
    _tween =
        tweenAnchored(arrow, {arrow->anchoredPosition().x, kUpTo}, kSeconds).loops(-1, Loop::BackAndForth);
}

void ChallengeModeIntroInShopCtrl::late() {
    // Before the first Show there is no target to follow.
    if (_target) _tutorialNode->setPosition(_target->position());
}

DESCRIBE(ChallengeHintPanel, Component) {
    OPERATIONS(Close);
}
DESCRIBE(ChallengeIntroduce, Component) {
    FIELDS(Root, DescLabel, descString);
    OPERATIONS(Hide);
}
DESCRIBE(ChallengeModeIntroInShopCtrl, Component) {
    FIELDS(_lbTutor, _tutorialNode, _arrow, descString);
    OPERATIONS(Hide);
}

}  // namespace QProject
