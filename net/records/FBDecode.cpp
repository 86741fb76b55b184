/*
 * Turns bytes in the form of FBType into a map of typed values and answers questions about it.
 * readEntries takes a type and a key, readValue picks the reader for that type, and readRecord
 * leads back to readEntries for a nested record. Malformed data raises FormatError at whatever
 * depth it is found, and decode turns that into false. The getters work on the map alone and never
 * go back to the bytes.
 */
#include "net/records/FBDecode.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"

namespace QProject {

namespace {

// Joins groups of seven bits until a byte below 0x80 ends the number: 0xAC 0x02 gives 44 + (2 <<
// 7) = 300. The bound on the shift allows five bytes for 32 bits and ten for 64. The fifth byte
// can reach past bit 31; readVarInt cuts that off with its cast.
std::uint64_t ReadSevenBitGroups(ByteReader& reader, int bits, const char* complaint) {
    std::uint64_t value = 0;
    for (int shift = 0; shift < bits; shift += 7) {
        const auto byte = reader.read<std::uint8_t>();
        value |= std::uint64_t(byte & 0x7F) << shift;
        if (byte < 0x80) return value;
    }
    throw FormatError(complaint);
}

}  // namespace

// --- Reading ----------------------------------------------------------------------------------------------

bool FBDecode::decode(const FBBytes& bytes) {
    ByteReader reader(bytes);
    return decode(reader);
}

bool FBDecode::decode(ByteReader& reader) {
    try {
        // The map is not emptied first. A second decode into the same object adds to it, and a key
        // that it already holds makes the decode fail, unless Clear comes in between.
        readEntries(reader, 0);
        return true;
    } catch (const FormatError& error) {
        log::theLog().write(Log::Level::Info, Log::Channel::Developer, error.what());
        return false;
    }
}

// A record ends at its end marker or with the data, which is why the outermost one needs no
// marker.
void FBDecode::readEntries(ByteReader& reader, int depth) {
    while (!reader.atEnd()) {
        const int type = reader.read<std::uint8_t>();
        if (type == FBType::FBTYPE_OBJECT_END) return;
        const int key = readVarInt(reader);
        if (!map.emplace(key, readValue(reader, type, depth)).second) throw FormatError("A key stands twice");
    }
}

Shared<FBDecode> FBDecode::readRecord(ByteReader& reader, int depth) {
    constexpr int kDeepest = 100;  // far more than records need, and far less than the stack holds
    // depth counts the nested records around this one, so 100 levels pass and the next is refused.
    // Without a limit, two bytes a level, a type and a key, would be enough to exhaust the stack.
    if (depth >= kDeepest) throw FormatError("Records are nested too deeply");
    const auto record = Shared<FBDecode>::make();
    record->readEntries(reader, depth + 1);
    return record;
}

template <class Read>
FBDecode::Value FBDecode::readArray(ByteReader& reader, Read read) {
    const int count = readVarInt(reader);
    // Counts of 2^31 and more arrive as negative numbers and are treated like 0. The key is then
    // present without a value, so the getters answer null.
    if (count < 1) return {};
    // Each element takes a byte at least; only a last record may do without its end.
    if (std::size_t(count) > reader.remaining() + 1) throw FormatError("An array is longer than the data");
    // The type that read returns decides which kind of list is stored, and the getters find a list
    // only by its exact kind.
    List<decltype(read())> values;
    for (int i = 0; i < count; ++i) {
        // Otherwise arrays inside of arrays could each make their many records out of no bytes.
        if (reader.atEnd() && i + 1 < count) throw FormatError("The data ends inside of an array");
        values.add(read());
    }
    return values;
}

FBDecode::Value FBDecode::readValue(ByteReader& reader, int type, int depth) {
    // Undoes the zigzag form, in which the lowest bit holds the sign: 4 gives 2, and 3 gives 1 ^
    // -1 = -2.
    const auto signedInt = [&] { return decodeZigZag32(readVarInt(reader)); };
    const auto signedLong = [&] { return decodeZigZag64(readVarLong(reader)); };
    switch (type) {
        case FBType::FBTYPE_BOOLEAN_TRUE:
            return true;
        case FBType::FBTYPE_BOOLEAN_FALSE:
            return false;
        // Both 32-bit types are stored as int, so getInt needs no knowledge of which one was
        // written.
        case FBType::FBTYPE_UINT32:
            return readVarInt(reader);
        case FBType::FBTYPE_SINT32:
            return signedInt();
        case FBType::FBTYPE_UINT64:
            return readVarLong(reader);
        case FBType::FBTYPE_SINT64:
            return signedLong();
        case FBType::FBTYPE_FLOAT:
            return readFloat(reader);
        case FBType::FBTYPE_DOUBLE:
            return reader.read<double>();
        case FBType::FBTYPE_STRING_UTF8:
            return readStringUTF8(reader);
        case FBType::FBTYPE_BINARY: {
            FBBytes bytes = readBinary(reader);
            // An empty one is stored as no value: containsKey says true, getBinary answers null.
            return bytes.empty() ? Value() : Value(std::move(bytes));
        }
        case FBType::FBTYPE_ARRAY_SHORT:
            // Without the cast this would become a List<int>, which getArrayShort doesn't find.
            return readArray(reader, [&] { return std::int16_t(signedInt()); });
        case FBType::FBTYPE_ARRAY_INT:
            return readArray(reader, signedInt);
        case FBType::FBTYPE_ARRAY_LONG:
            return readArray(reader, signedLong);
        case FBType::FBTYPE_ARRAY_FLOAT:
            return readArray(reader, [&] { return readFloat(reader); });
        case FBType::FBTYPE_ARRAY_DOUBLE:
            return readArray(reader, [&] { return reader.read<double>(); });
        case FBType::FBTYPE_ARRAY_STRING_UTF8:
            return readArray(reader, [&] { return readStringUTF8(reader); });
        case FBType::FBTYPE_ARRAY_BINARY:
            return readArray(reader, [&] { return readBinary(reader); });
        case FBType::FBTYPE_OBJECT_START:
            return readRecord(reader, depth);
        case FBType::FBTYPE_ARRAY_OBJECT:
            return readArray(reader, [&] { return readRecord(reader, depth); });
    }
    // The end marker never gets here, as readEntries takes it. An unknown type can't be skipped,
    // because nothing tells how long its value is.
    throw FormatError("There is no entry of type " + std::to_string(type));
}

int FBDecode::readVarInt(ByteReader& reader) {
    return int(ReadSevenBitGroups(reader, 32, "Malformed VarInt"));
}

std::int64_t FBDecode::readVarLong(ByteReader& reader) {
    return std::int64_t(ReadSevenBitGroups(reader, 64, "Malformed VarLong"));
}

std::string FBDecode::readStringUTF8(ByteReader& reader) {
    const int length = readVarInt(reader);
    // Has to come before the cast, which would turn a negative length into an enormous one.
    if (length < 0) throw FormatError("A text has a negative length");
    return reader.readText(std::size_t(length));
}

/// As many of them as are there.
FBBytes FBDecode::readBinary(ByteReader& reader) {
    // Unlike a text, this puts up with a wrong length: 10 with 4 bytes left gives those 4, and a
    // negative one gives none.
    const auto length = std::size_t(std::max(readVarInt(reader), 0));
    return reader.readBytes(std::min(length, reader.remaining()));
}

std::int64_t FBDecode::readLong(ByteReader& reader) {
    // The reader takes the lowest byte first, so the swap restores the order: six zeros, then 1
    // and 2, give 258.
    return std::int64_t(__builtin_bswap64(reader.read<std::uint64_t>()));
}

// --- What was read ----------------------------------------------------------------------------------------

std::int64_t FBDecode::getLong(int key) const {
    // A stored -1 looks the same as a missing key here; containsKey tells them apart.
    if (const int* whole = find<int>(key)) return *whole;
    if (const double* real = find<double>(key)) return toLong(*real);
    return get<std::int64_t>(key, -1);
}

std::int64_t FBDecode::getUnixTime(int key) const {
    // Adds back what addUnixTime took off: a stored 100 gives 1388541700. An entry of a 32-bit
    // type isn't looked for and gives -1; addUnixTime writes through addLong, so its entries are
    // always of a 64-bit type.
    if (const auto* whole = find<std::int64_t>(key))
        return *whole == 0 ? 0 : *whole + FBType::FBTYPE_SHIFT_TIME;
    if (const auto* real = find<double>(key))
        return *real == 0 ? 0 : toLong(*real + FBType::FBTYPE_SHIFT_TIME);
    return -1;
}

const FBDecode* FBDecode::getFBDecode(int key) const {
    const Shared<FBDecode>* record = find<Shared<FBDecode>>(key);
    return record ? &**record : nullptr;
}

// Answers a copy, not a pointer as the other array getters do, because a list converted from
// doubles exists nowhere in the map.
std::optional<List<std::int64_t>> FBDecode::getArrayLong(int key) const {
    if (const auto* wholes = find<List<std::int64_t>>(key)) return *wholes;
    const List<double>* reals = getArrayDouble(key);
    if (!reals) return std::nullopt;
    List<std::int64_t> wholes;
    for (const double real : *reals) wholes.add(toLong(real));
    return wholes;
}

}  // namespace QProject
