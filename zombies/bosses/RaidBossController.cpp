/*
 * Works out a raid's numbers from its players and tables, and runs the battle's clock. The
 * players' best guns give a pool of hit points, from which the boss takes one part and the waves
 * another, shared out by weight. That pool is computed on first use and kept until Reset, so the
 * player records must be filled in before something asks for it. The controller's state is shared
 * through Instance. The rest draws guns and skins, counts deaths and kills, and picks colours for
 * the boss's bar.
 */
#include "zombies/bosses/RaidBossController.h"

#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigMission.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/zombies/ConfigBossAction.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/UserRecords.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

constexpr double kRaidPercent = 100;

/// Nothing is shared among nobody.
double WholeShare(double amount, double shares) {
    // Cut to a whole number: 1000 over 3 shares gives 333, and the remainder is dropped.
    return shares == 0 ? 0 : std::trunc(amount / shares);
}

float RaidDpsOf(int gun, int level) {
    const Shared<UpgradeWeaponRecord> row = Tables().configUpgradeItem()->GetConfigByIdLevel(gun, level);
    return row ? float(row->dps) : 0;
}

constexpr Color FromBytes(float red, float green, float blue) {
    return {red / 255, green / 255, blue / 255, 1};
}

}  // namespace

// --- Hit points -------------------------------------------------------------------------------------------

double RaidBossController::TotalHP() {
    double& totalhp = Instance().totalhp;
    // 0 stands for not yet computed. Once it is set, players who join or leave no longer change
    // it.
    if (totalhp != 0) return totalhp;
    double dps = 0;
    // Only a player's stronger gun counts: 120 and 200 add 200.
    for (const Shared<RaidbossPlayerInfo>& player : RaidbossPlayerInfo::raidbossPlayerInfos().values())
        dps += std::max(RaidDpsOf(player->mainGunId, player->gundLv),
                        RaidDpsOf(player->subGunId, player->subGundLv));
    return totalhp = std::trunc(dps * RaidBossTime);
}

double RaidBossController::GetHPBossRaidBossMode() {
    // The hundredth is cut to a whole number before the rate applies: 12345 becomes 123 times
    // HP_BOSS_RATE.
    return WholeShare(TotalHP(), kRaidPercent) * HP_BOSS_RATE;
}

double RaidBossController::GetGrenadeRaidBossDmg() {
    constexpr double kOfBoss = 5;
    return GetHPBossRaidBossMode() / kRaidPercent * kOfBoss;
}

// Two passes: the first sums wave rates and zombie points, the second divides the budget by those
// sums, which must be complete by then.
void RaidBossController::InitRovivuHP(int missionid) {
    State& raid = Instance();
    raid.waveinfos.clear();
    raid.waveRateHPTotal = 0;
    const auto rows = Tables().configMissionRaidboss()->GetConfigByMission(missionid);
    // An unknown mission leaves the plan empty, and GetRovivuRaidBossHP then answers with its
    // fallback.
    if (!rows) return;
    for (const Shared<ConfigMissionRecord>& row : *rows) {
        // A wave may span several rows, so its rate is added once, with the first of them.
        if (!raid.waveinfos.contains(row->Wave)) {
            const int rate = GetHPRateOnWave(missionid, row->Wave);
            raid.waveinfos.add(row->Wave, {{}, rate, 0, 0});
            raid.waveRateHPTotal += rate;
        }
        WaveInfo& wave = raid.waveinfos.at(row->Wave);
        if (!wave.wavedetail.contains(row->IDRovivu))
            wave.wavedetail.add(row->IDRovivu, {0, 0, GetRovivuPoint(row->IDRovivu)});
        RovivuInWaveInfo& zombie = wave.wavedetail.at(row->IDRovivu);
        zombie.total += row->Number;
        wave.Point += zombie.point * row->Number;
    }

    const double budget = WholeShare(TotalHP(), kRaidPercent) * HP_ROVIVU_RATE;
    for (auto& [number, wave] : raid.waveinfos) {
        // A budget of 3000 with rates 10 and 20 gives the first wave 100 times 10, so 1000. If its
        // points come to 50, a zombie of 5 points gets 20 times 5, so 100.
        wave.TotalHP = WholeShare(budget, raid.waveRateHPTotal) * wave.HPRate;
        for (auto& [id, zombie] : wave.wavedetail) {
            zombie.hp = WholeShare(wave.TotalHP, wave.Point) * zombie.point;
            // With 30 hit points for 50 points, a point is worth less than 1 and is cut to 0;
            // multiplying first still gives a 5-point zombie 3.
            if (zombie.hp == 0)
                zombie.hp = WholeShare(wave.TotalHP * zombie.point, wave.Point);  // a small budget
        }
    }
}

int RaidBossController::GetHPRateOnWave(int missionid, int wave) {
    constexpr int kUsual = 10;
    if (const auto row = Tables().configContributeOnWave()->GetConfigById(missionid, wave))
        return row->hprate;
    CDebug::LogError(format("Error: Cannot find hp contribute on wave: {0}, mission: {1}", wave, missionid));
    return kUsual;
}

int RaidBossController::GetRovivuPoint(int zombieid) {
    constexpr int kUsual = 5;
    const int kind = Tables().configRovivuRaidBoss()->GetRovivuType(zombieid);
    if (const auto row = Tables().configContributeOnRovivu()->GetConfigById(kind, 0, 0)) return row->hprate;
    CDebug::LogError(format("Error: Cannot find hp contribute on zombie: {0}, hatid: 0, shiedid: 0", kind));
    return kUsual;
}

double RaidBossController::GetRovivuRaidBossHP(int zombieid, int wave) {
    constexpr double kUnplanned = 100;
    // The argument counts waves from 0 and the plan from 1: wave 0 reads plan 1, and so does a
    // negative one.
    const WaveInfo* plan = Instance().waveinfos.find(std::max(wave, 0) + 1);
    const RovivuInWaveInfo* zombie = plan ? plan->wavedetail.find(zombieid) : nullptr;
    return zombie ? zombie->hp : kUnplanned;
}

double RaidBossController::GetBossDamage() {
    const UserData& user = User();
    const auto worn = Tables().configPlayerArmor()->GetConfigPlayerRecordByID(user.curArmor);
    if (user.curArmor == 0 || !worn) return HP_RATE;
    const InfoArmor* owned = user.armor.find(user.curArmor);
    // Armour without an owned record counts as level 1.
    const double armor = worn->armor + worn->GetInfoUpgradeArmor(owned ? owned->level : 1)->valueArmor;
    // Armour of 50 adds half of ARMOR_RATE to the base.
    return armor * ARMOR_RATE / kRaidPercent + HP_RATE;
}

// --- The battle -------------------------------------------------------------------------------------------

void RaidBossController::Reset() {
    State& raid = Instance();
    raid.isDisconnectedDueToLock = raid.startCheckingConnection = raid.IsSurrender = false;
    // Makes TotalHP compute anew for the next raid's players. The clock isn't touched here;
    // StartCountTime sets it.
    raid.totalhp = 0;
    raid.grenadeCount = raid.aidKitCount = raid.droneCount = 0;
    raid.connectCheckTime = QDefine::RaidbossConnectCheckTime;
}

void RaidBossController::SetupPlayers() {
    for (const Handle<PlayerController>& player : QSystem::instance()->state.players) {
        if (!player) continue;
        const Handle<GunController> gun = player->gun;
        if (gun && gun->brokenThor && gun->Is(GunType::BrokenThor)) gun->brokenThor->Show();
        player->SetupWindWallSkill();
        player->StartWindWallBuff();
    }
}

void RaidBossController::StartCountTime() {
    Instance().isPlaying = true;
    Instance().PlayTime = 0;
}

void RaidBossController::Update() {
    State& raid = Instance();
    if (!raid.isPlaying) return;
    // Unscaled, so slow motion doesn't stretch the raid's clock.
    const float delta = TimeScaleManager::UnScaleDeltaTime();
    raid.PlayTime += delta;
    // A connectCheckTime already at 0 or below means no checks at all; otherwise it counts down,
    // and only a lapse gets past here.
    if (raid.connectCheckTime <= 0 || (raid.connectCheckTime -= delta) > 0) return;
    // Set again before the question goes out, so a slow answer doesn't bring another one in the
    // next frame.
    raid.connectCheckTime = QDefine::RaidbossConnectCheckTime;
    QSystem::instance()->login.QuickCheckNetworkShell(GuiManager::Instance()->object(), [](bool isUp) {
        if (!isUp) GuiManager::ShowRaidbossDisconnectDialog();
    });
}

void RaidBossController::Surrender() {
    // Set before Lose, so that whatever Lose sets off can already read it.
    Instance().IsSurrender = true;
    QMessageBox::Hide();
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Lose();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ToggleDead(false, false, nullptr);
}

std::optional<Vector3> RaidBossController::appearPosStart() {
    constexpr Vector3 kAbove = {0, 15, 0};
    return appearPosEnd() ? std::optional(*appearPosEnd() + kAbove) : std::nullopt;
}

int RaidBossController::PlayerCount() {
    return std::max(RaidbossPlayerInfo::raidbossPlayerInfos().size(), 1);
}

float RaidBossController::CountDeath(const Handle<PlayerController>& player) {
    const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(player->playerId);
    // A player without a record still gets a wait, but no death is counted.
    if (!info) return QDefine::RaidBossRespawnTime;
    // Counted first, so that CalcRespawnTime works with this death included.
    info->dead += 1;
    return info->CalcRespawnTime();
}

void RaidBossController::CalKill(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) {
    if (const auto info = RaidbossPlayerInfo::Of(player->playerId))
        info->CalKill(zombie->ROVIVU_TYPE(), zombie->rovivuEquipment);
}

void RaidBossController::CalKill(const Handle<PlayerController>& player,
                                 const Handle<RovivuEquipment>& worn) {
    if (const auto info = RaidbossPlayerInfo::Of(player->playerId)) info->CalKill(worn);
}

// --- What players bring -----------------------------------------------------------------------------------

RaidBossController::Guns RaidBossController::GetUserInfo() {
    const auto inSlot = [](int slot) {
        const int id = User().EquipedItems().get(slot);
        return Gun{id, QUtil::GetGunLevel(id), GunSkinManager::GetCurSkinIndex(id)};
    };
    return {inSlot(DataPlayerDefault::Default_SlotEqui1), inSlot(DataPlayerDefault::Default_SlotEqui2)};
}

RaidBossController::Guns RaidBossController::RandomGun(bool onlyWeakerGun, bool onlyWeakerLv) {
    constexpr float kTolerance = 0.15f;
    const auto drawNear = [&](const Gun& own, int avoided) {
        const auto [id, row] = Tables().configItem()->GetGunNearGun(
            own.id, avoided, RaidDpsOf(own.id, own.level), kTolerance, onlyWeakerGun, onlyWeakerLv);
        return Gun{id, row->level, 0};
    };
    const Guns own = GetUserInfo();
    Guns guns;
    guns.main = drawNear(own.main, ConfigWeapon::kNoGun);
    // Without a second gun the main one is the measure again; the drawn main is passed as the one
    // to avoid.
    guns.sub = drawNear(own.sub.id != 0 ? own.sub : own.main, guns.main.id);
    if (RaidDpsOf(guns.sub.id, guns.sub.level) > RaidDpsOf(guns.main.id, guns.main.level))
        std::swap(guns.main, guns.sub);
    return guns;
}

int RaidBossController::RandomSkin(int gundId) {
    constexpr int kDraws = 100, kWithSkin = 25;
    // Numbers 0 to 24 of 100 go on, so about one draw in four gets a skin, if the weapon has any.
    if (sharedRandom().below(kDraws) >= kWithSkin) return 0;
    const List<int> skins =
        Tables().configItemSkin()->GetSkinRecords(Tables().configItem()->GetPicNameFromID(gundId)).keys();
    return skins.empty() ? 0 : sharedRandom().pick(skins);
}

RaidBossController::BoxSprites RaidBossController::GetBoxSpriteName(RaidBossGachaBox box) {
    if (box == RaidBossGachaBox::High) return {HIGH_BOX_CLOSED_SPRITE_NAME, HIGH_BOX_OPENED_SPRITE_NAME};
    if (box == RaidBossGachaBox::Vip) return {VIP_BOX_CLOSED_SPRITE_NAME, VIP_BOX_OPENED_SPRITE_NAME};
    return {NORMAL_BOX_CLOSED_SPRITE_NAME, NORMAL_BOX_OPENED_SPRITE_NAME};
}

// --- The bar's colours ------------------------------------------------------------------------------------

const std::array<Color, 7> RaidBossHP::colorList = {
    FromBytes(38, 38, 41),  FromBytes(249, 13, 29), FromBytes(196, 157, 40), FromBytes(201, 0, 255),
    FromBytes(255, 247, 0), FromBytes(0, 43, 255),  FromBytes(47, 255, 0)};

RaidBossHP::Look RaidBossHP::GetColor(float rawPercent) {
    const float bars = float(colorList.size() - 1) * std::clamp(rawPercent, 0.0f, 1.0f);
    // Seven colours make six bars. At 0.75 there are 4.5 bars, so the index is 5, the top bar is
    // half full, colour 5 lies in front and 4 behind. At 0 both are colour 0.
    const int index = int(std::ceil(bars));
    Look look;
    look.realPercent = index > 0 ? bars - float(index - 1) : 0;
    // The colours are filled in only when the index changes; otherwise the caller has to keep the
    // old ones.
    look.hasChanged = std::exchange(lastIdx, index) != index;
    if (!look.hasChanged) return look;
    look.backgroundColor = colorList[std::size_t(std::max(index - 1, 0))];
    look.foregroundColor = colorList[std::size_t(index)];
    return look;
}

}  // namespace QProject
