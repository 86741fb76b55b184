#pragma once

#include <bit>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

static_assert(std::endian::native == std::endian::little,
              "Numbers are copied in the machine's own byte order.");

/// Grows as numbers, texts and bytes are appended. Numbers are little-endian.
class ByteWriter {
public:
    explicit ByteWriter(std::size_t capacity = 1024) { bytes_.reserve(capacity); }

    template <class T>
    requires std::is_arithmetic_v<T>
    void write(T value) { append(&value, sizeof(value)); }
    /// The bytes alone, without their count.
    void writeBytes(std::string_view bytes) { append(bytes.data(), bytes.size()); }
    void writeBytes(const std::vector<std::uint8_t>& bytes) { append(bytes.data(), bytes.size()); }

    const std::vector<std::uint8_t>& bytes() const { return bytes_; }

private:
    void append(const void* data, std::size_t count) {
        const auto* first = static_cast<const std::uint8_t*>(data);
        bytes_.insert(bytes_.end(), first, first + count);
    }

    std::vector<std::uint8_t> bytes_;
};

/// Reads what a ByteWriter wrote. It has one position; decoders of nested values share the reader by
/// reference. The bytes must outlive it.
class ByteReader {
public:
    ByteReader(const void* data, std::size_t count)
        : data_(static_cast<const std::uint8_t*>(data)), count_(count) {}
    explicit ByteReader(const std::vector<std::uint8_t>& bytes) : ByteReader(bytes.data(), bytes.size()) {}

    /// The normal end, asked between values.
    bool atEnd() const { return position_ == count_; }
    std::size_t position() const { return position_; }
    std::size_t remaining() const { return count_ - position_; }

    /// Throws FormatError when the data ends inside the value.
    template <class T>
    requires(std::is_arithmetic_v<T> && !std::same_as<T, bool>) T read() {
        T value;
        std::memcpy(&value, take(sizeof(value)), sizeof(value));
        return value;
    }
    std::vector<std::uint8_t> readBytes(std::size_t count) {
        const std::uint8_t* first = take(count);
        return {first, first + count};
    }
    /// Bytes that are a text; invalid ones become U+FFFD.
    std::string readText(std::size_t count);

private:
    const std::uint8_t* take(std::size_t count);

    const std::uint8_t* data_;
    std::size_t count_;
    std::size_t position_ = 0;
};

}  // namespace engine
