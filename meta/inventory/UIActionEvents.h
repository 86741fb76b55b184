#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

/// What a list or a tab asks of its screen, as the text that Query makes: "SkinClick?index=2". Travels on the
/// bus of GameDirector. A name that is no action throws here, in the sender.
template <class Action>
struct UIActionEvent : IEvent {
    explicit UIActionEvent(std::string query);
    std::string QueryStr;
    Action ActionType;
};

enum class DroneShopUIAction : std::int32_t { DroneClick };
enum class AvatarUIAction : std::int32_t { AvatarSelect, ResetIndex };
enum class GlovesUIAction : std::int32_t { GloveClick, ResetGloveIndex };
enum class GunSkinsUIAction : std::int32_t { SkinClick };
enum class CashMissionUIAction : std::int32_t { ItemClick, ClaimItem };
enum class MedalSystemUIAction : std::int32_t {
    ItemClick,
    RefreshCurrentMedal,
    RefrestMedal,
    PlayEffectMedal
};
enum class TechInventoryUIAction : std::int32_t { ItemClick, FuseTech };
enum class TechSlotUIAction : std::int32_t { NewTechChange, ModuleBoxNotiChange, TechBoxNotiChange };
enum class LegacyCollelctionUIAction : std::int32_t { TabSelect, BuyPack, GetAllReward, ClaimQuest };

// The weapon shop's is in meta/weapons/WeaponShopUIActionEvent.h.
using DroneShopUIActionEvent = UIActionEvent<DroneShopUIAction>;
using AvatarsUIActionEvent = UIActionEvent<AvatarUIAction>;
using GlovesUIActionEvent = UIActionEvent<GlovesUIAction>;
using GunSkinsUIActionEvent = UIActionEvent<GunSkinsUIAction>;
using CashMissionUIActionEvent = UIActionEvent<CashMissionUIAction>;
using MedalSystemUIActionEvent = UIActionEvent<MedalSystemUIAction>;
using TechInventoryUIActionEvent = UIActionEvent<TechInventoryUIAction>;
using TechSlotUIActionEvent = UIActionEvent<TechSlotUIAction>;
using LegacyCollectionUIActionEvent = UIActionEvent<LegacyCollelctionUIAction>;

}  // namespace QProject
