/*
 * Recycles the display parts of tips so that a new tip can reuse them. Each getter takes an idle
 * part from its own stack and creates one when the stack is empty. Each gc method clears what it
 * must and gives the part back through push().
 */
#include "game/features/tips/TipsPool.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/cell/LoadingImg.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/background/ornaments.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/lists.h"

// Takes the part that was given back last, so the stack works last in, first out.
template <class T, size_t cap> Ref<T> TipsPool::Stack<T, cap>::pop()
{
    if (idle.empty()) return nullptr;
    auto part = std::move(idle.back());
    idle.pop_back();
    return part;
}

template <class T, size_t cap> void TipsPool::Stack<T, cap>::push(const Ref<T>& part)
{
    if (!part) return;
    part->removeFromParent();
    // The part has left its parent by now, even if the stack is full and does not keep it. The
    // holds() check stops a part that is given back twice from being handed out to two tips.
    if (idle.size() < cap && !holds(idle, part)) idle.push_back(part);
}

TipsPool& TipsPool::inst()
{
    static PerGame<TipsPool> pool;
    return pool();
}

TipsPool::TipsPool() = default;
TipsPool::~TipsPool() = default;

Ref<TextField> TipsPool::getText()
{
    if (auto text = texts_.pop()) return text;
    auto text = ui::wrappedText({});
    text->setAutoSize(TextField::AutoSize::left);
    return text;
}

void TipsPool::gcText(const Ref<TextField>& text)
{
    if (!text) return;
    // The style sheet and the text are cleared here because getText() hands out a pooled field as
    // it is.
    text->setStyleSheet({});
    text->setText("");
    texts_.push(text);
}

Ref<BitmapView> TipsPool::getLine()
{
    if (auto line = lines_.pop()) return line;
    return create<ui::MCacheSplit2Line>();
}

void TipsPool::gcLine(const Ref<BitmapView>& line)
{
    lines_.push(line);
}

Ref<BitmapView> TipsPool::getBmp()
{
    if (auto bmp = bitmaps_.pop()) return bmp;
    return create<BitmapView>();
}

void TipsPool::gcBmp(const Ref<BitmapView>& bmp)
{
    if (bmp) bmp->setBitmap(nullptr);
    bitmaps_.push(bmp);
}

Ref<LoadingImg> TipsPool::getLoadImg()
{
    if (auto img = loadingPictures_.pop()) return img;
    return create<LoadingImg>();
}

void TipsPool::gcLoadImg(const Ref<LoadingImg>& img)
{
    if (img) img->dispose();
    loadingPictures_.push(img);
}

Ref<skin::ScaleImage> TipsPool::getBg()
{
    if (auto bg = backgrounds_.pop()) return bg;
    return ui::BackgroundType::createScaleImage("pubScaleImg30");
}

void TipsPool::gcBg(const Ref<skin::ScaleImage>& bg)
{
    backgrounds_.push(bg);
}
