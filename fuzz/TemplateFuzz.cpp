// No text crashes the readers of templates, scenes and data assets, or makes them grow without bounds. The
// input stands in several files, so that it can refer to itself in a circle.

#include "engine/assets/Bundles.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/FileStore.h"
#include "engine/base/Log.h"
#include "engine/math/Color.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

struct Part {
    float size = 1;
    Handle<SceneObject> object;
    // A part holds parts of its own kind, so the input decides how deep they nest.
    List<Part> parts;
};
DESCRIBE(Part) {
    FIELDS(size, object, parts);
}

/// One field of each kind.
class Sample : public Component {
public:
    int whole = 1;
    float real = 1;
    std::string text;
    Vector3 point;
    Color color;
    std::uint32_t mask = 0;
    // Handles to components, objects and data assets let the text point at other things, itself
    // included.
    Handle<Sample> other;
    List<Handle<SceneObject>> objects;
    OrderedMap<std::string, Part> parts;
    std::optional<Part> part;
    Handle<DataAsset> data;

    Handle<SceneObject> lid() const { return lid_; }
    void setLid(Handle<SceneObject> lid) { lid_ = lid; }

private:
    Handle<SceneObject> lid_;
};
DESCRIBE(Sample, Component) {
    FIELDS(whole, real, text, point, color, mask, other, objects, parts, part, data);
    // The lid is private and is described through its getter and setter, so reading it runs code
    // of the class instead of filling a field.
    property("lid", &Self::lid, &Self::setLid);
}

class Sheet : public DataAsset {
public:
    List<Handle<Sample>> samples;
    Handle<Sheet> next;
};
DESCRIBE(Sheet, DataAsset) {
    FIELDS(samples, next);
}

/// The same text in every file.
class OneText : public FileStore {
public:
    explicit OneText(std::vector<std::uint8_t> text) : text_(std::move(text)) {}
    // Answers from list(), so the two can't disagree about which files there are.
    bool has(const std::string& path) const override { return list("").contains(path); }
    std::vector<std::uint8_t> read(const std::string&) const override { return text_; }
    List<std::string> list(const std::string&) const override {
        // The endings cover templates, data and a scene. Two templates allow a circle through a
        // second file, A to B and back, as well as one within A.
        return {"A.template.json", "B.template.json", "C.data.json", "D.scene.json"};
    }

private:
    std::vector<std::uint8_t> text_;
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    // One session serves all inputs and is never deleted, so each run has to clear away what it
    // made.
    static Session& session = *new Session;
    log::theLog().setPrinting(false);
    const Handle<Bundle> bundle = bundles().open("Fuzz", packBundle(OneText({data, data + size})));
    const Handle<SceneObject> made = bundle->load<SceneObject>("A");
    bundle->load<DataAsset>("C");
    scenes().load("D");
    session.frame();
    // Copying takes the handles between objects through the copier too. It happens while the
    // bundle that gave the template is still open.
    destroy(world().copy(made));
    bundles().close(bundle);
    world().removeScene(world().persistentScene());
    session.frame();
    return 0;
}
