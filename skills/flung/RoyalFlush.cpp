/*
 * Drops a row of cards on the ground under the zombie that was hit and damages those around. Init
 * starts two routines that run side by side: Rain hurts everyone near at a fixed interval, and
 * DropCards lets the cards fall in turn and calls Land for each. They share finalCardDropped, by
 * which the ace's landing ends the rain. Both deal their damage through Hit, and Rain alone
 * schedules the despawn.
 */
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Giant playing cards fall one after another, the ace hardest, while damage rains on the zombies around.
class RoyalFlush : public SkillObject {
public:
    // Authored.
    List<Handle<SceneObject>> cards;       ///< in the order of their fall; the last one is the ace
    // Land uses a card's index here too, so this list must be at least as long as cards.
    List<Handle<SceneObject>> explosions;  ///< one for each
    // Must be authored above 0, or a card never reaches the ground and DropCards never ends.
    float fallingSpeed = 0;

    void Init(const Handle<GunController>& gun, double dmg);

private:
    Routine Rain(double dmg, float interval);
    Routine DropCards(double cardDamage, double aceDamage);
    void Land(int index, bool isAce, double dmg);
    void Hit(const RovivuList& zombies, double dmg, float ragdollForce);

    bool finalCardDropped = false;
};

void RoyalFlush::Init(const Handle<GunController>& gun, double dmg) {
    Begin(gun->playerController, dmg);
    // Reset on each cast, as a reused object still holds true from its last ace, which would stop
    // Rain at its first tick.
    finalCardDropped = false;
    object().setRotation(
        Quaternion::lookRotation((player->object().position() - object().position()).withY(0)));
    start(Rain(damage * skin.RoyalFlushDamageRate, skin.RoyalFlushDamageInterval));
    start(DropCards(damage * skin.RoyalFlushJQKDamageRate, damage * skin.RoyalFlushACEDamageRate));
}

Routine RoyalFlush::Rain(double dmg, float interval) {
    constexpr int kTicks = 7;
    constexpr float kRange = 4, kHeight = 8, kStays = 1.5f;
    for (int i = 0; i < kTicks; ++i) {
        co_await seconds(interval);
        // Checked after the wait, so no tick follows the ace. The first damage comes one interval
        // after the start.
        if (finalCardDropped) break;
        Hit(RovivusWithin(object().position(), kRange, kHeight), dmg, 0);
    }
    // The object lives seven intervals plus 1.5 seconds at most, so the falls of all cards have to
    // fit in. With an interval of 0.5 that is 3.5 + 1.5 = 5 seconds.
    After(kStays, [this] { Despawn(); });
}

Routine RoyalFlush::DropCards(double cardDamage, double aceDamage) {
    constexpr float kHeight = 9, kBeforeCard = 0.25f, kBeforeAce = 0.4f;
    // All cards go up before the first one falls, since a reused object has them lying at 0.
    for (const Handle<SceneObject>& card : cards)
        card->setLocalPosition(card->localPosition().withY(kHeight));
    for (const Handle<SceneObject>& explosion : explosions) explosion->setActive(false);
    for (int i = 0; i < cards.size(); ++i) {
        const bool isAce = i == cards.size() - 1;
        co_await seconds(isAce ? kBeforeAce : kBeforeCard);
        for (float y = kHeight; y > 0;) {
            co_await nextFrame();
            // Clamped, so that a long frame can't sink a card below 0. At a speed of 30 and frames
            // of 0.02 s it falls 0.6 a frame and lands after about 15.
            y = std::max(y - fallingSpeed * TimeScaleManager::ScaleDeltaTime(), 0.0f);
            cards[i]->setLocalPosition(cards[i]->localPosition().withY(y));
        }
        Land(i, isAce, isAce ? aceDamage : cardDamage);
    }
    finalCardDropped = true;
}

void RoyalFlush::Land(int index, bool isAce, double dmg) {
    constexpr float kCardReach = 3.5f, kAceReach = 5.5f, kCardSinks = 0.1f, kAceSinks = 0.6f, kForce = 5000;
    const Vector3 place = cards[index]->position();
    Hit(RovivusWithin(place, isAce ? kAceReach : kCardReach), dmg, kForce);
    // Only the ace shakes the camera, and only that of the main player.
    if (isAce && player->IsMain() && player->cameraAnim)
        player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
    explosions[index]->setPosition(place + Vector3::down() * (isAce ? kAceSinks : kCardSinks));
    explosions[index]->setActive(true);
}

void RoyalFlush::Hit(const RovivuList& zombies, double dmg, float ragdollForce) {
    // The zombies are driven away from the middle of the skill, even when a single card hit them.
    for (const Handle<RovivuBase>& zombie : zombies)
        DealSkillHit(*zombie, HitAwayFrom(object().position(), *zombie, player, dmg, DamageType::RoyalFlush,
                                          ragdollForce));
}

void InitRoyalFlushSkill(const SkinTrigger& hit) {
    constexpr float kAbove = 0.25f;
    // Searched from just above the target. If there is no ground within reach, as under a zombie
    // high up, the skill isn't cast and its name isn't shown.
    const auto ground = hit.target ? CastGround(hit.target->object().position(), kAbove) : std::nullopt;
    if (!ground) return;
    if (const auto copy = hit.Spawn("Skill_RoyalFlush", "EF_RoyalFlush", *ground))
        copy->component<RoyalFlush>()->Init(&hit.gun(), hit.damage);
    SkinShots::ShowName(DamageType::RoyalFlush);
}

const SkinSkill kRoyalFlushSkill(DamageType::RoyalFlush,
                                 SkinSkill::Timed(&SkinSkills::RoyalFlushRate,
                                                  &SkinSkills::RoyalFlushDelayMin),
                                 InitRoyalFlushSkill);

DESCRIBE(RoyalFlush, SkillObject) {
    FIELDS(cards, explosions, fallingSpeed);
}

}  // namespace QProject
