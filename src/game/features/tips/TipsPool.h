#pragma once

#include "game/core/common/game.h"

namespace rt {
class BitmapView;
class TextField;
} // namespace rt

namespace skin {
class ScaleImage;
}

class LoadingImg;

// A few parts of each kind, kept from one tip to the next. Places and sizes are those of their last use. What is given
// back leaves its parent; none is left alone.
class TipsPool {
public:
    static TipsPool& inst();
    TipsPool();
    ~TipsPool();

    Ref<TextField> getText();
    void gcText(const Ref<TextField>& text);
    Ref<BitmapView> getLine();
    void gcLine(const Ref<BitmapView>& line);
    Ref<BitmapView> getBmp();
    void gcBmp(const Ref<BitmapView>& bmp);
    Ref<LoadingImg> getLoadImg();
    void gcLoadImg(const Ref<LoadingImg>& img);
    Ref<skin::ScaleImage> getBg();
    void gcBg(const Ref<skin::ScaleImage>& bg);

private:
    template <class T> struct Stack {
        size_t cap;
        std::vector<Ref<T>> idle = {};

        // None when it is empty.
        Ref<T> pop();
        void push(const Ref<T>& part);
    };

    Stack<TextField> texts_{32};
    Stack<BitmapView> lines_{4};
    Stack<BitmapView> bitmaps_{2};
    Stack<LoadingImg> loadingPictures_{8};
    Stack<skin::ScaleImage> backgrounds_{2};
};
