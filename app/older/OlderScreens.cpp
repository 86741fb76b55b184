/*
 * Implements the ways to open a screen that aren't templates, and joins the themed lists into one.
 * Shell screens are opened and closed through the view manager, by name and layer. Copied
 * templates and widget sheets are tracked through one handle per session instead, so closing acts
 * on whichever was opened last.
 */
#include "app/older/OlderScreens.h"

#include "engine/assets/Assets.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/Shells.h"

namespace QProject {

namespace {

/// What was put into the scene last.
struct OlderSheet {
    // Overwritten by each opening of an olderObject or olderWidget. Opening a second one before
    // closing the first loses track of the first.
    Handle<SceneObject> object;
};

Handle<SceneObject>& lastSheet() {
    return sessionState<OlderSheet>().object;
}

}  // namespace

OlderScreen olderShell(std::string name, std::string_view shell, std::function<Parameters()> parameters,
                       std::function<void(SceneObject&)> fill) {
    // Copies the string_view but not its characters, so the shell name must outlive the screen, as
    // literals and constants do.
    const auto open = [=] {
        constexpr float kWhenShown = 0.2f;
        // Dereferenced unchecked: the shell name has to be a known one.
        const ViewLayerType layer = Shells::Find(shell)->layer;
        GUIManager::ShowView(shell, parameters());
        const Handle<SceneObject> screen =
            Wrenkit::UI::ViewManager::GetInstance()->GetView(shell, layer)->object();
        // The fill is delayed by 0.2 seconds and the screen is returned without waiting for it, so
        // a caller sees it unfilled at first.
        if (fill) callAfter(Handle<Object>(screen), kWhenShown, [=] { fill(*screen); });
        return screen;
    };
    return {std::move(name), open, [=] { GUIManager::BackHandle(Shells::Find(shell)->layer); }};
}

Handle<SceneObject> putOlder(const std::string& prefab, const Handle<SceneObject>& parent) {
    return world().copy(load<SceneObject>("Prefab/UI/Older/" + prefab), parent);
}

OlderScreen olderObject(std::string name, std::string prefab, std::function<void(SceneObject&)> show,
                        std::function<void(SceneObject&)> hide) {
    const auto open = [prefab = std::move(prefab), show = std::move(show)] {
        const Handle<SceneObject> made = lastSheet() = putOlder(prefab);
        // The data is set before the object is switched on. That is why olderPanel also searches
        // inactive objects for its panel.
        show(*made);
        made->setActive(true);
        return made;
    };
    const auto close = [hide = std::move(hide)] {
        const Handle<SceneObject> made = lastSheet();
        // Skips hide if the screen is already gone or has switched itself off, but the object is
        // removed in either case.
        if (made && made->isActive()) hide(*made);
        destroy(made);
    };
    return {std::move(name), open, close};
}

OlderScreen olderWidget(std::string name, std::function<void(const Handle<SceneObject>& sheet)> fill) {
    const auto open = [fill = std::move(fill)] {
        const Handle<SceneObject> sheet = lastSheet() = create("Older widgets");
        sheet->add<Canvas>()->order = 900;  // above the map
        fill(sheet);
        return sheet;
    };
    return {std::move(name), open, [] { destroy(lastSheet()); }, false};
}

OlderScreenList olderScreens() {
    OlderScreenList all;
    // The order here is the order of the final list. Widget lists aren't part of it.
    for (const auto& theme : {olderEquipmentScreens, olderOfferScreens, olderModeScreens, olderShopScreens,
                              olderSpinScreens, olderEventScreens}) {
        for (OlderScreen& screen : theme()) all.push_back(std::move(screen));
    }
    return all;
}

}  // namespace QProject
