/*
 * Runs a column of tags taken from a fixed pool. OnPerkActivate binds a free tag to an activity,
 * gives it the next slot and slides it in; frame then brings tags to their slots and starts the
 * removal of those that ended. The index in dicActivePerk is the slot number, so a fading tag
 * holds its slot until RearrangePerk takes it out and deals the anchors anew.
 */
#include "battle/hud/panels/PerkIngameView.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/panels/PerkIngameElement.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardActivity.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

Handle<PerkIngameView> PerkIngameView::Instance() {
    return world().first<PerkIngameView>();
}

void PerkIngameView::OnPerkActivate(const Handle<CardActivity>& activity) {
    constexpr float kEachLeg = 0.5f;  // seconds
    using Tag = Handle<PerkIngameElement>;
    if (!PerkIngameElement::CanShow(activity->MyCardStat)) return;
    // A tag that already fades does not match, because Clear would soon drop the new activity; the
    // card then gets a fresh tag.
    const auto showsIt = [&](const Tag& tag) {
        return tag->IsIdle && tag->CardActivity->MyCardStat == activity->MyCardStat;
    };
    if (const Tag* same = dicActivePerk.find(showsIt)) {
        (*same)->CardActivity = activity;
        return;
    }
    const Tag* free = perkPool.find([](const Tag& tag) { return !tag->CardActivity; });
    if (!free || dicActivePerk.size() >= anchors.size()) return;
    PerkIngameElement& tag = **free;
    tag.SetPerkInfo(activity);
    // Read before the tag is added: with two tags shown the size is 2, and the new one gets
    // anchors[2].
    tag.CurAnchor = anchors[dicActivePerk.size()];
    dicActivePerk.add(*free);
    tag.object().setPosition(spawnPoint[0]->object().position());
    const Sequence way(&tag);
    way.append(tweenPosition(&tag.object(), spawnPoint[1]->object().position(), kEachLeg));
    tag.TweenMotion = way.append(tweenPosition(&tag.object(), tag.CurAnchor->position(), kEachLeg));
}

void PerkIngameView::frame() {
    constexpr float kHidden = 0.1f, kShown = 0.9f, kInPlace = 0.15f, kMoveSeconds = 0.4f;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (QSystem::instance()->IsGameEnd() ||
        (hud && hud->endMissionAnim && hud->endMissionAnim->isEndSlowMotion)) {
        // Asked again in each frame until alpha has passed the threshold. FadeTo ignores the call
        // while a fade runs, so a change of direction waits for that fade to end.
        if (canvasGroup->alpha > kHidden) FadeTo(0);
        return;
    }
    if (canvasGroup->alpha < kShown) FadeTo(1);
    for (const Handle<PerkIngameElement>& tag : dicActivePerk) {
        const Vector3 slot = tag->CurAnchor->position();
        // The entry slide is left to finish first. The tolerance keeps a tag that is as good as in
        // place from starting a new tween in every frame.
        if (!tag->TweenMotion.isPlaying() && distance(tag->object().position(), slot) > kInPlace)
            tag->TweenMotion = tweenPosition(&tag->object(), slot, kMoveSeconds);
        if (tag->HasEnded()) OnDeactivatePerk(tag);
    }
}

void PerkIngameView::FadeTo(float alpha) {
    constexpr float kSeconds = 0.25f;
    if (!fading.isActive()) fading = tweenAlpha(canvasGroup, alpha, kSeconds);
}

void PerkIngameView::OnDeactivatePerk(const Handle<PerkIngameElement>& tag) {
    // HasEnded can stay true during the fade, so frame may call this again and again; only the
    // first call may start a fade.
    if (!tag->IsIdle) return;
    tag->FadeOut().onComplete([this, tag] {
        // Clear empties CurAnchor, which frame reads for each listed tag, so the tag has to leave
        // the list in the same step.
        tag->Clear(spawnPoint[0]->object().position());
        RearrangePerk(tag);
    });
}

void PerkIngameView::RearrangePerk(const Handle<PerkIngameElement>& tag) {
    dicActivePerk.remove(tag);
    // If the tag in slot 1 of 0 to 2 leaves, the one from slot 2 gets anchors[1], and frame moves
    // it there.
    for (int i = 0; i < dicActivePerk.size(); ++i) dicActivePerk[i]->CurAnchor = anchors[i];
}

void PerkIngameView::SetSide(bool isLeft) {
    constexpr float kColumnHeight = 80, kOutside = 450, kEntryHeight = -336;
    const Anchor side = isLeft ? Anchor::Left : Anchor::Right;
    object().box()->setPivot({isLeft ? 0.0f : 1.0f, 0.5f});
    object().box()->setAnchor(side, {0, kColumnHeight});
    for (const Handle<PerkIngameElement>& tag : perkPool) {
        isLeft ? tag->SetPositionLeft() : tag->SetPositionRight();
        TransformExtensions::SetLocalPositionX(tag->object(), -tag->object().localPosition().x);
    }
    // The first point lies 450 beyond the chosen edge, at x -450 on the left and 450 on the right;
    // the second lies on the edge itself.
    spawnPoint[0]->setAnchor(side, {isLeft ? -kOutside : kOutside, -kOutside});
    spawnPoint[1]->setAnchor(side, {0, kEntryHeight});
}

DESCRIBE(PerkIngameView, Component) {
    FIELDS(canvasGroup, perkPool, anchors, spawnPoint);
}

}  // namespace QProject
