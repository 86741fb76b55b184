// Bundles come from a server: no file crashes the reader, whatever its sizes and names say.

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace engine;
    static Session& session = *new Session;
    log::theLog().setPrinting(false);
    if (const Handle<Bundle> bundle = bundles().open("Fuzz", {data, data + size})) {
        for (const std::string& name : bundle->names()) {
            bundle->load<SceneObject>(name);
            bundle->load<TextAsset>(name);
            loadFrom<TextAsset>("Fuzz", name);
        }
        bundle->loadAll<TextAsset>();
        bundles().close(bundle);
    }
    session.frame();
    return 0;
}
