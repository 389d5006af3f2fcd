#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Container.h"

namespace rt {
class Clip;
}

class BaseMovieWrapper;
class ILoader;

// The tutorial's one arrow, or its bubble with a text. Its art loads at its first use, and shows when it is in.
class GuideTip : public Container {
public:
    static GuideTip& getInstance();
    GuideTip();
    ~GuideTip() override;
    void init() override;

    // `mes` is marked up. Without it the bare arrow shows, and always the highlight.
    // `dir` is the side of the target: 1 left, 2 right, 3 below, 4 above; any other keeps the last one.
    // `callBack` must put the guide on the layer in whose coordinates `rect` is. `clickCallBack` is for a click on the
    // bubble.
    void show(std::string_view mes, int dir, const Rect& rect, const std::function<void(GuideTip&)>& callBack,
              bool addLight = false, const Callback<>& clickCallBack = {});
    void hide();

private:
    struct Shown {
        std::string mes;
        Point size; // of the target
        bool addLight = false;
        Callback<> clickCallBack;
    };

    void findTarget();
    void follow();
    void artArrived(ILoader* loader);
    void arrange();
    void addArrow(Point size);
    void addBubble(const std::string& mes, Point size);
    void clicked();

    std::optional<Shown> shown_;
    Weak<DisplayObject> target_;
    Point fromTarget_;
    size_t side_ = 0;
    // These are nullptr until the art has loaded.
    Ref<Clip> light_;
    Ref<BaseMovieWrapper> arrow_;
    std::array<Ref<Clip>, 4> bubbles_; // by side
};
