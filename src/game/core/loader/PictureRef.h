#pragma once

#include "game/core/loader/loadedFiles.h"
#include "runtime/base/Callback.h"

#include <functional>

// Gives back what it holds, at its own end at the latest.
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
    // The earlier file goes when the new one was asked for: the same one stays loaded.
    void replace(const std::function<void()>& ask, std::function<void()> giveBack);
    // Nothing is held any more: calls after a pause, unless it is released or replaced before.
    void later(int64_t pause, std::function<void()> load);

private:
    std::function<void()> giveBack_;
};

// At most one downloaded picture. Its pixels are shared: don't draw into them, don't free them.
class PictureRef : public FileRef {
public:
    // `show` may come inside this call; never after release(). A picture that fails is asked for again after a pause.
    void load(const std::string& path, std::function<void(Ref<Bitmap>)> show, int priority = 1,
              int64_t pause = firstPause);
};

// At most one frame package, in the same way.
class PackageRef : public FileRef {
public:
    // `clearType` is an EffectClearType. `failed` comes in place of `show`, and so does `immediate`, at once, for a
    // package that was never loaded before. After either nothing is held. Without `failed`, a package that fails is
    // asked for again after a pause.
    void load(const std::string& path, const std::string& className, std::function<void(Ref<PackageData>)> show,
              int priority = 3, int clearType = 1, const Callback<>& failed = {}, const Callback<>& immediate = {},
              int64_t pause = firstPause);
};
