#pragma once

#include <memory>
#include <string_view>

#include "config/GConfigDataTable.h"

namespace QProject {

/// A table in its slot: the same object with and without its type.
struct HeldTable {
    std::shared_ptr<void> typed;
    std::shared_ptr<GFramework::IConfigDataTable> table;

    explicit operator bool() const { return table != nullptr; }
};

template <class T>
HeldTable Hold(Shared<T> table) {
    return {table.shared(), table.shared()};
}

/// Makes tables by the name of their class, so that the registry needs none of their headers. Each table
/// class says so once beside its code: `static const RegisterTable<ConfigCard> kConfigCard("ConfigCard");`
class TableClass {
public:
    using Make = HeldTable (*)();
    /// None, with a note, for one that nobody has registered.
    static HeldTable New(std::string_view className);

protected:
    static void Register(std::string_view className, Make make);
};

template <class T>
class RegisterTable : TableClass {
public:
    explicit RegisterTable(std::string_view className) {
        Register(className, [] { return Hold(Shared<T>::make()); });
    }
};

}  // namespace QProject
