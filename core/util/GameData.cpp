/*
 * Answers questions about the game from the configuration tables and the session: texts by number,
 * names of achievements, items and skins, kinds of ids, and the rates of skills. Text lookups
 * start at the table of the current language and differ in what they give when a row is lacking.
 * The skill functions work on storage of the caller: SetSkillValue fills the rates, GetSkillValue
 * reads them, and HasSkill draws against a rate and moves the caller's counter.
 */
#include <set>

#include "battle/weapons/GunInfos.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/missions/ConfigBattle.h"
#include "config/quests/ConfigAchievement.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/texts/ConfigResourceString.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/Skill_Type.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/session/Session.h"
#include "meta/events/EventStatics.h"
#include "skills/frame/SkillName.h"
#include "tools/FastPlay.h"

namespace QProject {

// --- Texts by number --------------------------------------------------------------------------------------

namespace {

/// None before the first language is loaded.
Shared<ConfigResourceString> Texts() {
    return ConfigManager::instance().Held<ConfigResourceString>("ConfigResourceString");
}

// A table that isn't loaded and a row that doesn't exist both come back as null, so callers test
// once.
Shared<ResourceStringRecord> FindText(const Shared<ConfigResourceString>& table, int id) {
    return table ? table->GetConfigByID(id) : nullptr;
}

/// The player reads its number. Told once for each; 0 names none.
std::string Missing(int id) {
    struct Told {
        std::set<int> ids;
    };
    // `insert` tells whether the number is new, which keeps a text asked for in every frame from
    // filling the log. The 0 still reads "E:0" but isn't logged.
    if (id != 0 && sessionState<Told>().ids.insert(id).second)
        log::error("There is no text " + std::to_string(id));
    return "E:" + std::to_string(id);
}

}  // namespace

std::string QUtil::GetString(int idString) {
    const Shared<ConfigResourceString> texts = Texts();
    // Without a table every number would count as missing, so the answer is empty and nothing is
    // logged.
    if (!texts) return {};
    const Shared<ResourceStringRecord> row = texts->GetConfigByID(idString);
    // The rows write a line break as a backslash and an n, which become a real one here.
    // GetLogString and GetLocalizedText hand them out unchanged.
    return row ? replaceAll(row->Val, "\\n", "\n") : Missing(idString);
}

std::string QUtil::GetLogString(int idString) {
    Shared<ResourceStringRecord> row = FindText(Texts(), idString);
    // The second table is asked only when the first has no such row or isn't loaded, so the first
    // wins if both know the number.
    if (!row) row = FindText(ConfigManager::instance().configResourceString_CDN(), idString);
    return row ? row->Val : Missing(idString);
}

std::string QUtil::GetLocalizedText(int id) {
    // Unlike GetString, this gives an empty text for a missing row, without the "E:" number and
    // without a log entry.
    const Shared<ResourceStringRecord> row = FindText(Texts(), id);
    return row ? row->Val : std::string();
}

// --- Names ------------------------------------------------------------------------------------------------

std::string QUtil::GetNameAchievement(int idName, int achievementId, int skull) {
    const Shared<ConfigAchievement> table = ConfigManager::instance().configAchievement();
    const Shared<AchievementRecord> achievement = table->GetAchievement(achievementId);
    if (!achievement) return {};
    // The number is left out only for an achievement that doesn't loop and is the sole one of its
    // objective type. All others read like "Name 3" for a skull of 3.
    const bool isOnlyOne =
        !achievement->loop && table->CountAchievementByType(achievement->objectiveType) == 1;
    return isOnlyOne ? GetString(idName) : GetString(idName) + " " + std::to_string(skull);
}

const char* QUtil::getMissionDifficulty(int id) {
    // Each id other than 1 and 2 counts as hard, 0 and negative ones included.
    return id == 1 ? "Easy" : id == 2 ? "Medium" : "Hard";
}

const char* QUtil::GetCardInfoImage(CardRarity rarity) {
    switch (rarity) {
        case CardRarity::Uncommon:
            return "icon_CARD_GREEN";
        case CardRarity::Rare:
            return "icon_CARD_BLUE";
        case CardRarity::Legendary:
            return "icon_CARD_YELLOW";
        default:
            return "icon_CARD_WHITE";
    }
}

namespace {
enum PackItems { kGrenades = 20, kAidKits = 21 };
}

const char* QUtil::GetFBTrackingItemGroup(int itemID) {
    return itemID == kGrenades ? "Grenades" : itemID == kAidKits ? "AIDKits" : "Boost";
}
std::string QUtil::GetFBTrackingItemName(int itemID, const std::string& itemName, int itemAmout) {
    // Packs are named by group and amount, so item 20 with the amount 5 becomes "GrenadesPack5".
    // Other items keep the name they came with.
    if (itemID != kGrenades && itemID != kAidKits) return itemName;
    return std::string(GetFBTrackingItemGroup(itemID)) + "Pack" + std::to_string(itemAmout);
}

std::string QUtil::ConvertSkinNameToEffectName(const std::string& skinName) {
    const SkinKeyParts key(skinName);
    // The ending belongs to the gun, not the skin, so the name is taken apart and put together
    // again around it. A name without a skin part simply gets it at the end.
    return key.skin ? SkinKey(key.gun + "_effect", *key.skin) : skinName + "_effect";
}

List<std::string> QUtil::ConvertSkinNameToMaterialName(const std::string& skinNameWithoutSpace) {
    const SkinKeyParts key(skinNameWithoutSpace);
    List<std::string> names;
    // Without a skin part the list stays empty; otherwise it gets one name for each material of
    // the gun.
    if (!key.skin) return names;
    for (const std::string& material : String2List(GunInfos::gunMaterialDefine(key.gun))) {
        names.add(SkinKey(material, *key.skin));
    }
    return names;
}

// --- Ids and kinds ----------------------------------------------------------------------------------------

std::string QUtil::GetPathEffByID(EffectID effectID) {
    return ConfigManager::instance().configEff()->GetPathByName(effectID);
}

int QUtil::GetBossInBattle(int battleId) {
    const Shared<BattleConfig> battle = QSystem::instance()->GetConfigByID(battleId);
    // -1 stands for a battle that isn't known.
    return battle ? battle->bossID : -1;
}

bool QUtil::IsCrateId(int id) {
    // The upper end is excluded: MinEggId itself is already an egg, so no id is both a crate and
    // an egg.
    return id >= QDefine::MinCrateId && id < QDefine::MinEggId;
}
bool QUtil::IsEggId(int id) {
    return id >= QDefine::MinEggId;
}
bool QUtil::IsGrenade(Skill_Type type) {
    return type == Skill_Type::Fire || type == Skill_Type::FireRaidboss;
}
bool QUtil::IsNormalDamageType(DamageType type) {
    return type == DamageType::Normal || type == DamageType::Critical || type == DamageType::Headshot ||
           type == DamageType::CritHeadshot;
}

OrderedMap<std::string, DamageType> QUtil::GetNewSkillNames() {
    return SkillName::All();
}

int QUtil::GetGunLevel(int /*idItem*/) {
    return QSystem::instance()->userData.GunLevel();
}
int QUtil::GetEventMoneyDaily() {
    return EventStatics::loginRewardMoney;
}

// --- Skills of skins --------------------------------------------------------------------------------------

void QUtil::SetSkillValue(SkillRates& rates, DamageType skillType, float value, int elementType,
                          int elementCount) {
    // The first value of a skill type creates its row with `elementCount` places. Later calls keep
    // that row and ignore their count, so `elementType` must stay below the count given first.
    if (!rates.contains(skillType)) rates.add(skillType, List<float>::filled(elementCount));
    rates.at(skillType)[elementType] = value;
}

float QUtil::GetSkillValue(const SkillRates& rates, DamageType skillType, int elementType) {
    const List<float>* values = rates.find(skillType);
    // A type or element that was never stored gives 0, a rate that HasSkill always refuses.
    // `elementType` must not be negative, as only the upper end is checked.
    return values && elementType < values->size() ? (*values)[elementType] : 0;
}

bool QUtil::HasSkill(float rate, float delayMin, float& counter) {
    const float now = TimeScaleManager::ScaledTime();
    // `counter` is the scaled time up to which the skill rests. While it rests, or without a rate,
    // the method returns before the draw and takes no random number.
    if (rate <= 0 || counter >= now) return false;
    const bool isDeveloper = QSystem::instance()->state.isUseCheat;
    // The comparison is strict: at a rate of 25 a draw of 24 succeeds and 25 fails.
    bool comes = rate > float(gameRandom().below(100));
    // The cheat makes a draw of its own that replaces the first result, whatever that was.
    if (isDeveloper && FastPlay::IsCheatSkin())
        comes = FastPlay::CheatSkinPercent() > gameRandom().below(100);
    if (!comes) return false;
    // Only a success starts the rest, so a failed draw may be repeated at once. A delay of 3 at
    // time 10 blocks up to and including 13.
    counter = now + (isDeveloper && FastPlay::IsCheatSkillDelay() ? FastPlay::CheatSkillDelay() : delayMin);
    return true;
}

}  // namespace QProject
