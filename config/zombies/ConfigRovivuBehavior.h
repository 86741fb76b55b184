#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One step of a zombie's scripted behaviour.
struct ConfigRovivuBehaviorRecord {
    int Id = 0;
    int Behavior = 0;    ///< what it does
    std::string Target;  ///< Player, NPC, a victim's name, or names of target places between vertical bars
    float Param = 0;
    int EndAction = 0;                  ///< what follows
    std::string ChangeBehaviorTrigger;  ///< 3;7: any of these triggers ends the step
};

class ConfigRovivuBehavior : public KeyedTable<ConfigRovivuBehaviorRecord, int> {
public:
    ConfigRovivuBehavior() : KeyedTable("ConfigRovivuBehavior", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
};

struct ConfigBehaviorTriggerRecord {
    int Id = 0;
    int Condition = 0;
    float Param = 0;
};

class ConfigBehaviorTrigger : public KeyedTable<ConfigBehaviorTriggerRecord, int> {
public:
    ConfigBehaviorTrigger() : KeyedTable("ConfigBehaviorTrigger", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
};

/// A place that behaviours can name.
struct ConfigRovivuTargetPosRecord {
    int Id = 0;
    std::string Name;
    float PosX = 0, PosY = 0, PosZ = 0;
    float Radius = 0;
};

class ConfigRovivuTargetPos : public KeyedTable<ConfigRovivuTargetPosRecord, int> {
public:
    ConfigRovivuTargetPos() : KeyedTable("ConfigRovivuTargetPos", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
    Shared<Row> GetRecordByName(std::string_view name) const { return FirstWith(&Row::Name, name); }
};

/// Someone whom the player protects.
struct ConfigVictimRecord {
    int Id = 0;
    std::string Name;
    int HP = 0;
    float Radius = 0;
};

class ConfigVictim : public KeyedTable<ConfigVictimRecord, int> {
public:
    ConfigVictim() : KeyedTable("ConfigVictim", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
    Shared<Row> GetRecordByName(std::string_view name) const { return FirstWith(&Row::Name, name); }
};

/// Where a victim stands in a mission.
struct ConfigVictimOnMapRecord {
    int Id = 0;
    int VictimId = 0;
    int MissionId = 0;
    float PosX = 0, PosY = 0, PosZ = 0;
    float HPBias = 0;  ///< multiplies the victim's hit points
};

class ConfigVictimOnMap : public KeyedTable<ConfigVictimOnMapRecord, int> {
public:
    ConfigVictimOnMap() : KeyedTable("ConfigVictimOnMap", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
    RowList GetRecordByMission(int missionid) const { return AllWith(&Row::MissionId, missionid); }
};

}  // namespace QProject
