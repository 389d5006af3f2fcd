/*
 * Checks that a PicButton loads its picture by address, swaps it, scales it and gives it up when
 * disposed. The pictures differ in width, 4 and 6, which tells them apart.
 */
#include "game/core/loader/LoaderTest.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/PicButton.h"
#include "runtime/package/pictures.h"

namespace skin {

TEST_F(LoaderTest, PicButtonsShowTheirLastPicture)
{
    put("a.png", pictures::writePng(Pixels(4, 3)));
    put("b.png", pictures::writePng(Pixels(6, 5)));
    const auto button = create<PicButton>(address("a.png"));
    auto* view = cast<BitmapView>(button->child(0));
    const auto width = [&] { return view->bitmap() ? view->bitmap()->width() : 0; };
    // Loading goes on in the background and needs ticks to be finished, so each try ticks once.
    const auto shows = [&](int pixels) {
        return waitFor([&] {
            ticks->tick();
            return width() == pixels;
        });
    };
    ASSERT_TRUE(shows(4));
    button->setUrl(address("b.png"));
    // The old picture goes at once, before the new one has arrived.
    EXPECT_EQ(width(), 0);
    ASSERT_TRUE(shows(6));
    button->setWidth(60);
    EXPECT_EQ(view->scaleX(), 10);

    button->setEnabled(false);
    EXPECT_EQ(view->filters(), Button::disabledFilter());
    // Keeps the object so that its size can be read after disposal.
    const Ref<Bitmap> picture = view->bitmap();
    button->dispose();
    EXPECT_EQ(picture->width(), 0); // the button was the only one that held the picture
}

} // namespace skin
