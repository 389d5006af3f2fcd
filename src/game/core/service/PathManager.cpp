/*
 * Builds download addresses from the site address in the configuration plus fixed folders, and
 * looks up web pages and switches by key. The constructor copies all values, so the other methods
 * don't need the document. Addresses of modules and their art also depend on ModuleList, and some
 * names on the platform or language of the running game. The class names for figure data come from
 * a table of patterns by layer type.
 */
#include "game/core/service/PathManager.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/module/ModuleList.h"
#include "game/core/module/ModuleType.h"

namespace {

using namespace LayerType;

// Partners are drawn as monsters.
constexpr std::pair<std::string_view, std::string_view> sourceClasses[] = {
    {SCENE_PLAYER, "SceneItemSourceData_{id}_{sex}_{career}"},
    {EFFECT, "EffectSourceData_{id}"},
    {SCENE_MONSTER, "MonsterSourceData_{id}"},
    {BATTLE_SCENE_MONSTER, "BattleMonsterSourceData_{id}"},
    {SCENE_NPC, "NpcSourceData_{id}"},
    {SCENE_SIT, "SitItemSourceData_{id}_{sex}"},
    {SCENE_MOUNTS, "MountItemSourceData_{id}_{sex}"},
    {COLLECT, "CollectSourceData_{id}"},
    {CAR, "CarSourceData_{id}"},
    {SPA, "SpaSourceData_{sex}"},
    {SWIM, "SwimSourceData_{sex}"},
    {BATTLE_SCENE_PLAYER, "BattleSceneItemSourceData_{id}_{sex}_{career}"},
    {SCENE_PARTNER, "MonsterSourceData_{id}"},
    {BATTLE_PARTNER, "BattleMonsterSourceData_{id}"},
    {SHOW_PARTNER, "ShowPartnerData_{id}"},
    {SHOW_PLAYER, "ShowPlayerData_{id}_{sex}_{career}"},
    {MARRY_PLAYER, "MarrySourceData_{sex}"},
    {SCENE_EFF, "sceneEffSourceData_{id}"},
};

} // namespace

PathManager::PathManager(const Xml& document)
{
    const Xml config = document.child("config");
    // Of two elements with the same name the first one counts, as emplace() doesn't overwrite.
    for (const Xml& key : config.children()) values_.emplace(key.name(), key.attribute("value"));
    // Needs the values read above.
    site_ = page("SITE");
    gmLinkUndirect_ = config.child("GM_LINK").attribute("undirect") == "true";
    mobileLinkDirect_ = config.child("MOBILE_LINK").attribute("direct") == "true";
}

const std::string& PathManager::page(std::string_view key) const
{
    // The result is a reference, so the answer for a missing key must outlive the call.
    static const std::string none;
    const auto found = values_.find(key);
    return found == values_.end() ? none : found->second;
}

std::string PathManager::getModulePath(int moduleId) const
{
    const ModuleInfo* module = ModuleList::getInfo(moduleId);
    // An unknown id gives the address of the bare folder, not "".
    return module ? at("moduleSwf/", module->packageName(), packageEnding) : at("moduleSwf/");
}

std::string PathManager::getModuleClassPath(int moduleId) const
{
    const ModuleInfo* module = ModuleList::getInfo(moduleId);
    return std::string(module ? module->mainClass : "");
}

Texts PathManager::getModuleUiName(int moduleId) const
{
    if (moduleId == ModuleType::EQUIP) return {}; // each of its tabs brings its own art
    Texts files = split(ModuleList::artOf(moduleId), " ");
    // An empty name stays empty, so that getModuleUiPath() can drop it; with the ending it would
    // look like a file.
    for (auto& file : files)
        if (!file.empty()) file += packageEnding;
    return files;
}

Texts PathManager::getModuleUiPath(int moduleId) const
{
    Texts files = getModuleUiName(moduleId);
    std::erase(files, "");
    for (auto& file : files) file = getUiPath(file);
    return files;
}

std::string PathManager::getUiNameByPlatform(std::string_view file) const
{
    std::string name(file);
    const std::string& platform = game().platform;
    // The suffix goes before the last dot. Without a dot rfind() returns npos, and min() turns
    // that into the end of the name.
    if (platform == "tovrin") name.insert(std::min(name.rfind('.'), name.size()), "_" + platform);
    return name;
}

std::string PathManager::getPlayerCharacterPathByMountType(std::string_view path, std::string_view layerType,
                                                           int career, int mountType) const
{
    // The slash belongs to the career folder, so a career of -1 leaves no empty folder behind.
    // Path "413001", career 1, layer type "x" and mount type 2 give "413001/1/x_2.swf" in the
    // character folder.
    const std::string careerFolder = career == -1 ? "" : std::to_string(career) + "/";
    const std::string mount = mountType == -1 ? "" : "_" + std::to_string(mountType);
    return at(character, path, "/", careerFolder, layerType, mount, packageEnding);
}

std::string PathManager::getConfigZipPath() const
{
    const std::string& language = config().LANGUAGE;
    return language.empty() || language == "cn" ? at("client/sm2.txt") : at("client/", language, "/sm2.txt");
}

std::string PathManager::getLanagerPath(std::string_view language) const
{
    // Here "cn" isn't treated as the default, unlike in getConfigZipPath(): it gives
    // "client/cn/languageC.swf".
    return language.empty() ? at("client/languageC.txt") : at("client/", language, "/languageC", packageEnding);
}

// Careers that aren't listed give "", which leaves the career part of a class name empty.
std::string_view PathManager::careerCode(int career)
{
    switch (career) {
    case CareerType::WUSHENG:
    case CareerType::INIT_CAREER:
        return "01";
    case CareerType::FEIYU:
        return "02";
    case CareerType::TIANSHI:
        return "03";
    default:
        return "";
    }
}

std::string PathManager::getSourceClassName(std::string_view layerType, int id, int sex, std::string_view career) const
{
    const auto* const row =
        std::ranges::find(sourceClasses, layerType, &std::pair<std::string_view, std::string_view>::first);
    if (row == std::end(sourceClasses)) return {};
    const std::string name = replaceFirst(row->second, "{id}", std::to_string(id));
    // Sex 0 gives an empty part, 2 gives "02" and any other value "01". SCENE_PLAYER with id 5,
    // sex 1 and career "02" becomes "SceneItemSourceData_5_01_02"; with sex 0 two underscores
    // meet: "SceneItemSourceData_5__02".
    return replaceFirst(replaceFirst(name, "{sex}", sex == 0 ? "" : sex == 2 ? "02" : "01"), "{career}", career);
}
