#pragma once

#include "game/core/art/MovieManager.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/Xml.h"
#include "runtime/host/TestStage.h"
#include "runtime/text/TextField.h"
#include "support/LoggedInGame.h"

// A game on a stage of 1000 × 500, with its layers and its frame clock but without art. A language text reads as the
// last part of its key in brackets, with its arguments: "[lan0 3]".
struct ShownGame : testing::Test {
    // While `held` is set, every picture that is asked for arrives at once, inside the request, and is `held`.
    struct Loaders : FakeLoaders {
        void getPicFile(const std::string& path, PictureDone done, int priority, Callback<> failed) override
        {
            FakeLoaders::getPicFile(path, done, priority, std::move(failed));
            if (held) done(held);
        }
        Ref<Bitmap> held;
    };

    ShownGame()
    {
        LanguageManager::onMissing([](std::string_view key, const Texts& arguments) {
            std::string text = "[" + std::string(key.substr(key.rfind('.') + 1));
            for (const auto& argument : arguments) text += " " + argument;
            return text + "]";
        });
        stage->add(root);
        const auto frameClock = create<TickManager>();
        api().tickManager = frameClock;
        startServices(*root);
        frameClock->follow(api().layerManager->getModuleLayer());
        api().pathManager = create<PathManager>(Xml::read("<data><config><SITE value='http://s/'/></config></data>"));
        api().loaderAPI = loaders;
        api().socketManager = connection;
        features().run(Moment::models);
        features().run(Moment::init);
        loaders->takeLog();
    }
    void TearDown() override { pergame::end(); }

    static Container& tipLayer() { return api().layerManager->getTipLayer(); }
    // Scales and moves the game as the launcher does.
    void scaleGame(double scale, Point at) const { root->setMatrix(Matrix::placing(at.x, at.y, scale, scale, 0)); }

    template <class T> Ref<T> shown(Ref<T> object, double x = 0, double y = 0)
    {
        object->move(x, y);
        api().layerManager->getModuleLayer().add(object);
        return object;
    }

    // Draws a frame, then clicks the middle of the object.
    void click(const DisplayObject& object)
    {
        stage.frame();
        const Rect area = object.bounds(&*stage);
        stage.click(area.x + area.width / 2, area.y + area.height / 2);
    }

    // Returns all objects of a class inside `top`, in the order in which they are drawn.
    template <class T> static std::vector<T*> all(DisplayObject& top)
    {
        std::vector<T*> found;
        if (auto* match = cast<T>(&top)) found.push_back(match);
        if (const auto* container = cast<Container>(&top))
            for (const auto& child : container->children())
                for (T* match : all<T>(*child)) found.push_back(match);
        return found;
    }
    // Returns the texts of the visible fields that aren't empty.
    static Texts textsIn(DisplayObject& top)
    {
        Texts texts;
        for (const auto* field : all<TextField>(top))
            if (field->visible() && !field->text().empty()) texts.push_back(field->text());
        return texts;
    }

    // Adds an item template. With the id 7, its name is "item 7" and its icon number 7.
    static ItemTemplateInfo* addItem(int id, int category = 3, int quality = 1)
    {
        const Fields numbers(category, 0, quality, 0, 0, 0, 0, 0, 0, 0, 0);
        const Fields flags(false, false, false, false, false);
        LoggedInGame::table("ItemTemplateList.txt",
                            {{id, "item " + std::to_string(id), 0, id, "", numbers, flags, "", "", "", "", 0, ""}});
        return ItemTemplateList::getTemplate(id);
    }

    TestStage stage{1000, 500};
    Ref<Container> root = create<Container>();
    Ref<Loaders> loaders = create<Loaders>();
    Ref<FakeConnection> connection = create<FakeConnection>();
};
