// Any text is refused as an atlas of drawings or gives one whose sprites lie inside their sheet.

#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sketches.h"
#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"

// The session is made before the atlas, so it outlives it. Only a FormatError counts as a refusal;
// other exceptions end the run as a failure.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace engine;
    log::theLog().setPrinting(false);
    const Json file = Json::tryParse({reinterpret_cast<const char*>(data), size});
    if (file.isAbsent()) return 0;
    Session session;
    try {
        const std::unique_ptr<SpriteAtlas> atlas = drawAtlas(file);
        for (const std::string& name : atlas->names()) {
            const Handle<Sprite> sprite = atlas->sprite(name);
            const Vector2 end = sprite->area.max();
            // Touching the edge is allowed: in a sheet 32 wide, an area may end at 32 but not
            // beyond.
            if (end.x > float(sprite->texture->width()) || end.y > float(sprite->texture->height()))
                std::abort();
            // The result is dropped; the call is there to exercise the pixels of the sheet.
            sprite->texture->pixels();
        }
    } catch (const FormatError&) {
    }
    return 0;
}
