/*
 * Writes a record into a stream of bytes, in the order in which the add methods are called. Each
 * entry begins with its type and key from begin, followed by the value in the form that this type
 * demands. Nested records also get an end marker, while the outermost one simply ends with its
 * bytes. Nothing here notices a key that is used twice, but FBDecode refuses such a record.
 */
#include "net/records/FBEncode.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "net/records/FBEncodeable.h"

namespace QProject {

// --- Single values ----------------------------------------------------------------------------------------

void FBEncode::addBoolean(int key, bool value) {
    // The type itself is the value, so nothing follows the key.
    begin(value ? FBType::FBTYPE_BOOLEAN_TRUE : FBType::FBTYPE_BOOLEAN_FALSE, key);
}

void FBEncode::addInt(int key, int value) {
    // The sign picks the shorter form. 100 takes one byte as it is, but would take two as zigzag
    // 200; -1 takes one byte as zigzag 1, but would take five as it is.
    begin(value >= 0 ? FBType::FBTYPE_UINT32 : FBType::FBTYPE_SINT32, key);
    writeVarInt(value >= 0 ? value : encodeZigZag32(value));
}

void FBEncode::addLong(int key, std::int64_t value) {
    begin(value >= 0 ? FBType::FBTYPE_UINT64 : FBType::FBTYPE_SINT64, key);
    writeVarLong(value >= 0 ? value : encodeZigZag64(value));
}

void FBEncode::addUnixTime(int key, std::int64_t seconds) {
    // Counting from the later start keeps the number small: 1388541700 becomes 100. Times before
    // that start go out as negative numbers, while 0 and less become 0, which getUnixTime gives
    // back unshifted.
    addLong(key, seconds > 0 ? seconds - FBType::FBTYPE_SHIFT_TIME : 0);
}

void FBEncode::addFloat(int key, float value) {
    begin(FBType::FBTYPE_FLOAT, key);
    stream.write(value);
}

void FBEncode::addDouble(int key, double value) {
    begin(FBType::FBTYPE_DOUBLE, key);
    stream.write(value);
}

void FBEncode::addString(int key, std::string_view value) {
    begin(FBType::FBTYPE_STRING_UTF8, key);
    writeText(value);
}

void FBEncode::addBinary(int key, const FBBytes& value) {
    begin(FBType::FBTYPE_BINARY, key);
    writeBinary(value);
}

// --- Arrays -----------------------------------------------------------------------------------------------

void FBEncode::addArrayShort(int key, const List<std::int16_t>& values) {
    // One type byte serves the whole array and can't tell the sign of each element, so all of them
    // are zigzag, positive ones too.
    addArray(FBType::FBTYPE_ARRAY_SHORT, key, values,
             [this](int each) { writeVarInt(encodeZigZag32(each)); });
}

void FBEncode::addArrayInt(int key, const List<int>& values) {
    addArray(FBType::FBTYPE_ARRAY_INT, key, values, [this](int each) { writeVarInt(encodeZigZag32(each)); });
}

void FBEncode::addArrayLong(int key, const List<std::int64_t>& values) {
    addArray(FBType::FBTYPE_ARRAY_LONG, key, values,
             [this](std::int64_t each) { writeVarLong(encodeZigZag64(each)); });
}

void FBEncode::addArrayFloat(int key, const List<float>& values) {
    addArray(FBType::FBTYPE_ARRAY_FLOAT, key, values, [this](float each) { stream.write(each); });
}

void FBEncode::addArrayDouble(int key, const List<double>& values) {
    addArray(FBType::FBTYPE_ARRAY_DOUBLE, key, values, [this](double each) { stream.write(each); });
}

void FBEncode::addArrayString(int key, const List<std::string>& values) {
    addArray(FBType::FBTYPE_ARRAY_STRING_UTF8, key, values,
             [this](const std::string& each) { writeText(each); });
}

void FBEncode::addArrayBinary(int key, const List<FBBytes>& values) {
    addArray(FBType::FBTYPE_ARRAY_BINARY, key, values, [this](const FBBytes& each) { writeBinary(each); });
}

// --- Records ----------------------------------------------------------------------------------------------

void FBEncode::addFBEncodeable(int key, const FBEncodeable& record) {
    begin(FBType::FBTYPE_OBJECT_START, key);
    writeRecord(record);
}

void FBEncode::addFBEncode(int key, const FBEncode& record) {
    begin(FBType::FBTYPE_OBJECT_START, key);
    writeRecord(record);
}

void FBEncode::addArrayFBEncode(int key, const List<FBEncode>& records) {
    addArray(FBType::FBTYPE_ARRAY_OBJECT, key, records, [this](const FBEncode& each) { writeRecord(each); });
}

void FBEncode::writeRecord(const FBEncodeable& record) {
    // The record writes straight into this stream, so this encoder's rule for broken texts applies
    // to it.
    record.encodeTo(*this);
    // Without the marker, the entries that follow would be read as part of the nested record.
    stream.write(std::uint8_t(FBType::FBTYPE_OBJECT_END));
}

void FBEncode::writeRecord(const FBEncode& record) {
    // These bytes are already finished, so the other encoder's rule for broken texts has been
    // applied.
    stream.writeBytes(record.toByteArray());
    stream.write(std::uint8_t(FBType::FBTYPE_OBJECT_END));
}

// --- Bytes ------------------------------------------------------------------------------------------------

void FBEncode::begin(int type, int key) {
    stream.write(std::uint8_t(type));
    writeVarInt(key);
}

void FBEncode::writeVarLong(std::int64_t value) {
    // The comparison is unsigned, so a negative number counts as large and takes ten bytes. Lsrl
    // brings in zeros; a shift that kept the sign would never get a negative number below 0x80.
    // For 300 this writes 0xAC, then 0x02.
    for (; std::uint64_t(value) > 0x7F; value = Lsrl(value, 7)) stream.write(std::uint8_t(value | 0x80));
    stream.write(std::uint8_t(value));
}

void FBEncode::writeText(std::string_view text) {
    // The type and key are already written when this throws, so what the stream holds then is not
    // a whole record.
    if (refusesBrokenText && !isValidUtf8(text)) throw ArgumentError("A broken text can't be written.");
    const std::string sound = repaired(text);
    // Counts the bytes after the repair, as U+FFFD alone takes three of them.
    writeVarInt(int(sound.size()));
    stream.writeBytes(sound);
}

void FBEncode::writeBinary(const FBBytes& bytes) {
    writeVarInt(int(bytes.size()));
    stream.writeBytes(bytes);
}

void FBEncode::writeStringUTF8(std::u16string_view text) {
    FBBytes bytes;
    for (const char16_t unit : text) {
        // Zero fails this test and becomes 0xC0 0x80 below. U+00E9 gives 0xC3 0xA9, and U+20AC
        // gives 0xE2 0x82 0xAC. Each half of a surrogate pair gets three bytes of its own, so a
        // pair takes six.
        if (unit >= 0x01 && unit <= 0x7F) {
            bytes.push_back(std::uint8_t(unit));
            continue;
        }
        if (unit >= 0x800) {
            bytes.push_back(std::uint8_t(0xE0 | unit >> 12));
            bytes.push_back(std::uint8_t(0x80 | (unit >> 6 & 0x3F)));
        } else {
            bytes.push_back(std::uint8_t(0xC0 | unit >> 6));
        }
        bytes.push_back(std::uint8_t(0x80 | (unit & 0x3F)));
    }
    // The length in bytes goes first and is known only now, hence the separate buffer.
    writeBinary(bytes);
}

}  // namespace QProject
