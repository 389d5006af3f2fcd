/*
 * Reads the table of effect templates and finds them by id. setup() empties the table, then parses
 * each row into a template of its own and adds it, for getMovie() to look up. A template works out
 * from picPath and its type where its package lies, and from picPath alone what its frames are
 * called.
 */
#include "game/world/effect/MovieTemplateList.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/numbers.h"

void MovieTemplateInfo::parseData(ByteReader& row)
{
    // The fields follow one another in the row, so the order of these reads must stay. frames
    // isn't read and stays empty, which leaves the order to the package.
    id = row.i32();
    xoffset = row.i32();
    yoffset = row.i32();
    picPath = std::to_string(row.i32());
    count = row.i32();
    bound = row.i32();
    time = row.i32();
    addMode = row.i32();
    isMove = row.flag();
    completeEffect = row.i32();
    isActorEffect = row.flag();
    effectType = row.i8();
    fadeOut = row.f32();
}

std::string_view MovieTemplateInfo::getEffectType() const
{
    static constexpr std::string_view effectTypeArr[] = {"skill", "buff", "soul", "other"};
    // Types count from 1: 2 gives "buff", while 0 and 5 give an empty string.
    return effectType >= 1 && effectType <= std::ssize(effectTypeArr) ? effectTypeArr[effectType - 1] : "";
}

std::string MovieTemplateInfo::packagePath() const
{
    return api().pathManager->getMoviePath(picPath, getEffectType());
}

std::string MovieTemplateInfo::packageClass() const
{
    return api().pathManager->getSourceClassName(LayerType::EFFECT, toInt(picPath));
}

namespace {

PerGame<Table<int, Ref<MovieTemplateInfo>>> movies;

} // namespace

void MovieTemplateList::setup(ByteReader& in)
{
    movies->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto movie = create<MovieTemplateInfo>();
        movie->parseData(row);
        if (movie->id == EffectType::SIT_EFFECT) {
            movie->xoffset = -250;
            movie->yoffset = -238;
        }
        movies->add(movie->id, movie);
    });
}

MovieTemplateInfo* MovieTemplateList::getMovie(int id)
{
    return rowAt(movies(), id);
}
