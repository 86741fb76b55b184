#pragma once

#include <memory>

#include "engine/base/Error.h"
#include "engine/object/ClassInfo.h"

namespace Wrenkit {

/// A record of any described type, for code that passes rows on without knowing them.
struct AnyRecord {
    const engine::ClassInfo* type = nullptr;
    std::shared_ptr<void> record;

    template <class Row>
    static AnyRecord Of(Row row) {
        return {&engine::classOf<Row>(), std::make_shared<Row>(std::move(row))};
    }
    /// Throws WrongCast for a record of another type.
    template <class Row>
    const Row& As() const {
        if (type != &engine::classOf<Row>()) {
            throw engine::WrongCast("The record is no " + engine::classOf<Row>().name + ".");
        }
        return *static_cast<const Row*>(record.get());
    }
};

}  // namespace Wrenkit
