#include "app/GunSheets.h"

#include "app/ZombieSheets.h"
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "display/Window.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/session/Session.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

using namespace QProject;

namespace {

constexpr Vector3 kTargetPlaces[] = {{0, 0, 9}, {-2, 0, 11}, {2.2f, 0, 10}};

/// Of the first wave's kind.
void bringTargets() {
    Gameplay& battle = *Gameplay::instance();
    QSystem::instance()->RovivuPool()->object().setActive(true);
    const List<Shared<RovivuSpawned>>& wave = battle.gamePlayWaves.first()->rovivuList;
    while (battle.currRovivuAlive < int(std::size(kTargetPlaces))) {
        const auto next = Shared<RovivuSpawned>::make(*wave.first());
        next->rovivuTrans = nullptr;
        next->rovivuBase = nullptr;
        battle.SpawnRovivu(next, 0);
        for (const auto& entry : wave)
            entry->rovivuBase = next->rovivuBase;  // for skills that pick one of a wave
    }
}

/// They never get anywhere.
void runWithTargets(Session& session, bool isSeen) {
    const List<Handle<RovivuBase>>& targets = QSystem::instance()->RovivuPool()->zombiesSpawned;
    for (int i = 0; i < targets.size(); ++i)
        targets[i]->object().setPosition(kTargetPlaces[std::size_t(i) % std::size(kTargetPlaces)]);
    session.frame(isSeen);
}

/// In an empty battle with three zombies, who can't hurt the player.
Handle<PlayerController> enterRange(Session& session) {
    constexpr float kForever = 1e9f;
    enterEmptyBattle(session);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    bringTargets();
    player->Immortal(kForever);
    MainUIEvent::instance()->StopImmortalEfx();
    return player;
}

void takeUpAndAim(PlayerController& player, int gunId) {
    constexpr Vector3 kChest = {0, 1.3f, 0};
    User().Inventory().set(gunId, 1);
    User().EquipedItems().set(0, gunId);
    player.gun->LoadAndInitGunFirstSlot();
    player.SetPlayerRotation(
        Quaternion::lookRotation(kTargetPlaces[0] + kChest - player.object().position()));
}

}  // namespace

void takeSkillSheets(Session& session, display::Window& window, const std::string& folder,
                     const Gallery::Names& names) {
    constexpr int kFramesToRaise = 60, kFramesOfFire = 45, kPictures = 6, kFramesBetween = 35,
                  kFramesToEnd = 900;
    constexpr double kEndless = 1e9;
    createFolder(folder);
    const Handle<PlayerController> player = enterRange(session);
    QSystem& system = *QSystem::instance();
    system.state.isUseCheat = FastPlay::IsCheatSkin() = true;  // every roll comes true
    FastPlay::CheatSkinPercent() = 100;
    const auto run = [&](int frames, bool isSeen) {
        for (int i = 0; i < frames; ++i) runWithTargets(session, isSeen && i == frames - 1);
    };
    for (const Shared<WeaponSkinExtendRecord>& skin : Tables().configItemSkinExtend()->records) {
        const std::string skill = skin->extend.substr(0, skin->extend.find(':'));
        if (skill.empty() || (!names.empty() && !names.contains(skill))) continue;
        system.UnlockGunSkinOnly(skin->picName, skin->index, true);
        takeUpAndAim(*player, system.GetGunID(skin->picName));
        bringTargets();
        run(kFramesToRaise, false);
        for (const Handle<RovivuBase>& target : system.RovivuPool()->zombiesSpawned) {
            for (LimbHP* limb :
                 {&target->curLArmHP, &target->curRArmHP, &target->curLLegHP, &target->curRLegHP})
                *limb = kEndless;
            target->SetCurTotalHP(target->totalHP = target->curBodyHP = target->curHeadHP = kEndless);
        }
        player->CheckHologramSkill();
        player->ActivateHologramEffect();  // the one skill that has a button
        for (int picture = 1; picture <= kPictures; ++picture) {
            MainUIEvent::instance()->OnFireBtnPressEvent(picture == 1, player);
            run(picture == 1 ? kFramesOfFire : kFramesBetween, true);
            window.savePicture(format("{0}/{1}_{2}.png", folder, skill, picture));
        }
        run(kFramesToEnd, false);
    }
}

void takeGunSheets(Session& session, display::Window& window, const std::string& folder,
                   const Gallery::Names& names) {
    constexpr int kFramesToRaise = 60, kFramesToReload = 400, kMostFramesToFire = 120;
    createFolder(folder);
    const Handle<PlayerController> player = enterRange(session);
    GunController& gun = *player->gun;
    for (const Shared<ItemConfig>& row : Tables().configItem()->records) {
        if (!names.empty() && !names.contains(row->picName)) continue;
        const auto pictureAfter = [&](int frames, std::string_view moment) {
            for (int i = 0; i < frames; ++i)
                runWithTargets(session, i >= frames - 15);  // particles need some
            window.savePicture(format("{0}/{1}_{2}.png", folder, row->picName, moment));
        };
        takeUpAndAim(*player, row->idItem);
        pictureAfter(kFramesToRaise, "1rest");

        gun.damage = gun.originalDamage = 0.001;
        MainUIEvent::instance()->OnFireBtnPressEvent(true, player);
        for (int i = 0; i < kMostFramesToFire && !gun.fireEventStarted; ++i) runWithTargets(session, true);
        pictureAfter(1, "2shot");
        pictureAfter(7, "3flight");
        MainUIEvent::instance()->OnFireBtnPressEvent(false, player);
        pictureAfter(12, "4hit");
        MainUIEvent::instance()->Reload();
        pictureAfter(30, "5reload");
        for (int i = 0; i < kFramesToReload; ++i) runWithTargets(session, false);
        if (!gun.IsSniperGun()) continue;
        gun.SniperZoom();
        pictureAfter(10, "6scope");
    }
}
