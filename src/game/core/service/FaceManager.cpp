/*
 * Makes the animated faces from short texts that list their frames. The texts are expanded into
 * one entry per tick and kept as templates, while the pictures come from one package that setup()
 * loads. getFace() joins the two, so it has nothing to give before that package has arrived.
 */
#include "game/core/service/FaceManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/PictureRef.h"
#include "game/core/service/PathManager.h"
#include "game/world/effect/BaseEffect.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

namespace {

constexpr int packageId = 987000;
constexpr int unending = 1'410'065'408; // milliseconds, more than 16 days

// The frames of each face and for how many ticks each is shown: "17-26*2 5" is 17, 17, 18, 18 … 26, 26, 5.
constexpr std::string_view frameLists[] = {
    "0*38 1*2",
    "2*4 3*4 4*4",
    "5*6 6*6 7*6 8*6",
    "9*10 10*36 11*2 12*6 13*6 14*2",
    "15*4 16*4",
    "17-26*2",
    "27*2 28*2",
    "29*6 30*6",
    "31-37*2",
    "38*6 39*6",
    "40*4 41*4",
    "42-45*2",
    "46-49*2",
    "50*2 51*2",
    "52-70*2",
    "71*2 72*2",
    "73*2 74*2",
    "77*6 78*6",
    "79-82*2",
    "83*6 84*6 85*6 86*6 87*6 88*6 89*12 90*2 91*2 92*2 93*2 97*2 95*2 96*2 97*2 98*2 99*2",
    "100-104*2 105*8",
    "106*20 107-111*2 112*10",
    "113-120*2",
    "121*6 122*6 123*6 124*6 125*24",
    "126-136*2",
    ("137*2 138*2 137*2 138*2 137*2 138*2 137*2 138*2 137*2 138*2 139*2 140*2 141*2 143*2 142*2 143*2 142*2 143*2 "
     "142*2 143*2 142*2 143*2 144*2 145*2 146*2 138*2"),
    "147*12 148*2 149*12 147*2 149*2 148*2 149*2 147*2 149*2 147*12 148*6 150*6 151*6 152*6 153*6 154*50",
    "155*2 156*8 155*8 156*2 157*2 158*2 157*2 158*2",
    "159-171*2 172*6",
    "173*6 174*6 175*2 176*2 175*2 176*2 175*2 176*2 177*4 178*4 179*4 177*4 178*4 179*4 177*4 178*4 179*4",
    "180*6 181 182 181 182 183-208*2 209*8",
    "210*4 211*4 212*4 213*2 214*2 215*2 214*2 215*2 214*4",
    "216*12 217-224*2 225*20 224-217*2 216*8",
    "226*6 227*6 228*6 226*6 228*6 227*6 228*6 226*6 228*6 226*6 227*6 229*6 230*6 231*2 232*2",
    "234*4 235*4",
    "236*2 237*2 236*2 237*2 236*2 237*2",
};

// Expands each run into one entry per tick. "224-217*2" splits into the ends 224 and 217 and 2
// ticks; as 224 is greater, the step is −1, which gives 8 frames and 16 entries. Without "*", a
// frame gets one tick.
std::vector<int> readFrames(std::string_view list)
{
    std::vector<int> frames;
    for (const auto& run : split(list, " ")) {
        const Texts parts = split(run, "*");
        const Texts ends = split(parts[0], "-");
        const int last = toInt(ends.back());
        const int ticks = parts.size() > 1 ? toInt(parts[1]) : 1;
        // The test for the end comes after the insertion, so the last frame is included. A single
        // frame such as "5*6" has equal ends and is inserted six times in one pass.
        for (int frame = toInt(ends[0]), step = frame > last ? -1 : 1;; frame += step) {
            frames.insert(frames.end(), ticks, frame);
            if (frame == last) break;
        }
    }
    return frames;
}

struct Art {
    PackageRef file;
    Ref<PackageData> frames;
};
PerGame<Art> art;

} // namespace

void FaceManager::setup()
{
    const auto& paths = *api().pathManager;
    // The callback fills `art->frames` once the package is there; until then it is null.
    art->file.load(paths.getFacePath(), paths.getSourceClassName(LayerType::EFFECT, packageId),
                   [](const Ref<PackageData>& frames) { art->frames = frames; });
}

// Built at the first call and then shared, as the lists are constants. The size before each
// insertion makes the id: the first face gets 987001, the second 987002.
const std::vector<MovieRef>& FaceManager::faces()
{
    static const auto all = [] {
        std::vector<MovieRef> faces;
        for (const auto list : frameLists)
            faces.emplace_back(
                create<MovieTemplateInfo>(packageId + static_cast<int>(faces.size()) + 1, readFrames(list), unending));
        return faces;
    }();
    return all;
}

Ref<BaseEffect> FaceManager::getFace(int number)
{
    // Faces count from 1, so number 1 is element 0. The caller gets nullptr for a number outside
    // the list, and for each number while the pictures are missing.
    if (number < 1 || number > static_cast<int>(faces().size()) || !art->frames) return nullptr;
    auto face = create<BaseEffect>(faces()[number - 1]);
    face->setData(art->frames);
    face->play();
    return face;
}
