/*
 * Chooses and plays what zombies sound like when they are hit, die, appear, attack or move.
 * kModels lists the models with sounds of their own; CueOf looks one up and answers kUsual when
 * there is nothing special, and the event then fills in its default. The doctor and the female
 * zombie have extra cases in the methods, as their sounds depend on shape, equipment or chance.
 * Hits, appearances and steps come from the zombie's place, while attacks are played without one.
 */
#include "config/zombies/ConfigEquipment.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundState.h"
#include "core/util/QUtil.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

// An effect with its volume. The id doubles as a mark: 0 means usual and -1 means silent, so an
// effect numbered 0 cannot be listed in the table as a sound of its own.
struct Cue {
    EffectID id{};
    float volume = 1;
};
constexpr Cue kUsual{};  ///< what most zombies sound like
// Differs from kUsual, so IsUsual is false and no default takes its place.
constexpr Cue kSilent{EffectID(-1)};

constexpr bool IsUsual(const Cue& cue) {
    // Only the id is compared; the volume plays no part.
    return cue.id == kUsual.id;
}

struct ModelSounds {
    RovivuModel model;
    // The rows of kModels fill these by position, so a change of order here would swap sounds
    // without an error.
    Cue hit, death, appear, attack, move;
};

using Id = EffectID;
using Model = RovivuModel;

/// Kinds that don't sound like the others.
constexpr ModelSounds kModels[] = {
    {Model::Dog,
     {Id::s_zb_inj_03, 0.5f},
     {Id::dogDeath},
     {Id::dogAppear, 0.5f},
     {Id::dogAttack},
     {Id::dogRun}},
    {Model::Desmodus,
     {Id::Bat_Behit, 0.75f},
     {Id::Bat_Death, 0.75f},
     {Id::Bat_Appear},
     {Id::Bat_Attack},
     {Id::batFly}},
    {Model::Crocodile,
     {Id::CrocBehit},
     {Id::CrocDeath},
     {Id::CrocAppear},
     {Id::CrocAttack},
     {Id::CrocWalk, 0.75f}},
    {Model::Toad,
     kUsual,
     {Id::toadDeath, 0.75f},
     {Id::toadAppear, 0.5f},
     {Id::toadAttack},
     {Id::frogJump, 0.75f}},
    {Model::Scientist, kUsual, kUsual, {Id::scientistAppear, 0.5f}, kUsual, kUsual},
    {Model::NormalFemale, kUsual, {Id::s_zb_death_04, 0.75f}, kUsual, kUsual, kUsual},
    {Model::RipperNormal, kSilent, kUsual, kUsual, kUsual, kUsual},
    {Model::RipperElite, kSilent, kUsual, kUsual, kUsual, kUsual},
    {Model::RipperBoss, kSilent, kUsual, kUsual, kUsual, kUsual},
    {Model::RipperBoss2023, kSilent, kUsual, kUsual, kUsual, kUsual},
    {Model::Humvee_1, kUsual, kSilent, kUsual, kUsual, kUsual},
    {Model::Leech, {Id::leechBehit}, {Id::leechDead}, {Id::leechBehit}, {Id::leechAttack}, {Id::leechMove}},
    {Model::Spider, {Id::spiderBehit}, {Id::spiderDead}, {Id::spiderAppear}, kUsual, {Id::spiderwalk}},
    {Model::Brute,
     {Id::s_zb_inj_05},
     {Id::BruteDead},
     {Id::BruteAppear},
     {Id::BruteAttack},
     {Id::BruteAppear, 0.75f}},
    {Model::Bat, {Id::Bat_Behit, 0.75f}, {Id::Bat_Death, 0.75f}, {Id::Bat_Appear}, {Id::Bat_Attack}, kUsual},
    {Model::Piranhas, kUsual, {Id::fishDead, 0.75f}, kUsual, kUsual, kUsual},
    {Model::Deer, {Id::deerBehit}, {Id::dearDead}, kUsual, {Id::deerSpecialAttack}, kUsual},
    {Model::Worm, {Id::wormBehit}, {Id::wormDead}, kUsual, kUsual, kUsual},
    {Model::Jumper, {Id::JumperBehit}, {Id::JumperDeath}, {Id::JumperAppear}, kUsual, kUsual},
    {Model::JumperElite, {Id::JumperBehit}, {Id::JumperDeath}, {Id::JumperAppear}, kUsual, kUsual},
    {Model::Raven, {Id::ravenBehit}, {Id::ravenDeath}, {Id::ravenAppear}, kUsual, {Id::ravenFly}},
};

// `event` picks the column: Toad with &ModelSounds::death gives toadDeath at 0.75, and Toad with
// hit gives kUsual. A model without a row gets kUsual for every event. If a model had two rows,
// the first would count.
Cue CueOf(RovivuModel model, Cue ModelSounds::*event) {
    for (const ModelSounds& sounds : kModels) {
        if (sounds.model == model) return sounds.*event;
    }
    return kUsual;
}

Handle<SoundSource> PlayAt(const Handle<SceneObject>& rovivu, const Cue& cue, float addPitch,
                           bool loop = false) {
    return SoundManager::PlayAudio3D(QUtil::GetPathEffByID(cue.id), 0, cue.volume, addPitch, rovivu, loop,
                                     loop);
}

/// The doctor sounds like others until he has changed.
bool IsChangedDoctor(const Handle<RovivuBase>& rovivu) {
    // No zombie counts as not changed.
    return rovivu && rovivu->HasChangedShape();
}

// The default hit depends on where the zombie was struck. Parts that are not body, arm or leg end
// in the silent default.
Cue UsualHit(RovivuPart part) {
    constexpr float kVolume = 0.5f;
    SoundState& state = SoundState::Get();
    switch (part) {
        case RovivuPart::BodyUpper:
        case RovivuPart::BodyBelow: {
            constexpr EffectID kBody[] = {Id::s_zb_inj_01, Id::s_zb_inj_02, Id::s_zb_inj_04};
            // The number must match the length of kBody, as the result is used as an index from 0
            // to 2.
            return {kBody[state.ran.below(3)], kVolume};
        }
        case RovivuPart::LeftArmUpper:
        case RovivuPart::LeftArmBelow:
        case RovivuPart::RightArmUpper:
        case RovivuPart::RightArmBelow:
            return {Id::s_zb_inj_01, kVolume};
        case RovivuPart::LeftLegUpper:
        case RovivuPart::LeftLegBelow:
        case RovivuPart::RightLegUpper:
        case RovivuPart::RightLegBelow:
            return {state.OneOf(Id::s_zb_inj_05, 3), kVolume};
        default:
            return kSilent;  // a head shot has a sound of its own
    }
}

}  // namespace

void SoundManager::RovivuBeHit(const Handle<RovivuPartDetectOnHit>& part, RovivuModel model) {
    // The sound needs a place, which comes from the zombie that owns the part.
    if (!part || !part->rovivuBase) return;
    const float addPitch = SoundState::Get().RovivuPitch();
    Cue cue = CueOf(model, &ModelSounds::hit);
    // The struck part matters only for models without a hit sound of their own: a Scientist hit in
    // the left arm gives s_zb_inj_01 at 0.5, but a Dog gives s_zb_inj_03 wherever it is hit.
    if (IsUsual(cue)) cue = UsualHit(part->part);
    PlayAt(part->rovivuBase->object(), cue, addPitch);
}

void SoundManager::RovivuDead(bool isStand, RovivuPart /*part*/, bool isBrokenThor, RovivuModel model,
                              const Handle<SceneObject>& rovivu) {
    SoundState& state = SoundState::Get();
    const float addPitch = state.RovivuPitch();
    // This death comes before the model's own sound and is played without a place.
    if (isBrokenThor) {
        PlayAudio2D(EffectID::BrokenThorDead);
        return;
    }
    Cue cue = CueOf(model, &ModelSounds::death);
    // isStand matters only for models without a death sound of their own: standing ones get one of
    // several, others always the same, both at 0.75.
    if (IsUsual(cue)) cue = {isStand ? state.OneOf(Id::s_zb_death_01, 3) : Id::s_player_death_01, 0.75f};
    PlayAt(rovivu, cue, addPitch);
}

void SoundManager::RovivuAppear(RovivuModel model, const Handle<SceneObject>& rovivu) {
    SoundState& state = SoundState::Get();
    const float addPitch = state.RovivuPitch();
    Cue cue = CueOf(model, &ModelSounds::appear);
    if (IsUsual(cue)) cue = {Id::s_zb_init_01};
    // Replaces the default set just above, since this model's row says usual for appearing. Either
    // sound is equally likely, at full volume.
    if (model == Model::NormalFemale) {
        cue = {state.ran.below(2) == 0 ? Id::rovivuFemaleAppear : Id::rovivuFemaleAppear2};
    }
    PlayAt(rovivu, cue, addPitch);
}

// Goes from the special to the common: the model's own sound, then the doctor, then the weapon
// carried, then a usual attack. Each step returns, so one attack makes one sound. The weapon step
// calls Equipped on `rovivu`, so it must not be null for a model that gets that far.
void SoundManager::RovivuAttack(const Handle<RovivuBase>& rovivu, RovivuModel model) {
    /// What it hits with; the first that it carries counts.
    struct Weapon {
        EquipmentTypeNew type;
        Cue cue;
        // Lets the sound come after the start of the swing; only the traffic sign uses it, with
        // 0.2.
        float delay = 0;
    };
    constexpr Weapon kWeapons[] = {{EquipmentTypeNew::L_Knife, {Id::ChefSlash1}},
                                   {EquipmentTypeNew::R_Knife, {Id::ChefSlash2}},
                                   {EquipmentTypeNew::R_Suitcase, {Id::suitcaseHit, 0.5f}},
                                   {EquipmentTypeNew::R_Taser, {Id::LaserShoot, 0.5f}},
                                   {EquipmentTypeNew::R_TrafficSign, {Id::metalAttack, 0.5f}, 0.2f}};

    SoundState& state = SoundState::Get();
    const float addPitch = state.RovivuPitch();
    const Cue own = CueOf(model, &ModelSounds::attack);
    if (!IsUsual(own)) {
        // The Bat keeps a fixed pitch. Desmodus uses the same effect, but its pitch does vary.
        PlayAudio2D(own.id, 0, own.volume, model == Model::Bat ? 0 : addPitch);
        return;
    }
    // The doctor has no row in kModels, so he always gets here. A row with an attack sound would
    // return above and hide the choice by shape.
    if (model == Model::Doctor) {
        if (IsChangedDoctor(rovivu)) {
            PlayAudio2D(Id::DocLv3Attack, 0.1f, 1, addPitch);
        } else {
            PlayAudio2D(Id::s_zb_attack02, 0, 0.5f, addPitch);
        }
        return;
    }
    // The order of kWeapons decides: a zombie with a knife in each hand makes the sound of the
    // left one, ChefSlash1.
    for (const Weapon& weapon : kWeapons) {
        if (!rovivu->Equipped(weapon.type)) continue;
        PlayAudio2D(weapon.cue.id, weapon.delay, weapon.cue.volume, addPitch);
        return;
    }
    PlayAudio2D(state.OneOf(Id::s_zb_attack01, 7), 0, 0.5f, addPitch);
}

void SoundManager::RovivuExplosivePart(RovivuPart /*part*/) {
    PlayAudio2D(EffectID::s_partEx_splash01);
}

// Starts the loop and returns its source, which RovivuBeginMove keeps to pause and resume it. It
// may be null.
Handle<SoundSource> SoundManager::PlayRovivuMove(const Handle<RovivuBase>& rovivu, RovivuModel model,
                                                 float addPitch) {
    Cue cue = CueOf(model, &ModelSounds::move);
    // These two models are settled before the table's answer is looked at, so a move sound in a
    // row of theirs would have no effect.
    if (model == Model::Doctor) {
        cue = {IsChangedDoctor(rovivu) ? Id::DocWalk : Id::rovivuWalk4};
    } else if (model == Model::NormalFemale) {
        const bool skates = rovivu->Equipped(EquipmentTypeNew::SkatingShoes);
        cue = {skates ? Id::femaleSkate : Id::femaleWalk, 0.5f};
    } else if (IsUsual(cue)) {
        // Picked only when a loop is created; as long as RovivuBeginMove finds the kept source,
        // the zombie keeps this walk.
        cue = {SoundState::Get().OneOf(Id::rovivuWalk1, 5), 0.5f};
    }
    return PlayAt(rovivu->object(), cue, addPitch, true);
}

}  // namespace QProject
