#pragma once

#include <concepts>
#include <cstdint>
#include <string_view>

namespace engine {

/// Stands for the name of a parameter, state or transition by a number that depends on the text alone, so
/// that code can work it out once, before any animator exists. Every operation that takes one takes a text
/// too.
struct NameId {
    std::int32_t value = 0;

    constexpr NameId() = default;
    constexpr NameId(std::int32_t number) : value(number) {}
    template <class Text>
    requires std::convertible_to<const Text&, std::string_view>
    constexpr NameId(const Text& text) : value(of(text)) {}

    /// The number of this text with another behind it: `NameId(from).then(" -> ").then(to)`.
    constexpr NameId then(std::string_view text) const { return of(text, static_cast<std::uint32_t>(value)); }

    friend constexpr bool operator==(NameId a, NameId b) = default;

private:
    static constexpr std::int32_t of(std::string_view text, std::uint32_t hash = 2166136261u) {  // FNV-1a
        for (const char letter : text) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
        return static_cast<std::int32_t>(hash);
    }
};

}  // namespace engine
