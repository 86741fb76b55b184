/*
 * Moves feature values between typed accessors and PlayerPrefs, in two ways. Stored goes to the
 * store at each Get and Set and holds no value itself. StoredRecord keeps one live object per key
 * in a session-wide map: Find makes a default record, fills it from the stored JSON and hands out
 * that same object from then on, so changes reach the store only through Save. Forget and
 * ForgetAll drop held objects, which ends the life of references to them.
 */
#include "data/Stored.h"

#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

template <class T>
T Stored<T>::Get() const {
    // Only a stored 1 reads as true, any other number as false; a bool fallback goes through the
    // same test as 1 or 0.
    if constexpr (std::is_same_v<T, bool>) return PlayerPrefs::GetInt(key, fallback) == 1;
    if constexpr (std::is_same_v<T, int>) return PlayerPrefs::GetInt(key, fallback);
    if constexpr (std::is_same_v<T, std::int64_t>) return PlayerPrefs::GetLong(key, fallback);
    if constexpr (std::is_same_v<T, float>) return PlayerPrefs::GetFloat(key, fallback);
    if constexpr (std::is_same_v<T, std::string>) return PlayerPrefs::GetString(key, std::string(fallback));
}

template <class T>
void Stored<T>::Set(const T& value) const {
    if constexpr (std::is_same_v<T, std::int64_t>) {
        PlayerPrefs::SetLong(key, value);
    } else if constexpr (std::is_same_v<T, float>) {
        PlayerPrefs::SetFloat(key, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        PlayerPrefs::SetString(key, value);
    } else {
        PlayerPrefs::SetInt(key, value);
    }
}

// The bodies above are visible only here, so a further type needs a line here and its extern twin
// in the header, or linking fails.
template class Stored<bool>;
template class Stored<int>;
template class Stored<std::int64_t>;
template class Stored<float>;
template class Stored<std::string>;

namespace {

/// Logs what doesn't read in a stored record; the rest of it counts.
class StoredRecordContext : public ReadContext {
public:
    explicit StoredRecordContext(std::string_view key) : key(key) {}
    void error(std::string_view text) override {
        log::warning(format("In the stored record \"{0}\": {1}", key, text));
    }
    void resolve(std::string reference, void*, void (*)(void*, Object*)) override {
        throw FormatError("there is nothing that \"" + reference + "\" could name");
    }

private:
    std::string_view key;
};

/// The records in memory, by their keys.
struct StoredRecords {
    OrderedMap<std::string, std::shared_ptr<void>> records;
};

}  // namespace

bool StoredRecordBase::IsStored() const {
    return PlayerPrefs::HasKey(key);
}

void StoredRecordBase::Read(const ValueType& type, void* record) const {
    const std::string text = PlayerPrefs::GetString(key);
    if (text.empty()) return;
    StoredRecordContext context(key);
    const Json json = Json::tryParse(text);
    if (json.isAbsent()) context.error("it isn't JSON");
    if (json.isAbsent() || json.isNull()) return;
    try {
        type.readJson(record, json, &context);
    } catch (const FormatError& error) {
        context.error(error.what());
    }
}

void* StoredRecordBase::Find(const ValueType& type, std::shared_ptr<void> (*make)()) const {
    auto& records = sessionState<StoredRecords>().records;
    // Looked up by key alone: two StoredRecords with one key but different T would cast the same
    // object to both types.
    if (const std::shared_ptr<void>* held = records.find(key)) return held->get();
    std::shared_ptr<void> record = make();
    Read(type, record.get());
    return records.add(std::string(key), std::move(record)).get();
}

void StoredRecordBase::Save(const ValueType& type, const void* record) const {
    PlayerPrefs::SetString(key, type.writeJson(record).write());
}

void StoredRecordBase::Forget() const {
    // Both must go: an object left in the map would still be returned by Find, and a text left in
    // the store would be read back.
    sessionState<StoredRecords>().records.remove(key);
    PlayerPrefs::DeleteKey(key);
}

void StoredRecordBase::ForgetAll() {
    sessionState<StoredRecords>().records.clear();
}

}  // namespace QProject
