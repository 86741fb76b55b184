/*
 * Lists the zombies that one owner has stunned or slowed, so that each effect is undone by the one
 * that began it. `Stun` and `Slow` add to a list, `Unstun` and `Unslow` act only if the zombie was
 * still in it, and the release loops call those until the lists are empty. A death takes the
 * zombie out of both lists.
 */
#include "skills/frame/HeldRovivus.h"

#include "battle/weapons/ammunition/AmmoCorrosiveDebuff.h"
#include "battle/weapons/ammunition/AmmoElectricDebuff.h"
#include "battle/weapons/ammunition/AmmoIncendiaryDebuff.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"

namespace QProject {

namespace {

constexpr const char* kStunReason = "stun";

template <class Debuff>
bool MarksAny() {
    const Handle<Debuff> debuff = world().first<Debuff>();
    return debuff && debuff->HasRovivus();
}

}  // namespace

void HeldRovivus::Stun(const Handle<RovivuBase>& zombie) {
    // One that is already frozen for this reason stays off the list, so letting go here can't end
    // a stun that someone else began.
    if (!IsAlive(zombie) || (zombie->beingFrozen && zombie->freezeReason == kStunReason)) return;
    if (!zombie->IsBoss()) zombie->FreezeRovivu(kStunReason, nullptr);
    if (!_stunTargets.contains(zombie)) _stunTargets.add(zombie);
}

void HeldRovivus::Slow(const Handle<RovivuBase>& zombie, float multiplier, const Handle<Material>& skin) {
    constexpr float kEndless = -1;
    if (!IsAlive(zombie) || _slowRovivus.contains(zombie)) return;
    _slowRovivus.add(zombie);
    if (zombie->IsBoss()) return;
    zombie->ForceSlowRovivu(multiplier, kEndless);
    if (skin) zombie->materials.UpdateMaterial(skin, MainTexName, false);
}

void HeldRovivus::Unstun(const Handle<RovivuBase>& zombie) {
    if (_stunTargets.remove(zombie) && zombie && !zombie->IsBoss()) zombie->UnfreezeRovivu(kStunReason);
}

void HeldRovivus::Unslow(const Handle<RovivuBase>& zombie) {
    if (!_slowRovivus.remove(zombie) || !zombie || zombie->IsBoss()) return;
    zombie->ForceUnSlowRovivu();
    ResetMaterials(zombie);
}

// The handle is copied because `Unstun` takes a reference and removes the very entry it would
// refer to.
void HeldRovivus::ReleaseStunned() {
    while (!_stunTargets.empty()) Unstun(Handle(_stunTargets.first()));
}

void HeldRovivus::ReleaseSlowed() {
    while (!_slowRovivus.empty()) Unslow(Handle(_slowRovivus.first()));
}

void HeldRovivus::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    Unstun(zombie);
    // A dead zombie gets its skin back, but its speed is left alone.
    if (_slowRovivus.remove(zombie)) ResetMaterials(zombie);
}

void HeldRovivus::ResetMaterials(const Handle<RovivuBase>& zombie) {
    if (MarksAny<AmmoCorrosiveDebuff>() || MarksAny<AmmoIncendiaryDebuff>() || MarksAny<AmmoElectricDebuff>())
        return;
    if (zombie) zombie->materials.ResetMaterials();
}

}  // namespace QProject
