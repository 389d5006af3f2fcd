#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

// The pictures of the game's systems.
namespace SystemOpenStatic {

inline constexpr Point PIC_SIZE{55, 55};

// Returns the name of the picture for a system of the navigation bar, or "" for any other.
std::string_view getNameByModule(int systemId);
// Returns "" for a system that has neither such a name nor a row in the system-open table.
std::string getPathByModule(int systemId);

} // namespace SystemOpenStatic

// The picture of a system. Systems of the navigation bar also have a caption. Once loaded, the picture moves to the
// middle of `frame`.
class SystemOpenIcon : public Container, public virtual IDispose {
public:
    static constexpr Rect frame{149, 42, 61, 61}; // area in OpenTipPanel

    explicit SystemOpenIcon(int systemId) : moduleId(systemId) {}
    void init() override;
    void dispose() override;

    const int moduleId;

private:
    void show(const Ref<Bitmap>& picture);

    PictureRef picture_;
};
