#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "meta/passes/TowerPassController.h"
#include "ui/widgets/badges/FeatureNews.h"
#include "ui/widgets/badges/Notifier.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

namespace QProject {

class ConfigELOQuest;
class SpinnerFlow;
struct EventLiveOpsWheelOfFortuneData;
struct ItemConfig;
struct SkinForSaleRecord;

// --- Kinds that are told nothing: each asks its feature ---------------------------------------------------

template <bool (*HasNews)()>
class FeatureNotifier : public Notifier {
public:
    using Notifier::Notifier;
    bool IsHaveNoti() override { return HasNews(); }
};

using DefaultNotifier = FeatureNotifier<FeatureNews::Always>;
using QuestNotifier = FeatureNotifier<FeatureNews::OfQuests>;
using QuestPassNotifier = FeatureNotifier<FeatureNews::OfQuestPass>;
using RaidPassNotifier = FeatureNotifier<FeatureNews::OfRaidPass>;
using SeasonPassNotifier = FeatureNotifier<FeatureNews::OfSeasonPass>;
using SkinCollectionNotifier = FeatureNotifier<FeatureNews::OfSkinCollections>;
using AFKRewardNotifier = FeatureNotifier<FeatureNews::OfIdleRewards>;
using UpgradeCardNotifier = FeatureNotifier<FeatureNews::OfCards>;
using FreeBoxNotifier = FeatureNotifier<FeatureNews::OfFreeBoxes>;
using GrowthFundNotifier = FeatureNotifier<FeatureNews::OfGrowthFund>;
using FreeCashNotifier = FeatureNotifier<FeatureNews::OfFreeCash>;

// --- Guns and skins ---------------------------------------------------------------------------------------
// The first three look for skins that can be had without money: badges of colour `Ads` for those behind ads,
// others for those that are earned by play.

/// Of all guns that the player owns; and guns that he hasn't looked at yet.
class WeaponShopNotifier : public Notifier {
public:
    using Notifier::Notifier;
    bool IsHaveNoti() override;
};

/// Of one gun.
class FreeGunNotifier : public Notifier {
public:
    using Notifier::Notifier;
    void Init(const ItemConfig& gun);
    bool IsHaveNoti() override;

    std::string PicName;
    List<Shared<SkinForSaleRecord>> lstSkinSale;
};

class FreeSkinNotifier : public Notifier {
public:
    using Notifier::Notifier;
    void Init(const ItemConfig& gun, int index);
    bool IsHaveNoti() override;

    std::string PicName;
    int SkinIndex = 0;
    Shared<SkinForSaleRecord> skinsSale;  ///< none: not for sale
};

/// Guns and skins that the player has got and not looked at. Whoever attaches it says which.
class GunAcquiredVisitNotifier : public Notifier {
public:
    using Notifier::Notifier;
    bool IsHaveNoti() override;

    std::string Id;          ///< picture name of a gun, or a skin key
    bool AllSkin = false;    ///< everything whose name begins with that
    bool AllGun = false;     ///< everything there is
    bool Secondary = false;  ///< by the second list, which the blue badges have
};

// --- What the badge stands on -----------------------------------------------------------------------------

/// The button that it lies on can be pressed.
class ClaimNotifier : public Notifier {
public:
    using Notifier::Notifier;
    bool IsHaveNoti() override;

private:
    Handle<engine::Button> btn;
};

/// The lucky spinner that it lies on has a free turn, or the short-time event's own.
class SpinNotifier : public Notifier {
public:
    using Notifier::Notifier;
    bool IsHaveNoti() override;

private:
    Handle<SpinnerFlow> spinnerFlow;
};

/// For the arrow beside a list: a badge is shown farther on in its direction. The arrow takes its colour.
class ScrollNotifier : public Notifier {
public:
    using Notifier::Notifier;
    void Init(List<Handle<NotificationDot>> notificationDots, Vector2 dir);
    bool IsHaveNoti() override;

    Vector2 Direction;  ///< right, left, up or down

private:
    bool IsBeyond(const NotificationDot& dot) const;

    List<Handle<NotificationDot>> dots;
    Handle<engine::Sprite> bgRed, bgBlue;
};

// --- Passes and events that are handed over ---------------------------------------------------------------

class TowerPassNotifier : public Notifier {
public:
    using Notifier::Notifier;
    void SetNotiRange(int from, int to) { range = {from, to}; }  ///< stages
    bool IsHaveNoti() override;

private:
    TowerPassController::Phase range = {TowerPassController::Phase1.first, TowerPassController::Phase2.last};
};

/// A quest of the wheel of fortune is done.
class ELOWheelOfFortuneQuestNotifier : public Notifier {
public:
    using Notifier::Notifier;
    void SetContext(Shared<EventLiveOpsWheelOfFortuneData> d, Shared<ConfigELOQuest> cf2);
    bool IsHaveNoti() override;

private:
    Shared<EventLiveOpsWheelOfFortuneData> data;
    Shared<ConfigELOQuest> config;
};

}  // namespace QProject
