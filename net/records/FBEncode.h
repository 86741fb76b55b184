/*
 * Offers the writer for records in the form of FBType, along with the zigzag and shift helpers
 * behind its numbers; FBDecode uses the same shifts. Each add method appends one entry, and
 * toByteArray hands out what has been written so far.
 */
#pragma once

#include "core/Game.h"
#include "engine/base/ByteBuffer.h"
#include "net/records/FBType.h"

namespace QProject {

// Only declared, because FBEncodeable.h itself includes this header.
class FBEncodeable;

/// Writes a record, entry by entry; see FBType.
class FBEncode {
public:
    static constexpr int BUFFER_SIZE = 1024;

    FBEncode() = default;  ///< puts U+FFFD for what is broken in a text
    /// Begins with room for so many bytes; a broken text throws ArgumentError.
    explicit FBEncode(int buffer) : stream(std::size_t(buffer)), refusesBrokenText(true) {}

    FBBytes toByteArray() const { return stream.bytes(); }
    // Whatever is written here directly lands between the entries, so it has to form whole entries
    // for FBDecode to read the record.
    ByteWriter& getByteArrayMemoryStream() { return stream; }

    void addBoolean(int key, bool value);
    void addInt(int key, int value);
    void addLong(int key, std::int64_t value);
    void addUnixTime(int key, std::int64_t seconds);
    void addFloat(int key, float value);
    void addDouble(int key, double value);
    void addString(int key, std::string_view value);
    void addBinary(int key, const FBBytes& value);

    void addArrayShort(int key, const List<std::int16_t>& values);
    void addArrayInt(int key, const List<int>& values);
    void addArrayLong(int key, const List<std::int64_t>& values);
    void addArrayFloat(int key, const List<float>& values);
    void addArrayDouble(int key, const List<double>& values);
    void addArrayString(int key, const List<std::string>& values);
    void addArrayBinary(int key, const List<FBBytes>& values);

    void addFBEncodeable(int key, const FBEncodeable& record);
    void addFBEncode(int key, const FBEncode& record);
    // Each pointer must be set, since all of them are dereferenced.
    template <class Record>
    void addArrayFBEncodeable(int key, const List<Shared<Record>>& records) {
        addArray(FBType::FBTYPE_ARRAY_OBJECT, key, records,
                 [this](const Shared<Record>& each) { this->writeRecord(*each); });
    }
    void addArrayFBEncode(int key, const List<FBEncode>& records);

    // Going through 32 unsigned bits keeps -1 at five bytes instead of ten, and the cast in
    // readVarInt makes it -1 again.
    void writeVarInt(int value) { writeVarLong(std::uint32_t(value)); }
    void writeVarLong(std::int64_t value);
    /// UTF-16 unit by unit, and the null character in two bytes. Entries use plain UTF-8 instead.
    void writeStringUTF8(std::u16string_view text);
    // The right shift gives 0 or -1, which flips all bits of a negative number: 3 becomes 6, and
    // -3 becomes -6 ^ -1 = 5. Numbers near zero stay short whatever their sign.
    static int encodeZigZag32(int n) { return (n << 1) ^ (n >> 31); }
    static std::int64_t encodeZigZag64(std::int64_t n) { return (n << 1) ^ (n >> 63); }
    // Shifts to the right that bring in zeros.
    static int Lsr(int value, int bits) { return int(std::uint32_t(value) >> bits); }
    // Works on the unsigned value, so Lsrl(-1, 1) is the largest std::int64_t, not -1.
    static std::int64_t Lsrl(std::int64_t value, int bits) {
        return std::int64_t(std::uint64_t(value) >> bits);
    }

private:
    void begin(int type, int key);
    void writeText(std::string_view text);
    void writeBinary(const FBBytes& bytes);
    void writeRecord(const FBEncodeable& record);
    void writeRecord(const FBEncode& record);

    // Writes the type and key once, then the count and the bare elements. An empty list still
    // leaves an entry with the count 0.
    template <class T, class Write>
    void addArray(int type, int key, const List<T>& values, Write write) {
        begin(type, key);
        writeVarInt(values.size());
        for (const T& value : values) write(value);
    }

    ByteWriter stream{BUFFER_SIZE};
    // Set by the constructor that takes a size, so choosing a size also chooses to refuse broken
    // texts; FBEncodeable::toByteArray does so.
    bool refusesBrokenText = false;
};

}  // namespace QProject
