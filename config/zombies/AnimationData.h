#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// How a kind of zombie is animated. Each kind has its own clips, states and transitions; all share the list
// of variables. Whoever reads them copies the rows and lets the tables go.

/// Rows that are found by number and by name.
template <class R>
class NamedRowsTable : public KeyedTable<R, int> {
public:
    explicit NamedRowsTable(std::string name) : KeyedTable<R, int>(std::move(name), "id") {}
    Shared<R> GetConfigGunByID(int ID) const { return this->FindByKey(ID); }
    Shared<R> GetConfigGunByName(std::string_view name) const {
        return this->FindRecordByIndex("name", name);
    }
    List<Shared<R>> GetListRecord() const { return this->records; }

protected:
    void OnDataLoaded() override {
        KeyedTable<R, int>::OnDataLoaded();
        this->template RebuildIndexField<std::string>("name");
    }
};

struct AnimationDataRecord {
    int id = 0;
    std::string name;
    std::string fileName;  ///< a whole path, or one below "Rovivus/Animation/"
    std::string wrapMode;  ///< Loop, Once, or anything else for the clip's own
    int layer = 0;
};

class AnimationData : public NamedRowsTable<AnimationDataRecord> {
public:
    AnimationData() : NamedRowsTable("AnimationData") {}
};

struct StateDataRecord {
    int id = 0;  ///< below the number of states
    std::string name;
    int animID = 0;
    std::string type;  ///< Attack|0.4|1.2: its kind and the times of its events
};

class StateData : public NamedRowsTable<StateDataRecord> {
public:
    StateData() : NamedRowsTable("StateData") {}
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
