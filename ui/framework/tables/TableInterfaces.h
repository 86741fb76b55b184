#pragma once

#include <string>

#include "engine/object/ValueType.h"

namespace Wrenkit {

// How code sees a table without knowing its class. The tables that ship have typed rows and need none of it.

/// Takes in the content of another of its kind.
class IMergable {
public:
    virtual ~IMergable() = default;
    virtual void Merge(const IMergable& other) = 0;
};

/// A row whose cells are read by the names of their columns.
class IConfigRow {
public:
    virtual ~IConfigRow() = default;

    template <class T>
    T Cell(const std::string& column) const {
        T value{};
        ReadCell(column, engine::valueTypeOf<T>(), &value);
        return value;
    }

protected:
    /// What doesn't fit leaves the value as it is.
    virtual void ReadCell(const std::string& column, const engine::ValueType& type, void* value) const = 0;
};

class IConfigTable : public IMergable {
public:
    virtual const IConfigRow& Row(const std::string& key) const = 0;
    virtual const IConfigRow& Row(int number) const = 0;
};

/// Things in a row, which may begin at any number.
template <class T>
class IListable {
public:
    virtual ~IListable() = default;
    virtual const T& operator[](int index) const = 0;
    virtual int Count() const = 0;
    virtual int FirstIndex() const = 0;
    virtual int LastIndex() const = 0;
};

}  // namespace Wrenkit
