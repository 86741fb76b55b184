/*
 * Turns lists, maps and quest records into texts for PlayerPrefs and back. Writing goes through
 * the Append overloads, one for each kind of piece, which WriteList and WriteMap call for their
 * elements. Reading fetches the text with StoredText, cuts it at the bars with Pieces, and
 * converts each piece with the matching Read overload. A piece that fails is counted, and Pieces
 * logs the count once when it goes out of scope. The order of pieces and fields is the only
 * description of the format, so writer and reader have to change together.
 */
#include "data/SaveForms.h"

#include <charconv>

#include "config/ConfigManager.h"
#include "config/quests/ConfigDailyQuest.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace QProject {

namespace {

// --- Writing ----------------------------------------------------------------------------------------------

void Append(std::string& out, std::int64_t number) {
    // Just long enough for the longest value, -9223372036854775808, which has 20 characters. No
    // terminator is written, so the text ends at the returned pointer.
    char digits[20];
    out.append(digits, std::to_chars(digits, digits + sizeof(digits), number).ptr);
    out += '|';
}
// Without this overload a call with an int would be ambiguous between the 64-bit and the double
// form.
void Append(std::string& out, int number) {
    Append(out, std::int64_t(number));
}
void Append(std::string& out, double number) {
    out += toText(number);
    out += '|';
}
// A bar inside the text would split it into two pieces on reading, so "a|b" is written as "ab|".
// An empty text becomes a lone bar.
void Append(std::string& out, std::string_view text) {
    for (const char c : text) {
        if (c != '|') out += c;
    }
    out += '|';
}
void Append(std::string& out, const SkinData& skins) {
    Append(out, skins.ToString());
}
// Writes two pieces, so an armour entry in a map takes three: id, level and durability. ReadPairs
// expects two, which is why LoadDictionaryIntInfoArmor has a loop of its own.
void Append(std::string& out, const InfoArmor& armour) {
    Append(out, armour.level);
    Append(out, armour.durability);
}

template <class Range>
std::string WriteList(const Range& values) {
    std::string text;
    for (const auto& value : values) Append(text, value);
    return text;
}

template <class Key, class Value>
std::string WriteMap(const OrderedMap<Key, Value>& map) {
    std::string text;
    for (const auto& [key, value] : map) {
        Append(text, key);
        Append(text, value);
    }
    return text;
}

// --- Reading ----------------------------------------------------------------------------------------------

/// The text under a key; none when the key is missing or holds no text.
std::optional<std::string> StoredText(std::string_view name) {
    if (!PlayerPrefs::HasKey(name)) return std::nullopt;
    // Tells a value of another kind from a stored text, even an empty one. It is built from a
    // count and a character because the literal "\0" would convert to an empty string.
    const std::string noText(1, '\0');  // never written by anyone
    std::string text = PlayerPrefs::GetString(name, noText);
    if (text != noText) return text;
    log::warning(format("The stored value \"{0}\" isn't a text; it is left out.", name));
    return std::nullopt;
}

/// Hands out the pieces of a stored text and reports at the end how many were damaged.
class Pieces {
public:
    Pieces(std::string_view name, std::string_view text) : name(name), rest(text) {}
    // A copy would report the same damage a second time from its destructor.
    Pieces(const Pieces&) = delete;
    ~Pieces() {
        if (damaged > 0) log::warning(format("{0} damaged parts of \"{1}\" were left out.", damaged, name));
    }

    /// False at the end. What stands behind the last bar counts as a piece, unless it is empty.
    bool Next(std::string_view& piece) {
        // "3|7|12" yields 3, 7 and 12, with WasClosed false after the 12. "3|7|" yields 3 and 7
        // and then ends, as nothing stands behind the last bar.
        if (rest.empty()) return false;
        const std::size_t end = rest.find('|');
        piece = rest.substr(0, end);
        wasClosed = end != rest.npos;
        rest.remove_prefix(wasClosed ? end + 1 : rest.size());
        return true;
    }
    // Passes over empty pieces, as between two bars in a row. Readers for which an empty piece has
    // a meaning call Next instead.
    bool NextFull(std::string_view& piece) {
        while (Next(piece)) {
            if (!piece.empty()) return true;
        }
        return false;
    }
    bool WasClosed() const { return wasClosed; }  ///< a bar followed the last piece

    void Damaged() { ++damaged; }
    bool IsDamaged() const { return damaged > 0; }

private:
    std::string_view name;
    std::string_view rest;
    bool wasClosed = false;
    int damaged = 0;
};

// Accepts everything. As a plain function it is preferred to the template below for an exact
// match, and so is the one for SkinData.
bool Read(std::string_view piece, std::string& text) {
    text = piece;
    return true;
}
template <class Value>
bool Read(std::string_view piece, Value& value) {
    // Enums are stored as their numbers. A number that no enumerator has is accepted as well.
    if constexpr (std::is_enum_v<Value>) {
        int number;
        const bool isNumber = tryParse(piece, number);
        value = Value(number);
        return isNumber;
    } else {
        return tryParse(piece, value);
    }
}
bool Read(std::string_view piece, SkinData& skins) {
    // Turns the exception into an answer of false, so that one bad skin costs its own entry and
    // not the whole load.
    try {
        skins = SkinData::Parse(piece);
        return true;
    } catch (const FormatError&) {
        return false;
    }
}

/// Reads the first fields of a record, all or none.
template <class... Fields>
bool ReadFields(std::string_view record, Fields&... fields) {
    const List<std::string> pieces = split(record, ';');
    int next = 0;
    // The size is checked first, so no index runs past the end, and surplus fields are ignored.
    // Reading stops at the first field that fails, with those before it already filled, so callers
    // drop the whole record on false.
    return pieces.size() >= int(sizeof...(fields)) && (Read(pieces[next++], fields) && ...);
}

/// Calls `add` for each piece that isn't empty; it answers false for a damaged one.
template <class Add>
void ReadEach(std::string_view name, std::string_view text, Add add) {
    Pieces pieces(name, text);
    std::string_view piece;
    while (pieces.NextFull(piece)) {
        if (!add(piece)) pieces.Damaged();
    }
}

template <class Element>
List<Element> ReadList(std::string_view name) {
    List<Element> list;
    // The temporary text lives until ReadEach returns, which is long enough for the views into it.
    // A missing key reads as an empty list.
    ReadEach(name, StoredText(name).value_or(""), [&](std::string_view piece) {
        Element element;
        const bool isRead = Read(piece, element);
        if (isRead) list.add(std::move(element));
        return isRead;
    });
    return list;
}

/// Adds the stored pairs to a map. A last pair that no bar closes may have been cut off, and doesn't count.
/// False when there is nothing but damage.
template <class Key, class Value>
bool ReadPairs(std::string_view name, std::string_view text, OrderedMap<Key, Value>& map) {
    Pieces pieces(name, text);
    std::string_view keyPiece, valuePiece;
    bool anyRead = false;
    // Uses Next and not NextFull, since an empty value is valid for a map of texts: "5||" stores
    // an empty text under 5.
    while (pieces.Next(keyPiece)) {
        Key key;
        Value value;
        const bool isKey = Read(keyPiece, key);
        // In "101|2|205|1" the 1 has no closing bar and might be the start of a longer number, so
        // 205 is dropped and only 101 is kept. This isn't counted as damage unless the key is
        // unreadable or the text has no bar at all.
        if (!pieces.Next(valuePiece) || !pieces.WasClosed()) {
            if (!isKey || !contains(text, "|")) pieces.Damaged();
            break;
        }
        // Both pieces are consumed by now, so a bad key takes its value with it and the next pair
        // stays aligned: "x|2|205|1|" still yields 205 with 1.
        if (isKey && Read(valuePiece, value)) {
            map.set(std::move(key), std::move(value));
            anyRead = true;
        } else {
            pieces.Damaged();
        }
    }
    // An empty text is a valid empty map and gives true, while "x|2|" gives false for a map with
    // number keys.
    return anyRead || !pieces.IsDamaged();
}

template <class Key, class Value>
std::optional<OrderedMap<Key, Value>> ReadMap(std::string_view name) {
    const std::optional<std::string> text = StoredText(name);
    OrderedMap<Key, Value> map;
    // A caller gets none for a missing key, a value of another kind, or nothing but damage, but an
    // empty map for a stored empty text.
    if (!text || !ReadPairs(name, *text, map)) return std::nullopt;
    return map;
}

}  // namespace

// --- Writing ----------------------------------------------------------------------------------------------

std::string GetDataAsString(const List<int>& data) {
    return WriteList(data);
}
std::string GetDataAsString(const OrderedSet<int>& data) {
    return WriteList(data);
}
std::string GetDataAsString(const List<std::string>& data) {
    return WriteList(data);
}
std::string GetDataAsString(const OrderedMap<int, int>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<int, double>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<int, std::int64_t>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<int, std::string>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<int, InfoArmor>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<std::string, int>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<std::string, std::int64_t>& data) {
    return WriteMap(data);
}
std::string GetDataAsString(const OrderedMap<std::string, SkinData>& data) {
    return WriteMap(data);
}
// Semicolons part the fields and a bar ends the record. ConvertDailyQuestDataFromSaveString reads
// the ten fields by position, so the order here has to match it.
std::string GetDataAsString(const List<Shared<DailyQuestData>>& data) {
    std::string text;
    for (const Shared<DailyQuestData>& quest : data) {
        text +=
            format("{0};{1};{2};{3};{4};{5};{6};{7};{8};{9}|", int(quest->questType), quest->descriptionId,
                   quest->objectId, quest->counterObjective, quest->curCounter, quest->oldCounter,
                   quest->rewardMoney, quest->rewardGold, int(quest->difficulty), int(quest->status));
    }
    return text;
}

// Hands the text to PlayerPrefs without calling PlayerPrefs::Save.
void SaveListInt(std::string_view name, const List<int>& list) {
    PlayerPrefs::SetString(name, GetDataAsString(list));
}
void SaveListString(std::string_view name, const List<std::string>& list) {
    PlayerPrefs::SetString(name, GetDataAsString(list));
}

// --- Reading ----------------------------------------------------------------------------------------------

List<int> LoadListInt(std::string_view name) {
    return ReadList<int>(name);
}
List<std::string> LoadListString(std::string_view name) {
    return ReadList<std::string>(name);
}

std::optional<OrderedMap<int, int>> LoadDictionaryIntInt(std::string_view name) {
    return ReadMap<int, int>(name);
}
std::optional<OrderedMap<int, double>> LoadDictionaryIntDouble(std::string_view name) {
    return ReadMap<int, double>(name);
}
std::optional<OrderedMap<int, std::int64_t>> LoadDictionaryIntLong(std::string_view name) {
    return ReadMap<int, std::int64_t>(name);
}
std::optional<OrderedMap<int, std::string>> LoadDictionaryIntString(std::string_view name) {
    return ReadMap<int, std::string>(name);
}
std::optional<OrderedMap<std::string, int>> LoadDictionaryStringInt(std::string_view name) {
    return ReadMap<std::string, int>(name);
}

// Unlike the loaders that return an optional, this one gives an empty map where nothing could be
// read, so the caller can't tell a missing key from an empty map.
OrderedMap<std::string, std::int64_t> LoadDictionaryStringLong(std::string_view name) {
    return ReadMap<std::string, std::int64_t>(name).value_or(OrderedMap<std::string, std::int64_t>());
}

OrderedMap<std::string, SkinData> LoadDictionaryStringSkinData(std::string_view name) {
    const OrderedMap<std::string, SkinData> defaults = QSystem::InitDefaultGunSkin();
    // Starting from the defaults keeps guns that the save doesn't mention, and leaves all defaults
    // in place when the text is missing or damaged.
    OrderedMap<std::string, SkinData> skins = defaults;
    ReadPairs(name, StoredText(name).value_or(""), skins);
    // Each default gun is sure to be present, since the map began as a copy and reading only sets
    // entries. Stored guns without a default keep their stored GunID.
    for (const auto& [gun, record] : defaults) skins.at(gun).GunID = record.GunID;  // the table knows better
    return skins;
}

OrderedMap<std::string, SkinData> LoadDroneSkinData(std::string_view name) {
    OrderedMap<std::string, SkinData> skins;
    ReadPairs(name, StoredText(name).value_or(""), skins);
    return skins;
}

List<Shared<DailyQuestData>> LoadDailyQuestData(std::string_view name, UserData& userData) {
    // Joined by colons: the flag of the reward, one that nobody reads, and the quests.
    const auto partsOf = [](std::string_view key) -> List<std::string> {
        // A value such as "1:0:" followed by the quests has exactly three parts. A missing key
        // takes the same path with both flags at 0 and no quests.
        const List<std::string> parts = split(StoredText(key).value_or("0:0:"), ':');
        if (parts.size() == 3) return parts;
        log::warning(format("The stored value \"{0}\" has no quests; it is left out.", key));
        return {"0", "0", ""};
    };
    const List<std::string> parts = partsOf(name);
    // The flags are only ever raised here, so one that is already true stays true when the save
    // says 0.
    if (parts[0] == "1") userData.dailyQuestClaimedBigRewardMain = true;
    // Of the second key only the first part is used, and the quests come from the first key alone.
    if (partsOf(std::string(name) + "_X2")[0] == "1") userData.dailyQuestClaimedBigRewardX2Main = true;
    return ConvertDailyQuestDataFromSaveString(parts[2]);
}

List<Shared<DailyQuestData>> ConvertDailyQuestDataFromSaveString(std::string_view data) {
    const Shared<ConfigDailyQuest> table = ConfigManager::instance().configDailyQuest();
    List<Shared<DailyQuestData>> quests;
    // The text arrives without its key, so this label stands in for it in the log.
    ReadEach("daily quests", data, [&](std::string_view record) {
        DailyQuestData quest;
        if (!ReadFields(record, quest.questType, quest.descriptionId, quest.objectId, quest.counterObjective,
                        quest.curCounter, quest.oldCounter, quest.rewardMoney, quest.rewardGold,
                        quest.difficulty, quest.status)) {
            return false;
        }
        // The quest type and the objective together find the row that supplies the questId. A
        // quest without a row is dropped but still answers true, because its record was read
        // without damage.
        if (const auto row = table->GetQuestByTypeAndCounter(int(quest.questType), quest.counterObjective)) {
            quest.questId = row->questId;
            quests.add(Shared<DailyQuestData>::make(std::move(quest)));
        }
        return true;
    });
    return quests;
}

std::optional<OrderedMap<int, InfoArmor>> LoadDictionaryIntInfoArmor(std::string_view name) {
    const std::optional<std::string> text = StoredText(name);
    if (!text) return std::nullopt;
    OrderedMap<int, InfoArmor> armours;
    Pieces pieces(name, *text);
    std::string_view idPiece, levelPiece, durabilityPiece;
    while (pieces.NextFull(idPiece)) {
        int id;
        InfoArmor armour;
        // Takes the pieces in threes, so "4|2|90|" is armour 4 with level 2 and durability 90. An
        // incomplete group at the end counts as damage, but a missing last bar doesn't matter
        // here, unlike in ReadPairs.
        const bool isWhole = pieces.NextFull(levelPiece) && pieces.NextFull(durabilityPiece);
        if (isWhole && Read(idPiece, id) && Read(levelPiece, armour.level) &&
            Read(durabilityPiece, armour.durability)) {
            armours.set(id, armour);
        } else {
            pieces.Damaged();
        }
    }
    // Even a text with nothing but damage gives an empty map here and not none.
    return armours;
}

OrderedMap<int, QuestData> LoadQuestMissionData(std::string_view name) {
    OrderedMap<int, QuestData> quests;
    ReadEach(name, StoredText(name).value_or(""), [&](std::string_view entry) {
        // An entry is the key, a colon and then nine fields parted by semicolons. Only the first
        // colon splits it, and a later entry with the same key replaces the earlier one.
        const std::size_t colon = entry.find(':');
        int key;
        QuestData quest;
        if (colon == entry.npos || !Read(entry.substr(0, colon), key) ||
            !ReadFields(entry.substr(colon + 1), quest.questId, quest.questType, quest.counterObjective,
                        quest.currCounter, quest.oldCounter, quest.idObject, quest.rewardPaymentMoney,
                        quest.rewarded, quest.oneTimeOffer)) {
            return false;
        }
        quests.set(key, quest);
        return true;
    });
    return quests;
}

List<Shared<NewQuestData>> LoadDailyBattlePassQuestData(std::string_view name) {
    List<Shared<NewQuestData>> quests;
    ReadEach(name, StoredText(name).value_or(""), [&](std::string_view record) {
        NewQuestData quest;
        // The questId is part of the record here, so no table is consulted and no quest is dropped
        // for lack of a row.
        if (!ReadFields(record, quest.questType, quest.descriptionId, quest.objectId, quest.counterObjective,
                        quest.curCounter, quest.rewardId, quest.rewardAmount, quest.status, quest.questId)) {
            return false;
        }
        quests.add(Shared<NewQuestData>::make(std::move(quest)));
        return true;
    });
    return quests;
}

}  // namespace QProject
