/*
 * Carries a player from a hit through damage, death and the return to life. BeHit first drops hits
 * that must not count, then TakeHit spreads the damage over armour, shield and health, and
 * SurvivesDeath gets a say once health is gone. What remains ends either in ShowHit or in
 * PlayerDead, which offers the main player a revive and goes on to ReviveHere or Die. These steps
 * share the current health, the shield and currentPlayerState, whose immortal values make BeHit
 * return early. Team-mates and holograms run through the same code, so much of it depends on
 * IsMain and isHologram.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/Rada.h"
#include "battle/player/ArmorController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/BeaconManager.h"
#include "battle/scene/objects/IRovivuObjectBlocker.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigRevive.h"
#include "config/cards/ConfigCard.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ImageEffect.h"
#include "engine/drawing/Material.h"
#include "engine/tween/Tween.h"
#include "flow/battle/Popup_ReviveView.h"
#include "flow/battle/RetryBoostController.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/EffectPoolManager.h"
#include "skills/HologramSkill.h"
#include "skills/SkillManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

constexpr double kLeastInFirstBattles = 0.4;  // of the health
constexpr double kLeastMaxShield = 100, kPlainShield = 10;
constexpr float kHitSoundInterval = 1;  // seconds
constexpr float kRespawnShield = 3;     // seconds
constexpr float kReviveBlast = 10;      // metres ahead
constexpr double kLeftByPhoenix = 0.5;

// Gives null when the table is missing, so callers need their own fallback.
Shared<ConfigReviveRecord> ReviveRow() {
    const Shared<ConfigRevive> table = ConfigManager::instance().ConfigRevive();
    return table ? table->GetConfig() : nullptr;
}

// The gun in hand is left out of the loop and refilled by ResetBullets. The others get a full clip
// in dicCurBullet under their item id, and a slot without a gun is passed over.
void FillClips(GunController& gun) {
    QSystem& system = *QSystem::instance();
    for (int slot = 0; slot < system.userData.EquipedItems().size(); ++slot) {
        const Shared<UpgradeWeaponRecord> other = system.items.GetCurEquipedGun(slot);
        if (other && other->idItem != gun.gunID) gun.dicCurBullet.set(other->idItem, other->clipSize());
    }
    gun.ResetBullets();
}

/// Nobody loses the first battles.
bool IsSparedBattle() {
    // The tutorial spares the player whatever the mission. Otherwise only Normal missions count,
    // and the limit is inclusive: with a value of 3, battle 3 is still spared and battle 4 is not.
    // Without a config row no battle is spared.
    if (QV2TutorialController::IsRunning()) return true;
    QSystem& system = *QSystem::instance();
    const Shared<ConfigReviveRecord> row = ReviveRow();
    return row && system.missiontype() == MissionType::Normal &&
           system.state.curBattleIDSelect <= row->numOfFirstInvincibleMission;
}

}  // namespace

// --- A hit ------------------------------------------------------------------------------------------------

void PlayerController::BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
                             bool isIgnoreArmor) {
    QSystem& system = *QSystem::instance();
    const GameState now = system.gameCurState();
    // In the test that follows, the blockers come last, so they are asked only about a hit that
    // would otherwise count.
    const bool isBattle = now == GameState::GAME_STATE_ACTION_PHRASE || now == GameState::GAME_STATE_IGM;
    // One who has no health left waits for a revive; a second hit would ask again.
    if (!isBattle || isDead() || system.IsGameEnd() || system.state.isWin || CheckDefenceSkills(attacker))
        return;
    const Handle<Gameplay> battle = Gameplay::instance();
    // Noted before the immortal checks, so a hit that does no harm still counts as fighting.
    if (battle) battle->NoteFight();
    // Hits in the BeginImmortal state are swallowed without using up the hit limit. Only those in
    // the Immortal state are counted.
    if (currentPlayerState == ePlayerState::BeginImmortal) return;
    if (currentPlayerState == ePlayerState::Immortal) return CountImmortalHit();
    // Stands before the statistics, so a hit that a card stops is not tallied as one taken.
    if (IsMain() && IsSavedByCard(attacker)) return;

    if (battle) {
        battle->AddAttackingPlayerRovivu(playerId, attacker);
        battle->isAttacked |= !isHologram;
        battle->CountPlayerBehit += isHologram ? 0 : 1;  // what a decoy takes is no loss of the player's
    }
    // With a maximum of 100 the floor is 40. A hit of 30 at 50 health would leave 20, so health is
    // set to 40 and the damage to 0. The hit then runs on, so its feedback still appears.
    const double least = _maxHP * kLeastInFirstBattles;
    if (IsSparedBattle() && _curHP - dame < least) {
        SetCurHP(least);
        dame = 0;
    }
    TakeHit(dame, attacker, isIgnoreArmor);
    // SurvivesDeath may spend a card or a flag, so it is asked only when health has run out, and
    // once for each hit.
    const bool isKilled = _curHP <= 0 && !SurvivesDeath();
    if (!IsMain()) {
        PlayHitEffect();
        if (isKilled) PlayerDead();
        return;
    }
    if (battle) battle->HealthLostInBattle += dame;
    // Comes after SurvivesDeath, so the gun sees the health rate that the player is left with.
    if (SpecialMission() == SpecialMissionType::THE_CURSED_BOND && gun) {
        gun->ApplyTheCursedBondEffect(CurrentHpRate());
    }
    if (OnMainBeHit) OnMainBeHit();
    // A killing hit has already been reported through OnMainBeHit, but gets neither the sound nor
    // the feedback on screen.
    if (isKilled) return PlayerDead();
    // Scaled time is compared, so in slow motion the pause between two hit sounds lasts longer for
    // the listener.
    const float time = TimeScaleManager::ScaledTime();
    if (time > lastTimePlaySoundBehit + kHitSoundInterval) {
        lastTimePlaySoundBehit = time;
        SoundManager::PlayerBehit();
    }
    ShowHit(myModel, attacker);
}

// A blocker judges by where the attacker stands, so a hit without an attacker can't be blocked.
// The first blocker that is hit settles it.
bool PlayerController::CheckDefenceSkills(const Handle<RovivuBase>& attacker) {
    if (!attacker) return false;
    for (const Handle<IRovivuObjectBlocker>& blocker : blockDamSkills) {
        if (blocker && blocker->IsHit(attacker->object().position())) return true;
    }
    return false;
}

// With a count of 2, the first hit leaves 1 and the second ends the immortality, though that
// second hit is itself still absorbed. When no count is in use, hits are absorbed without limit.
void PlayerController::CountImmortalHit() {
    if (!isUsingImmortalHitCount || --immortalHitCount > 0) return;
    immortalHitCount = 0;
    isUsingImmortalHitCount = false;
    currentPlayerState = ePlayerState::Nomal;
}

/// The cards are the player's own: neither a decoy nor a team-mate has any.
bool PlayerController::IsSavedByCard(const Handle<RovivuBase>& attacker) {
    if (Dodges(attacker)) {
        const Handle<CardActivity> heal = CardSystemController::ActiveCard(CardStat::HealHP, this);
        if (heal) PlusHeath(heal->Output0);
        return true;
    }
    // A Revival card that is already activated stops the hit as well. ReflectRovivu, further down,
    // does not: it is triggered and the hit still lands.
    if (CardSystemController::GetCardActivated(CardStat::Revival)) return true;
    const RovivuModel kind = attacker ? attacker->ROVIVU_TYPE() : RovivuModel::None;
    if (kind != RovivuModel::Toad && kind != RovivuModel::Boomer) {
        CardSystemController::ActiveCard(CardStat::ReflectRovivu, this, attacker);
    }
    return false;
}

bool PlayerController::Dodges(const Handle<RovivuBase>& attacker) {
    // The awakened card is kept between hits and asked for again only once its time has run out.
    if (!_dodgeCard || _dodgeCard->CurTimeLive <= 0) {
        _dodgeCard = CardSystemController::ActiveCardAwaken(CardStat::Dodged, this, attacker);
    }
    // Output0 works as a chance in percent: 25 dodges when the roll between 0 and 100 is at most
    // 25, about one hit in four. A failed roll still leaves the ordinary Dodged card a chance
    // below.
    if (_dodgeCard && _dodgeCard->Output0 >= gameRandom().range(0.0f, 100.0f)) {
        CardSystemController::ActiveCardImmediate(CardStat::Dodged, this);
        return true;
    }
    return bool(CardSystemController::ActiveCard(CardStat::Dodged, this, attacker));
}

/// First the armour takes its share, then the shield what it can.
void PlayerController::TakeHit(double dame, const Handle<RovivuBase>& attacker, bool isIgnoreArmor) {
    // A hit of 50 with 10 taken by the armour leaves 40. A shield of 30 takes 30 of that, and the
    // last 10 go to health, or 5 if toughness is 2. Toughness doesn't spare the shield.
    const double rest = isIgnoreArmor || !armor ? dame : dame - armor->ReduceDame(dame);
    const double byShield = std::min(rest, _curShield);
    const double toughness = IsOverNurtured() ? RetryBoostController::GetHPBoost() : 1;
    if (rest > byShield) SetCurHP(_curHP - (rest - byShield) / toughness);
    // Must precede the shield effect, which is handed the new value.
    SetCurShield(_curShield - byShield);
    PlayEffectShieldUp(attacker);
    // OldShield still holds the value from before this hit. When damage gets through, the shield
    // breaks only if there was one, so a player without a shield doesn't break it anew with each
    // blow.
    if (rest > byShield ? OldShield > 0 : _curShield <= 0) BreakShield();
    OldShield = _curShield;
}

// The card object is released for whichever player owned it. The small card on screen and the
// awakened cards concern the main player alone.
void PlayerController::BreakShield() {
    if (CardActivityShieldUp) CardActivityShieldUp->Despawn();
    CardActivityShieldUp = nullptr;
    if (!IsMain()) return;
    CardSystemIngame::HideSmallCard(CardStat::ShieldUp, true);
    CardSystemController::ActiveCardAwaken(CardStat::BodyShield, this);
    CardSystemController::ActiveCardAwaken(CardStat::ShieldUp, this);
}

/// Whether something brings back a player who has just lost all health.
bool PlayerController::SurvivesDeath() {
    // The first means that works ends the chain, so one death doesn't use up several. Reordering
    // the branches changes which one is spent first.
    if (IsMain() && CardSystemController::ActiveCard(CardStat::Revival, this)) {
        SetCurHP(HealedHP());
        CardSystemController::ActiveCardAwaken(CardStat::Revival, this);
    } else if (canRevive_RaidBoss) {
        // Cleared on use, so this rescue doesn't repeat until something sets the flag again.
        canRevive_RaidBoss = false;
        SetCurHP(_maxHP);
    } else if (IsMain() && skillMng && skillMng->OnPlayerDead()) {
        // Sets no health here, unlike the other branches.
        return true;
    } else if (IsMain() && is_rising_phoenix) {
        SetCurHP(_maxHP * kLeftByPhoenix);
        StopPhoenixSkill();
    } else {
        return false;
    }
    return true;
}

void PlayerController::PlayHitEffect() {
    const Handle<SceneObject> effect =
        EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::NPC_Behit));
    if (effect) effect->place(object().position() + Vector3{0, 1.1f, 0}, Quaternion::identity());
}

// --- Death ------------------------------------------------------------------------------------------------

void PlayerController::PlayerDead() {
    // Only the main player is asked, and not while a mission is processed automatically, when
    // nobody would answer.
    if (!IsMain() || (autoPlay && autoPlay->isAutoProcessMission)) return Die();
    // The answer comes later, when the player may no longer exist, so the callbacks hold a handle
    // and test it.
    const Handle<PlayerController> self = this;
    Popup_ReviveView::Ask({.revive =
                               [self] {
                                   if (self) self->ReviveHere();
                               },
                           .dead =
                               [self] {
                                   if (self) self->Die();
                               },
                           .numOfRevive = NumOfRevive});
}

void PlayerController::ReviveHere() {
    const Shared<ConfigReviveRecord> row = ReviveRow();
    // Without a config row, -1 makes Immortal use the default timeImmortal.
    const float time = row ? row->immortalInSecond : -1;
    SetCurHP(HealedHP());
    ++NumOfRevive;
    BeaconManager::Revive();
    Immortal(time);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->PlayImmortalEfx(time);
    // Those who killed the player still stand around.
    if (gun) FillClips(*gun);
    UseGrenades(object().position());
}

void PlayerController::Die() {
    // In a raid a death starts a countdown to the respawn. A hologram is left out, so putting it
    // away doesn't count as one.
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    if (isRaid && !isHologram) {
        respawnCountdownTime = RaidBossController::CountDeath(this);
        if (IsMain()) HideModelHandAndGun(0);
    }
    if (HasHologram && HologramSkill) HologramSkill->Reset();
    if (!isHologram) SoundManager::PlayerDead();  // a decoy dies each time that it is put away
    firingData.isFireBtnPressed = false;
    if (gun) gun->StopShotting();
    SetCurHP(0);
    currentPlayerState = ePlayerState::Dead;
    DeactiveEquipedDrone();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (isRaid) {
        // One death doesn't lose a raid: the battle ends only when IsAllDead says so. In other
        // missions the main player's death loses it at once.
        if (battle && QSystem::instance()->IsAllDead()) battle->Lose();
        if (!isHologram && gun && gun->IsBrokenThorActive()) gun->brokenThor->Hide();
    } else if (IsMain()) {  // the death of a team-mate or a hologram loses nothing
        DoDead();
    }
}

void PlayerController::DoDead() {
    if (const Handle<GuiManager> gui = GuiManager::Instance()) GuiManager::Hide(gui->mainUIController);
    CameraLose();
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Lose();
}

void PlayerController::CameraLose() {
    // Both locks stay on until Respawn releases them.
    LockMoveCam = LockRotation = true;
    if (cameraAnim) cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::PlayerLose);
    HideModelHandAndGun(0);
}

void PlayerController::CameraBossDead() {
    if (cameraAnim) cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::BossDead);
}

void PlayerController::HideModelHandAndGun(float delay) {
    if (!gun) return;
    // The object is fetched now and not after the delay, so a gun taken up in the meantime isn't
    // hidden in its place.
    const Handle<SceneObject> model = gun->object();
    callAfter(model, delay, [model] { model->setActive(false); });
}

// --- Another life -----------------------------------------------------------------------------------------

void PlayerController::Respawn(bool shield) {
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    // Must come before Immortal below, which sets its own state. In the other order the shield
    // would be wiped out at once.
    currentPlayerState = ePlayerState::Nomal;
    SetCurHP(_maxHP);
    LockMoveCam = LockRotation = false;
    if (gun) gun->Respawn();
    if (shield) Immortal(kRespawnShield);
    if (IsMain()) {
        if (isRaid && cameraAnim) cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::Center);
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ToggleDead(false, false, nullptr);
        Rada::ReActiveRada();
        if (SpecialMission() == SpecialMissionType::THE_CURSED_BOND && gun) gun->ResetBullets();
        if (IsOverNurtured()) StartOverNurtured();
    }
    if (isRaid && !isHologram) {
        FindNewPos();
        // Undoes the Hide in Die, but only if that weapon is the one in hand.
        if (gun && gun->brokenThor && gun->Is(GunType::BrokenThor)) gun->brokenThor->Show();
    }
    SetupWindWallSkill();
}

void PlayerController::Revive(bool isUseGrenades) {
    lastAct = LastAction::Revive;
    Immortal();
    RefreshHpAndMp();
    if (isUseGrenades) {
        Vector3 ahead = object().forward();
        // Flattened so that the blast stays at the player's height. With a level view it lands 10
        // metres ahead.
        ahead.y = 0;
        UseGrenades(object().position() + ahead * kReviveBlast);
    }
    if (IsRelatingToMain()) DailyQuestManager::Counter(DailyQuestType::RestoreLife, 1);
    // On the Map scene the radar is left alone.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) Rada::ReActiveRada();
}

/// A short spell, such as that of a thrown grenade, doesn't end a longer one.
void PlayerController::Immortal(float time, int hitCount) {
    // If 2 of 5 seconds have passed, 3 are left, and a new spell of 1 second keeps those 3. In
    // BeginImmortal the whole of timeImmortal2 still counts as left.
    const float left = currentPlayerState == ePlayerState::BeginImmortal ? timeImmortal2
                       : currentPlayerState == ePlayerState::Immortal    ? timeImmortal2 - currentTimeImmortal
                                                                         : 0;
    currentPlayerState = ePlayerState::BeginImmortal;
    timeImmortal2 = std::max(time == -1 ? timeImmortal : time, left);
    // A hit count of -1 sets no new limit and leaves the counting as it was.
    if (hitCount == -1) return;
    isUsingImmortalHitCount = true;
    immortalHitCount = hitCount;
}

void PlayerController::IncreaseFtueGame() {
    // Raised before it is stored, so the saved value and the field agree.
    PlayerPrefs::SetInt(PREF_FTUE_PREVENT_DEAD, ++_ftuePrevenDeadCount);
}

// --- Shield and health ------------------------------------------------------------------------------------

void PlayerController::ShowGrayScaleEffect(bool isShow) {
    if (!IsMain() || !mainCamera) return;
    // The old effect goes first, so showing it twice doesn't stack two on the camera.
    destroy(std::exchange(grayScaleEffect, nullptr));
    if (!isShow) return;
    const Handle<ImageEffect> effect = mainCamera->object().add<ImageEffect>();
    effect->material = load<Material>("Materials/GrayScale");
    grayScaleEffect = effect;
}

void PlayerController::ActiveCardShieldUpImmediate() {
    if (CardSystemController::ContainCard(CardStat::ShieldUp)) {
        if (CardActivityShieldUp) CardActivityShieldUp->Despawn();
        CardActivityShieldUp = CardSystemController::ActiveCardImmediate(CardStat::ShieldUp, this);
        if (CardActivityShieldUp) {
            MaxShield = CardActivityShieldUp->Output0;
            SetCurShield(MaxShield);
        }
    } else {
        SetCurShield(kPlainShield);
    }
    PlayEffectShieldUp();
    // A card that gives 60 sets the shield to 60 but MaxShield to 100. Only a card above 100
    // raises the maximum further.
    MaxShield = std::max(MaxShield, kLeastMaxShield);
    // Lets the next TakeHit know that a shield was standing.
    OldShield = _curShield;
}

void PlayerController::PlayEffectShieldUp(const Handle<RovivuBase>& attacker) {
    if (CardActivityShieldUp) CardActivityShieldUp->Behit(_curShield, attacker);
}

void PlayerController::PlusHeath(double value) {
    // Healing can't bring back a player at 0 health, and it stops at HealedHP: with a limit of
    // 100, 90 plus 20 gives 100. The effect on screen plays either way.
    if (_curHP > 0 && _curHP < HealedHP()) SetCurHP(std::min(_curHP + value, HealedHP()));
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->PlayHealthEffect();
}

void PlayerController::UsePainkiller() {
    if (gun) gun->UsePainkiller(true);
}

void PlayerController::BoostFireRateWhenHit(float firerate, float time) {
    if (!gun || !gun->techEffects.contains(TechEffectType::BOOST_FIRERATE_AFTER_KILL_ROVIVU)) return;
    // The running countdown is stopped before a new one starts, so two never compete. Setting
    // lastFirerate to 1 then lets the new routine apply its own factor.
    _fireRateBoost.stop();
    gun->lastFirerate = 1;
    _fireRateBoost = start(HandleTechEffectBeHit(firerate, time));
}

Routine PlayerController::HandleTechEffectBeHit(float firerate, float time) {
    const Shared<TechEffectData> tech = gun->techEffects.at(TechEffectType::BOOST_FIRERATE_AFTER_KILL_ROVIVU);
    tech->isActive = true;
    if (gun->lastFirerate == 1) {
        // A boost of 25 percent gives 1 / 1.25 = 0.8 as the factor, where 1 means no boost.
        lastFirerate = 1 / (firerate / 100 + 1);
        gun->UpdateFireRate(lastFirerate);
    }
    while (time > 0) {
        const bool isBusy =
            gun->handStatus == TwoHandStatus::Reloading || gun->handStatus == TwoHandStatus::Summon;
        // The boost doesn't run down while the gun is reloading or summoning, so that time isn't
        // lost to the player.
        if (!isBusy) time -= TimeScaleManager::ScaleDeltaTime();
        co_await nextFrame();
    }
    tech->isActive = false;
    // Resets the rate only if the gun still has the factor set here, so a rate changed by
    // something else in the meantime is kept.
    if (!QSystem::instance()->IsGameEnd() && gun->lastFirerate == lastFirerate) gun->UpdateFireRate(1);
}

}  // namespace QProject
