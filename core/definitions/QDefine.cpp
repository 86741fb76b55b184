/*
 * Fills the tables that QDefine.h can only declare, because the enumerators of their keys are
 * known here, and works out the values that depend on configuration, language or the content
 * folder. The tables are constant expressions, so they are ready before any start-up code runs.
 */
#include "core/definitions/QDefine.h"

#include "config/ConfigManager.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/rewards/RewardTypes.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"

namespace QProject {

constexpr std::array<SceneID, 7> QDefine::ComplexMap = {
    SceneID::Jungle1,
    SceneID::Jungle2,
    SceneID::RefugeeCampGround,
    SceneID::RefugeeCampInside,
    SceneID::RefugeeCampOutside,
    SceneID::RefugeeCampTop,
    SceneID::City,
};

constexpr std::array<RovivuModel, 11> QDefine::CutAbleRovivu = {
    RovivuModel::Homeless,   RovivuModel::Machinist, RovivuModel::Police,     RovivuModel::NormalFemale,
    RovivuModel::NormalMale, RovivuModel::Hazmat,    RovivuModel::HazmatBurn, RovivuModel::Screamer,
    RovivuModel::Athlete,    RovivuModel::Beggar,    RovivuModel::Worker,
};

// The outer braces are for the struct and the next pair for its array of entries.
constexpr FixedTexts<RovivuModel, 2> QDefine::CDN_ROVIVU_RAIDBOSS = {{
    {RovivuModel::RockyRaidboss, CDN_ROVIVU_BUNDLE_RAIDBOSS_ROCKY},
    {RovivuModel::ChiefRaidboss, CDN_ROVIVU_BUNDLE_RAIDBOSS_CHIEF},
}};

constexpr FixedTexts<ItemType, 1> QDefine::dic_Promotion_RequiredBundle = {
    {{ItemType::CARD, "CardSystem.qvobj"}}};

constexpr FixedTexts<CardRarity, 4> QDefine::dic_CardRarityColor = {{
    {CardRarity::Common, "#C3C4C6"},
    {CardRarity::Uncommon, "#6B732D"},
    {CardRarity::Rare, "#5AD9EB"},
    {CardRarity::Legendary, "#E49B0C"},
}};

bool QDefine::IsCDNMap(int sceneID) {
    const Shared<ConfigLoadSceneRecord> scene =
        ConfigManager::instance().ConfigLoadScene()->GetConfigBySceneID(sceneID);
    // A scene without a record counts as not downloaded, and so does one whose record has an empty
    // SceneName. The record is tested first, so a null one is never read.
    return scene && !scene->SceneName.empty();
}

std::string QDefine::LocalCDNFilePath() {
    return contentFolder() + "/AssetBundles/designRelacementList.txt";
}

std::string QDefine::BPN_NAME_2() {
    return QUtil::GetString(10421);
}
std::string QDefine::BPN_NAME_WHEEL() {
    return QUtil::GetString(10422);
}

// Built as UTC, so that differences from it do not shift with the phone's time zone.
engine::Date QDefine::baseDateTime() {
    return Date(1970, 1, 1, 0, 0, 0, DateKind::Utc);
}

}  // namespace QProject
