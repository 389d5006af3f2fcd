/*
 * Checks the frame lists of the face animations and that their art can still arrive after a failed
 * load.
 */
#include "game/core/service/FaceManager.h"

#include "game/world/effect/BaseEffect.h"
#include "support/FramePackages.h"

TEST(FaceManager, SpellsOutTheFrames)
{
    const auto& faces = FaceManager::faces();
    ASSERT_EQ(faces.size(), 36U);
    EXPECT_EQ(faces[6]->id, 987007);
    EXPECT_EQ(faces[6]->frames, (std::vector<int>{27, 27, 28, 28}));
    EXPECT_EQ(faces[26]->frames.size(), 130U);
    const auto& nod = faces[32]->frames;
    ASSERT_EQ(nod.size(), 72U);
    // The frames climb from 217 to 224 and come back down the same way, ending this stretch at
    // 216.
    EXPECT_EQ((std::vector<int>{nod[12], nod[27], nod[48], nod[63], nod[64]}),
              (std::vector<int>{217, 224, 224, 217, 216}));
}

TEST_F(StagedGame, FacesComeAlsoWhenTheirArtHasFailedOnce)
{
    const std::string path = "artResources/ui/ui/987000.swf";
    FaceManager::setup();
    site->fail(path);
    EXPECT_FALSE(FaceManager::getFace(1));
    pass(4000);
    // The art arrives late, and getFace then succeeds without a second setup.
    site->deliver(path, FramePackages::frames(1));
    EXPECT_TRUE(FaceManager::getFace(1));
}
