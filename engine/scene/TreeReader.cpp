/*
 * Builds object trees out of parsed JSON in two passes. The first lays templates, own members,
 * components and children over each other and queues every component's JSON in unread_; the second
 * reads those fields when all targets of references exist. A Source holds one parsed file and is
 * shared by all its copies in the tree, while a Part stands for one use of it and resolves paths
 * from there. Both live behind unique_ptr until the reader ends, because the queue points into
 * them. Finally the registered handlers get the references that are still unset.
 */
#include "engine/scene/TreeReader.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Assets.h"
#include "engine/assets/FileContext.h"
#include "engine/base/Error.h"
#include "engine/base/Numbers.h"
#include "engine/base/OrderedSet.h"
#include "engine/object/Layers.h"
#include "engine/object/ValueTypes.h"
#include "engine/object/World.h"

namespace engine {

namespace {

// Beyond these a file is taken for broken: templates inside of templates could grow without end.
constexpr int kDeepestTree = 200;
constexpr int kMostThings = 100'000;  ///< objects and components

/// Components are told from an object's own members by their capital letter, or by the namespace before it.
bool isComponentName(std::string_view name) {
    // "MeshRenderer" and "game.door" are components, "position" is an own member. The cast is
    // needed because isupper is undefined for negative char values, which UTF-8 names can contain.
    return !name.empty() &&
           (std::isupper(static_cast<unsigned char>(name.front())) || name.find('.') != name.npos);
}

/// A file that was read for its tree.
struct Source {
    std::string place;
    std::string name;  ///< of the tree's root unless the file gives another
    AssetShelf* shelf;
    Json json;
    OrderedMap<std::string, Source*> templates = {};  ///< named in it, by path
    OrderedSet<std::string> told = {};                ///< its problems, each once for all its copies
};

/// What one file has made at one place of the tree; its own paths begin there.
class Part final : public FileContext {
public:
    Part(Source& source, const Part* outer) : FileContext(source.place), source(source), outer(outer) {}

    Source& source;
    const Part* outer;                ///< whose file names this one as a template
    SceneObject* root = nullptr;      ///< of a template
    std::vector<SceneObject*> roots;  ///< of a scene
    // Relative paths and "." start at this object, so it must be set before a component's fields
    // are read.
    SceneObject* own = nullptr;       ///< whose component is being read

    /// Runs one step; what goes wrong in it is reported with its place.
    template <class Step>
    void at(std::string_view place, Step&& step) {
        enter(place);
        try {
            step();
        } catch (const Error& error) {
            // Reported before leave, while the place still names the failing step. The error ends
            // here, so the steps that follow still run.
            report(error.what());
        }
        leave();
    }

    template <class T>
    T read(const Json& json, T value) {
        valueTypeOf<T>().readJson(&value, json, this);
        return value;
    }

    void error(std::string_view text) override {
        // A template used fifty times would repeat each of its mistakes fifty times; the set
        // belongs to the Source, so all copies share it.
        if (source.told.add(std::string(text))) FileContext::error(text);
    }

protected:
    Object* find(std::string_view reference) override {
        // The whole text is tried as a path first, so an object with a colon in its name can be
        // found. Only then is it split at the last colon: "/Door/Lid:Breakable" becomes the path
        // "/Door/Lid" and the class "Breakable".
        if (SceneObject* object = findObject(reference)) return object;
        const std::size_t colon = reference.rfind(':');
        if (colon == reference.npos) return nullptr;
        SceneObject* object = findObject(reference.substr(0, colon));
        const ClassInfo* kind = ClassInfo::find(reference.substr(colon + 1));
        if (!object || !kind) return nullptr;
        for (Component* component : object->componentPointers()) {
            // Derived classes match as well, and the first fitting component in the object's order
            // wins.
            if (component->info().isOrDerivesFrom(*kind)) return component;
        }
        return nullptr;
    }

private:
    SceneObject* findObject(std::string_view path) {
        if (path.starts_with('@')) return static_cast<SceneObject*>(FileContext::find(path));
        if (path == ".") return own;
        if (!path.starts_with('/')) return own->find(path).get();
        path.remove_prefix(1);
        // In a template "/" is the template's root itself, so "/Lid" is a child of it. In a scene
        // the first segment names one of the roots.
        if (root) return path.empty() ? root : root->find(path).get();
        const std::size_t slash = path.find('/');
        // Roots may share a name. For "/Door/Lid" each root called "Door" is searched for "Lid"
        // until one has it, so a first "Door" without a lid doesn't end the search.
        for (SceneObject* top : roots) {
            if (top->name() != path.substr(0, slash)) continue;
            if (slash == path.npos) return top;
            if (const Handle<SceneObject> found = top->find(path.substr(slash + 1))) return found.get();
        }
        return nullptr;
    }
};

/// Lends the handle behind a reference field, which may be a copy; `write` takes it back.
template <class Use>
void useHandle(Component& component, const Field& field, bool write, Use use) {
    // The lambda captures nothing; `use` travels beside it as an untyped pointer and is cast back
    // inside. It is a local of this call, so lend must not keep it.
    field.type->lend(
        field.in(&component), write, [](void* handle, void* with) { (*static_cast<Use*>(with))(handle); },
        &use);
}

}  // namespace

class TreeReader::Builder {
public:
    explicit Builder(Into into) : into_(into) {}

    SceneObject& makeTemplate(const AssetFile& file) {
        Source& source = sourceOf(file);
        SceneObject& root = make(source.name, nullptr);
        apply(source, root, nullptr, 0);
        return root;
    }

    std::vector<SceneObject*> makeScene(const AssetFile& file, Json json) {
        // The JSON must be moved into the Source before the objects are made, since the queued
        // fields point into that copy.
        Source& source = addSource(file, std::move(json));
        Part& part = addPart(source, nullptr);
        const Assets::ReadingFrom beside(*source.shelf);
        for (const auto& member : source.json.members()) {
            if (member.key != "objects") part.report("a scene has no \"" + member.key + "\"");
        }
        forEachObject(source.json, "objects", part, [&](const Json& json) { makeRoot(json, part); });
        return part.roots;
    }

    void readFields() {
        // Nothing is added meanwhile: templates that a field names are loaded by readers of their own.
        for (const Unread& unread : unread_) readFields(unread);
        // The unset references are gathered anew for each handler, so a later one doesn't see what
        // an earlier one has filled. The handler registered last runs first, as each puts itself
        // at the head of the chain.
        for (const UnsetReferences* one = UnsetReferences::first_; one; one = one->next_) {
            const std::vector<UnsetReference> unset = findUnset();
            if (!unset.empty()) one->handler_(unset);
        }
    }

private:
    /// A component whose fields wait until all objects are there.
    struct Unread {
        Component* component;
        const Json* fields;
        Part* part;
        std::string place;
    };

    // --- Files --------------------------------------------------------------------------------------------

    Source& addSource(const AssetFile& file, Json json) {
        sources_.push_back(std::make_unique<Source>(
            Source{file.place(), std::string(file.name()), &file.shelf(), std::move(json)}));
        return *sources_.back();
    }

    Source& sourceOf(const AssetFile& file) {
        // One Source for each place spares parsing a file again, and lets applyTemplate recognise
        // a file by its address.
        const auto known = std::ranges::find(
            sources_, file.place(), [](const auto& one) -> const std::string& { return one->place; });
        return known == sources_.end() ? addSource(file, file.json()) : **known;
    }

    Source& templateOf(Source& source, const std::string& path) {
        if (Source** known = source.templates.find(path)) return **known;
        const std::optional<AssetFile> file = assets().file(typeid(SceneObject), path);
        if (!file) throw FormatError("there is no template \"" + path + "\"");
        return *source.templates.add(path, &sourceOf(*file));
    }

    Part& addPart(Source& source, const Part* outer) {
        return *parts_.emplace_back(std::make_unique<Part>(source, outer));
    }

    /// Lays a whole file over an object.
    void apply(Source& source, SceneObject& object, const Part* outer, int depth) {
        const Assets::ReadingFrom beside(*source.shelf);
        Part& part = addPart(source, outer);
        part.root = &object;
        build(object, source.json, part, depth);
        // Done after the build, so a template without a name replaces the name that a template
        // inside it has given. The file that uses it sets its own "name" later still and so has
        // the last word.
        if (source.json["name"].isAbsent()) object.setName(source.name);
    }

    void applyTemplate(const std::string& path, SceneObject& object, const Part& part, int depth) {
        Source& source = templateOf(part.source, path);
        // Only the enclosing files count. If A names B and B names A, the chain from B's part
        // leads to A's and the error stops the endless nesting. The same template twice side by
        // side is fine.
        for (const Part* outer = &part; outer; outer = outer->outer) {
            if (&outer->source == &source) throw FormatError("the template \"" + path + "\" contains itself");
        }
        apply(source, object, &part, depth);
    }

    // --- Objects ------------------------------------------------------------------------------------------

    template <class Use>
    void forEachObject(const Json& json, std::string_view name, Part& part, Use use) {
        const Json& list = json[name];
        if (!list.isArray() && !list.isAbsent()) part.at(name, [] { throw FormatError("this is no list"); });
        for (int i = 0; i < list.size() && !isFull(part); ++i) {
            // Each element is a step of its own, with a place such as "children[2]", so a broken
            // one doesn't cost its siblings.
            part.at(std::string(name) + "[" + std::to_string(i) + "]", [&] { use(list[i]); });
        }
    }

    bool isFull(Part& part) {
        if (things_ < kMostThings) return false;
        // The limit holds for the whole reader, templates included. Every loop that asks stops
        // then, but the error is told once.
        if (!std::exchange(toldFull_, true)) part.report("too many objects and components");
        return true;
    }

    SceneObject& make(std::string name, SceneObject* parent) {
        ++things_;
        if (into_ == Into::ActiveScene) return *world().create(std::move(name), parent);
        return parent ? world().createTemplateChild(std::move(name), *parent)
                      : world().createTemplate(std::move(name));
    }

    void makeRoot(const Json& json, Part& part) {
        const bool persists = json["persistent"].asFlag() && into_ == Into::ActiveScene;
        if (persists) {
            const List<Handle<SceneObject>> living = world().persistentScene().roots();
            const auto* same =
                living.find([&](const auto& root) { return root->name() == json["name"].asText(); });
            // The living object keeps its state: nothing from the file is laid over it. It still
            // joins the roots, so that paths in this scene's file can lead to it.
            if (same) return part.roots.push_back(same->get());
        }
        SceneObject& root = make(nameIn(json), nullptr);
        part.roots.push_back(&root);
        build(root, json, part, 1);
        if (persists) world().keepAcrossScenes(root);
    }

    void build(SceneObject& object, const Json& json, Part& part, int depth) {
        if (!json.isObject()) return part.report("this is no object");
        if (depth > kDeepestTree) return part.report("the tree is too deep");
        const Json& base = json["template"];
        if (!base.isAbsent()) {
            // The template goes first in everything: its fields are queued before those of this
            // file and are therefore read before them. With strength 5 in the template and 8 here,
            // the 8 is written last and stays.
            part.at("template", [&] { applyTemplate(base.asText(), object, part, depth); });
        }
        const std::span<SceneObject* const> children = object.childPointers();
        // Copied, because the list of children can grow while the file's own children are added,
        // and because addChild takes out those it has used.
        std::vector<SceneObject*> given(children.begin(), children.end());

        for (const auto& member : json.members()) {
            if (isComponentName(member.key)) continue;
            part.at(member.key, [&] { setOwn(object, member.key, member.value, part); });
        }
        for (const auto& member : json.members()) {
            if (!isComponentName(member.key)) continue;
            part.at(member.key, [&] { addComponents(object, member.key, member.value, part); });
        }
        forEachObject(json, "children", part,
                      [&](const Json& child) { addChild(object, child, given, part, depth + 1); });
    }

    static std::string nameIn(const Json& json) {
        return json["name"].isAbsent() ? "Object" : json["name"].asText();
    }

    /// `given` are the children that came from a template and can still be changed by name.
    void addChild(SceneObject& parent, const Json& json, std::vector<SceneObject*>& given, Part& part,
                  int depth) {
        const auto same = std::ranges::find(given, json["name"].asText(), &SceneObject::name);
        // An entry with a template of its own is a new child, even if a given one has the same
        // name.
        if (same == given.end() || !json["template"].isAbsent()) {
            return build(make(nameIn(json), &parent), json, part, depth);
        }
        SceneObject& child = **same;
        // Each given child is taken over once. If the template has one "Lid" and the file lists
        // two, the first entry changes it and the second adds another.
        given.erase(same);
        build(child, json, part, depth);
    }

    void setOwn(SceneObject& object, const std::string& name, const Json& value, Part& part) {
        if (name == "name") {
            object.setName(part.read(value, std::string()));
        } else if (name == "tag") {
            object.setTag(part.read(value, std::string()));
        } else if (name == "layer") {
            object.setLayer(layerIn(value));
        } else if (name == "active") {
            object.setActive(part.read(value, true));
        } else if (name == "position") {
            object.setLocalPosition(part.read(value, object.localPosition()));
        } else if (name == "rotation") {
            object.setLocalRotation(part.read(value, object.localRotation()));
        } else if (name == "scale") {
            object.setLocalScale(part.read(value, object.localScale()));
        } else if (name == "persistent") {
            // This only checks the place of the member; makeRoot has already looked at its value
            // and keeps the object across scenes when its tree is complete.
            if (part.root || object.parentPointer())
                throw FormatError("only a scene's roots can be persistent");
        } else if (name != "template" && name != "children") {
            throw FormatError("objects have no such member");
        }
    }

    static int layerIn(const Json& json) {
        const int layer = json.isNumber() ? toInt(json.asNumber()) : layerNamed(json.asText());
        if (layer < 0 || layer > 31) throw FormatError(json.asJson() + " is no layer");
        return layer;
    }

    // --- Components ---------------------------------------------------------------------------------------

    /// The first ones of the class take over those that came from a template.
    void addComponents(SceneObject& object, const std::string& name, const Json& value, Part& part) {
        const ClassInfo* kind = ClassInfo::find(name);
        if (!kind || !kind->makeComponent) throw FormatError("there is no such component");
        std::vector<Component*> given;
        for (Component* component : object.componentPointers()) {
            // The class must be exactly the same here, unlike in references, where a derived one
            // will do.
            if (&component->info() == kind) given.push_back(component);
        }
        const int count = value.isArray() ? value.size() : 1;
        for (int i = 0; i < count && !isFull(part); ++i) {
            const bool isGiven = std::size_t(i) < given.size();
            Component& component = isGiven ? *given[std::size_t(i)] : object.addComponent(*kind);
            // With one given component and a list of three, the first entry goes to the given one
            // and two are made. Only new ones enter made_, so none stands there twice, though
            // several files may have queued fields for it.
            if (!isGiven) made_.push_back(&component), ++things_;
            const std::string element = value.isArray() ? "[" + std::to_string(i) + "]" : "";
            // The full place is stored as text, because the part has left all its steps by the
            // time the fields are read.
            unread_.push_back(
                {&component, value.isArray() ? &value[i] : &value, &part, part.place() + element});
        }
    }

    void readFields(const Unread& unread) {
        Component& component = *unread.component;
        Part& part = *unread.part;
        const Assets::ReadingFrom beside(*part.source.shelf);
        part.own = &component.object();
        part.at(unread.place, [&] {
            if (!unread.fields->isObject()) throw FormatError("fields in braces were expected");
            for (const auto& member : unread.fields->members())
                readField(component, member.key, member.value, part);
        });
    }

    void readField(Component& component, const std::string& name, const Json& value, Part& part) {
        if (name == "enabled") {
            part.at(name, [&] { component.setEnabled(part.read(value, true)); });
            return;
        }
        readMember(&component, component.info(), name, value, &part);
        // Remembered because a null on purpose and a field left out look the same in the handle
        // afterwards.
        if (value.isNull()) emptied_.push_back({&component, component.info().field(name)});
    }

    /// References that stand as null in the file are meant to be missing.
    std::vector<UnsetReference> findUnset() const {
        std::vector<UnsetReference> unset;
        for (Component* component : made_) {
            for (const Field& field : component->info().fields) {
                const HandleAccess* reference = field.type->held().reference();
                // Asset references are passed over; only those to things in the tree can be filled
                // by the handlers.
                if (!reference || reference->isAsset) continue;
                const auto isThis = [&](const UnsetReference& one) {
                    return one.component == component && one.field == &field;
                };
                bool isSet = std::ranges::any_of(emptied_, isThis);
                // What the handle holds after reading decides, so a reference set by the component
                // itself counts as set without being in the file.
                useHandle(*component, field, false,
                          [&](void* handle) { isSet |= reference->get(handle) != nullptr; });
                if (!isSet) unset.push_back({component, &field});
            }
        }
        return unset;
    }

    const Into into_;
    std::vector<std::unique_ptr<Source>> sources_;
    std::vector<std::unique_ptr<Part>> parts_;
    std::vector<Component*> made_;
    std::vector<Unread> unread_;
    std::vector<UnsetReference> emptied_;
    int things_ = 0;
    bool toldFull_ = false;
};

TreeReader::TreeReader(Into into) : builder_(std::make_unique<Builder>(into)) {}
TreeReader::~TreeReader() = default;

SceneObject& TreeReader::makeTemplate(const AssetFile& file) {
    return builder_->makeTemplate(file);
}
std::vector<SceneObject*> TreeReader::makeScene(const AssetFile& file, Json json) {
    return builder_->makeScene(file, std::move(json));
}
// Call it once, after makeTemplate or makeScene: the queue isn't emptied, so a second call would
// read all fields over again.
void TreeReader::readFields() {
    builder_->readFields();
}

// Valid only for a field that is a reference, as findUnset ensures; neither this nor set tests for
// it.
const std::type_info& UnsetReference::kind() const {
    return field->type->held().reference()->type;
}

void UnsetReference::set(Object& thing) const {
    const HandleAccess& reference = *field->type->held().reference();
    // Lent for writing, since the handle may be a copy: without the flag the assignment could be
    // lost.
    useHandle(*component, *field, true, [&](void* handle) { reference.assign(handle, &thing); });
}

}  // namespace engine
