#pragma once

#include "game/core/loader/loadedFiles.h"
#include "runtime/base/Callback.h"

#include <functional>

// Holds a shared file, and gives it back when this object ends or release() is called.
class FileRef {
public:
    FileRef() = default;
    ~FileRef() { release(); }
    FileRef(const FileRef&) = delete;
    FileRef& operator=(const FileRef&) = delete;

    void release();

    // Milliseconds after which a file that has failed is asked for again; each further pause is twice as long.
    static constexpr int64_t firstPause = 4000;

protected:
    // Asks for the new file first and then gives the earlier one back. So a file that is asked for again stays loaded.
    void replace(const std::function<void()>& ask, std::function<void()> giveBack);
    // Calls `load` after the pause, unless release() or another load comes first. Until then nothing is held.
    void later(int64_t pause, std::function<void()> load);

private:
    std::function<void()> giveBack_;
};

// Holds at most one downloaded picture. Its pixels are shared: don't draw into them, don't free them.
class PictureRef : public FileRef {
public:
    // Calls `show` once the picture is loaded, which may happen inside this call, but never after release(). A picture
    // that fails is asked for again after a pause.
    void load(const std::string& path, std::function<void(Ref<Bitmap>)> show, int priority = 1,
              int64_t pause = firstPause);
};

// Holds at most one frame package, as PictureRef holds a picture.
class PackageRef : public FileRef {
public:
    // `clearType` is an EffectClearType. `failed` is called in place of `show` when the package can't be loaded;
    // without it, the package is asked for again after a pause. `immediate` is called in place of `show`, at once, when
    // the package was never loaded before. After either of the two nothing is held.
    void load(const std::string& path, const std::string& className, std::function<void(Ref<PackageData>)> show,
              int priority = 3, int clearType = 1, const Callback<>& failed = {}, const Callback<>& immediate = {},
              int64_t pause = firstPause);
};
