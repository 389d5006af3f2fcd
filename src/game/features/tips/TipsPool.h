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

// Keeps a few parts of each kind from one tip to the next. A part that comes from the pool still has the place and size
// of its last use. A part that is given back leaves its parent. Giving back nullptr does nothing.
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
    template <class T, size_t cap> struct Stack {
        std::vector<Ref<T>> idle;

        // Returns nullptr when the stack is empty.
        Ref<T> pop();
        void push(const Ref<T>& part);
    };

    Stack<TextField, 32> texts_;
    Stack<BitmapView, 4> lines_;
    Stack<BitmapView, 2> bitmaps_;
    Stack<LoadingImg, 8> loadingPictures_;
    Stack<skin::ScaleImage, 2> backgrounds_;
};
