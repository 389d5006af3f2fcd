#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

// The pictures of the game's systems.
namespace SystemOpenStatic {

inline constexpr Point PIC_SIZE{55, 55};

// Of those in the navigation bar; "" for any other.
std::string_view getNameByModule(int systemId);
// "" for a system that has neither such a name nor a row.
std::string getPathByModule(int systemId);

} // namespace SystemOpenStatic

// A system's picture, in the navigation bar with its caption. When it is in, it goes to the middle of `frame`.
class SystemOpenIcon : public Container, public virtual IDispose {
public:
    static constexpr Rect frame{149, 42, 61, 61}; // in the pop-up

    explicit SystemOpenIcon(int systemId) : moduleId(systemId) {}
    void init() override;
    void dispose() override;

    const int moduleId;

private:
    void show(const Ref<Bitmap>& picture);

    PictureRef picture_;
};
