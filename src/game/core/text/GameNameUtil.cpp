/*
 * Swaps the game's name for a word of the language file on one platform, and returns the text
 * unchanged on others.
 */
#include "game/core/text/GameNameUtil.h"

#include "game/core/app/GlobalData.h"
#include "game/core/service/LanguageManager.h"

std::string GameNameUtil::replaceGameName(std::string_view text)
{
    if (game().platform != "tovrin") return std::string(text);
    return replaceAll(text, "Kelzaran", LanguageManager::getWord("qorv.core.data.GlobalData.lan0tovrin"));
}
