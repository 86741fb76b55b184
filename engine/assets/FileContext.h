#pragma once

#include <string>

#include "engine/object/ValueType.h"

namespace engine {

/// For reading the fields of one file: error lines begin with the file, and references find templates.
class FileContext : public ReadContext {
public:
    explicit FileContext(std::string file) : file_(std::move(file)) {}

    void error(std::string_view text) override;
    void resolve(std::string reference, void* value, void (*assign)(void* value, Object* found)) override;

protected:
    /// The thing that a reference names; null when there is none.
    virtual Object* find(std::string_view reference);

    std::string file_;
};

}  // namespace engine
