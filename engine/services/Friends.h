#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// The player's social network.
class Friends : public Service {
public:
    virtual void signIn(Handle<Object> owner, Answer<ServiceOutcome> answer) = 0;
    virtual void share(const std::string& title, const std::string& address, Handle<Object> owner,
                       Answer<ServiceOutcome> answer) = 0;
    virtual void invite(const std::string& message, Handle<Object> owner, Answer<ServiceOutcome> answer) = 0;
    virtual void list(Handle<Object> owner,
                      Answer<ServiceOutcome, const List<std::string>&> answer) = 0;  ///< names
    /// Keeps a moment worth showing.
    virtual void capture(const std::string& what) = 0;
};

}  // namespace engine
