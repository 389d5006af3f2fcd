#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

#include <map>

namespace rt {
class Xml;
}

// The addresses of everything that the game downloads. Names may hold folders, and go into the address as they are.
class PathManager : public Object {
public:
    // The ending of all art packages on the resource site.
    static constexpr std::string_view packageEnding = ".swf";

    // Reads the configuration now; later changes to the document don't count.
    explicit PathManager(const Xml& document);

    // --- Feature modules ---
    std::string getModulePath(int moduleId) const;
    // Returns "" for an id without a module.
    std::string getModuleClassPath(int moduleId) const;
    // File names of the module's own art; one empty name when it has none.
    Texts getModuleUiName(int moduleId) const;
    Texts getModuleUiPath(int moduleId) const;

    // --- Interface art ---
    std::string getUiPath(std::string_view file) const { return at(ui, file); }
    std::string getUiPicPath(std::string_view name, std::string_view ending = ".jpg") const
    {
        return at(ui, name, ending);
    }
    std::string getPanelBgPath(std::string_view name) const { return at(ui, name, ".png"); }
    std::string getFacePath() const { return at(ui, "987000", packageEnding); }
    std::string getBigBgPicPath(std::string_view file) const { return at("artResources/ui/bg/", file); }
    // Some operators have art of their own: "logo.swf" is "logo_tovrin.swf" there.
    std::string getUiNameByPlatform(std::string_view file) const;

    // --- Icons ---
    std::string getDisplayItemPath(std::string_view name) const { return icon("item", name); }
    std::string getTitleIconPath(int id) const { return icon("title", id); }
    std::string getFunctionNameIconPath(std::string_view name) const { return icon("title", name); }
    std::string getSkillIconPath(std::string_view name) const { return icon("skill", name); }
    std::string getBuffIconPath(std::string_view name) const { return icon("buff", name); }
    std::string getActivityIconPath(std::string_view name) const { return icon("activity", name); }
    std::string getDupIconPath(std::string_view name) const { return icon("duplicate", name); }
    std::string getOtherIconPath(std::string_view name) const { return icon("other", name); }
    std::string getImmortalsIconPath(std::string_view name) const { return icon("immortals", name); }
    std::string getFashionIconPath(std::string_view name) const { return icon("fashion", name); }
    std::string getSceneEffectPath(std::string_view name) const { return icon("sceneEffect", name); }
    std::string getSaintBeastIconPath(std::string_view name) const { return icon("saintBeast", name); }
    std::string getNavigationPicPath(std::string_view name) const { return icon("navigation", name); }
    std::string getCarIconPath(int quality) const { return icon("other", "carIcon_", quality); }
    std::string getRoleHeadSmallIconPath(int career, int sex) const
    {
        return icon("other", 108200 + 2 * career - (sex == 1 ? 1 : 0));
    }
    std::string getPlayerRoleTabIcon(int career, bool male) const
    {
        return icon("roleIcon", career, "/headIcon_", male ? 1 : 2);
    }

    // --- Figures, objects, effects. A layer type is a LayerType, often with "_1" or "_2" for the sex ---
    // A `career` or `mountType` of −1 stands for none.
    std::string getPlayerCharacterPathByMountType(std::string_view path, std::string_view layerType, int career = -1,
                                                  int mountType = -1) const;
    std::string getPlayerCharacterPath(std::string_view path, std::string_view layerType, int career = -1) const
    {
        return getPlayerCharacterPathByMountType(path, layerType, career);
    }
    // For monsters, NPCs, partners and effects.
    std::string getAddCharacterPath(std::string_view path, std::string_view layerType = {}) const
    {
        return at(npc, path, layerType.empty() ? "" : "/", layerType, packageEnding);
    }
    // For carts, gather points and effects of a scene.
    std::string getOtherCharacterPath(std::string_view path, std::string_view layerType = {},
                                      std::string_view ending = packageEnding) const
    {
        return at("artResources/model/object/", path, layerType.empty() ? "" : "/", layerType, ending);
    }
    std::string getSceneNpcHeadIconPath(std::string_view path) const { return at(npc, path, "/headIcon.png"); }
    std::string getSceneNpcHeadIcon1Path(std::string_view path) const { return at(npc, path, "/headIcon1.png"); }
    std::string getSceneNpcHeadIcon2Path(std::string_view path) const { return at(npc, path, "/headIcon2.png"); }
    std::string getSceneNpcBodyIconPath(std::string_view path) const
    {
        return at(npc, path, "/bodyIcon", packageEnding);
    }
    std::string getRoleHeadIconPath(int career, int sex) const
    {
        return at(character, "413001/", career, "/headIcon_", sex, ".png");
    }
    std::string getRoleBodyIconPath(int career, int sex) const
    {
        return at(character, "413001/", career, "/bodyIcon_", sex, ".png");
    }
    std::string getInitCharacterBodyIconPath() const { return at(character, "400000/4/bodyIcon", packageEnding); }
    std::string getMountIconPath(int mountId) const { return at(character, mountId, "/", mountId, ".png"); }
    std::string getMountBodyIconPath(int mountId) const { return at(character, mountId, "/body.png"); }
    std::string getSceneSpaPath(int sex) const { return at(character, "162100/spaPlayer_", sex, packageEnding); }
    std::string getSceneSwimPath(int sex) const { return at("img/swim/", sex, packageEnding); }
    std::string getPlantPicPath(std::string_view name) const { return at("artResources/model/plant/", name, ".png"); }
    // `type` is a folder: "skill", "buff", "soul" or "other".
    std::string getMoviePath(std::string_view path, std::string_view type, bool picture = false) const
    {
        return at("artResources/fx/", type, "/", path, picture ? ".png" : packageEnding);
    }

    // --- Maps ---
    std::string getSceneConfigPath(std::string_view path) const { return at(map, path, "/client1.txt"); }
    std::string getScenePreMapPath(std::string_view path, bool back = false) const
    {
        return at(map, path, back ? "/back_pre.jpg" : "/pre.jpg");
    }
    std::string getSceneDetailMapPath(std::string_view path, int row, int column,
                                      std::string_view ending = ".jpg") const
    {
        return at(map, path, "/", row, "_", column, ending);
    }
    std::string getBackGroundSceneDetailMapPath(std::string_view path, int row, int column) const
    {
        return at(map, path, "/back_", row, "_", column, ".jpg");
    }
    std::string getFogMapPath() const { return at(map, "fog.png"); }

    // --- Sounds ---
    std::string getCommonSoundPath() const { return at("sound/sound", packageEnding); }
    std::string getMp3Path(std::string_view file) const { return at("sound/", file); }
    std::string getMusicPath(int music) const { return at("music/", music, ".mp3"); }

    // --- Data ---
    std::string getConfigZipPath() const;
    // Returns the address of the language file; "" stands for the default language.
    std::string getLanagerPath(std::string_view language) const;
    std::string getHotUpdatePath() const { return at("client/version.txt"); }
    std::string getFontsPath() const { return at("client/fonts", packageEnding); }
    std::string getNamesPath() const { return at("client/name", packageEnding); }
    std::string getIndividualSwfPath(std::string_view name) const { return at("swf/", name, packageEnding); }

    // --- Names of classes inside the packages ---
    // Returns the class that holds the frame data of a figure or effect, or "" for a layer type that has none.
    std::string getSourceClassName(std::string_view layerType, int id, int sex = 0, std::string_view career = {}) const;
    // Returns a career as getSourceClassName() takes it.
    static std::string_view careerCode(int career);
    std::string getSoundClassPath(std::string_view name) const { return std::string(name); }
    std::string getFontClassPath(std::string_view font) const { return "qorv.fonts." + std::string(font); }

    // --- Pages on the web, "" when there is none. {user} and {server_id} are filled by the page bridge ---
    const std::string& getRegisterPath() const { return page("REGISTER_PATH"); }
    const std::string& getLoginPath() const { return page("LOGIN_PATH"); }
    const std::string& getWebLoginPath() const { return page("LOGIN_PATH"); }
    std::string getWebServicePath(std::string_view path) const { return page("WEBSERVICE_PATH") + std::string(path); }
    const std::string& getFillPath() const { return page("FILL_PATH"); }
    const std::string& getXsk() const { return page("XSK"); }
    const std::string& getLuckCode() const { return page("LUCKCODE"); }
    const std::string& getLuckCodeTwo() const { return page("LUCKCODE_TWO"); }
    const std::string& getYuYuePath() const { return page("YUYUE"); }
    const std::string& getRssPath() const { return page("RSS"); }
    const std::string& getLotteryPath() const { return page("LOTTERY"); }
    const std::string& getHitPath() const { return page("HIT"); }
    const std::string& getAdlsPath() const { return page("ADLSPATH"); }
    const std::string& getOfficalPath() const { return page("OFFICAL_PATH"); }
    const std::string& getSelectServerPath() const { return page("SELECTSERVER_PATH"); }
    const std::string& getBBSPath() const { return page("BBS"); }
    const std::string& getGMLinkPath() const { return page("GM_LINK"); }
    const std::string& getStatPath() const { return page("STAT_PATH"); }
    const std::string& getMobilePath() const { return page("MOBILE_LINK"); }
    const std::string& getLauncherPath() const { return page("LAUNCHER"); }
    const std::string& getBoxPath() const { return page("BOX"); }
    const std::string& getFavoritePath() const { return page("FAVORITE"); }
    bool getGMLinkUnDirectLy() const { return gmLinkUndirect_; }
    // True when the mobile gift opens its web page directly, not through its module.
    bool getMobilePathDirectLy() const { return mobileLinkDirect_; }
    bool isTest() const { return page("IS_TEST") == "true"; }

private:
    static constexpr std::string_view ui = "artResources/ui/ui/";
    static constexpr std::string_view npc = "artResources/model/npc/";
    static constexpr std::string_view character = "artResources/model/character/";
    static constexpr std::string_view map = "artResources/map/";

    static void append(std::string& path, std::string_view part) { path += part; }
    static void append(std::string& path, int part) { path += std::to_string(part); }
    // Returns an address on the resource site.
    template <class... Parts> std::string at(const Parts&... parts) const
    {
        std::string path = site_;
        (append(path, parts), ...);
        return path;
    }
    template <class... Parts> std::string icon(std::string_view folder, const Parts&... name) const
    {
        return at("artResources/ui/icon/", folder, "/", name..., ".png");
    }
    const std::string& page(std::string_view key) const;

    std::map<std::string, std::string, std::less<>> values_;
    std::string site_; // ends with a slash
    bool gmLinkUndirect_;
    bool mobileLinkDirect_;
};
