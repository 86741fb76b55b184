/*
 * Shows one reward of the mystery spin and reports a touch on it. SetData places the pooled
 * object, keeps the record and the callback, then calls UpdateUI, which picks the picture by the
 * kind of reward: skins go through SkinExists and ShowSkin, other kinds through the icon table.
 * Select hands the kept record back to the callback.
 */
#include "meta/wheels/SpinRewardItem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/QDefine.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

struct MysteryIcon {
    MysteryRewardType type;
    std::size_t sprite;  ///< in QDefine::COMMON_SPRITES
    float scale = 1;
};
// Looked up by type and not by position, as the two orders differ: CrossbowTicketf1 is 14 in the
// enum but has sprite 9. A kind without a row, such as EventToken, gets no new sprite and scale 1.
constexpr MysteryIcon kMysteryIcons[] = {
    {MysteryRewardType::GameMoney, 0, 2.2f},
    {MysteryRewardType::PayMoney, 1, 2},
    {MysteryRewardType::Grenade, 2, 2.5f},
    {MysteryRewardType::Aidkit, 3, 2},
    {MysteryRewardType::Damage, 4},
    {MysteryRewardType::Critical, 5},
    {MysteryRewardType::FireRate, 6},
    {MysteryRewardType::InfityBulletLimited, 7},
    {MysteryRewardType::NoReloadLimited, 8},
    {MysteryRewardType::CrossbowTicketf1, 9},
    {MysteryRewardType::CrossbowTicketf2, 10},
    {MysteryRewardType::CrossbowTicketf3, 11},
    {MysteryRewardType::CrossbowTicketf4, 12},
    {MysteryRewardType::CrossbowPiece, 13, 2},
    {MysteryRewardType::BattlePass, 14},
};

}  // namespace

// The record must not be null, since its rarity is read at once. The parent has to be set before
// UpdateUI, which reads the parent's scale.
void SpinRewardItem::SetData(const SpinRewardItemData& data, Callback selected) {
    constexpr float kScale = 0.7f, kBigScale = 0.8f;
    Record = data.Record;
    object().setLocalScale(Vector3::one() * (Record->rarity == "ssr" ? kBigScale : kScale));
    object().setLocalPosition(data.ShowPosition);
    object().setParent(data.Parent, Keep::World);
    callback = std::move(selected);
    UpdateUI();
}

void SpinRewardItem::UpdateUI() {
    if (!Record || !iconSprt) return;
    const Vector3 stretch = object().parent()->localScale();
    // With a parent scaled to (2, 1) the ratio is 0.5, so an icon of scale 2 becomes (1, 2) and
    // appears as 2 by 2.
    scaleRatio = stretch.y / stretch.x;
    iconSprt->object().setLocalScale(Vector3::one());
    NameLbl->object().setActive(false);

    const auto type = MysteryRewardType(Record->type);
    if (type == MysteryRewardType::GunSkin || type == MysteryRewardType::Gloves) {
        if (!SkinExists()) return;
        ShowSkin();
    } else {
        const MysteryIcon* icon = std::ranges::find(kMysteryIcons, type, &MysteryIcon::type);
        const bool hasIcon = icon != std::end(kMysteryIcons);
        if (hasIcon)
            GUIManager::GetCDNImage(iconSprt, "AllUI1", std::string(QDefine::COMMON_SPRITES[icon->sprite]),
                                    false);
        const float scale = hasIcon ? icon->scale : 1;
        iconSprt->object().setLocalScale({scale * scaleRatio, scale, 0});
    }
    SetReceived(User().ReceivedMysteryRewards.contains(Record->id));
}

// Gloves are found by subId alone, while a gun skin needs picName as well. The number at the head
// of the log line is 1 for an empty picName and 2 for a name without a skin record.
bool SpinRewardItem::SkinExists() const {
    if (MysteryRewardType(Record->type) == MysteryRewardType::Gloves)
        return bool(Tables().configHandSkin()->GetConfigById(Record->subId));
    if (!Record->picName.empty() && Tables().configItemSkin()->GetSkinRecord(Record->picName, Record->subId))
        return true;
    log::error(format("{0}Record.picName {1}", Record->picName.empty() ? 1 : 2, Record->picName));
    return false;
}

/// Pictures of gloves don't exist any more.
void SpinRewardItem::ShowSkin() {
    constexpr float kScale = 2.6f;
    if (MysteryRewardType(Record->type) == MysteryRewardType::Gloves) return;
    iconSprt->object().setLocalScale(Vector3::one() * kScale);
    GUIManager::LoadSpriteGunOrSkin(iconSprt, format("{0}_{1}", Record->picName, Record->subId));
}

void SpinRewardItem::SetReceived(bool isReceived) {
    receivedObj->setActive(isReceived);
}

void SpinRewardItem::Select() {
    if (callback) callback(Record);
}

DESCRIBE(SpinRewardItem, ObjectToPool) {
    FIELDS(NameLbl, receivedObj, iconSprt);
    OPERATIONS(Select);
}

}  // namespace QProject
