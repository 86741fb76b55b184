#pragma once

#include <string>

#include "engine/services/Service.h"

namespace engine {

/// Whether the player agrees to adverts made for them. Answers carry an error in words, or nothing.
class Consent : public Service {
public:
    enum class PrivacyOptions { Unknown, NotRequired, Required };

    virtual void update(Handle<Object> owner, Answer<const std::string&> answer) = 0;
    virtual void showFormIfRequired(Handle<Object> owner, Answer<const std::string&> dismissed) = 0;
    virtual void showPrivacyOptions(Handle<Object> owner, Answer<const std::string&> dismissed) = 0;

    virtual PrivacyOptions privacyOptions() const = 0;
    virtual bool mayRequestAdverts() const = 0;
};

}  // namespace engine
