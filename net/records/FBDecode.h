#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <variant>

#include "core/Game.h"
#include "engine/base/ByteBuffer.h"
#include "net/records/FBEncode.h"

namespace QProject {

/// Reads a record into a map from key to value; see FBType. Safe for any bytes.
///
/// No getter fails: for a missing key, an empty array or a value of another kind it answers the fallback, -1
/// or null. What it points to lasts until `Clear`.
class FBDecode {
public:
    /// False, with a line in the developers' log, when the bytes are no record. What was read so far stays.
    bool decode(const FBBytes& bytes);
    bool decode(ByteReader& reader);  ///< up to the next end marker
    void Clear() { map.clear(); }
    bool containsKey(int key) const { return map.contains(key); }

    bool getBoolean(int key, bool fallback) const { return get<bool>(key, fallback); }
    int getInt(int key, int fallback) const { return get<int>(key, fallback); }
    std::int64_t getLong(int key) const;      ///< of a shorter whole number or a double, too
    std::int64_t getUnixTime(int key) const;  ///< 0 stays 0
    float getFloat(int key) const { return get<float>(key, -1); }
    double getDouble(int key) const { return get<double>(key, -1); }
    std::string getString(int key, std::string fallback = {}) const { return get(key, std::move(fallback)); }
    const FBBytes* getBinary(int key) const { return find<FBBytes>(key); }
    const FBDecode* getFBDecode(int key) const;

    const List<std::int16_t>* getArrayShort(int key) const { return find<List<std::int16_t>>(key); }
    const List<int>* getArrayInt(int key) const { return find<List<int>>(key); }
    std::optional<List<std::int64_t>> getArrayLong(int key) const;  ///< of doubles, too
    const List<float>* getArrayFloat(int key) const { return find<List<float>>(key); }
    const List<double>* getArrayDouble(int key) const { return find<List<double>>(key); }
    const List<std::string>* getArrayString(int key) const { return find<List<std::string>>(key); }
    const List<FBBytes>* getArrayBinary(int key) const { return find<List<FBBytes>>(key); }
    const List<Shared<FBDecode>>* getArrayFBDecode(int key) const {
        return find<List<Shared<FBDecode>>>(key);
    }

    /// Fills the target and answers it.
    template <class Record>
    Record* getFBEncodeable(int key, Record& target) const {
        const FBDecode* stored = getFBDecode(key);
        if (stored) target.decodeFrom(*stored);
        return stored ? &target : nullptr;
    }
    /// Fills as many of the targets as are stored, and answers them.
    template <class Record>
    const List<Shared<Record>>* getArrayFBEncodeable(int key, const List<Shared<Record>>& targets) const {
        const List<Shared<FBDecode>>* stored = getArrayFBDecode(key);
        if (!stored) return nullptr;
        for (int i = 0; i < std::min(stored->size(), targets.size()); ++i) {
            if (targets[i]) targets[i]->decodeFrom(*(*stored)[i]);
        }
        return &targets;
    }

    // These throw FormatError.
    static int readVarInt(ByteReader& reader);
    static std::int64_t readVarLong(ByteReader& reader);
    static std::string readStringUTF8(ByteReader& reader);
    static float readFloat(ByteReader& reader) { return reader.read<float>(); }
    static std::int64_t readLong(ByteReader& reader);  ///< eight bytes, most significant first

    static int decodeZigZag32(int n) { return FBEncode::Lsr(n, 1) ^ -(n & 1); }
    static std::int64_t decodeZigZag64(std::int64_t n) { return FBEncode::Lsrl(n, 1) ^ -(n & 1); }

private:
    using Value = std::variant<std::monostate, bool, int, std::int64_t, float, double, std::string, FBBytes,
                               List<std::int16_t>, List<int>, List<std::int64_t>, List<float>, List<double>,
                               List<std::string>, List<FBBytes>, Shared<FBDecode>, List<Shared<FBDecode>>>;

    void readEntries(ByteReader& reader, int depth);
    static Value readValue(ByteReader& reader, int type, int depth);
    static Shared<FBDecode> readRecord(ByteReader& reader, int depth);
    static FBBytes readBinary(ByteReader& reader);
    template <class Read>
    static Value readArray(ByteReader& reader, Read read);

    template <class T>
    const T* find(int key) const {
        const auto found = map.find(key);
        return found == map.end() ? nullptr : std::get_if<T>(&found->second);
    }
    template <class T>
    T get(int key, T fallback) const {
        const T* value = find<T>(key);
        return value ? *value : fallback;
    }

    std::map<int, Value> map;
};

}  // namespace QProject
