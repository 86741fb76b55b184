// Guns, their skins, and what the player's guns have reached.

#include <algorithm>

#include "battle/weapons/GunInfos.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

// Answers an id only if the word is a number and the number is listed among the game's guns, so
// that the callers need a single test for both mistakes.
std::optional<int> GunOf(const ConsoleWords& words) {
    const std::optional<int> id = Required(words, 1);
    // The test of id has to come first, because *id must not be read when the word was no number.
    const bool isGun = id && std::ranges::find(GunInfos::mapGunIds, *id) != GunInfos::mapGunIds.end();
    return isGun ? id : std::nullopt;
}

std::string AddGun(const ConsoleWords& words) {
    constexpr int kBullets = 10;
    const std::optional<int> gun = GunOf(words);
    if (!gun) return "Fail! gun Id wrong params!";
    QSystem& system = *QSystem::instance();
    system.guns.UnlockItem(*gun);
    // The gun enters the inventory at the player's current gun level, not at a level of its own.
    system.guns.InventoryUpdate(*gun, User().GunLevel(), true);
    // A freshly added gun also gets 10 bullets, so it does not start out empty.
    system.armour.AddBulletGun(*gun, kBullets);
    return format("Add gun id {0}", *gun);
}

std::string RemoveGun(const ConsoleWords& words) {
    const std::optional<int> gun = GunOf(words);
    if (!gun) return "Fail! gun Id wrong params!";
    QSystem::instance()->guns.RemoveGun(*gun);
    return format("Remove gun id {0}", *gun);
}

/// "-id 12 -lv 3" in any order
std::string ResetGun(const ConsoleWords& words) {
    // -1 marks a flag that was not given, and both are required. A value that is no number reads
    // as 0, which differs from -1 and so passes the test below.
    int gun = -1, level = -1;
    for (int i = 1; i < words.size(); ++i) {
        if (words[i] == "-id") gun = Lenient(words, i + 1);
        if (words[i] == "-lv") level = Lenient(words, i + 1);
    }
    if (gun == -1 || level == -1) return "Fail! Reset level gun wrong params!";
    return FastPlay::ResetGunId(gun, level);
}

std::string UnlockGuns(const ConsoleWords&) {
    QSystem::instance()->guns.UnlockAllGuns();
    return "Unlock all guns success!";
}
std::string UnlockSkins(const ConsoleWords&) {
    QSystem::instance()->skins.UnlockAllGunSkins();
    return "Unlock all gun skin success!";
}
/// There are none any more.
std::string UnlockGloves(const ConsoleWords&) {
    return "Unlock all gloves success!";
}

/// "AK47_3"
std::string AddSkin(const ConsoleWords& words) {
    if (words.size() != 2) return {};
    const SkinKeyParts key(words[1]);
    // The key splits into a gun and an optional skin number. "AK47_3" has both, while a name
    // without a skin part is turned away before anything is unlocked.
    if (!key.skin) return "Fail! Name a skin as in AK47_3";
    QSystem::instance()->skins.UnlockGunSkinOnly(key.gun, *key.skin, true);
    return "Add gun skin sucess: " + words[1];
}
std::string ShowHiddenSkins(const ConsoleWords&) {
    // Sets the flag in FastPlay; no command here turns it off again.
    FastPlay::UnhideSkin() = true;
    return "Show All Skin In Gun Shop";
}

std::string SetGunLevel(const ConsoleWords& words) {
    // Replaces the level despite the word "Add": with 5 typed, a player at level 20 ends at 5. The
    // assignment sits inside the format call, so the reply prints what was stored.
    return format("Add level Success! {0}", User().GunLevel() = Lenient(words, 1));
}
std::string SetRank(const ConsoleWords& words) {
    // The rank too is set outright, not raised by the amount, and a word that is no number counts
    // as 0.
    User().SetRankLevel(Lenient(words, 1));
    return format("Up Rank To: {0}", Lenient(words, 1));
}

/// Techs are no longer kept.
std::string AddTechs(const ConsoleWords&) {
    return {};
}

std::string SetGunKills(const ConsoleWords& words) {
    const int gun = Lenient(words, 1), kills = Lenient(words, 2);
    // The configuration is looked up before the player's data is touched, so an unknown gun id
    // leaves no entry behind. Its row also supplies the name for the reply.
    const Shared<ItemConfig> row = Tables().configItem()->GetConfigByID(gun);
    if (!row) return {};
    // The typed number becomes the gun's kill count in place of the former one; it is saved
    // locally right after.
    User().GunKillZb.set(gun, kills);
    QSystem::instance()->SaveGameLocal();
    return format(" Add Gun Kill {0} -- Kill: {1}", row->picName, kills);
}

const RegisterCommands kGunCommands = {
    {"-addgun", AddGun},     {"-removegun", RemoveGun},         {"-gun", ResetGun},
    {"-allgun", UnlockGuns}, {"-allskin", UnlockSkins},         {"-allgloves", UnlockGloves},
    {"-gunskin", AddSkin},   {"-unhide_skin", ShowHiddenSkins}, {"-addlv", SetGunLevel},
    {"-rank", SetRank},      {"-techgetalllevel", AddTechs},    {"-zb_kill", SetGunKills}};

}  // namespace

}  // namespace QProject
