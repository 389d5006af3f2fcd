/*
 * Finds the font class of each key in the program's domain, registers it and keeps the resulting
 * family name per game. A key whose class isn't found is traced and gets no entry in fonts().
 */
#include "game/core/service/FontManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/PathManager.h"
#include "runtime/host/errors.h"
#include "runtime/package/Domain.h"
#include "runtime/text/TextField.h"

namespace {

PerGame<std::map<std::string, std::string>> families;

} // namespace

void FontManager::setup(const Texts& keys)
{
    families().clear();
    for (const auto& key : keys) {
        if (const auto face = Domain::program()->find(api().pathManager->getFontClassPath(key)))
            families()[key] = fonts::add(*face);
        else
            trace("注册字体" + key + "失败");
    }
}

const std::map<std::string, std::string>& FontManager::fonts()
{
    return families();
}
