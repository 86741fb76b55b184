// A sound either is refused or has samples that fit its length.

#include <cmath>
#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/sound/SoundClip.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    try {
        const std::unique_ptr<engine::SoundClip> clip = engine::readWav({data, data + size});
        const bool isWhole = clip->samples().size() % std::size_t(clip->channels()) == 0;
        if (!isWhole || clip->samples().size() > size || !std::isfinite(clip->length())) std::abort();
    } catch (const engine::FormatError&) {
    }
    return 0;
}
