/*
 * Groups the tables of a live event into one struct per kind, all under a common base. Code that
 * knows an event just by its name gets the base and casts it with as<...>() to the kind it needs.
 * An empty result tells it that the event is of another kind or has no tables yet.
 */
#pragma once

#include "config/events/ConfigELOQuest.h"
#include "config/events/LiveOpsRates.h"
#include "config/events/LiveOpsTables.h"

namespace QProject {

class ELO_StepUpPurchaseObject;

/// The tables of one live event that runs, from its bundle.
struct ELOConfig {
    EventID EventLiveOpsType{};
    virtual ~ELOConfig() = default;
};

// Members are named like their tables' classes, and so are the files in the bundle.

struct ELOConfigLuckyWheel : ELOConfig {
    // The member hides the class of the same name inside the struct, so its type has to be written
    // with QProject::.
    Shared<QProject::ConfigELOLuckyWheelDetail> ConfigELOLuckyWheelDetail;
    Shared<QProject::ConfigELOLuckyWheelPrice> ConfigELOLuckyWheelPrice;
    Shared<QProject::ConfigELOLuckyWheelRate> ConfigELOLuckyWheelRate;
};

struct ELOConfigStepUpPurchase : ELOConfig {
    Shared<QProject::ConfigELOStepUpPurchaseItems> ConfigELOStepUpPurchaseItems;
    Shared<QProject::ConfigELOStepUpPurchaseItemDetail> ConfigELOStepUpPurchaseItemDetail;
    Handle<QProject::ELO_StepUpPurchaseObject> ELO_StepUpPurchaseObject;  ///< its look: the bundle's "Data"
};

// GrantProduct tests for this kind first: while it is the current one, a sold product goes to the
// ticket packs and no step is looked up.
struct ELOConfigWheelOfFortune : ELOConfig {
    Shared<QProject::ConfigELOWheelOfFortuneDetail> ConfigELOWheelOfFortuneDetail;
    Shared<QProject::ConfigELOQuest> ConfigELOQuest;
    Shared<QProject::ConfigELOEventTicketPack> ConfigELOEventTicketPack;
    Shared<QProject::ConfigELOWheelOfFortuneRate> ConfigELOWheelOfFortuneRate;
};

struct ELOConfigGachaBox : ELOConfig {
    Shared<QProject::ConfigELOGachaBoxRate> ConfigELOGachaBoxRate;
    Shared<QProject::ConfigELOGachaBoxDetail> ConfigELOGachaBoxDetail;
    Shared<QProject::ConfigELOGachaBoxRateSkin> ConfigELOGachaBoxRateSkin;
};

struct ELOConfigExchangeSpin : ELOConfig {
    Shared<QProject::ConfigELOExchangeSpinRewards> ConfigELOExchangeSpinRewards;
    Shared<QProject::ConfigELOExchangeSpinMilestones> ConfigELOExchangeSpinMilestones;
    Shared<QProject::ConfigELOExchangeSpinExchangeRewards> ConfigELOExchangeSpinExchangeRewards;
};

}  // namespace QProject
