// Whatever a store's file has become, the game starts, and can store its settings again. Only one that
// belongs to a newer game stays as it is.

#include <algorithm>
#include <cstdlib>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/settings/SettingsStore.h"

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    engine::log::theLog().setPrinting(false);
    return setenv("TMPDIR", "/dev/shm", 0);  // memory: a disk would be a hundred times slower
}

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace engine;
    const std::string folder = createTemporaryFolder();
    const std::string file = folder + "/settings";
    writeFile(file, {reinterpret_cast<const char*>(data), size});
    try {
        SettingsStore store(file);
        SettingValues values = store.read();
        values.set("a", {SettingValue::Kind::Integer, 42, {}});
        OrderedSet<std::string> keys;
        keys.addRange(values.keys());
        store.write(values, keys);
    } catch (const NewerSettings&) {
        if (const auto left = readBytes(file); !std::equal(left.begin(), left.end(), data, data + size))
            std::abort();
        removePath(folder);
        return 0;
    }
    const SettingValues again = SettingsStore(file).read();
    const SettingValue* kept = again.find("a");
    if (!kept || kept->bits != 42) std::abort();
    removePath(folder);
    return 0;
}
