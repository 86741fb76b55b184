/*
 * Lets one racer stand on a step, jump to the next one or fade and burst. UpdatePos sets it down
 * at once, while UpdateMoveToStreak starts a jump or a fall after a random moment and ignores a
 * racer who is already out. The component's own object travels between the steps and transPlayer
 * does the bobbing, so the two movements have separate tweens. ForceDied and FallOut mark the
 * racer as out, and only UpdatePos brings it back.
 */
#include "meta/passes/competition/screens/UltimateStreakPlayer.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "meta/passes/competition/screens/StreakBurst.h"
#include "meta/passes/competition/screens/UltimateStreakStepItem.h"
#include "meta/profile/PlayerInfoItem.h"

namespace QProject {

namespace {
constexpr Color kFrameOfPlayer = {1, 0.7f, 0.12f}, kFrameOfOthers = {0.36f, 0.41f, 0.47f};
}

void UltimateStreakPlayer::SetPlayer(int playerid, const std::string& avatar) {
    _playerid = playerid;
    goYou->setActive(IsPlayer());
    imgKhung->color = IsPlayer() ? kFrameOfPlayer : kFrameOfOthers;
    const std::string& picture = IsPlayer() ? QSystem::instance()->userData.AvatarLink() : avatar;
    // `_avatar` holds the picture last shown, so an unchanged one isn't asked for again.
    if (_avatar != picture) PlayerInfoItem::ShowAvatar(imgAvatar, _avatar = picture);
}

float UltimateStreakPlayer::SizeOn(const UltimateStreakStepItem& step) const {
    constexpr float kPlayersSize = 1.25f;
    return step.GetLocalScale() * (IsPlayer() ? kPlayersSize : 1);
}

void UltimateStreakPlayer::UpdatePos(UltimateStreakStepItem& step) {
    died = false;
    imgDied->object().setActive(false);
    object().setActive(true);
    object().setParent(step.object());
    object().setLocalPosition(step.RandomPosInRange());
    const float size = SizeOn(step);
    object().setLocalScale({size, size, size});
    Rest();
}

void UltimateStreakPlayer::ForceDied() {
    died = true;
    object().setActive(false);
}

/// The player may have chosen another picture.
void UltimateStreakPlayer::enabled() {
    // A racer that has had no SetPlayer yet also has id 0, like the player; its empty picture
    // tells it apart.
    if (IsPlayer() && !_avatar.empty()) SetPlayer(_playerid, _avatar);
    if (isRestless) Bob();
}

// --- Standing ---------------------------------------------------------------------------------------------

void UltimateStreakPlayer::Rest() {
    constexpr int kPercentOfRestless = 70;
    bobbing.stop();
    transPlayer->setLocalPosition({});
    isRestless = sharedRandom().below(100) < kPercentOfRestless;
    // An inactive object only remembers that it is restless, and enabled() starts the bobbing
    // later.
    if (isRestless && object().isActive()) Bob();
}

void UltimateStreakPlayer::Bob() {
    constexpr float kHeight = 15, kSeconds = 0.5f;
    bobbing.stop();
    transPlayer->setLocalPosition({});
    // The random delay keeps the racers from bobbing in time with each other.
    bobbing = tweenLocalPosition(transPlayer, {0, kHeight, 0}, kSeconds)
                  .loops(-1, Loop::BackAndForth)
                  .delay(sharedRandom().unit());
}

// --- One step ---------------------------------------------------------------------------------------------

void UltimateStreakPlayer::UpdateMoveToStreak(UltimateStreakStepItem& next, bool isAlive) {
    constexpr float kPlayersMoment = 1.6f, kEnd = 3;
    if (died) return;
    // One draw sets either delay. With 0.4, a racer who falls starts after 2.6 seconds and one who
    // jumps after 1.2; the player always jumps at 1.6, after the others.
    const float moment = sharedRandom().unit();
    if (!isAlive) return void(after(this, seconds(kEnd - moment), [this] { FallOut(); }));
    const float start = IsPlayer() ? kPlayersMoment : 1 + moment / 2;
    after(this, seconds(start), [this, next = Handle<UltimateStreakStepItem>(next)] { JumpTo(*next); });
}

void UltimateStreakPlayer::JumpTo(UltimateStreakStepItem& next) {
    constexpr float kSeconds = 1, kSecondsToGrow = 0.5f;
    // The world position is put back after the change of parent, so the jump starts where the
    // racer is seen standing.
    const Vector3 place = object().position();
    object().setParent(next.object());
    object().setPosition(place);
    const Vector3 target = next.RandomPosInRange();
    // Both heights are local to the next step, so this must follow the change of parent. From -100
    // to a target at 20 it gives 140.
    const float height = 2 * target.y - object().localPosition().y;
    bobbing.stop();
    isRestless = false;
    tweenLocalPosition(transPlayer, {}, kSecondsToGrow);
    tweenScale(object(), SizeOn(next), kSecondsToGrow);
    tweenLocalPosition(object(), target, kSeconds).jump(height).ease(Easing::InQuart).onComplete([this] {
        Rest();
        if (IsPlayer()) StreakBurst::PlayNextStreakEffect(object());
    });
}

void UltimateStreakPlayer::FallOut() {
    constexpr float kShadow = 0.41f, kSeconds = 0.5f;
    bobbing.stop();
    // Set before the fade, so the racer already counts as out while still visible, and the sorting
    // by place skips it.
    died = true;
    isRestless = false;
    imgDied->object().setActive(true);
    imgDied->color = {0, 0, 0, 0};
    tweenAlpha(imgDied, kShadow, kSeconds).onComplete([this] {
        // The burst hangs on the racer's parent, not on the racer, so it plays on when the racer
        // is hidden.
        StreakBurst::PlayDiedEffect(object(), imgKhung->color, imgAvatar->sprite());
        object().setActive(false);
    });
}

DESCRIBE(UltimateStreakPlayer, Component) {
    FIELDS(goYou, imgAvatar, imgKhung, imgDied, transPlayer);
}

}  // namespace QProject
