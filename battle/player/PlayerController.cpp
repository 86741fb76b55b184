/*
 * Carries one player through a battle: where it stands, its health and mana, its life states,
 * rage, gun changes and fog. StartStep finds the camera, the gun and the auto-play, and Init
 * builds on them to set up a battle, ending with full health and a fresh state. From then on
 * FrameStep runs the state machine in StateStep first and the regeneration, tech effects and
 * abilities after it. Health and mana are written through their setters, which raise the flags for
 * redrawing the bars. The main player, team-mates and holograms share this code, so steps that
 * touch the HUD, sound or quests first ask IsMain or IsRelatingToMain.
 */
#include "battle/player/PlayerController.h"

#include <algorithm>
#include <array>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/drones/DroneManager.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/IngameNotification.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/ArmorController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/objects/ObjDoor.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/DoubleGunBase.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/progression/ConfigMedal.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/device/DeviceInfo.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/MissionsAtHome.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/drawing/Shader.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/SoundSource.h"
#include "flow/battle/RetryBoostController.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/skins/MedalSystemHelper.h"
#include "skills/EffectPoolManager.h"
#include "skills/HologramSkill.h"
#include "skills/SkillManager.h"
#include "skills/casts/ExplosiveTouchSkill.h"
#include "skills/frame/BaseSkill.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QTutorialManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

constexpr int kSpawnsByLevelDesign = 2;  // BattleConfig::SpawnV2
constexpr int kNewPlayersBattles = 3;    // in which the player is hard to kill
constexpr int kMiniGrenades = 5;         // that burst at the same time
constexpr float kSecond = 1;             // between two steps of regeneration
constexpr float kFullHealth = 100;       // in the missions with rules of their own
constexpr float kStunJolt = 10;          // pixels
constexpr const char* kHologram = "Effects/EF_Hologram";

/// Weaker enemies stand in the first battles, and more health against them. Raid and highway have no number
/// of their own, and go by the next mission.
double HealthOfBattle(const QSystem& system) {
    const MissionType mode = system.missiontype();
    const bool isNumbered = mode != MissionType::RaidBoss_QV2 && mode != MissionType::FarmMode;
    // MissionsWonAtHome counts finished missions, so the next one is that count plus one: after 9
    // wins a raid is treated as battle 10.
    const int battle = isNumbered ? system.state.curBattleIDSelect : MissionsWonAtHome() + 1;
    // Both limits belong to the easier step: battle 10 still gives 200 and battle 20 still gives
    // 150; from 21 on it is 100.
    return battle <= 10 ? 200 : battle <= 20 ? 150 : 100;
}

/// Where the player stands in a battle, and how far the view turns there.
/// Angles in degrees.
struct Stand {
    Vector3 position;
    // Turn about the vertical axis. The limits below are absolute angles in the same sense, not
    // offsets from it.
    float heading = 0;
    float minimumX = -360, maximumX = 360, minimumY = -80, maximumY = 80;
};

List<float> ParseNumbers(std::string_view text) {
    List<float> numbers;
    // Empty pieces are dropped before parsing, so a trailing semicolon adds no number: "1;2;"
    // gives two.
    for (const std::string& part : split(text, ';', EmptyPieces::Drop)) numbers.add(parse<float>(part));
    return numbers;
}

Stand StandOf(const ConfigLevelInfoRecord& row) {
    // The row has to hold at least three numbers for the position and two in each of the other
    // texts, because they are read by index below. Of the angles only the second, the heading, is
    // used.
    const List<float> position = ParseNumbers(row.PlayerPosition),
                      angles = ParseNumbers(row.PlayerEulerAngle), sides = ParseNumbers(row.RotateMinMaxX),
                      height = ParseNumbers(row.RotateMinMaxY);
    Stand stand;
    stand.position = {position[0], position[1], position[2]};
    stand.heading = angles[1];
    // The sides are offsets from the heading. If the lower limit falls below zero, both limits
    // move up by a whole turn, which keeps the width: sides -45 and 45 with heading 30 give -15
    // and 75, stored as 345 and 435. With heading 90 they stay at 45 and 135.
    const float turn = sides[0] + stand.heading < 0 ? 360 : 0;
    stand.minimumX = sides[0] + stand.heading + turn;
    stand.maximumX = sides[1] + stand.heading + turn;
    stand.minimumY = height[0];
    stand.maximumY = height[1];
    return stand;
}

// This table gives its limits as absolute angles, so the heading isn't added as it is for the
// level design rows.
Stand StandOf(const ConfigPlayerPositionRecord& row) {
    return {{row.PosX, row.PosY, row.PosZ},
            row.PlayerY,
            row.RotateMinX,
            row.RotateMaxX,
            row.RotateMinY,
            row.RotateMaxY};
}

/// None where the scene itself says where the player stands.
std::optional<Stand> FindStand() {
    QSystem& system = *QSystem::instance();
    ConfigManager& tables = ConfigManager::instance();
    const Shared<BattleConfig> battle = system.missions.GetCurBattleSelect();
    // Tested before the mission type, so a raid boss battle with level design spawns still takes
    // its stand from here. A missing row answers none and doesn't fall through to the position
    // table.
    if (battle && battle->SpawnV2 == kSpawnsByLevelDesign) {
        const auto row =
            tables.ConfigLevelInfo()->FirstWith(&ConfigLevelInfoRecord::Mission, battle->missionID);
        return row ? std::optional(StandOf(*row)) : std::nullopt;
    }
    if (!battle || system.missiontype() == MissionType::RaidBoss) return std::nullopt;
    const auto row = tables.configPlayerPos()->GetConfigBySceneId(int(system.state.curSceneID),
                                                                  system.GetPlayerPosIndex());
    return row ? std::optional(StandOf(*row)) : std::nullopt;
}

}  // namespace

// --- Health -----------------------------------------------------------------------------------------------

void PlayerController::SetMaxHP(double value) {
    // Leaves the current health alone, even if it is now above the maximum; RefreshHpAndMp fills
    // it in a separate step.
    _maxHP = value;
    isChangeHP = true;
}

// Stores the value as it comes, without holding it between zero and the maximum; callers do that
// themselves. Zero or less makes isDead true but doesn't change currentPlayerState. Two calls in a
// row leave only the middle value in oldHp.
void PlayerController::SetCurHP(double value) {
    oldHp = _curHP;
    _curHP = value;
    isChangeHP = true;
}

void PlayerController::SetRegHP(double value) {
    _regHP = value;
    isChangeHP = true;
}

void PlayerController::SetCurShield(double value) {
    _curShield = value;
    isChangeHP = true;
}

void PlayerController::SetCurMP(double value) {
    _curMP = value;
    isChangeMP = true;
}

// Multiplies all factors into one number before storing it. A normal battle 2 with the tutorial
// boost and no other bonus gives 200 * 5 = 1000, and its hologram gets 500.
void PlayerController::RefreshHpAndMp() {
    QSystem& system = *QSystem::instance();
    double health = HealthOfBattle(system);
    if (!IsOverNurtured()) health *= RetryBoostController::GetHPBoost();  // there hits take less instead
    if (!CardActivityShieldUp && CardSystemController::ContainCard(CardStat::ShieldUp)) {
        ActiveCardShieldUpImmediate();
    }
    if (isHologram) health *= 0.5;
    if (system.missiontype() == MissionType::Normal && system.state.curBattleIDSelect <= kNewPlayersBattles &&
        QSystem::IsFirebaseIncreasePlayerHPTutorial_Y()) {
        health *= 5;
    }
    SetMaxHP(health * (1 + MedalSystemHelper::GetBuffByType(MedalBuff::HEALTH)));
    const SystemState& state = QSystem::instance()->state;
    // Comes after the factors and replaces their result, so neither medals nor the hologram's half
    // change a cheat value.
    if (state.isUseCheat && state.cheatHp > 0) SetMaxHP(state.cheatHp);
    // Needs the final maximum, so it follows both places that may set it.
    SetCurHP(_maxHP);
    if (IsMain()) {
        // Has to come after the fill above, which would otherwise overwrite the starting health of
        // 1.
        if (IsOverNurtured()) StartOverNurtured();
        if (gun) gun->ResetBullets();
    }
    // Health doesn't regenerate until something sets a rate again. The mana rate, regMP, is left
    // as it was.
    SetRegHP(0);
    SetCurMP(25);
}

bool PlayerController::IsOverNurtured() const {
    return IsMain() && SpecialMission() == SpecialMissionType::OVER_NURTURED;
}

/// Where too much health kills, half of that leaves room to grow, and to be hit.
double PlayerController::HealedHP() const {
    return IsOverNurtured() ? kFullHealth / 2 : _maxHP;
}

void PlayerController::StartOverNurtured() {
    // The start is 1 because zero would already count as dead. The armor is emptied since
    // GrowOverNurtured later fills it with the surplus.
    SetCurHP(1);
    if (armor) armor->SetCurrentArmor(0);
}

/// Counts real time: a faster battle heals nobody.
void PlayerController::Regenerate() {
    const double now = TimeScaleManager::UnScaledTime();
    if (now - regTimeCounter <= kSecond) return;
    // Restarts from the present moment and not from the planned one, so a long pause brings one
    // step of regeneration, not one for each second missed.
    regTimeCounter = now;
    // A full bar is skipped, which also keeps isChangeHP from being raised each second for
    // nothing.
    if (_curHP < _maxHP && _regHP > 0) SetCurHP(std::min(_curHP + _regHP, _maxHP));
    if (_curMP < maxMP) SetCurMP(std::min(_curMP + regMP, maxMP));
}

/// Health never stops growing, and too much of it kills.
void PlayerController::GrowOverNurtured() {
    const QSystem& system = *QSystem::instance();
    const bool isFighting = !isDead() && system.state.isGameStarted && !system.IsGameEnd();
    if (!IsOverNurtured() || !isFighting || CutSceneManager::isPlayingCutScene()) return;
    // Scaled time, unlike in Regenerate: a faster battle brings this player nearer to death
    // sooner.
    const float now = TimeScaleManager::ScaledTime();
    if (now < timeregenthp) return;
    timeregenthp = now + kSecond;
    SetCurHP(_curHP + 1);
    Happening::Tell(HappeningKind::Rule, enumName(SpecialMissionType::OVER_NURTURED));
    // From the starting health of 1 this limit is reached on the 99th step, and without armor the
    // player dies on that step.
    if (_curHP < kFullHealth) return;
    // Armor takes the surplus: health is held at 100 and the same step already adds the first
    // point. With a total of 50, the first 50 such steps are survived and the 51st goes past the
    // total and kills.
    if (armor && armor->totalArmor > 0) {
        SetCurHP(kFullHealth);
        armor->SetCurrentArmor(armor->currentArmor + 1);
        if (armor->currentArmor <= armor->totalArmor) return;
        armor->SetCurrentArmor(0);
    }
    PlayerDead();
}

void PlayerController::ApplyTheCursedBondEffect(double value) {
    // Small costs are saved up until they exceed one point: at 0.3 a call, the fourth call takes
    // 1.2 at once.
    curDecreaseHP += value;
    // At a health of 1 or less the debt is kept, not dropped, and is paid once the health has
    // risen.
    if (curDecreaseHP <= 1 || _curHP <= 1) return;
    // The floor of 1 means that the bond alone can't kill.
    SetCurHP(std::max(_curHP - curDecreaseHP, 1.0));
    curDecreaseHP = 0;
    IngameNotification::ShowTheCursedBond();
    Happening::Tell(HappeningKind::Rule, enumName(SpecialMissionType::THE_CURSED_BOND));
}

/// Under the cursed bond each reload gives back what the bullets have cost.
void PlayerController::HealWhileReloading() {
    if (SpecialMission() != SpecialMissionType::THE_CURSED_BOND || !IsMain() || !gun ||
        _curHP >= kFullHealth || !QSystem::instance()->state.isGameStarted ||
        gun->handStatus != TwoHandStatus::Reloading) {
        return;
    }
    const float reloadTime = gun->GetReloadTime();
    // Both are divisors below.
    if (reloadTime <= 0 || gun->clipSize <= 0) return;
    // The cast keeps the fraction, and the share sets the speed: 10 bullets left of 30 give two
    // thirds. If that count stays the same through the reload, about 67 points come back whatever
    // the reload time is; a full clip gives nothing.
    const double missing = 1 - double(gun->curBullet()) / gun->clipSize;
    SetCurHP(_curHP + missing * TimeScaleManager::ScaleDeltaTime() * kFullHealth / reloadTime);
    if (missing > 0) IngameNotification::ShowTheCursedBond();
}

// --- Life -------------------------------------------------------------------------------------------------

void PlayerController::created() {}

void PlayerController::StartStep() {
    _ftuePrevenDeadCount = PlayerPrefs::GetInt(PREF_FTUE_PREVENT_DEAD);
    FindCamera();
    // Turning belongs to the aim code, so a collision must not spin the player.
    if (const Handle<Body> body = object().component<Body>()) body->freezesRotation = true;
    // Inactive objects are searched as well, or a gun that is switched off at this moment would be
    // missed.
    if (!gun) gun = object().componentBelow<GunController>(Include::Inactive);
    CreateAbilities();
    // The target of the turn starts at the present rotation, so the view doesn't swing when aiming
    // begins.
    destinationRot = object().localRotation();
    autoPlay = PlayerAutoPlay::ofMainPlayer();
}

/// The device's own camera stands in the player's rig too: guns move it there, and put it back.
void PlayerController::FindCamera() {
    const bool isAr = QSystem::instance()->missiontype() == MissionType::AR;
    mainCamera = isAr ? object().componentBelow<Camera>() : engine::mainCamera();
}

namespace {

void Hear(const Handle<Camera>& camera, bool isOn) {
    // Either the camera or its listener may be missing; then nothing happens.
    const auto ears = camera ? camera->object().component<SoundListener>() : nullptr;
    if (ears) ears->setEnabled(isOn);
}

}  // namespace

void PlayerController::Init() {
    QSystem& system = *QSystem::instance();
    if (IsMain()) {
        // The HUD's listener goes off before the scene's goes on, so that the two don't hear at
        // the same time.
        Hear(uiCamera(), false);
        Hear(mainCamera, true);
    }
    if (skillMng) skillMng->Clear();  // or each hit would start its skills twice
    skillMng = Shared<SkillManager>::make();
    skillMng->Init(this);
    if (autoPlay) autoPlay->Init();
    canRevive_RaidBoss = system.missiontype() == MissionType::RaidBoss_QV2 &&
                         PassSystem::RaidPassData().HasPass() && PassSystem::RemainTime_RaidPass() >= 1;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && IsMain()) hud->ToggleDead(false, false, nullptr);

    EffectPoolManager::InitOneTime(strExplosionMiniGrenades, kMiniGrenades);

    // Without a stand, the position and the limits keep the values they already have.
    if (const std::optional<Stand> stand = FindStand()) {
        minimumX_ = stand->minimumX;
        maximumX_ = stand->maximumX;
        minimumY = stand->minimumY;
        maximumY = stand->maximumY;
        PlayerRotationDefaltY = stand->heading;
        object().setPosition(stand->position);
        object().setEulerAngles({0, stand->heading, 0});
    }
    level = 1;
    curXP = 0;
    name = "NotNameJet";
    if (gun) {
        gun->Init(0, true);
        SetUpHandActive();
    }
    if (armor && !isHologram) {
        // A team-mate wears the armor from its own record. Without such a record it falls back on
        // the armor of this device's user, as the main player does.
        const Shared<RaidbossPlayerInfo> mate = IsMain() ? nullptr : RaidbossPlayerInfo::Of(playerId);
        mate ? armor->Init(system.userData.curArmor, mate->armor) : armor->Init(system.userData.curArmor);
    }
    // Follows the set-up of gun and armor because it refills the bullets and, for the
    // over-nurtured mission, empties the armor; done earlier, those steps could be undone.
    RefreshHpAndMp();
    regTimeCounter = TimeScaleManager::UnScaledTime();
    pointStandOnScene = FindPointStandOnScene();
    // Freed from the player so that it doesn't move or turn along; PlayLightingShow places it anew
    // each time.
    if (lightningShow) lightningShow->object().setParent(nullptr);

    currentPlayerState = ePlayerState::Nomal;
    pow = UseMoving = isMoving = LockMoveCam = LockRotation = false;
    canBeRotated = true;
    // Read only after the stand has turned the player, or the view would turn back to the old
    // heading.
    destinationRot = object().localRotation();
    if (IsRelatingToMain()) DailyQuestManager::BattleShots().ShootBeforeRage = false;
    if (DeviceInfo::IsLowProfile()) UsePlainHand();
    if (system.missiontype() != MissionType::AR) StartRotate();
    timeImmortal = ServerConfigManager::respawnTimeImmortal();
    // Only the main player gets crosshairs from the HUD; the others get an empty list.
    autoAimManager = Shared<AutoAimManager>::make(
        this, hud && IsMain() ? hud->TargetAutoAim : List<Handle<AutoTargetCrosshair>>());
    NumOfRevive = 0;
    InitDrone();
    QSystem::Events().HandleEvent(OnAvatarInitCompleteEvent());
    // Holograms are left out, or each would go on to create one of its own.
    if (IsMain() && !isHologram) CheckHologramSkill();
    TellRovivus(false);
    CardSystemController::ActiveCardAwaken(CardStat::HealHP, this);
}

/// Weak devices draw the hands without their fine surface.
void PlayerController::UsePlainHand() {
    const auto mesh = hand ? hand->componentBelow<Renderer>(Include::Inactive) : nullptr;
    if (const Handle<Material> material = mesh ? mesh->ownMaterial() : nullptr)
        material->setShader(drawing().shaders().find("Mobile/Diffuse"));
}

void PlayerController::UnLoad() {
    canBeRotated = false;
    if (gun) gun->UnLoad();
}

void PlayerController::InitDrone() {
    DroneManager::Instance()->InitDronePrefab(this);
    SpawnEquipedDrone();
}

void PlayerController::CheckHologramSkill() {
    // The member is emptied before Clear runs, so anything reached from there already finds no
    // skill. This also lets the check be repeated in a later Init.
    if (HologramSkill) std::exchange(HologramSkill, nullptr)->Clear();
    HasHologram = false;
    bool hasNova = false;
    float cooldown = 0, activeTime = 0;
    ConfigManager& tables = ConfigManager::instance();
    // Both equipped guns count and the best of each value wins: 30 s cooldown with 8 s active and
    // 20 s with 5 s make 20 s and 8 s. One skin with nova is enough.
    for (int slot : {0, 1}) {
        const Shared<UpgradeWeaponRecord> record = QSystem::instance()->items.GetCurEquipedGun(slot);
        const Shared<ItemConfig> item = record ? tables.configItem()->GetConfigByID(record->idItem) : nullptr;
        if (!item) continue;
        const auto skin = tables.configItemSkinExtend()->GetSkinRecord(
            item->picName, GunSkinManager::GetCurSkinIndex(record->idItem));
        if (!skin || !skin->HasHologram) continue;
        // HasHologram still tells here whether an earlier slot had a hologram, so it has to be set
        // after this line. Otherwise the first cooldown would be compared with the initial 0 and
        // become 0.
        cooldown = HasHologram ? std::min(cooldown, skin->HologramCooldown) : skin->HologramCooldown;
        activeTime = std::max(activeTime, skin->HologramActive);
        hasNova |= skin->HologramNova;
        HasHologram = true;
    }
    if (!HasHologram) return;
    const auto effect =
        world().copy(load<SceneObject>(kHologram), object().position(), Quaternion::identity());
    // HasHologram stays true here although there is no skill object, so test the HologramSkill
    // handle before using it.
    if (!effect) return;
    HologramSkill = effect->getOrAdd<QProject::HologramSkill>();
    const Handle<MainUIEvent> hud = IsMain() ? MainUIEvent::instance() : nullptr;
    HologramSkill->Init(this, hud ? hud->hologramBtnUI : nullptr, cooldown, activeTime, hasNova);
}

// --- Every frame ------------------------------------------------------------------------------------------

void PlayerController::FrameStep() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    StateStep(delta);
    // May end a little below zero; Fire only asks whether it is above.
    if (IsMain() && chiefLightingStunTime > 0) chiefLightingStunTime -= delta;
    CheckRisingPheonix();
    CheckTechEffect();
    Regenerate();
    HealWhileReloading();
    UpdateAbilities(delta);
    UpdateRotVelocity();
    UpdateSafeAreaForCamera();
}

void PlayerController::StateStep(float delta) {
    switch (currentPlayerState) {
        case ePlayerState::Nomal:
            // Called in this state alone, so the growing health stands still while the player is
            // immortal or moves.
            GrowOverNurtured();
            PlayerStateNormal();
            break;
        case ePlayerState::BeginImmortal:
            // This state lasts one frame: it resets the clock and passes on, to the move if one is
            // under way.
            currentTimeImmortal = 0;
            currentPlayerState = isMoving ? ePlayerState::Move : ePlayerState::Immortal;
            break;
        case ePlayerState::Immortal:
            // The clock stops while the gun reloads or is overheated, so that time isn't lost: 5
            // seconds of immortality with a 2 second reload in between last 7.
            if (!IsGunResting()) currentTimeImmortal += delta;
            if (currentTimeImmortal >= timeImmortal2) {
                currentPlayerState = ePlayerState::Nomal;
                isUsingImmortalHitCount = false;
            }
            PlayerStateNormal();
            break;
        case ePlayerState::Dead:
            // In other missions the dead state has no countdown here, and the player stays in it
            // until other code changes it.
            if (QSystem::instance()->missiontype() != MissionType::RaidBoss) break;
            respawnCountdownTime -= delta;
            // The countdown runs on below zero while Showlosegame is set, so the respawn comes on
            // the first frame after that flag falls.
            if (respawnCountdownTime <= 0 && !Gameplay::instance()->Showlosegame) Respawn(true);
            break;
        case ePlayerState::Move:
            UpdatePlayerPos();
            break;
    }
}

void PlayerController::PlayerStateNormal() {
    if (autoPlay && autoPlay->isAutoPlayBattle && _curHP > 0 && !QTutorialManager::isSlowMotion() &&
        !BattleHint::Current() && !IsActiveSkillExplosiveTouch()) {
        autoPlay->UpdateAutoInBattle();
    }
}

void PlayerController::CheckTechEffect() {
    if (!IsMain() || !gun || gun->techEffects.empty() || QSystem::instance()->IsGameEnd()) return;
    const float now = TimeScaleManager::ScaledTime();
    // One clock serves all three effects. It doesn't move while the gun has none, so an effect
    // gained after a longer gap acts on the next frame.
    if (now < timechecktecheffect) return;
    timechecktecheffect = now + kSecond;

    using enum TechEffectType;
    if (gun->techEffects.contains(FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND)) CheckTechFreezeRovivus();
    if (gun->techEffects.contains(ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND)) CheckTechElectricRovivus();
    // Leaves the method, so an effect added below this line would depend on the boss effect too;
    // put new ones above.
    if (!gun->techEffects.contains(REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU)) return;
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    const bool isFighting =
        boss && !boss->isDead() && boss->GetLivingState() == RovivuLivingState::ROVIVU_LIVING;
    if (isFighting && !CutSceneManager::isPlayingCutScene()) CheckTechElectricBosses(boss);
}

void PlayerController::triggerEntered(Collider& other) {
    if (const auto door = other.object().component<ObjDoor>())
        door->OpenDoorFrom(object().position(), _moveSpeed);
}

// --- Questions --------------------------------------------------------------------------------------------

bool PlayerController::IsMain() const {
    // Compares identity, not playerId. While no main player is set, nobody is main.
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    return main && main.get() == this;
}

bool PlayerController::IsRelatingToMain() const {
    // The owner is looked up only for holograms, whose shots count for the main player's quests
    // like its own.
    if (IsMain()) return true;
    const Handle<PlayerController> owner = isHologram ? HologramSkill::OwnerOf(*this) : nullptr;
    return owner && owner->IsMain();
}

void PlayerController::SetUpHandActive() {
    if (!IsMain() || !UpHandMesh || !gun || !gun->gunConfig) return;
    UpHandMesh->setActive(gun->gunConfig->idItem == GUNID::Vulcan);
}

Vector3 PlayerController::GetPlayerPostion() {
    // Asks the tables and not a live player, so it works before Init. The zero vector stands for
    // "no stand found".
    const std::optional<Stand> stand = FindStand();
    return stand ? stand->position : Vector3();
}

bool PlayerController::IsActiveSkillExplosiveTouch() const {
    return ExplosiveTouchSkill::IsActiveSkill(*this);
}

// --- Rage -------------------------------------------------------------------------------------------------

void PlayerController::PlayerPow() {
    pow = true;
    ShowGrayScaleEffect(true);
    // Cleared at the start of each rage, so PlayerUnPow judges only the shots of this one.
    DailyQuestManager::BattleShots().ShootWhileRage = false;
}

void PlayerController::PlayerUnPow() {
    pow = false;
    ShowGrayScaleEffect(false);
    // Drops what is left of a turn, so the view stays where it is when rage ends.
    destinationRot = object().localRotation();
    if (IsRelatingToMain() && !DailyQuestManager::BattleShots().ShootWhileRage) {
        DailyQuestManager::Counter(DailyQuestType::NoShootWhileRage, 1);
    }
}

// --- The gun ----------------------------------------------------------------------------------------------

void PlayerController::Fire(bool isFirstTime) {
    // The jolt comes before the checks on the gun, so the view shakes even when no shot follows.
    // Each axis gets its own random value from -10 to 10.
    if (chiefLightingStunTime > 0) {
        const Vector2 jolt = {gameRandom().range(-kStunJolt, kStunJolt),
                              gameRandom().range(-kStunJolt, kStunJolt)};
        NewUpdateCamera(jolt, SmoothType::SMOOTH_TYPE_NORMAL);
    }
    if (gun && !AlreadyDead() && !gun->isUltimateShooting) {
        if (gun->isDoubleGun() && gun->doubleGun) {
            gun->doubleGun->HandleShotting();
        } else {
            gun->isRightGunShooting = true;
            gun->isTweenShooting = false;
        }
        gun->Fire(isFirstTime);
    }
    // The quest notes are made for the call itself, even where the conditions above kept the gun
    // from firing.
    if (!IsRelatingToMain()) return;
    DailyQuestManager::Shots& shots = DailyQuestManager::BattleShots();
    (pow ? shots.ShootWhileRage : shots.ShootBeforeRage) = true;
}

bool PlayerController::IsGunResting() const {
    // Without a gun nothing rests, so the immortal clock in StateStep runs on.
    if (!gun) return false;
    const bool isBeamHot = gun->IsBrokenThorActive() && gun->brokenThor->IsOverHeat;
    return isBeamHot || gun->handStatus == TwoHandStatus::Reloading;
}

void PlayerController::SimulateFire() {
    if (gun) gun->SimulateFire();
}

bool PlayerController::ReadyForSwitchImmediate() const {
    // The field holds the moment from which a change is allowed again, not the moment of the last
    // one: after a change at 12.0 it is 13.0.
    return TimeScaleManager::ScaledTime() > lasttimeswitchgun;
}

// Doesn't check the pause itself; ask ReadyForSwitchImmediate first. The player must have a gun,
// since SwitchGun uses it untested.
void PlayerController::SwitchGunImmediate() {
    // Used up by SkipsShot, which holds back shots for this long in seconds.
    skipshotintime = 0.1f;
    lasttimeswitchgun = TimeScaleManager::ScaledTime() + kSecond;
    // A change still waiting for the end of its frame is dropped, or its loading would mix with
    // the new one's.
    switchgun.stop();
    switchgun = start(SwitchGun());
}

Routine PlayerController::SwitchGun() {
    gun->UnLoadGun(true);
    // Unloading and loading are kept apart by the end of the frame. Code that runs in between
    // meets a gun that is already unloaded.
    co_await endOfFrame();
    gun->LoadGunNow();
    gun->ResetBullets();
    gun->DoIdle();
    firingData.SetEnd();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->RemoveBulletTrail(this);
        hud->GunUp(this);
    }
    gun->ResetHandPosition();
}

// --- Scene effects ----------------------------------------------------------------------------------------

void PlayerController::SetFogEffect(float fogDensity) {
    SceneSettings& settings = sceneSettings();
    // Fog that is already on keeps its own colour and density, so a second call changes nothing.
    if (settings.fog) return;
    settings.fog = true;
    settings.fogColor = Color::white();
    settings.fogMode = FogMode::ExponentialSquared;
    // In this mode the density alone sets how fast things fade, by the square of density times
    // distance: at 0.05, about 37 percent of a thing's colour is left 20 units away.
    settings.fogDensity = fogDensity;
    settings.fogStart = 0;
    settings.fogEnd = 100;
}

void PlayerController::UnsetFogEffect() {
    // Switches off whatever fog is on, including fog that SetFogEffect found and left alone.
    sceneSettings().fog = false;
}

void PlayerController::PlayLightingShow() {
    if (!lightningShow) return;
    // The effect no longer hangs on the player since Init, so it has to be brought to the present
    // place before it plays.
    lightningShow->object().setPosition(object().position());
    lightningShow->play();
    const Handle<ParticleSystem> show = lightningShow;
    // The callback holds its own handle to the effect and doesn't reach through the player for it.
    callAfter(show, 2, [show] { show->stop(); });
}

DESCRIBE(PlayerController, Component) {
    FIELDS(gun, armor, cameraAnim, lightningShow, hand, UpHandMesh, grenadesPos, indicator, speedPlayerMove);
}

}  // namespace QProject
