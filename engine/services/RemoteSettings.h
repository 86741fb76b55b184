#pragma once

#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/services/Service.h"

namespace engine {

/// Texts that can be changed from outside while the game is with the players.
class RemoteSettings : public Service {
public:
    using Texts = OrderedMap<std::string, std::string>;

    virtual void setDefaults(Texts defaults) = 0;
    /// Always ends; what was fetched counts only after `activate`.
    virtual void fetch(Handle<Object> owner, Answer<bool> answer) = 0;
    virtual void activate(Handle<Object> owner, Answer<> answer) = 0;
    /// The remote value, else the default, else the empty text.
    virtual std::string text(std::string_view key) const = 0;
};

}  // namespace engine
