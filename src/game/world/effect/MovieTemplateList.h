#pragma once

#include "game/core/common/game.h"

#include <vector>

// An animation out of a frame package.
struct MovieTemplateInfo : Object {
    static constexpr int onePass = -1;

    // A template that is made in code brings its own order of frames, and its effect must be given the package.
    explicit MovieTemplateInfo(int id = 0, std::vector<int> frames = {}, int time = onePass)
        : id(id), frames(std::move(frames)), time(time)
    {
    }

    int id;
    std::vector<int> frames; // one for each tick; empty when the package has the order
    int xoffset = 0;
    int yoffset = 0;
    std::string picPath; // number of the package
    int count = 0;       // number of copies of a scattered effect
    int bound = 0;       // how far from the target the copies lie
    int time;            // milliseconds for which it repeats
    int addMode = 0;     // 1 blends by adding
    bool isMove = false;
    int completeEffect = 0;
    bool isActorEffect = false; // drawn in a figure's picture frame, whose middle is at 250, 250
    int effectType = 0;
    double fadeOut = 0; // seconds for which the last frame fades

    void parseData(ByteReader& row);
    // The package's folder: "skill", "buff", "soul", "other"; "" for an unknown type.
    std::string_view getEffectType() const;
    // packagePath() tells where the package lies, packageClass() what its frames are called in it.
    std::string packagePath() const;
    std::string packageClass() const;
};

using MovieRef = Ref<const MovieTemplateInfo>;

// The effects by id. Of two rows with one id the later one counts.
namespace MovieTemplateList {

void setup(ByteReader& in);
MovieTemplateInfo* getMovie(int id);

} // namespace MovieTemplateList
