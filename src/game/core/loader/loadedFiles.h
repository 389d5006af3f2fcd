#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

#include <map>
#include <optional>

// One picture of a frame package, shown at its offset from the anchor of the figure or effect.
class PacckageFileData : public Object, public virtual IDispose {
public:
    PacckageFileData(Ref<Bitmap> bitmap, double x, double y) : x_(x), y_(y), bitmap_(std::move(bitmap)) {}

    // Returns nullptr once all holders have given the package back.
    const Ref<Bitmap>& getBD() const { return bitmap_; }
    double getX() const { return x_; }
    double getY() const { return y_; }
    Ref<PacckageFileData> clone() const
    {
        return create<PacckageFileData>(bitmap_ ? bitmap_->clone() : nullptr, x_, y_);
    }
    void dispose() override
    {
        if (const auto bitmap = std::exchange(bitmap_, nullptr)) bitmap->dispose();
    }

private:
    double x_;
    double y_;
    Ref<Bitmap> bitmap_;
};

// A frame package, which all its holders share. Frames that a holder adds belong to the package too.
class PackageData : public Object {
public:
    explicit PackageData(std::string path) : path(std::move(path)) {}

    const std::string path;
    std::vector<Ref<PacckageFileData>> datas; // none for an empty frame
    // Frames of each action, by its type; -1 for effects. None when the package tells nothing of actions.
    std::optional<std::map<int, std::vector<int>>> frameDic;
    bool fadeOutInitialized = false; // an effect has added its fading frames

    // Returns nullptr for an index out of range, for an empty frame, and once the package is freed.
    const PacckageFileData* frameAt(int index) const
    {
        const auto* frame = index >= 0 && index < std::ssize(datas) ? datas[index].get() : nullptr;
        return frame && frame->getBD() ? frame : nullptr;
    }
};

// A data file, or a package of pictures; shared by all its holders.
class DataFileInfo : public Object {
public:
    struct Picture {
        Ref<Bitmap> bitmap;
        Rect area;
    };

    explicit DataFileInfo(std::string path, Bytes data = {}) : path(std::move(path)), data(std::move(data)) {}

    const std::string path;
    const Bytes data;
    std::vector<Picture> pictures;
};
