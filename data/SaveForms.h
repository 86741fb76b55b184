#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

class UserData;
struct DailyQuestData;
struct InfoArmor;
struct NewQuestData;
struct QuestData;
struct SkinData;

// The text forms in which the local save keeps lists, maps and records. Every piece is followed by a bar: the
// list 3|7|12|, the map 101|2|205|1|. Bars inside of texts can't be written and are left out.
//
// A damaged text must never cost more than what is damaged: reading leaves out what doesn't read, says so in
// the log, and goes on. Where a whole map doesn't read there is none, and the caller keeps what it has.

// --- Writing ----------------------------------------------------------------------------------------------

std::string GetDataAsString(const List<int>& data);
std::string GetDataAsString(const OrderedSet<int>& data);
std::string GetDataAsString(const List<std::string>& data);
std::string GetDataAsString(const OrderedMap<int, int>& data);
std::string GetDataAsString(const OrderedMap<int, double>& data);
std::string GetDataAsString(const OrderedMap<int, std::int64_t>& data);
std::string GetDataAsString(const OrderedMap<int, std::string>& data);
std::string GetDataAsString(const OrderedMap<int, InfoArmor>& data);
std::string GetDataAsString(const OrderedMap<std::string, int>& data);
std::string GetDataAsString(const OrderedMap<std::string, std::int64_t>& data);
std::string GetDataAsString(const OrderedMap<std::string, SkinData>& data);
/// Without the quest ids; reading takes them from the table.
std::string GetDataAsString(const List<Shared<DailyQuestData>>& data);

void SaveListInt(std::string_view name, const List<int>& list);
void SaveListString(std::string_view name, const List<std::string>& list);

// --- Reading what is stored under a key -------------------------------------------------------------------

List<int> LoadListInt(std::string_view name);
List<std::string> LoadListString(std::string_view name);

// None for a missing key.
std::optional<OrderedMap<int, int>> LoadDictionaryIntInt(std::string_view name);
std::optional<OrderedMap<int, double>> LoadDictionaryIntDouble(std::string_view name);
std::optional<OrderedMap<int, std::int64_t>> LoadDictionaryIntLong(std::string_view name);
std::optional<OrderedMap<int, std::string>> LoadDictionaryIntString(std::string_view name);
std::optional<OrderedMap<std::string, int>> LoadDictionaryStringInt(std::string_view name);

OrderedMap<std::string, std::int64_t> LoadDictionaryStringLong(std::string_view name);
/// The default skins of all guns, with those that are stored in their place.
OrderedMap<std::string, SkinData> LoadDictionaryStringSkinData(std::string_view name);
OrderedMap<std::string, SkinData> LoadDroneSkinData(std::string_view name);

/// Also sets the player's two flags for the big daily reward.
List<Shared<DailyQuestData>> LoadDailyQuestData(std::string_view name, UserData& userData);
/// Quests that the table no longer has are dropped.
List<Shared<DailyQuestData>> ConvertDailyQuestDataFromSaveString(std::string_view data);

std::optional<OrderedMap<int, InfoArmor>> LoadDictionaryIntInfoArmor(std::string_view name);

// Written by earlier versions only.
OrderedMap<int, QuestData> LoadQuestMissionData(std::string_view name);
List<Shared<NewQuestData>> LoadDailyBattlePassQuestData(std::string_view name);

}  // namespace QProject
