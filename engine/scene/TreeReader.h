#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

namespace engine {

class AssetFile;
class Component;
class Json;
class Object;
class SceneObject;
struct Field;

/// Makes object trees from the files of templates and scenes, which people write and compare as text:
///
///     {
///         "name": "Crate", "tag": "fence", "layer": "Ground", "active": true,
///         "position": [1, 0, 3], "rotation": [0, 90, 0], "scale": 1,
///         "Breakable": {"strength": 5, "splinters": "@Effects/Splinters", "lid": "Lid"},
///         "children": [{"name": "Lid", "MeshRenderer": {"enabled": false}}]
///     }
///
/// All of it may be left out. A member with a capital letter is a component with its fields; several of one
/// class stand in a list. References are written as ReadContext says, with ":Class" behind them for one
/// component out of several.
///
/// `"template": "Props/Crate"` begins with what another file describes. The rest is laid over it: fields of a
/// component that it has, and of a child with the same name; other components and children are added, as are
/// children that name a template themselves.
///
/// A scene's file is `{"objects": [...]}`. A root with `"persistent": true` outlives the scene, and is not
/// made again while an earlier one of that name lives.
///
/// Reading takes two steps, so that each reference finds its target: first all objects and components are
/// made, then their fields are read. What is wrong in a file costs an error line, and the rest is read.
class TreeReader {
public:
    /// Where the objects are made. A scene's objects as templates are for checks: they get no callbacks.
    enum class Into { Templates, ActiveScene };

    explicit TreeReader(Into into);
    ~TreeReader();

    SceneObject& makeTemplate(const AssetFile& file);
    /// Its roots in order. `json` is the file's content.
    std::vector<SceneObject*> makeScene(const AssetFile& file, Json json);

    void readFields();

private:
    class Builder;
    std::unique_ptr<Builder> builder_;
};

/// A reference field that no file names.
struct UnsetReference {
    Component* component;
    const Field* field;

    const std::type_info& kind() const;  ///< what it can refer to
    void set(Object& thing) const;
};

/// Names a function that gets all unset references of a tree once its fields were read. So the theme that
/// knows the widgets can make those that a screen's class declares and its file leaves out:
///
///     const UnsetReferences kMissingWidgets(makeMissingWidgets);
class UnsetReferences {
public:
    using Handler = void (*)(const std::vector<UnsetReference>& unset);
    explicit UnsetReferences(Handler handler) : handler_(handler), next_(first_) { first_ = this; }

private:
    friend class TreeReader;
    Handler handler_;
    const UnsetReferences* next_;
    static inline const UnsetReferences* first_ = nullptr;
};

}  // namespace engine
