/*
 * Prepares a zombie for a new life, starts it in the battle and drives it from then on. BaseInit
 * resets the object and its values; UpdateInit and EndOwnInitStep then carry initRovivuState
 * through its steps, and StartAction places the zombie and switches its collider on. From there
 * frame answers hits, shows hit points and ends timed states, late updates distance and materials,
 * and step slows falls and ends overlong deaths. One object may live more than once, so a new
 * field that describes a single life has to be reset in BaseInit or StartAction.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/progression/ConfigRankUp.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/base/Harm.h"
#include "zombies/base/Measures.h"
#include "zombies/body/Materials.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/RovivuRagdoll.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

constexpr float kSlowestAnimation = 0.0001f;
constexpr float kFastestDog = 7, kFastestOther = 3;
constexpr float kStuckCheckDelay = 10;  // seconds
constexpr float kWindowSpread = 0.5f;   // metres to each side, for those who jump through a window
constexpr float kHeavyScale = 2.5f;     // from which a zombie shakes the ground as it appears
constexpr float kSlowMotionSpeed = 0.02f;
constexpr float kShadowHeight = 0.013f;  // just above the ground
constexpr float kLongestDeath = 3.5f;    // seconds, for an animation that never says that it has ended
constexpr float kSlowFall = 0.01f;       // of the normal gravity

/// Players who have much less power than the battle suggests, or much more, meet stronger zombies.
float BiasByPlayersPower() {
    QSystem& system = *QSystem::instance();
    const Shared<ConfigLimitWinRate> table = ConfigManager::instance().ConfigLimitWinRate();
    // Without a table or a chosen battle there is no bias, and the factor 1 leaves the health as
    // given.
    if (!table || !system.missions.GetCurBattleSelect()) return 1;
    const double rate = GunSystem::Instance()->GetFirePowerUI() / system.missions.GetCurrentPowerSuggest();
    // Tower, farm and raid count their battles anew, so the missions won say how far the player is.
    return table->GetBiasHPIncreaseByPowerRate(float(rate), system.userData.BattleCompletedVal().Max());
}

Shared<RovivuRecord> RowOf(const Shared<ConfigRovivu>& table, int zombieId) {
    return table ? table->GetRovivuRecord(zombieId) : Shared<RovivuRecord>();
}

}  // namespace

void RovivuBase::created() {
    ListDetectExplosion();
}

// --- A new life -------------------------------------------------------------------------------------------

void RovivuBase::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    BaseInit(zombieid, biasHealth, egg, wave);
}

void RovivuBase::BaseInit(int zombieid, double biasHealth, const Handle<RovivuEgg>& /*egg*/, int wave) {
    rovivuConfig = RowOf(QSystem::instance()->GetConfigRovivu(), zombieid);
    if (!rovivuConfig) {
        // Without hit points it could neither fight nor die, and would hold its wave for ever.
        log::error("There is no zombie " + std::to_string(zombieid), this);
        // Marked as despawned, so frame returns before it uses the missing row.
        livingState = RovivuLivingState::ROVIVU_DESPAWNED;
        isDespawned = true;
        return;
    }
    const Shared<RovivuRecord> plainRow = RowOf(ConfigManager::instance().configRovivu(), zombieid);
    // The level is read from the plain table, which may differ from the one that gave the row, and
    // is 1 when the id is unknown there.
    zbLevel = plainRow ? plainRow->level : 1;
    rovivuID = zombieid;
    // Waves are counted from 0 by the caller and from 1 here.
    rovivu_WaveInBattle = wave + 1;
    IsBoss();

    const Handle<SceneObject> stick = RovivuStick();
    bipTransform = stick ? stick->find("Bip001") : nullptr;
    if (bipTransform) bipTransform->setActive(true);
    object().setTag("Rovivu");
    // Limits already set are kept; zero or less means that none were given.
    if (minAnimSpeed <= 0) minAnimSpeed = kSlowestAnimation;
    if (maxAnimSpeed <= 0) maxAnimSpeed = ROVIVU_TYPE() == RovivuModel::Dog ? kFastestDog : kFastestOther;
    fastColliders = object().componentsBelow<FastCollider>(Include::Inactive);

    // Ends every routine of the last life and starts the animator anew.
    object().setActive(false);
    object().setActive(true);

    livingState = RovivuLivingState::ROVIVU_INITIALIZING;
    initRovivuState = InitState::INIT_NONE;
    // Taken from the shared counter, so two lives of the same object differ.
    uuid = common().curRovivuId++;
    isFallDownHole = willStartAction = isStartedAction = isDeadAlready = isDespawned = isDestroying = false;
    isDeadImmediate = false;
    numOfDeadPart = 0;
    // With one body only, each life has a look of its own.
    if (lstMesh.empty() && !customTextures.empty()) {
        randomMeshIndex = sharedRandom().below(customTextures.size());
    }
    OnDead = OnDespawn = nullptr;  // who set them meant the last life

    attackSpdModifier = 1;
    // Must be set before the lines below and SetupRovivuHP, which multiply by it. A player's bias
    // of 1.2 and a given health of 2 make 2.4, so a row with 50 armor gets 120.
    biashealth = BiasByPlayersPower() * biasHealth;
    attackSpeed = rovivuConfig->attackSpeed;
    damage = rovivuConfig->damage;
    armor = rovivuConfig->armor * biashealth;
    speedRegenArmor = rovivuConfig->speedRegenArmor * biashealth;
    rightAimBoss = rovivuConfig->rightAimBoss * biashealth;
    // Comes after the armor, since it replaces those values for a boss in one of the raid modes.
    SetupRovivuHP();

    // What hits and effects have left behind.
    LastShotPlayer = nullptr;
    curObs = nullptr;
    moveSpeed = 0;
    animSpeed = slowRateEffect = 1;
    timePushBack = 0;
    skillRagdollForce = 0;
    shouldUpdateFallPos = cacheFrozen = freezebyvulcan = beingSlow = beingRoot = isPushBack = false;
    beLocked = useStunFx = isNotLockSlowState = isHeadshot = false;
    deadbyexplosion = dead_force_ragdoll = skip_ragdoll = isDeadByIceExplosion = deadByToxic = _instantKill =
        false;
    IsCounterByTechLowHealthRovivu = IsCounterByTechDecreaseHPWhenAppear = false;
    isbehindwall = true;
    harm.Begin();

    if (const Handle<RovivuEquipment> worn = object().component<RovivuEquipment>()) {
        rovivuEquipment = worn;
        // Equipment is looked up anew for each life and gets the same bias as the body.
        worn->PutOnAuthored(biashealth);
    }
    if (!rovivuSbApEffControl) rovivuSbApEffControl = object().getOrAdd<RovivuSbApEffControl>();
    if (!shadow) InitShadow();
    if (!colliderZb) colliderZb = object().component<Collider>();
    if (colliderZb) {
        // Off until StartAction switches it on, so a zombie still being prepared is not met by it.
        colliderZb->setEnabled(false);
        colliderZb->setTrigger(true);
    }
    if (!rigZb) rigZb = object().component<Body>();
    if (rigZb) rigZb->setKinematic(true);

    const Handle<SkinnedRenderer> skin = object().componentBelow<SkinnedRenderer>();
    const Handle<Material> material = skin ? skin->sharedMaterial() : nullptr;
    if (material && material->has("_Shininess")) materials.defaultShininess = material->number("_Shininess");
    materials.isDissolve = false;
    materials.countDissolve = 0;
    materials.ResetMaterials();
    // Set last, so UpdateInit begins with a zombie that has its values and components.
    initRovivuState = InitState::INIT_STEP_BASE_1;
}

void RovivuBase::UpdateInit() {
    if (IsBossType()) QSystem::instance()->state.BigTargetHp = this;
    // One step per call. INIT_STEP_SUB_1 and the steps after it are ended by EndOwnInitStep, which
    // is why nothing here moves on from them.
    switch (initRovivuState) {
        case InitState::INIT_STEP_BASE_1:
            if (shadowRenderer) shadowRenderer->setEnabled(true);
            if (hasParasite()) {  // nothing but the parasite can be killed
                // SetupRovivuHP may have given these parts values that can run out; the total is
                // left alone here.
                for (LimbHP* limb : {&curLArmHP, &curRArmHP, &curLLegHP, &curRLegHP}) *limb = kUnlimited;
                curHeadHP = curBodyHP = kUnlimited;
                rovivuEquipment->HatEquip->SetupHPParasite(*this);
            }
            object().setLocalScale(rovivuConfig->scale);
            initRovivuState = InitState::INIT_STEP_BASE_2;
            break;
        case InitState::INIT_STEP_BASE_2:
            // Allows all ways of falling but one; DeadlyPush tests these flags and may replace
            // them.
            myRagdollState = RagdollState(int(RagdollState::All) & ~int(RagdollState::DeadNormally));
            RemoveRagdoll(true);
            initRovivuState = InitState::INIT_STEP_BASE_3;
            break;
        case InitState::INIT_STEP_BASE_3:
            // Listeners are told after the size is set and the ragdoll removed by the two steps
            // before.
            OnRovivuInit.raise();
            initRovivuState = InitState::INIT_STEP_BASE_4;
            break;
        case InitState::INIT_STEP_BASE_4:
            listHpShow.clear();
            // Reset together with the list: an index left at 12 would hide the first twelve bars
            // of this life.
            indexShowHPBar = 0;
            saveOldHPBulletHit = totalHP;
            immortal_Timer = IMMORTAL_TIME;
            initRovivuState = InitState::INIT_STEP_SUB_1;
            break;
        case InitState::INIT_STEP_SUB_2:
            _isBossDrop = _playedAnimDead = false;
            break;
        default:
            break;
    }
}

void RovivuBase::EndOwnInitStep(InitState step) {
    if (step == InitState::INIT_STEP_SUB_1) {
        misspart = RovivuPart::None;
        initRovivuState = InitState::INIT_STEP_SUB_2;
    } else if (step == InitState::INIT_STEP_SUB_2) {
        // An early StartAction has left willStartAction set; then this stage is passed over and
        // the next step leads to ROVIVU_INITIALIZED.
        if (!willStartAction) livingState = RovivuLivingState::ROVIVU_INIT_PENDING;
        initRovivuState = InitState::INIT_STEP_SUB_3;
    } else if (step == InitState::INIT_STEP_SUB_3) {
        livingState = RovivuLivingState::ROVIVU_INITIALIZED;
        initRovivuState = InitState::INIT_END;
    }
}

// Called before the steps are done, it keeps the place and the way of appearing, sets
// willStartAction and returns false. Collider, colors and boss bar are then not touched.
bool RovivuBase::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate) {
    rovivuID = zombieId;
    // Replaces the row by the plain one, but hit points, armor and damage stay as BaseInit worked
    // them out.
    if (const Shared<RovivuRecord> row = RowOf(ConfigManager::instance().configRovivu(), zombieId)) {
        rovivuConfig = row;
    }
    if (rovivuConfig) zbLevel = rovivuConfig->level;

    counterCheckStuck = kStuckCheckDelay;
    isStuckCheckDone = false;
    cacheCheckStuck = Gameplay::ROVIVU_HIDDEN_PLACE;  // the first check only remembers where it stands
    ResetFreezeState();
    isInRagdoll = isWaitingToLieDown = ForceDead = hasAttackPlayer = false;
    timeDead = 0;
    rovivuAppType = appType;
    index = spawnPoint;
    rovivuRotateY = rovivuRotate;
    rovivuStartPos = pos;
    timeappear = TimeScaleManager::ScaledTime();
    LossyRadius = RovivuBase::GetRadius();
    if (livingState == RovivuLivingState::ROVIVU_INIT_PENDING) livingState = RovivuLivingState::ROVIVU_LIVING;

    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (object().localScale().x >= kHeavyScale && player && player->cameraAnim) {
        player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
    }
    if (!IsInitialized()) {
        willStartAction = true;
        return false;
    }

    if (isJumpWindowAppear(appType)) {
        // The place was set from pos above, so the spread does not add up over repeated calls: 4.0
        // becomes 3.5 to 4.5.
        rovivuStartPos.x += gameRandom().range(-kWindowSpread, kWindowSpread);
        rovivuStartPos.z += gameRandom().range(-kWindowSpread, kWindowSpread);
    }
    // SetCurTotalHP needs this before it updates the bar of the older bosses.
    isStartedAction = true;
    if (colliderZb) colliderZb->setEnabled(true);
    // Hits from before the start are dropped along with their count. A count left over would make
    // the first new hits look old to BeHitDelay.
    _beHitPart.clear();
    _hitsWaiting = 0;
    materials.SetMat(materials.defaultMat, materials.defaultTex);
    materials.SetColor({1, 1, 1, 1});
    const Handle<Gameplay> battle = Gameplay::instance();
    if (battle && battle->zombiesState >= Gameplay::eRovivusState::BeginSlow) SetSlowMotion(kSlowMotionSpeed);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance(); hud && (IsBoss() || HasBossBar())) {
        hud->ShowBossHp(true);
        hud->UpdateBossHeathBar(this, true);
    }
    return true;
}

void RovivuBase::SetEnableAnimation(bool enabled) {
    // If both are there, the clip player is switched and the animator is left alone.
    if (const Handle<ClipPlayer> clips = object().component<ClipPlayer>()) {
        clips->setEnabled(enabled);
    } else if (const Handle<Animator> animator = object().component<Animator>()) {
        animator->setEnabled(enabled);
    }
}

// --- Every frame ------------------------------------------------------------------------------------------

void RovivuBase::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    const float now = TimeScaleManager::ScaledTime();
    if (attackCooldown > 0) attackCooldown -= delta;
    if (isDespawned) return;

    UpdateCheckStuck();
    CheckUnlock();
    CheckNearTarget();
    CheckAttackSpeed();
    ReactToHits();
    if (isDespawned) return;  // one of these has ended its life

    // The protector's clock runs with the animation, or with moveSpeed when there is no animation
    // manager.
    if (protector) protector->sm.Update(delta * (animManager ? animManager->curAnimSpeed : moveSpeed));
    UpdateWeakPoints();
    if (shadow) {
        // The height is set again each frame, while the sideways place is kept.
        const Vector3& place = shadow->localPosition();
        shadow->setLocalPosition({place.x, kShadowHeight, place.z});
    }
    // One entry per frame, so several drops in a row are each shown. Zombies with a boss bar use
    // the HUD instead.
    if (!HasBossBar() && indexShowHPBar < listHpShow.size()) {
        const PosShowHP& next = listHpShow[indexShowHPBar++];
        EffectPoolManager::ShowHPBarZB(GetHpObject(), next.value, next.hpType);
    }
    // Follows ReactToHits, which gives a killed zombie its push and direction; this catches deaths
    // without a hit.
    CheckMissedDeath();
    if (livingState == RovivuLivingState::ROVIVU_LIVING) CheckTechReduceHPWhenAppear();
    UpdateChangeBehavior();
    UpdateMoveToPosition();
    // StartPushBack and ThrowUp have set these times; without this check the states would last.
    if (isPushBack && now > timePushBack) StopPushBack();
    if (_isThrowUp && now > _timeThrowUp) StopThrowUp();

    if (harm.beingFire) {
        if (IsRovivuActivatedParasite()) return;
        harm.UpdateFire();
    }
    if (harm.beingToxic && !QSystem::instance()->IsGameEnd()) harm.UpdateToxic();
    if (harm.beingToxicBoost) harm.UpdateToxicBoost();
    if (immortal_Timer > 0) immortal_Timer -= delta;
    MarkForFirstShot();
}

/// The reaction to a hit follows one frame later, so that all hits of a shot count.
void RovivuBase::ReactToHits() {
    // Returning keeps the hits, so they are answered once the action phase runs.
    if (_beHitPart.empty() || QSystem::instance()->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE)
        return;
    const Handle<Gameplay> battle = Gameplay::instance();
    const int lastShotStep = battle ? battle->playingLastShotSniperStep : -1;
    // In these two steps of the last sniper shot the hits wait as well.
    if (lastShotStep == 1 || lastShotStep == 2) return;
    BeHitDelay(_pointHit, _dir, _showHpType, _beHitPart);
}

void RovivuBase::UpdateWeakPoints() {
    if (weakpoints) weakpoints->Update();
    if (_weakpoint) _weakpoint->UpdatePosition();
    for (const auto& [part, points] : _weakpoints) points->UpdatePosition();
}

/// Whatever took its hit points, it dies: a zombie that is neither alive nor counted would hold the battle.
void RovivuBase::CheckMissedDeath() {
    if (livingState != RovivuLivingState::ROVIVU_LIVING || ForceDead || !isDead()) return;
    // A zombie with a deactivated parasite is spared here unless it fell into a hole.
    const bool liesDownInstead = hasDeactivateParasite() && !isFallDownHole;
    // Waiting hits are left to BeHitDelay, which calls Dead itself after setting up the push.
    // isDeadAlready overrides both reasons to wait.
    if (!isDeadAlready && (!_beHitPart.empty() || liesDownInstead)) return;
    isDeadAlready = false;
    // Set before Dead, so this runs once until StartAction clears it.
    ForceDead = true;
    Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
}

void RovivuBase::MarkForFirstShot() {
    if (QSystem::instance()->missiontype() != MissionType::AR) return;
    const Handle<Gameplay> battle = Gameplay::instance();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // currWaveBattle counts from 0, so this is the first wave. The crosshair is asked for in each
    // frame.
    if (!hud || !bodyPart || !battle || battle->currWaveBattle != 0) return;
    hud->AddTargetCrosshair(uuid, bodyPart->object().component<FastCollider>());
}

void RovivuBase::late() {
    UpdateDistanceToTarget();
    materials.UpdateDissolve();
    materials.UpdateBackToNormalColor();
    materials.UpdateBackToNormalTex();
}

void RovivuBase::step() {
    // Bosses are left out, and so is a body with no ragdoll state.
    if (myRagdoll && myRagdollState != RagdollState::None && (beingSlow || beingFrozen) && !IsBossType()) {
        myRagdoll->BalanceGraviy(kSlowFall);
    }
    // With timeDead at 20, DeadDone is called after 23.5 unless isDestroying is already set.
    // Bosses may take longer.
    if (livingState == RovivuLivingState::ROVIVU_DYING && !isDestroying &&
        TimeScaleManager::ScaledTime() > timeDead + kLongestDeath && !IsBoss()) {
        DeadDone(0);
    }
    // Called on each step for as long as the state lasts.
    if (_stateManager && _stateManager->currentState == RovivuState::Dead) CreateBossVisualGift();
}

}  // namespace QProject
