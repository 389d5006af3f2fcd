/*
 * Checks the addresses and names that PathManager builds from the site root, the language, the
 * platform and its own tables. The fixture feeds it a small config document, whose SITE value "S/"
 * then starts each resource path. Language and platform are looked up at the time of the call, as
 * the tests change them after the manager was made, while the web pages come from the document as
 * it was at construction.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/Xml.h"

#include <gtest/gtest.h>

namespace {

struct Paths : testing::Test {
    ~Paths() override { pergame::end(); }

    // The document is declared before paths because the manager is built from it, and members are
    // set up in that order.
    Xml document = Xml::read(R"(<root><config><SITE value="S/"/><IS_TEST value="TRUE"/><FILL_PATH value="fill"/>
        <MOBILE_LINK value="m" direct="true"/><GM_LINK undirect="1"/></config></root>)");
    Ref<PathManager> paths = create<PathManager>(document);
};

} // namespace

TEST_F(Paths, LeadToTheResourceSite)
{
    // A module without a file name, such as FURNACE, gives the bare folder. The three small heads
    // fit 108200 + 2 * first argument, less 1 when the second is 1: (1, 1) gives 108201, (1, 0)
    // gives 108202 and (3, 2) gives 108206. A mount type of -1 adds no folder, so the 2 after it
    // shows up just as the suffix "_2".
    const std::pair<std::string, std::string> cases[] = {
        {paths->getModulePath(ModuleType::RECRUIT_PARTNER), "S/moduleSwf/PartnerModule.swf"},
        {paths->getModulePath(ModuleType::FURNACE), "S/moduleSwf/"},
        {paths->getUiPicPath("a/b"), "S/artResources/ui/ui/a/b.jpg"},
        {paths->getFacePath(), "S/artResources/ui/ui/987000.swf"},
        {paths->getTitleIconPath(-7), "S/artResources/ui/icon/title/-7.png"},
        {paths->getCarIconPath(3), "S/artResources/ui/icon/other/carIcon_3.png"},
        {paths->getRoleHeadSmallIconPath(1, 1), "S/artResources/ui/icon/other/108201.png"},
        {paths->getRoleHeadSmallIconPath(1, 0), "S/artResources/ui/icon/other/108202.png"},
        {paths->getRoleHeadSmallIconPath(3, 2), "S/artResources/ui/icon/other/108206.png"},
        {paths->getPlayerRoleTabIcon(2, false), "S/artResources/ui/icon/roleIcon/2/headIcon_2.png"},
        {paths->getPlayerCharacterPath("413001", "scenePlayer", 2),
         "S/artResources/model/character/413001/2/scenePlayer.swf"},
        {paths->getPlayerCharacterPathByMountType("5", "sceneMount", -1, 2),
         "S/artResources/model/character/5/sceneMount_2.swf"},
        {paths->getAddCharacterPath("5"), "S/artResources/model/npc/5.swf"},
        {paths->getOtherCharacterPath("5", "car", ".png"), "S/artResources/model/object/5/car.png"},
        {paths->getMountIconPath(9), "S/artResources/model/character/9/9.png"},
        {paths->getMoviePath("2001", "other", true), "S/artResources/fx/other/2001.png"},
        {paths->getSceneDetailMapPath("10", 2, 3), "S/artResources/map/10/2_3.jpg"},
        {paths->getScenePreMapPath("10", true), "S/artResources/map/10/back_pre.jpg"},
        {paths->getMusicPath(4), "S/music/4.mp3"},
    };
    for (const auto& [path, expected] : cases) EXPECT_EQ(path, expected);
}

TEST_F(Paths, FollowLanguageAndOperator)
{
    // An empty language and "cn" use the plain folder; another one gets a folder of its own.
    EXPECT_EQ(paths->getConfigZipPath(), "S/client/sm2.txt");
    config().LANGUAGE = "cn";
    EXPECT_EQ(paths->getConfigZipPath(), "S/client/sm2.txt");
    config().LANGUAGE = "tr";
    EXPECT_EQ(paths->getConfigZipPath(), "S/client/tr/sm2.txt");
    // Here the argument decides and the configured "tr" has no effect. Empty gives the plain .txt,
    // while "cn" does get a folder, and a .swf.
    EXPECT_EQ(paths->getLanagerPath(""), "S/client/languageC.txt");
    EXPECT_EQ(paths->getLanagerPath("cn"), "S/client/cn/languageC.swf");

    EXPECT_EQ(paths->getUiNameByPlatform("my.logo.swf"), "my.logo.swf");
    game().platform = "tovrin";
    // The platform goes in before the last dot, so earlier dots in the name are kept.
    EXPECT_EQ(paths->getUiNameByPlatform("my.logo.swf"), "my.logo_tovrin.swf");
}

TEST_F(Paths, NameTheArtOfModules)
{
    EXPECT_EQ(paths->getModuleUiName(ModuleType::ROLE), (Texts{"role.swf", "honorIntroduce.swf"}));
    EXPECT_EQ(paths->getModuleUiPath(ModuleType::SPRING_WATER), Texts{"S/artResources/ui/ui/spa.swf"});
    // The unary plus yields plain ints, as a braced list in a loop needs one element type and
    // 12345 is an int.
    for (const int without : {+ModuleType::EQUIP, +ModuleType::MARRY, +ModuleType::FURNACE, 12345})
        EXPECT_TRUE(paths->getModuleUiPath(without).empty()) << without;
    // MARRY is listed with an empty name and EQUIP with none at all; neither yields a path.
    EXPECT_EQ(paths->getModuleUiName(ModuleType::MARRY), Texts{""});
    EXPECT_EQ(paths->getModuleUiName(ModuleType::EQUIP), Texts());
}

TEST_F(Paths, NameTheFrameDataOfFigures)
{
    // The third argument is padded to two digits. Parts left out keep their underscores, effects
    // use the id alone, and a sitting figure gets "01" whatever number is passed, here 7.
    EXPECT_EQ(paths->getSourceClassName("scenePlayer", 100, 2, "3"), "SceneItemSourceData_100_02_3");
    EXPECT_EQ(paths->getSourceClassName("scenePlayer", 100), "SceneItemSourceData_100__");
    EXPECT_EQ(paths->getSourceClassName("effect", 987000, 1, "3"), "EffectSourceData_987000");
    EXPECT_EQ(paths->getSourceClassName("sceneSit", 5, 7), "SitItemSourceData_5_01");
    EXPECT_EQ(paths->getSourceClassName("unknown", 5), "");
}

TEST_F(Paths, ReadTheWebPagesOnce)
{
    document.child("config").child("FILL_PATH").setAttribute("value", "other");
    // The changed attribute is not seen, since the value was taken when the manager was built.
    EXPECT_EQ(paths->getFillPath(), "fill");
    EXPECT_EQ(paths->getBBSPath(), "");
    // Flags need the exact text "true": "1" and "TRUE" both count as false, and a missing page
    // gives an empty path.
    EXPECT_TRUE(paths->getMobilePathDirectLy());
    EXPECT_FALSE(paths->getGMLinkUnDirectLy());
    EXPECT_FALSE(paths->isTest());
}
