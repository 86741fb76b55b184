#pragma once

#include <string>

namespace QProject {

/// A gun or a drone, as the shop's screens see it.
class IItemConfig {
public:
    virtual ~IItemConfig() = default;
    virtual int IdItem() const = 0;
    virtual int IdName() const = 0;  ///< text number
    virtual std::string PicName() const = 0;
};

}  // namespace QProject
