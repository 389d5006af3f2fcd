/*
 * Gives battle tests a small world without real art or a server. Shelf answers package requests
 * from a map, Fighter is a role with bare layers that counts its deaths and flashes, and Battle
 * puts both together with a scene, a field that holds the roles, and a log. Tests fill the
 * template tables and the shelf first, then create fighters and let time pass frame by frame.
 * SkillRow lets a test name just the columns of a skill's action that matter to it.
 */
#pragma once

#include "game/world/battle/BattleRoleLayerIndex.h"
#include "game/world/effect/MovieTemplateList.h"
#include "game/world/figure/CarInfo.h"
#include "game/world/figure/LayerCharacter.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/objects/Role.h"
#include "game/world/scene/render/BaseScene.h"
#include "game/world/scene/render/BaseViewPort.h"
#include "support/LoggedInGame.h"

// Loads packages for battles. Those in `stock` arrive at once. Any other request that can't wait is told at once that
// there is nothing, unless `seenBefore` says that the package was loaded earlier.
class Shelf : public FakeLoaders {
public:
    std::map<std::string, Ref<PackageData>> stock; // by class name
    bool seenBefore = false;
    // Paths whose art was given back, in the order of the calls and with repeats, so a test can
    // notice art that is returned twice.
    Texts dropped;

    void getPackageFile(const std::string& path, const std::string& className, PackageDone done, int priority,
                        int clearType, Callback<> failed, Callback<> immediate) override
    {
        // Stock comes first, so a package in the map reaches `done` before this call returns,
        // whatever `immediate` and `seenBefore` say.
        if (stock.contains(className)) return done(stock[className]);
        if (immediate && !seenBefore) return immediate();
        // The request now waits in the fake loader. `immediate` is replaced by nothing, so the
        // caller isn't told that the package is lacking.
        FakeLoaders::getPackageFile(path, className, std::move(done), priority, clearType, std::move(failed), {});
    }
    void removeBattleEffectQuote(const std::string& path) override { dropped.push_back(path); }
};

// A role of a battle with eleven layers. Its figure is the package "fighter".
class Fighter : public Role {
public:
    explicit Fighter(int type) : Role(create<Data>(type)) {}

    // Throws for an index that BattleRoleLayerIndex::getLayers() doesn't list, so a wrong layer
    // shows up at once instead of as a null pointer.
    Container* getRoleLayer(int index) override { return layers_.at(index).get(); }
    void deadComplete() override { ++deaths; }
    void showHitShine(double seconds) override { shines.push_back(seconds); }
    int pose() const { return getCharacter()->currentAction()->actionType; }

    int deaths = 0;
    std::vector<double> shines;

protected:
    void newCharacter() override
    {
        // The layers have to exist before the figure, which goes into one of them.
        for (const int index : BattleRoleLayerIndex::getLayers()) add(layers_[index] = create<Container>());
        const auto parts = [](const ICharacterInfo&) { return FigureParts{{{"site/fighter", "fighter"}}}; };
        character_ = create<LayerCharacter>(create<Look>(), FigureKind{.layerType = "", .parts = parts, .lift = 0});
        // Puts the feet on the origin: the picture lies at (240, 210) and measures 20 × 40, so
        // after the move it spans x −10 to 10 and y −40 to 0.
        character_->move(-250, -250);
        layers_[BattleRoleLayerIndex::ROLE_LAYER]->add(character_);
        character_->show(DirectType::RIGHT);
        Role::newCharacter();
    }
    // Takes the position in the scene as the position in the parent, so tests can compare both
    // without converting.
    void moveHandler() override { move(scenePos()); }

private:
    struct Data : BaseRoleInfo {
        explicit Data(int type) : type(type) {}
        int getObjType() const override { return type; }
        int type;
    };
    struct Look : CarInfo {
        Ref<CharacterActionInfo> getDefaultAction(std::string_view, int) const override
        {
            return SceneCharacterActions::battleStand();
        }
    };

    std::map<int, Ref<Container>> layers_;
};

struct SkillRow {
    int skillId = 1;
    int chargeMode = 0;
    int attackMode = 0;
    int retreatMode = 0;
    std::string chargeParam;
    std::string attackParam;
    std::string callbackFrames;
    int cast = 0;
    int bullet = 0;
    int friendly = 0;
    int hit = 0;
    std::string shake;
    std::string black;
    int overDelay = 0;
    std::string extra;

    // The order must be that of the table's columns. The fixed numbers in between fill columns
    // that the tests don't vary.
    operator Fields() const // NOLINT: converts by itself in lists of rows
    {
        return {skillId,        chargeMode, attackMode, retreatMode, chargeParam,   attackParam, 120,
                callbackFrames, 3,          cast,       bullet,      friendly,      hit,         shake,
                i8(1),          6,          black,      i8(4),       i8(overDelay), extra};
    }
};

struct Battle : LoggedInGame {
    static constexpr uint32_t red = 0xFFFF0000;

    Battle()
    {
        // Has to happen in this constructor: the members of derived fixtures are created after it,
        // and some of them are fighters that need the figure at once.
        api().loaderAPI = shelf;
        // The figure measures 20 × 40 and stands on the role's origin. Each of its animations has ten steps.
        const auto figure = shelf->stock["fighter"] = create<PackageData>("fighter");
        figure->datas.push_back(create<PacckageFileData>(Bitmap::make(20, 40, {.fill = red}), 240, 210));
        figure->frameDic.emplace();
        // resize() fills the ten steps with 0, so each step of each of these animations shows the
        // one picture at index 0.
        for (int type = 1; type <= CharacterType::SKILL_TYPE_3; ++type) (*figure->frameDic)[type].resize(10);
    }

    void frames(int count, int64_t milliseconds = 40)
    {
        while (count--) frame(milliseconds);
    }
    // Returns how many frames pass until the condition holds, or −1 after 200 frames.
    int framesUntil(const std::function<bool()>& done, int64_t milliseconds = 40)
    {
        // The condition is tested before the first frame, so 0 means that it held already. The
        // last test comes after 199 frames; the 200th passes without another one.
        for (int count = 0; count < 200; ++count, frame(milliseconds))
            if (done()) return count;
        return -1;
    }

    Ref<Fighter> fighter(Point at = {100, 100}, int type = MapElementType::MONSTER)
    {
        auto role = create<Fighter>(type);
        role->setScene(scene.get());
        role->info()->setScenePos(at.x, at.y);
        field->add(role);
        return role;
    }

    // Each movie's package has the movie's id.
    static void movies(const std::vector<int>& ids)
    {
        std::vector<Fields> rows;
        rows.reserve(ids.size());
        for (const int id : ids) rows.push_back({id, 3, 5, id, 0, 0, -1, 0, false, 0, false, i8(1), 0});
        table("MovieTemplateList.txt", rows);
    }
    // The frames measure 200 × 100 and lie at (10, 20).
    Ref<PackageData> stock(int movieId, int steps)
    {
        // Each step gets its own bitmap, so a test that keeps the returned package can tell which
        // step of which movie is on show.
        auto data = shelf->stock["EffectSourceData_" + std::to_string(movieId)] = create<PackageData>("");
        data->frameDic.emplace();
        for (int i = 0; i < steps; ++i) {
            data->datas.push_back(create<PacckageFileData>(Bitmap::make(200, 100), 10, 20));
            (*data->frameDic)[CharacterType::COMMON_TYPE].push_back(i);
        }
        return data;
    }
    static void skill(int id, const char* type = "active_skill")
    {
        // The template's id is derived from the skill's: skill 1 gets 101. Calling this again with
        // another type changes what the skill is for actions that begin later.
        table("SkillTemplateList.txt", {{id * 100 + 1, id, 0, "", "", 1, 0, 0, "", "", type, "", "", "", "", 0, 0, 1}});
    }

    Ref<Shelf> shelf = create<Shelf>();
    Ref<BaseScene> scene = create<BaseScene>(nullptr, nullptr);
    Ref<Container> field = create<Container>();
    Texts log;
    Fn writes(const std::string& word)
    {
        // Captures the fixture itself, so the function must not be called after the test has
        // ended.
        return [this, word] { log.push_back(word); };
    }
    // Notes the text behind the number of the current tick.
    void write(const std::string& what) { log.push_back(std::to_string(ticks->tickTimes()) + ' ' + what); }
    // Returns the notes made since the last call and empties the log, so that the next check sees
    // new ones alone.
    Texts news() { return std::exchange(log, {}); }
};
