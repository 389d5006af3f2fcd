#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Container.h"

// The tutorial's one arrow, or its bubble with a text.
class GuideTip : public Container {
public:
    static GuideTip& getInstance();

    // `dir` is the side of the target: 1 left, 2 right, 3 below, 4 above. `callBack` puts the guide on the layer in
    // whose coordinates the target is; `clickCallBack` is for a click on the bubble.
    void show(std::string_view mes, int dir, const Rect& rect, const std::function<void(GuideTip&)>& callBack,
              bool addLight = false, const Callback<>& clickCallBack = {});
    void hide();
};
