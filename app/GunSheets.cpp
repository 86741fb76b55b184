#include "app/GunSheets.h"

#include "app/ZombieSheets.h"
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "display/Window.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/session/Session.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

using namespace QProject;

namespace {

constexpr Vector3 kTargetPlaces[] = {{0, 0, 9}, {-2, 0, 11}, {2.2f, 0, 10}};

/// Of the first wave's kind.
void bringTargets() {
    Gameplay& battle = *Gameplay::instance();
    QSystem::instance()->RovivuPool()->object().setActive(true);
    while (battle.currRovivuAlive < int(std::size(kTargetPlaces)))
        battle.SpawnRovivu(Shared<RovivuSpawned>::make(*battle.gamePlayWaves.first()->rovivuList.first()), 0);
}

/// They never get anywhere.
void runWithTargets(Session& session, bool isSeen) {
    const List<Handle<RovivuBase>>& targets = QSystem::instance()->RovivuPool()->zombiesSpawned;
    for (int i = 0; i < targets.size(); ++i)
        targets[i]->object().setPosition(kTargetPlaces[std::size_t(i) % std::size(kTargetPlaces)]);
    session.frame(isSeen);
}

}  // namespace

void takeGunSheets(Session& session, display::Window& window, const std::string& folder,
                   const Gallery::Names& names) {
    constexpr int kFramesToRaise = 60, kFramesToReload = 400, kMostFramesToFire = 120;
    constexpr Vector3 kChest = {0, 1.3f, 0};
    constexpr float kForever = 1e9f;
    createFolder(folder);
    enterEmptyBattle(session);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    bringTargets();
    GunController& gun = *player->gun;
    player->Immortal(kForever);
    MainUIEvent::instance()->StopImmortalEfx();
    for (const Shared<ItemConfig>& row : Tables().configItem()->records) {
        if (!names.empty() && !names.contains(row->picName)) continue;
        const auto pictureAfter = [&](int frames, std::string_view moment) {
            for (int i = 0; i < frames; ++i)
                runWithTargets(session, i >= frames - 15);  // particles need some
            window.savePicture(format("{0}/{1}_{2}.png", folder, row->picName, moment));
        };
        User().Inventory().set(row->idItem, 1);
        User().EquipedItems().set(0, row->idItem);
        gun.LoadAndInitGunFirstSlot();
        const Vector3 way = kTargetPlaces[0] + kChest - player->object().position();
        player->SetPlayerRotation(Quaternion::lookRotation(way));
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
