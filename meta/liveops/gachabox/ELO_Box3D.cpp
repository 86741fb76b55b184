/*
 * Plays the opening of a box on the claim screen. SetItem puts everything back and chooses the
 * picture, OpenBox starts the timeline, and PlayAnimGun brings the reward out. One reward flies
 * out as a picture; several are left to the claim screen, which also supplies the start and end
 * places of the flight.
 */
#include "meta/liveops/gachabox/ELO_Box3D.h"

#include "battle/scene/props/TimelineInfo.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"
#include "meta/offers/PackGun.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr Vector3 kInTheBox = {0.3f, 0.4f, 1};  ///< scale of a reward that has just come out

}  // namespace

void ELO_Box3D::SetItem(const Shared<ConfigELOGachaBoxDetailRecord>& reward, const std::string& picName) {
    ResetAll();
    // ResetAll makes the image only if the claim screen exists, so there may be none.
    if (!item) return;
    const bool isOfCards =
        reward && (reward->RewardType == ItemType::CARD || reward->RewardType == ItemType::GACHABOX);
    // No reward means that several are shown, and the picture of an earlier opening is removed.
    if (!reward) {
        item->setSprite(nullptr);
    } else if (IsGunOrSkin(reward->RewardType)) {
        GUIManager::LoadSpriteGunOrSkin(item, picName);
    } else {
        item->setSprite(isOfCards ? CardSystemController::GetSpriteRGBA(picName)
                                  : GUIManager::GetSpriteRGBA(picName));
    }
}

void ELO_Box3D::ResetAll() {
    timelineInfo->Reset();
    const Handle<ELO_GachaBoxClaimRewardView> screen = ELO_GachaBoxClaimRewardView::Instance();
    if (!screen) return;
    screen->HideRewards();
    // Copied from the template once and then reused. As the first sibling it is drawn behind the
    // others.
    if (!item) {
        const Handle<SceneObject> made = world().copy(itemTemplate->object(), screen->posRewardEnd);
        made->setSiblingIndex(0);
        item = made->component<Image>();
    }
    // A flight still under way would go on moving and scaling the image after it is put back.
    tweensOf(item->object()).stop();
    tweensOf(item).stop();
    item->object().setActive(false);
    item->object().setPosition(screen->posRewardBegin->position());
    item->object().setLocalScale(kInTheBox);
}

void ELO_Box3D::OpenBox() {
    timelineInfo->Play();
}

void ELO_Box3D::OnTVStart() {
    SoundManager::PlayAudio2D(EffectID::TVStart);
}

void ELO_Box3D::OnOpenBox() {
    SoundManager::PlayAudio2D(EffectID::OpenBox);
}

void ELO_Box3D::PlayAnimGun() {
    constexpr float kUntilSeveral = 0.6f;
    SoundManager::PlayAudio2D(EffectID::RewardAppear);
    const Handle<ELO_GachaBoxClaimRewardView> screen = ELO_GachaBoxClaimRewardView::Instance();
    if (!screen) return;
    screen->DoAnimGlow();
    // A single reward takes its own path. Both reach DoAnimRewardAppear after 0.6 s: here by the
    // wait, in FlyOut as 0.2 + 0.4.
    if (const auto reward = ELOGachaBoxController::shown().CurReward) return FlyOut(*screen, *reward);
    callAfter(screen, kUntilSeveral, [screen] {
        screen->DoAnimRewardAppear();
        SoundManager::SetEnableSoundBG();
    });
}

void ELO_Box3D::FlyOut(ELO_GachaBoxClaimRewardView& screen, const ConfigELOGachaBoxDetailRecord& reward) {
    constexpr float kDelay = 0.2f, kFlight = 0.45f, kGrowth = 0.55f, kUntilShown = 0.4f, kHalf = 0.5f;
    // The callbacks run after this call has returned, so they hold handles and not the reference
    // parameters.
    const Handle<Image> picture = item;
    const Handle<ELO_GachaBoxClaimRewardView> view = screen;
    // After 0.2 s the picture appears half transparent. Fading and flight end at 0.65 s, growth at
    // 0.75 s; only then does the background sound return. OutBack grows a little past the row's
    // ImageScale and settles back to it.
    Sequence(view)
        .wait(kDelay)
        .call([picture] {
            picture->object().setActive(true);
            picture->setAlpha(kHalf);
        })
        .insert(kDelay, tweenAlpha(picture, 1, kFlight))
        .insert(kDelay, tweenScale(picture->object(), reward.ImageScale, kGrowth).ease(Easing::OutBack))
        .insert(kDelay, tweenPosition(picture->object(), screen.posRewardEnd->position(), kFlight))
        .callAt(kDelay + kUntilShown, [view] { view->DoAnimRewardAppear(); })
        .onComplete([] { SoundManager::SetEnableSoundBG(); });
}

DESCRIBE(ELO_Box3D, Component) {
    FIELDS(timelineInfo, itemTemplate);
    OPERATIONS(OnTVStart, OnOpenBox, PlayAnimGun);
}

}  // namespace QProject
