#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// How a kind of zombie is animated. Each kind has its own clips, states and transitions; all share the list
// of variables. Whoever reads them copies the rows and lets the tables go.

struct AnimationDataRecord {
    int id = 0;
    std::string name;
    std::string fileName;  ///< a whole path, or one below "Rovivus/Animation/"
    std::string wrapMode;  ///< Loop, Once, or anything else for the clip's own
    int layer = 0;
};

class AnimationData : public KeyedTable<AnimationDataRecord, int> {
public:
    AnimationData() : KeyedTable("AnimationData", "id") {}
    Shared<Row> GetConfigGunByID(int ID) const { return FindByKey(ID); }
    Shared<Row> GetConfigGunByName(std::string_view name) const { return FindRecordByIndex("name", name); }
    RowList GetListRecord() const { return records; }

protected:
    void OnDataLoaded() override {
        KeyedTable::OnDataLoaded();
        RebuildIndexField<std::string>("name");
    }
};

struct StateDataRecord {
    int id = 0;  ///< below the number of states
    std::string name;
    int animID = 0;
    std::string type;  ///< Attack|0.4|1.2: its kind and the times of its events
};

class StateData : public KeyedTable<StateDataRecord, int> {
public:
    StateData() : KeyedTable("StateData", "id") {}
    Shared<Row> GetConfigGunByID(int ID) const { return FindByKey(ID); }
    Shared<Row> GetConfigGunByName(std::string_view name) const { return FindRecordByIndex("name", name); }
    RowList GetListRecord() const { return records; }

protected:
    void OnDataLoaded() override {
        KeyedTable::OnDataLoaded();
        RebuildIndexField<std::string>("name");
    }
};

struct TransitionDataRecord {
    int id = 0;
    int sourceStateID = 0;
    int destStateID = 0;
    std::string condition;  ///< on the variables
    std::string playMode;   ///< CrossFade, Blend or Play
    float fadeLength = 0;
};

class TransitionData : public KeyedTable<TransitionDataRecord, int> {
public:
    TransitionData() : KeyedTable("TransitionData", "id") {}
    Shared<Row> GetConfigGunByID(int ID) const { return FindByKey(ID); }
    RowList GetListRecord() const { return records; }
};

struct VariableDataRecord {
    std::string name;
    std::string type;  ///< bool, int or float
};

class VariableData : public KeyedTable<VariableDataRecord, std::string> {
public:
    VariableData() : KeyedTable("VariableData", "name") {}
    Shared<Row> GetConfigGunByName(std::string_view name) const { return FindByKey(name); }
    RowList GetListRecord() const { return records; }
};

}  // namespace QProject
