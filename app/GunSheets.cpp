/*
 * Pictures guns, and the skills of their skins, in a battle that holds just the player and a few
 * zombies. Both functions enter this range, check the wanted names against the config tables, and
 * then equip, fire and save numbered pictures row by row. Skills are tried until Happenings
 * reports them, while guns follow one shot through fixed moments. The player, the inventory and
 * the cheat settings are shared by the rows and are not set back at the end.
 */
#include "app/GunSheets.h"

#include <functional>

#include "app/Happenings.h"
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
#include "data/economy/Purchases.h"
#include "data/weapons/OwnedSkins.h"
#include "display/Window.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "skills/placed/CrystalItem.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

using namespace QProject;

namespace {

// The first place is the one that aim points at. The length of this list also decides how many
// targets bringTargets keeps alive.
constexpr Vector3 kTargetPlaces[] = {{0, 0, 9}, {-2, 0, 11}, {2.2f, 0, 10}};

List<Handle<RovivuBase>> livingTargets() {
    List<Handle<RovivuBase>> living;
    for (const Handle<RovivuBase>& target : QSystem::instance()->RovivuPool()->zombiesSpawned) {
        if (!target->isDead()) living.add(target);
    }
    return living;
}

/// Of the first wave's kind.
void bringTargets() {
    Gameplay& battle = *Gameplay::instance();
    battle.currentRovivuDestroyed = 0;  // or those who fall here would win the mission in the end
    QSystem::instance()->RovivuPool()->object().setActive(true);
    const List<Shared<RovivuSpawned>>& wave = battle.gamePlayWaves.first()->rovivuList;
    // Starts from the number still alive and adds the missing ones: with one left, two are
    // spawned.
    for (int count = livingTargets().size(); count < int(std::size(kTargetPlaces)); ++count) {
        // A copy, so that the wave's own entry stays as it is. Its two pointers are cleared below
        // because they may belong to a zombie spawned earlier.
        const auto next = Shared<RovivuSpawned>::make(*wave.first());
        next->rovivuTrans = nullptr;
        next->rovivuBase = nullptr;
        battle.SpawnRovivu(next, 0);
        for (const auto& entry : wave)
            entry->rovivuBase = next->rovivuBase;  // for skills that pick one of a wave
    }
}

void putTargetsBack() {
    const List<Handle<RovivuBase>> targets = livingTargets();
    // The remainder keeps the index within the list when more than three are alive: the fourth, i
    // = 3, gets place 3 % 3 = 0.
    for (int i = 0; i < targets.size(); ++i)
        targets[i]->object().setPosition(kTargetPlaces[std::size_t(i) % std::size(kTargetPlaces)]);
}

/// At the first target, or at a crystal beside it: there is a skill that floats there and wants to be shot.
void aim(PlayerController& player) {
    constexpr Vector3 kChest = {0, 1.3f, 0};
    Vector3 place = kTargetPlaces[0] + kChest;
    for (const Handle<CrystalItem>& crystal : world().all<CrystalItem>()) {
        const Vector3 at = crystal->object().position();
        // Crystals farther from the first target than their effect reaches are ignored. If several
        // are near, the last one found is aimed at.
        if (distance(at, kTargetPlaces[0]) < CrystalItem::EFFECT_RADIUS) place = at;
    }
    // The direction is taken from the camera and not from the player's feet, so the place ends up
    // in the middle of the view.
    player.SetPlayerRotation(Quaternion::lookRotation(place - player.mainCamera->object().position()));
}

/// They never get anywhere.
void runWithTargets(Session& session, bool isSeen) {
    // Before the frame, not after it, so that each frame starts with the targets in their places
    // however far they walked in the last one.
    putTargetsBack();
    session.frame(isSeen);
}

/// In an empty battle with three zombies, who can't hurt the player.
Handle<PlayerController> enterRange(Session& session) {
    constexpr float kForever = 1e9f;
    enterEmptyBattle(session);
    // Read after the battle is entered, since the player belongs to it.
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    bringTargets();
    player->Immortal(kForever);
    // The lasting immortality would otherwise keep its effect on the screen and in the pictures.
    MainUIEvent::instance()->StopImmortalEfx();
    return player;
}

// The gun is put into the inventory, then into slot 0, and loaded last: the loading call takes no
// id and goes by the first slot.
void takeUpAndAim(PlayerController& player, int gunId) {
    User().Inventory().set(gunId, 1);
    User().EquipedItems().set(0, gunId);
    player.gun->LoadAndInitGunFirstSlot();
    aim(player);
}

void setTargetsHealth(double health) {
    for (const Handle<RovivuBase>& target : livingTargets()) {
        target->canLogDamage = false;  // it would call the next wave
        for (LimbHP* limb : {&target->curLArmHP, &target->curRArmHP, &target->curLLegHP, &target->curRLegHP})
            *limb = health;
        // The total is lowered or raised together with body and head, so that the current health
        // never exceeds it.
        target->SetCurTotalHP(target->totalHP = target->curBodyHP = target->curHeadHP = health);
    }
}

/// Presses its button, and fires until it has done something: first at zombies that never die, then at such
/// as fall at once, with a player who is nearly dead.
bool setOffSkill(Session& session, PlayerController& player, const std::function<bool()>& isOff) {
    constexpr int kFramesToRage = 3000, kFramesOfFire = 1800;
    constexpr float kFrozen = 5;  // seconds, for skills that need it
    constexpr double kEndless = 1e9;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    setTargetsHealth(kEndless);
    player.CheckHologramSkill();
    player.ActivateHologramEffect();
    // Passes no frame at all when there is no howl damage or the button is ready already.
    // Otherwise it waits at most 3000 frames for the button.
    for (int i = 0; hud->hasHowlDamage && !hud->HowlButton->isInteractable() && i < kFramesToRage; ++i)
        runWithTargets(session, false);
    hud->BtnHowlOnClick();
    hud->OnFireBtnPressEvent(true, Handle<PlayerController>(player));
    for (const Handle<RovivuBase>& target : livingTargets())
        target->DoFreezeSkill(Handle<PlayerController>(player), kFrozen);
    for (int i = 0; !isOff() && i < kFramesOfFire; ++i) {
        // Aims anew in each frame, as a crystal may have appeared or vanished since the last one.
        aim(player);
        runWithTargets(session, false);
    }
    // The second attempt, for skills that depend on a kill or on low health. Targets with a health
    // of 1 keep falling, so they are replaced before each frame.
    if (!isOff()) player.SetCurHP(1);
    for (int i = 0; !isOff() && i < kFramesOfFire; ++i) {
        bringTargets();
        setTargetsHealth(1);
        runWithTargets(session, false);
    }
    return isOff();
}

}  // namespace

void takeSkillSheets(Session& session, display::Window& window, const std::string& folder,
                     const Gallery::Names& names) {
    constexpr int kFramesToRaise = 60, kPictures = 6, kFramesToFirst = 12, kFramesBetween = 35,
                  kFramesToEnd = 900;
    createFolder(folder);
    const Handle<PlayerController> player = enterRange(session);
    QSystem& system = *QSystem::instance();
    system.state.isUseCheat = FastPlay::IsCheatSkin() = true;  // every roll comes true
    FastPlay::CheatSkinPercent() = 100;
    Happenings happenings;
    happenings.listen();
    const auto& skins = Tables().configItemSkinExtend()->records;
    const auto skillOf = [](const WeaponSkinExtendRecord& skin) {
        // Keeps what stands before the colon: "Name:5" gives "Name". Without a colon, find answers
        // npos and the whole text is kept.
        return skin.extend.substr(0, skin.extend.find(':'));
    };
    Gallery::Names known;
    for (const Shared<WeaponSkinExtendRecord>& skin : skins) known.insert(skillOf(*skin));
    known.erase("");  // many have none
    Gallery::expectKnown(names, known, "skill");
    for (const Shared<WeaponSkinExtendRecord>& skin : skins) {
        const std::string skill = skillOf(*skin);
        if (skill.empty() || (!names.empty() && !names.contains(skill))) continue;
        system.skins.UnlockGunSkinOnly(skin->picName, skin->index, true);
        takeUpAndAim(*player, system.purchases.GetGunID(skin->picName));
        bringTargets();
        for (int i = 0; i < kFramesToRaise; ++i) runWithTargets(session, false);
        // The skin's name and index joined, such as "AK47_10"; this is the key under which
        // Happenings is asked whether the skill has woken.
        const std::string worn = format("{0}_{1}", skin->picName, skin->index);
        // A skill that stays silent is logged, and its pictures are taken all the same.
        if (!setOffSkill(session, *player, [&] { return happenings.hasWoken(worn); }))
            log::error("The skill " + skill + " never went off.");
        for (int picture = 1; picture <= kPictures; ++picture) {
            // Whom it pushes or pulls away stays there.
            const int frames = picture == 1 ? kFramesToFirst : kFramesBetween;
            // With 12 frames to the first picture and 35 between the others, the six fall on
            // frames 12, 47, 82, 117, 152 and 187.
            for (int i = 1; i <= frames; ++i) session.frame(i == frames);
            // Named after the skill, not the skin, so several skins with one skill write to the
            // same paths.
            window.savePicture(format("{0}/{1}_{2}.png", folder, skill, picture));
            MainUIEvent::instance()->OnFireBtnPressEvent(false, player);
        }
        // Lets the effects of this skill run out before the next skin is put on.
        for (int i = 0; i < kFramesToEnd; ++i) runWithTargets(session, false);
    }
}

void takeGunSheets(Session& session, display::Window& window, const std::string& folder,
                   const Gallery::Names& names) {
    constexpr int kFramesToRaise = 60, kFramesToReload = 400, kMostFramesToFire = 120;
    createFolder(folder);
    const Handle<PlayerController> player = enterRange(session);
    GunController& gun = *player->gun;
    Gallery::Names known;
    for (const Shared<ItemConfig>& row : Tables().configItem()->records) known.insert(row->picName);
    Gallery::expectKnown(names, known, "gun");
    for (const Shared<ItemConfig>& row : Tables().configItem()->records) {
        if (!names.empty() && !names.contains(row->picName)) continue;
        const auto pictureAfter = [&](int frames, std::string_view moment) {
            // Draws the last 15 frames: of 60 these are 45 to 59. For fewer than 15 the bound is
            // negative and all are drawn.
            for (int i = 0; i < frames; ++i)
                runWithTargets(session, i >= frames - 15);  // particles need some
            window.savePicture(format("{0}/{1}_{2}.png", folder, row->picName, moment));
        };
        takeUpAndAim(*player, row->idItem);
        pictureAfter(kFramesToRaise, "1rest");

        // Set after the gun is loaded, and for each gun again, since loading brings its own
        // damage. So little leaves the targets standing for the next guns.
        gun.damage = gun.originalDamage = 0.001;
        MainUIEvent::instance()->OnFireBtnPressEvent(true, player);
        // Guns differ in how long they take to fire, so the pictures count from the shot and not
        // from the press: 1, 8 and 20 frames after it. The trigger is released after the eighth.
        for (int i = 0; i < kMostFramesToFire && !gun.fireEventStarted; ++i) runWithTargets(session, true);
        pictureAfter(1, "2shot");
        pictureAfter(7, "3flight");
        MainUIEvent::instance()->OnFireBtnPressEvent(false, player);
        pictureAfter(12, "4hit");
        MainUIEvent::instance()->Reload();
        pictureAfter(30, "5reload");
        // Gives the reload time to end before the scope is raised or the next gun is taken up.
        for (int i = 0; i < kFramesToReload; ++i) runWithTargets(session, false);
        if (!gun.IsSniperGun()) continue;
        gun.SniperZoom();
        pictureAfter(10, "6scope");
    }
}
