#include "engine/assets/AssetLoader.h"
#include "engine/object/World.h"
#include "engine/scene/TreeReader.h"

namespace engine {

namespace {

/// Stands for the object tree of a template, which belongs to the world.
class TemplateFile : public Asset {
public:
    explicit TemplateFile(const AssetFile& file)
        : reader_(std::make_unique<TreeReader>(TreeReader::Into::Templates)),
          root_(reader_->makeTemplate(file)) {}

    void readFields() {
        reader_->readFields();
        reader_.reset();
    }

protected:
    Object* loaded() override { return root_.get(); }
    void unloading() override {
        if (root_) world().release(*root_);
    }

private:
    std::unique_ptr<TreeReader> reader_;  ///< until the fields were read
    Handle<SceneObject> root_;
};

const AssetFormat kTemplateFiles(
    typeid(SceneObject), {".template.json"},
    [](const AssetFile& file) { return std::make_unique<TemplateFile>(file); },
    [](Asset& asset, const AssetFile&) { static_cast<TemplateFile&>(asset).readFields(); });

}  // namespace

}  // namespace engine
