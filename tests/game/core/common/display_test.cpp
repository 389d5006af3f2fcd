/*
 * Checks how display objects are centred and copied to a picture, and how texts take the site name
 * and the configuration. Tests that fill the state of a game finish with pergame::end(), so the
 * next test begins without it.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/common/texts.h"
#include "runtime/display/Container.h"

#include <gtest/gtest.h>

TEST(Display, CentresInTheGame)
{
    const auto shape = create<Shape>();
    hitArea(shape->graphics(), {0, 0, 301, 101});
    EXPECT_EQ(shape->width(), 301);
    // The expected numbers fit a game of 1000 by 500: (1000 - 301) / 2 is 349.5, cut to 349 unless
    // Half::exact is given.
    centreInGame(*shape);
    EXPECT_EQ((Point{shape->x(), shape->y()}), (Point{349, 199}));
    centreInGame(*shape, Half::exact);
    EXPECT_EQ((Point{shape->x(), shape->y()}), (Point{349.5, 199.5}));
    pergame::end();
}

TEST(Display, TakesSnapshotsInOwnCoordinates)
{
    const auto box = create<Container>();
    EXPECT_FALSE(snapshot(*box).picture);

    const auto shape = create<Shape>();
    shape->graphics().fill(0xFF0000);
    shape->graphics().rect(0, 0, 4, 3);
    // The child's place counts in the offset. What is set on the box itself below, even its
    // invisibility, must change nothing.
    shape->setX(-10);
    box->add(shape);
    box->setX(100);
    box->setScaleX(5);
    box->setAlpha(0);
    box->setVisible(false);
    const auto [picture, offset] = snapshot(*box);
    EXPECT_EQ(offset, (Point{-10, 0}));
    EXPECT_EQ(picture->rect(), (Rect{0, 0, 4, 3}));
    EXPECT_EQ(picture->pixel(3, 2), 0xFFFF0000);
}

TEST(Texts, NameTheSiteReadTheConfigurationAndEscapeTokens)
{
    EXPECT_EQ(siteNumber(), "");
    game().tmpSite = "S12";
    EXPECT_EQ(siteNumber(), "12");

    EXPECT_EQ(configValue("BBS"), "");
    const Xml document = Xml::read("<root><config><BBS value='old'/></config></root>");
    config().initConfigData(document);
    // The change comes after initConfigData, so a copy of the values made there would fail.
    document.child("config").child("BBS").setAttribute("value", "new");
    EXPECT_EQ(configValue("BBS"), "new");
    pergame::end();

    EXPECT_EQ(escapeTokens("{F1-2}"), "｛F1-2｝");
    // With the flag, a minus right before a digit is widened too. One before a letter, a brace or
    // another minus stays.
    EXPECT_EQ(escapeTokens("a-{b--7-c-0x1", true), "a-｛b-－7-c－0x1");
}
