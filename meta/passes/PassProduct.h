#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"

namespace QProject {

enum class EventID : std::int32_t;
enum class PassPremiumType : std::int32_t;

/// A pass that the store sells. The tower's two passes, for two stars and for three, count as its levels; it
/// sells them for each of its phases.
struct PassProduct {
    std::string_view sku;
    EventID pass;
    PassPremiumType level;
    std::string_view badge = {};  ///< shows that one has it
    int phase = 1;

    static const PassProduct* Find(std::string_view sku);  ///< null for other products
    static const PassProduct& Of(EventID pass, PassPremiumType level, int phase = 1);

    std::string Price() const;  ///< for a button
    void Grant() const;         ///< it is paid
};

}  // namespace QProject
