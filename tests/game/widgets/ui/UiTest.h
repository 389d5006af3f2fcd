/*
 * Gives the tests of the widget library a shown game of 1000 by 500, small pictures and clips made
 * on the spot, and a pointer that is aimed at objects or at texts. What a test defines goes into
 * the program's domain, which is shared, so it is cleared after each test.
 */
#pragma once

#include "game/core/app/CommonConfig.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/base/Json.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"
#include "support/ShownGame.h"

namespace ui {

using testing::ElementsAre;
using testing::IsEmpty;

// The widget library without any art, except what a test defines.
struct UiTest : ShownGame {
    UiTest() { config().setGameSize(1000, 500); }
    ~UiTest() override { Domain::program()->clear(); }

    static Container& popLayer() { return api().layerManager->getPopLayer(); }

    static Ref<Bitmap> picture(double width, double height, uint32_t argb = 0xFF446688)
    {
        return Bitmap::make(width, height, {.fill = argb});
    }
    static void definePicture(std::string_view name, const Ref<Bitmap>& pixels)
    {
        // Each use gets its own clone, so a widget that disposes its picture can't spoil the next
        // one.
        const auto package = create<Package>();
        package->define(name, Class::Kind::picture, [pixels] { return pixels->clone(); });
        Domain::program()->add(*package);
    }
    // Defines a clip of 60 × 20.
    static Ref<Class> defineClip(std::string_view name, int frames)
    {
        const auto clip = json::read(R"({"show": [{"box": "#446688", "width": 60, "height": 20}]})").record();
        clip->set("frames", frames);
        // The clip is written to a package and read back, so it takes the same way as packaged
        // art.
        PackageWriter package;
        package.clip(name, clip);
        Domain::program()->add(*Package::read(package.take()));
        return Domain::program()->find(name);
    }

    void point(const DisplayObject& object)
    {
        // The bounds are in the stage's coordinates, as the pointer needs them. The middle is
        // aimed at.
        const Rect place = object.bounds(&*stage);
        stage.move(place.x + place.width / 2, place.y + place.height / 2);
    }
    using ShownGame::click;
    // Clicks the top-most text that reads like this.
    void click(std::string_view text)
    {
        // The search runs from the end of the list, where the top-most fields are.
        const auto fields = all<TextField>(*stage);
        const auto found = std::ranges::find(fields.rbegin(), fields.rend(), text, &TextField::text);
        // A failure leaves only this function, and the calling test goes on.
        ASSERT_NE(found, fields.rend()) << text;
        click(**found);
    }
};

} // namespace ui
