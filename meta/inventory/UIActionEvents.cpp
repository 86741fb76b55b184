/*
 * Turns the text of a UI event into an action of its enum and keeps the text, so that receivers
 * can still read its parameters. The enums are described here by name, which is what the lookup of
 * an action goes by.
 */
#include "meta/inventory/UIActionEvents.h"

#include <utility>

#include "core/Query.h"
#include "engine/object/Describe.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"

namespace QProject {

// The names must match the enumerators and the texts that senders use, odd spellings included.
// SkinClick occurs in two enums; the type of the event tells them apart.
DESCRIBE_ENUM(WeaponShopUIAction, WeaponClick, WeaponUpgrade, SkinClick, RefreshWeaponInfo, RefreshWeaponItem,
              UpgradeEquipment, RefreshFragment, UpgradeRank, CheckDisableTutorialHand);
DESCRIBE_ENUM(DroneShopUIAction, DroneClick);
DESCRIBE_ENUM(AvatarUIAction, AvatarSelect, ResetIndex);
DESCRIBE_ENUM(GlovesUIAction, GloveClick, ResetGloveIndex);
DESCRIBE_ENUM(GunSkinsUIAction, SkinClick);
DESCRIBE_ENUM(CashMissionUIAction, ItemClick, ClaimItem);
DESCRIBE_ENUM(MedalSystemUIAction, ItemClick, RefreshCurrentMedal, RefrestMedal, PlayEffectMedal);
DESCRIBE_ENUM(TechInventoryUIAction, ItemClick, FuseTech);
DESCRIBE_ENUM(TechSlotUIAction, NewTechChange, ModuleBoxNotiChange, TechBoxNotiChange);
DESCRIBE_ENUM(LegacyCollelctionUIAction, TabSelect, BuyPack, GetAllReward, ClaimQuest);

// QueryStr is declared before ActionType and so is filled first. The action is read from the
// member because the parameter has been moved from.
template <class Action>
UIActionEvent<Action>::UIActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<Action>(QueryStr)) {}

// The constructor's body is visible only here, so a new action enum needs its own line or its
// senders will not link.
template struct UIActionEvent<DroneShopUIAction>;
template struct UIActionEvent<AvatarUIAction>;
template struct UIActionEvent<GlovesUIAction>;
template struct UIActionEvent<GunSkinsUIAction>;
template struct UIActionEvent<CashMissionUIAction>;
template struct UIActionEvent<MedalSystemUIAction>;
template struct UIActionEvent<TechInventoryUIAction>;
template struct UIActionEvent<TechSlotUIAction>;
template struct UIActionEvent<LegacyCollelctionUIAction>;

// Parses the action and hands it on with the whole text: "SkinClick?index=2" gives SkinClick.
WeaponShopUIActionEvent::WeaponShopUIActionEvent(const std::string& query)
    : WeaponShopUIActionEvent(Query::GetQueryTypeEnum<WeaponShopUIAction>(query), query) {}

}  // namespace QProject
