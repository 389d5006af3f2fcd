/*
 * Gives the skin tests a stage, running services and a domain of plain pictures, and builds
 * widgets from XML skins. The constructor starts the services, hands the domain to Component and
 * then fills it with one picture class for each entry of links(). The destructor ends the per-game
 * state.
 */
#pragma once

#include "game/core/common/PerGame.h"
#include "game/widgets/skin/Component.h"
#include "game/widgets/skin/layout/layouts.h"
#include "game/widgets/skin/register.h"
#include "runtime/display/Bitmap.h"
#include "runtime/host/TestStage.h"
#include "runtime/package/Package.h"
#include "support/services.h"

#include <gtest/gtest.h>

namespace skin {

// A stage, with made-up interface art: each picture that the layouts name has the right size and a single colour.
class SkinTest : public testing::Test {
protected:
    SkinTest()
    {
        startServices();
        Component::setDomain(art);
        const auto pictures = create<Package>();
        for (const auto& link : links()) define(*pictures, link.name, link.width, link.height);
        art->add(*pictures);
    }
    ~SkinTest() override { pergame::end(); }

    static void define(Package& package, const std::string& name, double width, double height,
                       uint32_t argb = 0xFF446688)
    {
        package.define(name, Class::Kind::picture, [=] { return Bitmap::make(width, height, {.fill = argb}); });
    }

    // The widget is not on the stage yet; a test that clicks it must add it first.
    template <class T> Ref<T> build(std::string_view xml)
    {
        const auto widget = create<T>();
        widget->setSkin(Node::read(xml));
        return widget;
    }

    TestStage stage{1000, 500};
    const Ref<Domain> art = Domain::child();
};

} // namespace skin
