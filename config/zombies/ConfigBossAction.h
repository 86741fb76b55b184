/*
 * Holds the rows that tell how bosses act and how hit points are shared out over waves and
 * zombies, with the tables that find them. Actions have a key of their own, but callers look them
 * up by model, sub-id and, if they care, state. The contribution tables have no single key column,
 * so a row is identified by two or three numbers together.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// How a boss carries out one of its actions.
struct BossActionRecord {
    int Id = 0;
    int RovivuModel = 0;
    int BossSubId = 0;
    // Compared with a whole number in GetRecord, although it is stored as a float.
    float ActionStateId = 0;
    float MainHp = 0;
    float WeakpointHp = 0;
    float DmgToPlayer = 0;
    int Loop = 0;
    int DmgReceive = 0;
    float IdleTime = 0;
    float SlowMotionDelay = 0;
    float SlowMotionTime = 0;
    float KnockBackTime = 0;
    int StoneIndex = 0;
    int Quantity = 0;
    float AnimTime = 0;
    float Speed = 0;
    float Size = 0;
    float StoneRandomRange = 0;
    float Distance = 0;
    float WeakpointDmgRate = 0;
};

class ConfigBossAction : public KeyedTable<BossActionRecord, int> {
public:
    ConfigBossAction() : KeyedTable("ConfigBossAction", "Id") {}
    // For callers to whom the state doesn't matter; use the other overload to get one particular
    // action.
    Shared<Row> GetRecord(int rovivuModel, int subId) const;
    Shared<Row> GetRecord(int rovivuModel, int subId, int actionStateId) const;
};

/// What part of a raid boss's hit points a wave takes.
struct ContributeOnWaveRecord {
    int battleid = 0;
    std::uint16_t wave = 0;
    int hprate = 0;
};

class ConfigContributeOnWave : public GConfigDataTable<ContributeOnWaveRecord> {
public:
    ConfigContributeOnWave() : GConfigDataTable("ConfigContributeOnWave") {}
    Shared<Row> GetConfigById(int battleid, int wave) const;
};

/// And what part a zombie takes.
struct ContributeOnRovivuRecord {
    int zombietype = 0;
    // Takes no part in the lookup, which goes by zombietype, hatid and shieldid.
    std::string zombiename;
    int hatid = 0;
    int shieldid = 0;
    int hprate = 0;
};

class ConfigContributeOnRovivu : public GConfigDataTable<ContributeOnRovivuRecord> {
public:
    ConfigContributeOnRovivu() : GConfigDataTable("ConfigContributeOnRovivu") {}
    Shared<Row> GetConfigById(int zombieid, int hatid, int shieldid) const;
};

}  // namespace QProject
