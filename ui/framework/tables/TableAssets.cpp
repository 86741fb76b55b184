/*
 * Builds what the tables look up by key and describes table types to the engine. SetDataArray()
 * stores the rows before it calls the builders, which clear their map and fill it from
 * dataArray(). The described property uses the same setter, so rows that arrive through it are
 * indexed or grouped too.
 */
#include "engine/object/Describe.h"
#include "ui/framework/tables/ConfigProperty.h"
#include "ui/framework/tables/Localization.h"
#include "ui/framework/tables/WrenTemplate.h"

namespace Wrenkit {

// --- ConfigProperty ---------------------------------------------------------------------------------------

void ConfigProperty::BuildIndex_Key() {
    Index_Key.clear();
    for (const ConfigPropertyData& row : dataArray()) {
        // The first row of a key wins; a later one stays in dataArray() but is only logged here.
        if (Index_Key.contains(row.Key)) {
            engine::log::error("Duplicated Value " + row.Key);
        } else {
            Index_Key.add(row.Key, row);
        }
    }
}

ConfigProperty::Rows ConfigProperty::Merged(Rows rows) const {
    engine::OrderedMap<std::string, ConfigPropertyData> last;
    // Merge() puts the other table's rows behind the own ones, so theirs win: a key with Device 0
    // here and Device 1 there keeps Device 1.
    for (const ConfigPropertyData& row : rows) last.set(row.Key, row);
    return last.values();
}

DESCRIBE(ConfigPropertyData) {
    FIELDS(Key, DataType, Device, Cloud);
}

DESCRIBE(ConfigProperty, BaseConfig) {
    property("dataArray", &Self::dataArray, &Self::SetDataArray);
}

// --- Localization -----------------------------------------------------------------------------------------

void Localization::BuildGroup_Key() {
    Group_Key.clear();
    for (const LocalizationData& row : dataArray()) {
        // Rows that share a key stay together in table order, as their Context may differ.
        Rows* group = Group_Key.find(row.Key);
        (group ? *group : Group_Key.add(row.Key, {})).add(row);
    }
}

DESCRIBE(LocalizationData) {
    FIELDS(Key, Values, Context);
}

DESCRIBE(Localization, BaseConfig) {
    property("dataArray", &Self::dataArray, &Self::SetDataArray);
}

// --- For the authoring tools ------------------------------------------------------------------------------

DESCRIBE(WrenTemplate, engine::DataAsset) {
    FIELDS(Name, Table, Record, View, Import);
}

DESCRIBE(ItemAmount) {
    FIELDS(Name, Value);
}

}  // namespace Wrenkit
