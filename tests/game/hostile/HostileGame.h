#pragma once

#include "Payload.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/MovieManager.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/hud/BelowPrompt.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/view/motion/PanelCloseEffect.h"
#include "runtime/base/Xml.h"
#include "runtime/event/types.h"
#include "runtime/host/Page.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/storage/Store.h"
#include "support/FakeConnection.h"
#include "support/FakeLoaders.h"
#include "support/FakeModules.h"
#include "support/FakeNotices.h"
#include "support/TemporaryFolder.h"

#include <cstdio>

// A game for the tests and the fuzzer, whose server and site send harmful data. As in the program, an exception costs
// only the message or the table in which it happens. Traces are thrown away.
class HostileGame {
public:
    // Wraps each step of the game. `name` is a message's code, a table's file or what else runs, such as "frame";
    // `bytes` is the content, and the function has to be called once to run the step.
    using Watch = std::function<void(const std::string& name, const std::string& bytes, const std::function<void()>&)>;

    explicit HostileGame(uint64_t seed, Watch watch = {}) : dice(seed), watch_(std::move(watch))
    {
        Store::setFolder(stores_.path);
        LanguageManager::onMissing([](std::string_view key, const Texts& arguments) {
            std::string text(key.substr(key.rfind('.') + 1));
            for (const auto& argument : arguments) text += ' ' + argument;
            return text;
        });
        stage_->add(root_);
        // Requests that don't go through the loaders meet a closed port, without a look-up of a name.
        api().pathManager =
            create<PathManager>(Xml::read("<data><config><SITE value='http://127.0.0.1:1/'/></config></data>"));
        api().layerManager = create<LayerManager>(*root_);
        api().loaderAPI = loaders_;
        api().movieManagerApi = create<MovieManager>();
        api().panelCloseEffect = create<PanelCloseEffect>();
        features().run(Moment::models);
        features().run(Moment::init);
        api().waitingLoading = create<FakeWaiting>();
        api().setup(*root_);
        api().socketManager = connection_;
        api().moduleManager = modules_;
        api().alerts = alerts_;
        features().run(Moment::commonArt);
    }

    ~HostileGame()
    {
        pergame::end();
        removeUncaught(errorHook_);
        std::fclose(std::exchange(stderr, traces_));
    }

    // Call this after the tables have been loaded, as the program does.
    void enter()
    {
        features().run(Moment::enterGame);
        for (const auto make : features().handlers()) {
            const auto handler = make();
            if (!std::ranges::count(codes, handler->getCode())) codes.push_back(handler->getCode());
            connection_->addSocketHandler(handler);
        }
        features().run(Moment::loggedIn);
    }

    // Sets the clock and puts on the screen what the scene's module would show.
    void furnish()
    {
        GameTime::synchronise(1'700'000'000, true);
        settle();
        attempt("scene", "", [] {
            SetIconBar::setup();
            SetBuffIcon::setup(api().layerManager->getModuleLayer());
            SetActivityIcon::inst().setup();
            SceneCDGlobal::setup();
            BelowPrompt::setup();
        });
    }

    // Puts the player back on a map, with the id 1 and in guild 1: messages may have changed all that.
    void settle()
    {
        selfPlayer().userId = selfPlayer().clubId = 1;
        if (!game().clubInfo) game().clubInfo = create<ClubMainInfo>();
        game().clubInfo->clubID = 1;
        attempt("map", "", [this] { game().setCurrentMapId(1 + dice.below(4)); });
    }

    Reading receive(int code, const std::string& payload)
    {
        const std::string head = std::string(3, '\0') + Payload::number(Payload::word, code).bytes;
        const std::string packet = head + payload;
        const auto in = create<PackageIn>(std::vector<uint8_t>(packet.begin(), packet.end()), false);
        Reading reading;
        attempt(std::to_string(code), payload, [&] {
            try {
                connection_->handleSinglePackage(*in);
            } catch (const EndOfData&) {
                reading.wantsMore = true;
            }
        });
        reading.taken = std::max(in->position(), head.size()) - head.size();
        return reading;
    }

    // A loader doesn't tell whether it wanted to read on, so the result always says that it did.
    Reading load(const std::string& file, const std::string& content)
    {
        ByteReader in{Bytes(content)};
        attempt(file, content, [&] { features().tables().at(file).load(in); });
        return {in.position(), true};
    }

    // Lets the player answer the boxes and use the pointer, and lets time pass.
    void live()
    {
        attempt("frame", "", [this] {
            for (const auto& box : std::exchange(alerts_->shown, {}))
                if (box.close) box.close({button(box.flags), dice.below(2)});
            for (int i = 0; i < 3; ++i) touchSomething();
            if (dice.oneIn(3)) lookAtAnItem();
            stage_.time.advance(dice.pick({40, 200, 200, 1000, 60'000}));
            loop::turn();
            loop::frame();
        });
        connection_->sent.clear();
        modules_->opened.clear();
        loaders_->takeLog();
    }

    // Returns the tables' files in the order in which the program loads them.
    static Texts tableFiles()
    {
        Texts files;
        for (const auto& [file, table] : features().tables()) files.push_back(file);
        std::ranges::stable_sort(files, {}, [](const std::string& file) { return features().tables().at(file).slot; });
        return files;
    }

    Dice dice;
    std::vector<int> codes; // the codes of all handlers, filled by enter()

private:
    void attempt(const std::string& name, const std::string& bytes, const std::function<void()>& call)
    {
        if (watch_)
            watch_(name, bytes, [&] { guarded(call); });
        else
            guarded(call);
    }

    int button(int flags)
    {
        const int first = flags & -flags;
        return flags == first || dice.oneIn(2) ? first : flags - first;
    }

    static void gather(const Container& parent, std::vector<Ref<DisplayObject>>& shown)
    {
        for (const auto& child : parent.children()) {
            if (!child->visible()) continue;
            shown.push_back(child);
            if (const auto* container = cast<Container>(child.get())) gather(*container, shown);
        }
    }

    // The events are sent to the objects directly, since without art the pointer would rarely hit one.
    void touchSomething()
    {
        std::vector<Ref<DisplayObject>> shown;
        gather(*root_, shown);
        const auto target = shown[dice.below(shown.size())];
        for (const auto& type : {ev::rollOver, ev::pointerOver, ev::pointerDown, ev::pointerUp, ev::click})
            target->emit(PointerEvent(type, {}, {}, type != ev::rollOver));
    }

    void lookAtAnItem()
    {
        auto* owned = game().bagInfo->getItem(dice.below(5));
        auto* listed = ItemTemplateList::getTemplate(dice.below(7));
        if (owned || listed)
            NewTipsUtil::getInstance().show(owned && dice.oneIn(2) ? Value(owned) : Value(listed), {}, {});
    }

    Watch watch_;
    FILE* traces_ = std::exchange(stderr, std::fopen("/dev/null", "w")); // the sanitizers' reports still appear
    uint64_t errorHook_ = onUncaught([](const Uncaught&) { return true; });
    TemporaryFolder stores_;
    FakePage page_; // keeps clicks from opening a browser
    FakeRandom chance_{0.1, 0.9, 0.5, 0, 0.3, 0.999, 0.7};
    TestStage stage_{1200, 675};
    Ref<Container> root_ = create<Container>();
    Ref<FakeConnection> connection_ = create<FakeConnection>();
    Ref<FakeLoaders> loaders_ = create<FakeLoaders>();
    Ref<FakeModules> modules_ = create<FakeModules>();
    Ref<FakeAlerts> alerts_ = create<FakeAlerts>();
};
