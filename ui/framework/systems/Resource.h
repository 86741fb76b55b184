#pragma once

#include <any>
#include <string>
#include <typeinfo>
#include <utility>

#include "ui/framework/context/Property.h"

namespace Wrenkit {

/// A loaded thing of any type.
class IResource {
public:
    virtual ~IResource() = default;
    virtual const std::string& Path() const = 0;
    virtual const std::type_info& ResourceType() const = 0;
    virtual const std::any& Data() const = 0;
    virtual void SetData(std::any data) = 0;  ///< throws WrongCast for another type
};

/// A thing that was loaded from a path. Its observers hear when it is exchanged for another.
template <class T>
class Resource : public IResource {
public:
    using Observer = std::function<void(const T& value)>;

    explicit Resource(std::string path) : data(std::move(path), DataTypeOf<T>(), T()) {}

    T Value() const { return data.Value().has_value() ? std::any_cast<T>(data.Value()) : T(); }
    void SetValue(T value) { data.SetValue(std::move(value)); }
    /// The observer gets the present value at once.
    engine::EventToken Subscribe(Observer observer) {
        return data.Subscribe([this, observer = std::move(observer)](const std::any&) { observer(Value()); });
    }
    void Unsubscribe(engine::EventToken token) { data.Unsubscribe(token); }

    const std::string& Path() const override { return data.Key; }
    const std::type_info& ResourceType() const override { return typeid(T); }
    const std::any& Data() const override { return data.Value(); }
    void SetData(std::any value) override { data.SetValue(std::move(value)); }

private:
    Property data;
};

}  // namespace Wrenkit
