/*
 * Fills unset widget references of components with simple generated widgets. A registered callback
 * passes the unset references to makeMissingWidgets(), which picks a widget by the type of each
 * field, builds it under a grid on the component's object, sets the reference and puts a stamp on
 * the canvas. Grid and stamp are found again by their object names, so a second field or a second
 * call reuses them instead of adding more. The stamp's name is also the only thing that
 * hasMissingWidgets() looks for.
 */
#include "engine/ui/AutoLayout.h"

#include <cctype>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/TreeReader.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Style.h"
#include "engine/ui/TextField.h"

namespace engine {

namespace {

constexpr const char* kHolder = "AutoLayout";
constexpr const char* kStamp = "NotLaidOut";

/// "btn_buyGold" gives "Buy gold".
std::string readable(std::string_view field) {
    // Each prefix is tried once, in this order, with "_" last. "btn_buyGold" loses "btn", then
    // "_", and leaves "buyGold"; its capital G then becomes " g". Since "_" comes last, the
    // underscore that a removed kind leaves in front goes too.
    for (const std::string_view kind :
         {"txt", "lbl", "btn", "img", "text", "label", "button", "image", "_"}) {
        // The field must be longer than the prefix, so it never becomes empty here and the
        // character behind the prefix can be read: a field named just "btn" gives "Btn".
        const bool stands =
            field.size() > kind.size() && equalsIgnoringCase(field.substr(0, kind.size()), kind);
        // "imgIcon" and "img_Icon" lose their kind, "imagine" doesn't.
        if (stands && (kind == "_" || !std::islower(static_cast<unsigned char>(field[kind.size()])))) {
            field.remove_prefix(kind.size());
        }
    }
    std::string text;
    for (const char letter : field) {
        const bool isCapital = std::isupper(static_cast<unsigned char>(letter));
        if (isCapital && !text.empty() && text.back() != ' ') text += ' ';
        const char small = char(std::tolower(static_cast<unsigned char>(letter)));
        if (letter != '_')
            text += text.empty() ? char(std::toupper(static_cast<unsigned char>(letter))) : small;
    }
    return text;
}

bool isOfLayer(const ClassInfo& info) {
    return demangled(info.type.name()).starts_with("engine::");
}

/// Whether the field comes from one of the layer's classes, which work without it.
bool belongsToLayer(const ClassInfo& info, std::string_view field) {
    if (isOfLayer(info)) return info.field(field) != nullptr;
    // A game class answers for its bases only. A field that it declares itself is found in none of
    // them, so it counts as the game's and gets a widget.
    return std::ranges::any_of(info.bases,
                               [&](const ClassInfo* base) { return belongsToLayer(*base, field); });
}

Handle<SceneObject> makeChild(std::string name, SceneObject& parent) {
    // Children of a template have to be made through the world, so that they belong to the
    // template too.
    if (!parent.isTemplate()) return create(std::move(name), parent);
    return world().createTemplateChild(std::move(name), parent);
}

Handle<Label> makeLabel(std::string name, SceneObject& parent, std::string text, std::string look) {
    const Handle<Label> label = makeChild(std::move(name), parent)->add<Label>();
    label->setText(std::move(text));
    label->setLook(std::move(look));
    // The text lies over its widget and leaves the touches to it.
    label->takesTouches = false;
    return label;
}

/// One widget with everything that makes it usable, in the look of the style.
Component* makeWidget(const ClassInfo& kind, std::string_view field, SceneObject& parent) {
    const Handle<SceneObject> object = makeChild(std::string(field), parent);
    object->add<Box>();
    const auto isA = [&](const ClassInfo& base) { return kind.isOrDerivesFrom(base); };
    const auto addPlate = [&](const char* shape) { object->add<Image>()->shape = shape; };
    const auto addText = [&](const char* name) {
        const Handle<Label> label = makeLabel(name, *object, readable(field), "text");
        label->box().setAnchor(Anchor::Stretch);
        label->setOverflow(TextOverflow::Shrink);
        return label;
    };
    // The anchor is set before the size because Box::setAnchor() clears the extra size for
    // Stretch.
    const auto addPart = [&](const char* name, const char* shape, Anchor anchor, Vector2 size) {
        const Handle<Image> part = makeChild(name, *object)->add<Image>();
        part->shape = shape;
        part->takesTouches = false;
        part->box().setAnchor(anchor);
        part->box().setExtraSize(size);
        return Handle<Box>(part->box());
    };

    // The first matching branch wins, so special kinds must stand before general ones: a Toggle
    // tested as a Control first would get no mark. Each cast relies on the test before it. The
    // component made is of the exact class that the field asks for, not of the base that was
    // tested.
    if (isA(classOf<TextField>())) {
        addPlate("input");
        auto& typed = static_cast<TextField&>(object->addComponent(kind));
        typed.label = addText("Text");
        // addText() has filled in the readable field name, but an input has to start empty.
        typed.label->setText("");
        return &typed;
    }
    if (isA(classOf<Toggle>())) {
        addPlate("button");
        auto& toggle = static_cast<Toggle&>(object->addComponent(kind));
        addText("Text");
        const Handle<Box> mark = addPart("Mark", "mark", Anchor::StretchLeft, {style().space("gap"), 0});
        // With the pivot at x 0 the mark is placed by its left edge and extends into the button.
        mark->setPivot({0, 0.5f});
        toggle.mark = &mark->object();
        return &toggle;
    }
    if (isA(classOf<Control>())) {
        addPlate("button");
        addText("Text");
        return &object->addComponent(kind);
    }
    if (isA(classOf<ProgressBar>())) {
        addPlate("track");
        auto& bar = static_cast<ProgressBar&>(object->addComponent(kind));
        // The fill has no extra size, so its anchors alone decide how long it is; ProgressBar
        // moves them with the value.
        bar.fill = addPart("Fill", "fill", Anchor::Stretch, {});
        if (isA(classOf<Slider>())) {
            // Only the width is fixed, at two gaps. The height comes from the anchors, which span
            // the track.
            const float size = style().space("gap") * 2;
            bar.knob = addPart("Knob", "knob", Anchor::StretchLeft, {size, 0});
        }
        return &bar;
    }
    if (isA(classOf<Label>())) {
        auto& label = static_cast<Label&>(object->addComponent(kind));
        label.setText(readable(field));
        label.setOverflow(TextOverflow::Shrink);
        return &label;
    }
    if (isA(classOf<Image>())) {
        auto& image = static_cast<Image&>(object->addComponent(kind));
        image.shape = "icon";
        return &image;
    }
    return &object->addComponent(kind);
}

bool isWidget(const ClassInfo& kind) {
    // A class without a way to make its component can't be built here, even if it derives from a
    // widget.
    if (!kind.makeComponent) return false;
    for (const ClassInfo* base : {&classOf<Graphic>(), &classOf<Control>(), &classOf<ProgressBar>(),
                                  &classOf<ScrollView>(), &classOf<Container>(), &classOf<CanvasGroup>()}) {
        if (kind.isOrDerivesFrom(*base)) return true;
    }
    return false;
}

/// The grid that takes the widgets of one component.
SceneObject& holderOn(SceneObject& object) {
    // One grid serves the whole object: fields of several components on it share the same holder.
    if (const Handle<SceneObject> present = object.find(kHolder)) return *present;
    const Handle<SceneObject> holder = makeChild(kHolder, object);
    const Handle<Box> box = holder->add<Box>();
    box->setAnchor(Anchor::Stretch);
    const float margin = style().space("margin");
    // Negative extra size shrinks a stretched box. With a margin of 20 in a parent 400 wide, the
    // grid is 400 - 40 = 360 wide. It must come after setAnchor(), which would reset it.
    box->setExtraSize({-2 * margin, -2 * margin});
    const Handle<Grid> grid = holder->add<Grid>();
    grid->setCellSize({style().space("buttonWidth"), style().space("buttonHeight")});
    grid->setSpacing({style().space("gap"), style().space("gap")});
    grid->setAlignment(Anchor::Middle);
    return *holder;
}

/// What a field of that kind gets; null when it refers to no widget.
Object* makeFor(const std::type_info& type, std::string_view field, SceneObject& screen) {
    // These two are compared exactly and get an empty object with a box. Other types are looked up
    // as component classes.
    if (type == typeid(SceneObject) || type == typeid(Box)) {
        const Handle<SceneObject> object = makeChild(std::string(field), holderOn(screen));
        const Handle<Box> box = object->add<Box>();
        return type == typeid(Box) ? static_cast<Object*>(box.get()) : object.get();
    }
    const ClassInfo* kind = ClassInfo::find(std::type_index(type));
    // The holder is asked for only once the kind is known to be a widget, so that other fields
    // leave no empty grid behind.
    return kind && isWidget(*kind) ? makeWidget(*kind, field, holderOn(screen)) : nullptr;
}

/// Says on the screen itself that somebody still has to lay it out.
void stamp(SceneObject& object) {
    const Handle<Canvas> canvas = object.componentUpwards<Canvas>();
    // One stamp is enough for a canvas, however many fields were filled. Without a canvas there is
    // nowhere to show it.
    if (!canvas || canvas->object().find(kStamp)) return;
    const Handle<Label> label = makeLabel(kStamp, canvas->object(), "not laid out", "tiny");
    label->color = style().color("warning");
    label->box().setAnchor(Anchor::BottomRight, {-style().space("margin"), 0});
    // The pivot is the lower right corner, so the offset above keeps the right edge one margin
    // away from the canvas border.
    label->box().setPivot({1, 0});
    label->alignment = TextAlignment::LowerRight;
    label->box().setExtraSize({style().space("buttonWidth"), style().space("lineHeight")});
}

// Nothing refers to this object by name. Its construction at program start is what hands over the
// callback, so removing it would end the automatic filling.
const UnsetReferences kMissingWidgets([](const std::vector<UnsetReference>& unset) {
    makeMissingWidgets(unset);
});

}  // namespace

int makeMissingWidgets(const std::vector<UnsetReference>& unset) {
    int made = 0;
    std::string names;
    for (const UnsetReference& reference : unset) {
        SceneObject& object = reference.component->object();
        // An object without a box is no part of a screen, and the layer's own classes cope with
        // the empty field.
        if (!object.box() || belongsToLayer(reference.component->info(), reference.field->name)) continue;
        Object* widget = makeFor(reference.kind(), reference.field->name, object);
        if (!widget) continue;
        reference.set(*widget);
        stamp(object);
        names += " " + std::string(reference.field->name);
        ++made;
    }
    if (made > 0) {
        // Something was made, so the list has a first entry. Its root stands for the whole list in
        // this single warning.
        const Handle<SceneObject> root = unset.front().component->object().root();
        log::warning(root->name() + ": " + std::to_string(made) + " widgets are not laid out:" + names,
                     root.get());
    }
    return made;
}

bool hasMissingWidgets(const SceneObject& screen) {
    return bool(screen.findDeep(kStamp));
}

}  // namespace engine
