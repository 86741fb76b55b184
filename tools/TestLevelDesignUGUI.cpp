/*
 * Drives a series of battles played by the bot and keeps the result of each. Starting a run equips
 * the player from the current preset, picks the bot's profile and puts the first mission into
 * FastPlay::misID(); each closed result then logs its battle and names the next mission, until the
 * list is used up and the run stops. Two objects in the session state share this code, the newer
 * form and the older one derived from it. Calls from the battles reach the right one through
 * Instance(), which goes by `currentstate`.
 */
#include "tools/TestLevelDesignUGUI.h"

#include <algorithm>
#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

// The name of the profile that stands for "choose by the battle's difficulty"; ChooseProfile()
// compares with it.
constexpr const char* kByDifficulty = "Match Difficulty";

/// Numbers outside the list mean its nearest end.
AutoPlayProfile ProfileAt(int index) {
    const auto all = load<AutoPlayProfiles>("Config/AutoPlayProfiles");
    // Has to come before the clamp, whose upper end would be -1 for an empty list.
    if (!all || all->profiles.empty()) return {};
    return all->profiles[std::clamp(index, 0, all->profiles.size() - 1)];
}

void SwitchBot(bool isOn) {
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    // Both flags are set before the bot is asked for its next action, which happens only when
    // switching on.
    bot->isAutoProcessMission = bot->isAutoPlayBattle = isOn;
    if (isOn) PlayerAutoPlay::CheckNewAction();
}

std::string LineOf(const TestLevelDesignLogData& battle, const char* outcome) {
    return format("mission {0} loop {1} {2}\n", battle.mission, battle.loop, outcome);
}

}  // namespace

TestLevelDesign& TestLevelDesign::Instance() {
    return sessionState<TestLevelDesign>();
}

TestLevelDesignUGUI& TestLevelDesignUGUI::Own() {
    return sessionState<TestLevelDesignUGUI>();
}

TestLevelDesignUGUI& TestLevelDesignUGUI::Instance() {
    // The qualified call reaches the derived class's own Instance(), so this does not call itself.
    TestLevelDesignUGUI& older = TestLevelDesign::Instance();
    return older.currentstate == Running ? older : Own();
}

void TestLevelDesignUGUI::LoadPresets() {
    // Afterwards there is an entry for each index from 0 to kPresets - 1: a slot with no stored
    // text, or with one that can't be read, gets the default preset.
    Presets.clear();
    const OrderedMap<int, std::string>& stored = QSystem::instance()->userData.autoPlayPreset;
    for (int i = 0; i < kPresets; ++i) {
        const std::string* text = stored.find(i);
        Presets.add(text ? fromJsonText<AutoPlayPreset>(*text).value_or(AutoPlayPreset()) : AutoPlayPreset());
    }
}

// --- A run ------------------------------------------------------------------------------------------------

void TestLevelDesignUGUI::StartAutoPlay() {
    // Goes through Instance(), since the run to be stopped may belong to the other form.
    if (IsRunning()) Instance().Stop();  // only one can play
    if (Presets.empty()) LoadPresets();
    if (const auto popups = PopupController::Instance()) popups->ClearPopup();
    const AutoPlayPreset& preset = GetCurrentPreset();
    // The ends may be given either way round: from 5 to 3 plays 3, 4 and 5. Both names are
    // references into the preset, so `Presets` must not be rebuilt before their last use below.
    const auto [first, last] = std::minmax(preset.FromMission, preset.ToMission);
    listmissions.clear();
    for (int mission = first; mission <= last; ++mission) listmissions.add(mission);
    SetupPlayerWeapons();
    ChooseProfile();
    SaveCurrentPreset();

    curindex = 0;
    curloop = 1;
    currentstate = Running;
    logdatas.clear();
    curdata = {.mission = first, .loop = 1};
    // The mission must be named before the bot is switched on, since SwitchBot() asks for its next
    // action at once.
    FastPlay::misID() = first;
    SwitchBot(true);
}

void TestLevelDesignUGUI::SetupPlayerWeapons() {
    bool& isForced = EventShortTimeController::ForceNormalSpace();
    // While this is set, Equip() writes to the normal space. The former value is put back rather
    // than plain false, so that a force already in place stays.
    const bool wasForced = std::exchange(isForced, true);
    guarded("Test of the level design", [this] { Equip(); });
    isForced = wasForced;
}

void TestLevelDesign::SetupPlayerWeapons() {
    // Unlike the base version, this does not force the normal space.
    Equip();
    UserData& user = QSystem::instance()->userData;
    user.GunLevel() = GetCurrentPreset().GunLevel;
    user.equippedDrone = -1;
}

// Writes straight into the player's own data, which SaveCurrentPreset() then saves; Stop() does
// not undo it.
void TestLevelDesignUGUI::Equip() {
    QSystem& system = *QSystem::instance();
    UserData& user = system.userData;
    ConfigManager& tables = ConfigManager::instance();
    const AutoPlayPreset& preset = GetCurrentPreset();
    user.Inventory().set(preset.Gun, preset.GunLevel);
    user.EquipedItems().set(DataPlayerDefault::Default_SlotEqui1, preset.Gun);

    const auto gun = tables.configItem()->GetConfigByID(preset.Gun);
    // Skin 1 and above is unlocked for the gun. Below that, the choice goes back to index 0,
    // provided that the player has skin data for this gun. A gun that the table doesn't know gets
    // neither.
    if (gun && preset.GunSkin >= 1) {
        system.skins.UnlockGunSkinOnly(gun->picName, preset.GunSkin, true);
    } else if (SkinData* skins = gun ? user.GunSkinData().find(gun->picName) : nullptr) {
        if (skins->IsEnable(preset.GunSkin)) skins->CurrentIndex = 0;
    }

    constexpr int kArmour = 1;
    user.curArmor = preset.ArmorLevel >= 1 ? kArmour : 0;
    const auto armour = tables.configPlayerArmor()->GetConfigPlayerRecordByID(kArmour);
    // Without armour only `curArmor` changes, to 0; the stored armour record stays as it was.
    // Level 3 sets `curArmor` to 1 and stores level 3 with the total for that level.
    if (!armour || user.curArmor == 0) return;
    user.armor.set(kArmour, {preset.ArmorLevel, armour->GetTotalArmor(preset.ArmorLevel)});
}

void TestLevelDesignUGUI::ChooseProfile() {
    const AutoPlayPreset& preset = GetCurrentPreset();
    // A reference to the bot's own profile: the assignment below changes the bot at once, and the
    // tuning after it must come second or it would be overwritten.
    AutoPlayProfile& profile = PlayerAutoPlay::ofMainPlayer()->profile;
    profile = ProfileAt(preset.AIIndex);
    matchedProfileByDiff = profile.name == kByDifficulty;
    ChangeAutoPlayProfile();
}

void TestLevelDesignUGUI::ChangeAutoPlayProfile() {
    const AutoPlayPreset& preset = GetCurrentPreset();
    AutoPlayProfile& profile = PlayerAutoPlay::ofMainPlayer()->profile;
    // An accuracy of 100 gives an angle of 1 and a duration of 0.1; 80 leaves 20 missed, so 3 and
    // 0.3.
    const float missed = float(100 - preset.AccuracyRate);
    profile.AccuracyRatio = preset.AccuracyRate;
    profile.EarlyShotAngle = missed * 0.1f + 1;
    profile.LateShotDuration = missed * 0.01f + 0.1f;
}

void TestLevelDesignUGUI::SaveCurrentPreset() {
    QSystem& system = *QSystem::instance();
    system.userData.autoPlayPreset.set(curPresetIndex, toJsonText(GetCurrentPreset()));
    system.SaveGameLocal();
}

void TestLevelDesignUGUI::FinishOne() {
    // Battles closed outside a run are not counted.
    if (currentstate != Running) return;
    progress = LineOf(curdata, curdata.status == TestLevelDesignLogData::Lose ? "lose" : "win") + progress;
    logdatas.add(curdata);
    // With missions 3 and 4 and a Loop of 2 the order is 3, 3, 4, 4. The count is compared after
    // the battle, so a Loop of 0 still plays each mission once.
    if (++curloop > GetCurrentPreset().Loop) {
        curloop = 1;
        ++curindex;
    }
    if (curindex >= listmissions.size()) {
        FastPlay::misID() = 0;
        return Stop();
    }
    // A fresh record, so that nothing reported for the last battle carries over into the next.
    curdata = {.mission = listmissions[curindex], .loop = curloop};
    FastPlay::misID() = curdata.mission;
}

/// A battle that runs goes on without the bot.
void TestLevelDesignUGUI::Stop() {
    // The logs stay for ResultText() until the next run clears them.
    currentstate = Result;
    SwitchBot(false);
}

std::string TestLevelDesignUGUI::ResultText() const {
    std::string text;
    // Oldest first, the reverse of `progress`.
    for (const TestLevelDesignLogData& battle : logdatas) {
        text += LineOf(battle, battle.status == TestLevelDesignLogData::Win ? "win" : "lose");
    }
    return text;
}

// --- For the battles --------------------------------------------------------------------------------------

bool TestLevelDesignUGUI::IsApplyBoostType(BoostType type) {
    // Goes by the bot's flag, not by `currentstate`, so auto-play switched on from the console
    // counts too. In that case no presets may be loaded yet, and GetCurrentPreset() would index an
    // empty list.
    if (!PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission || Presets.empty()) return false;
    const AutoPlayPreset& preset = GetCurrentPreset();
    switch (type) {
        case BoostType::Toxic:
            return preset.BoostToxic;
        case BoostType::Explosive:
            return preset.BoostExplosive;
        case BoostType::Penetrating:
            return preset.BoostPenetrating;
        default:
            return false;
    }
}

void TestLevelDesignUGUI::PrepareBattle(int difficulty) {
    // Difficulties count from 1 and profiles from 0; ProfileAt() brings anything outside to the
    // nearest end. The whole profile is replaced, along with what ChangeAutoPlayProfile() had
    // tuned.
    if (Instance().matchedProfileByDiff) PlayerAutoPlay::ofMainPlayer()->profile = ProfileAt(difficulty - 1);
}

void TestLevelDesignUGUI::LogRovivuByTime(const OrderedMap<int, int>& counts) {
    Instance().curdata.logzombiebytime.add(counts);
}

DESCRIBE(AutoPlayPreset) {
    FIELDS(FromMission, ToMission, Loop, AIIndex, BoostNoreload, BoostDamage, BoostFirerate, BoostCritical,
           BoostToxic, BoostPenetrating, BoostExplosive, Gun, GunSkin, GunLevel, Glove, Drone, DroneLevel,
           ArmorLevel, PowerRate, AccuracyRate, HeadShotRate);
}

}  // namespace QProject
