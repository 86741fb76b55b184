#pragma once

#include <string>

#include "engine/object/Object.h"

namespace engine {

/// Loaded content other than templates: a sound, a clip, a sprite, a material, a data record. Shared by all
/// its holders until it is unloaded; then their handles test as missing.
class Asset : public Object {
public:
    const std::string& name() const { return name_; }  ///< the last part of its path
    const std::string& path() const { return path_; }
    void setName(std::string name) { name_ = std::move(name); }

protected:
    /// What a load answers. Only a template's file stands for something else than itself.
    virtual Object* loaded() { return this; }
    /// It was unloaded; the memory stays until the end of the frame.
    virtual void unloading() {}

private:
    friend class Assets;
    friend class AssetShelf;
    std::string name_;
    std::string path_;
};

}  // namespace engine
