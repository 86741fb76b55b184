#pragma once

#include <cstdint>
#include <vector>

namespace QProject {

using FBBytes = std::vector<std::uint8_t>;

/// The game's compact form for records: a run of entries, each a type byte, a key and a value. Keys, counts
/// and whole numbers are varints (seven bits to a byte, lowest first), real numbers are little-endian.
struct FBType {
    enum : int {
        FBTYPE_BOOLEAN_TRUE = 0,
        FBTYPE_BOOLEAN_FALSE = 1,
        FBTYPE_UINT32 = 2,
        FBTYPE_SINT32 = 3,  ///< zigzag, as are the elements of arrays
        FBTYPE_UINT64 = 4,
        FBTYPE_SINT64 = 5,
        FBTYPE_FLOAT = 6,
        FBTYPE_DOUBLE = 7,
        FBTYPE_STRING_UTF8 = 8,
        FBTYPE_BINARY = 9,
        FBTYPE_ARRAY_SHORT = 10,
        FBTYPE_ARRAY_INT = 11,
        FBTYPE_ARRAY_LONG = 12,
        FBTYPE_ARRAY_FLOAT = 13,
        FBTYPE_ARRAY_DOUBLE = 14,
        FBTYPE_ARRAY_STRING_UTF8 = 15,
        FBTYPE_ARRAY_BINARY = 16,
        FBTYPE_OBJECT_START = 17,
        FBTYPE_OBJECT_END = 18,    ///< alone, without key
        FBTYPE_ARRAY_OBJECT = 19,  ///< each element has an end, but no start
    };
    /// Times count from here: 2014-01-01 02:00 UTC in seconds since 1970.
    static constexpr std::int64_t FBTYPE_SHIFT_TIME = 1388541600;
};

}  // namespace QProject
