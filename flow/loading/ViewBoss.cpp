/*
 * Fills the card of the boss whose battle is loading. ViewBoss::Init chooses between the plain
 * format and the full one, then asks CardOf which row describes the battle and which boss's skills
 * to list, and makes one line for each skill. In a raid, row and boss come from a campaign battle
 * if one is found. Pictures are sought in the loading screen's own atlas first and then through
 * GUIManager.
 */
#include "flow/loading/ViewBoss.h"

#include "battle/Gameplay.h"
#include "battle/hud/gauges/BossTexts.h"
#include "config/ConfigManager.h"
#include "config/loading/ConfigBeforeLoading.h"
#include "config/missions/ConfigBattle.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/loading/NewLoading.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using BossLoadingRow = Shared<ConfigBossLoadingRecord>;

/// What the card tells, and of whom.
struct BossCard {
    BossLoadingRow row;  ///< may be none
    int bossId = 0;
};

// Prefers the row of this very battle. Failing that, it goes through the whole table without
// stopping, so the last row whose battle has the same boss wins; the result is null if there is
// none.
BossLoadingRow NormalRowOf(const BattleConfig& battle, const ConfigBossLoading& table) {
    BossLoadingRow found = table.GetConfigByBattleInfoId(battle.battleInfoID);
    if (found) return found;
    QSystem& system = *QSystem::instance();
    const bool isRaid = system.missiontype() == MissionType::RaidBoss_QV2;  // there, any id is today's battle
    for (const BossLoadingRow& row : table.records) {
        const Shared<BattleConfig> other =
            system.GetConfigByID(row->battleInfoId, isRaid ? MissionType::Normal : system.missiontype());
        if (other && other->bossID == battle.bossID) found = row;
    }
    return found;
}

/// Of the latest battle against that kind in the campaign.
BossLoadingRow LatestRowOf(int kind, const ConfigBossLoading& table) {
    BossLoadingRow found;
    for (const BossLoadingRow& row : table.records) {
        const auto other = QSystem::instance()->GetConfigByID(row->battleInfoId, MissionType::Normal);
        // Battles without a boss have bossID 0 and are passed over before the kind is looked up.
        const bool isOfKind =
            other && other->bossID != 0 && Tables().configRovivu()->GetRovivuType(other->bossID) == kind;
        // The highest battleInfoId wins whatever the order of the table: of matching rows 12, 40
        // and 31, it keeps 40.
        if (isOfKind && (!found || row->battleInfoId > found->battleInfoId)) found = row;
    }
    return found;
}

/// A raid borrows a battle of the campaign.
BossCard CardOf(const BattleConfig& battle, RovivuModel kind) {
    const Shared<ConfigBossLoading> table = Tables().configBossLoading();
    if (!table) return {nullptr, battle.bossID};
    if (QSystem::instance()->missiontype() != MissionType::RaidBoss_QV2)
        return {NormalRowOf(battle, *table), battle.bossID};
    const auto [battleId, bossId, bossKind] = Gameplay::GetBattleIdClosestWithZbType(kind);
    // No campaign battle was found to borrow, so the raid is treated like any other battle.
    if (battleId <= 0) return {NormalRowOf(battle, *table), battle.bossID};
    BossLoadingRow row = table->GetConfigByBattleInfoId(battleId);
    if (!row) row = LatestRowOf(bossKind, *table);
    // Even when the row falls back to the one for the raid's own battle, the skills are those of
    // the borrowed battle's boss.
    return {row ? row : NormalRowOf(battle, *table), bossId};
}

// Gives an empty name for any other kind, which Init takes as the sign to hide the background too.
std::string_view PortraitOf(RovivuModel kind) {
    using enum RovivuModel;
    if (kind == Rocky || kind == Rocky2022) return "ROCKY_loading";
    if (kind == Chief || kind == Chief2023) return "CHIEF_loading";
    if (kind == Queen || kind == Queen2024) return "BATQUEEN_loading";
    if (kind == RipperBoss || kind == RipperBoss2023) return "RIPPER_loading";
    return kind == Sailor2022 ? "SAILOR_loading" : "";
}

/// Hidden without one.
void ShowLoadingSprite(Image& image, std::string_view name) {
    const Handle<NewLoading> screen = NewLoading::instance();
    // The screen's atlas goes first because NewLoading may have replaced it with a downloaded one.
    Handle<Sprite> sprite = screen && !name.empty() ? screen->GetSprite(name) : nullptr;
    if (!sprite && !name.empty()) sprite = GUIManager::GetSpriteLoading(name);
    // Set even when null, so that no picture from an earlier boss remains.
    image.setSprite(sprite);
    image.setEnabled(bool(sprite));
}

}  // namespace

void BossLoadingSkillInfo::Init(const ConfigBossLoadingSkillRecord& record, bool isActive) {
    ShowLoadingSprite(*_imgSkill, record.skillSprite);
    _imgSkill->color.a = isActive ? 1 : 0.5f;
    _txtSkillName->setText(QUtil::GetString(record.skillName));
    _txtSkillName->color = isActive ? _activeTextColor : _unactiveTextColor;
}

/// Without a row for the battle, it gives the advice for the boss's kind, and all skills count.
void ViewBoss::Init(const BattleConfig& battle) {
    const Shared<RovivuRecord> boss = QSystem::instance()->GetConfigRovivu()->GetRovivuRecord(battle.bossID);
    const RovivuModel kind = boss ? RovivuModel(boss->rovivuType) : RovivuModel::None;
    // Both formats are switched before the return below, so an unknown boss leaves neither of them
    // visible.
    _oldFormat->setActive(kind == RovivuModel::Humvee_1);
    _newFormat->setActive(boss && kind != RovivuModel::Humvee_1);
    if (!boss) return;
    if (kind == RovivuModel::Humvee_1) {
        _txtBossNameOldFormat->setText(BossTexts::Name(*boss));
        return ShowLoadingSprite(*_imgBossOldFormat, sprLoadingHijack);
    }
    _txtBossName->setText(BossTexts::Name(*boss));
    const std::string_view portrait = PortraitOf(kind);
    _imgBG->object().setActive(!portrait.empty());
    ShowLoadingSprite(*_imgBG, sprLoadingBossBG);
    ShowLoadingSprite(*_imgBoss, portrait);
    const BossCard card = CardOf(battle, kind);
    _txtBossDescription->setText(card.row ? QUtil::GetString(card.row->description)
                                          : BossTexts::Advice(*boss));

    // Init may run again on the same card, so the lines of the last boss are destroyed first;
    // without this the new skills would be added below the old ones.
    for (const Handle<BossLoadingSkillInfo>& shown : bossLoadingSkillInfos)
        destroy(Handle<SceneObject>(shown->object()));
    bossLoadingSkillInfos.clear();
    for (const auto& skill : Tables().configBossLoadingSkill()->GetConfigsByBoss(card.bossId)) {
        const Handle<SceneObject> line = world().copy(&_skillInfoPrefab->object(), _skillInfoParent);
        // The copy is switched on explicitly, so the prefab itself may stay inactive in the
        // template.
        line->setActive(true);
        bossLoadingSkillInfos.add(line->component<BossLoadingSkillInfo>());
        // With a row that lists skills 1 and 3, skill 2 still gets its line, but in the inactive
        // colour and with its icon at half opacity.
        bossLoadingSkillInfos.last()->Init(*skill,
                                           !card.row || card.row->SkillNumbers.contains(skill->skillNumber));
    }
}

DESCRIBE(BossLoadingSkillInfo, Component) {
    FIELDS(_imgSkill, _txtSkillName, _activeTextColor, _unactiveTextColor);
}

DESCRIBE(ViewBoss, Component) {
    FIELDS(_oldFormat, _imgBossOldFormat, _txtBossNameOldFormat, _newFormat, _imgBG, _imgBoss, _txtBossName);
    FIELDS(_txtBossDescription, _skillInfoPrefab, _skillInfoParent, sprLoadingBossBG, sprLoadingHijack);
}

}  // namespace QProject
