/*
 * Hosts the map and the controls that lie over it, and leads the game from login data to the first
 * visible scene. setup() builds the children, asks for the player's data and stays hidden until
 * the scene reports that a map is complete. Only then are the navigation bar added and the server
 * told that the map is ready. configure() hands a destination to the scene, both at the start and
 * for later changes of map. The gear button is also where closing windows of the navigation group
 * fly to.
 */
#include "ChatStrip.h"
#include "Scene.h"
#include "gear.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/libraries.h"
#include "game/core/module/openData.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/features/deploy/KeyboardProxy.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/result/BattleMessages.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/host/app.h"

namespace {

// Shows the scene, and over it a small menu, the chat, and the button that opens role sheet and bag.
class SceneModule : public BaseModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        // Added first, so the map is drawn beneath chat, menu and buttons.
        add(scene_);
        add(chat_);
        add(menu_);
        addEntry("临时入口", 16);
        addShop(52);
        addEntry("充值", 88);
        add(gear_);
        gear_->on(ev::click, [] {
            // Opens just what is missing: with the role sheet open and the bag closed, a click
            // opens the bag and leaves the sheet alone. With both open it does nothing.
            for (const int window : {ModuleType::ROLE, ModuleType::BAG})
                if (!api().moduleManager->getModule(window)) ModuleOpenUtil::open(window);
        });
        resized();
        // Esc closes windows. The letter keys are switched off, since most would open modules that the sample lacks.
        KeyboardProxy::setup();
        KeyboardProxy::setShieldFunctionKeys(true);
        GetLoginDataSocketHandler::send({.bag = true, .friends = true, .task = true, .skill = true});
        // The loading screen stays until there is land to see.
        setVisible(false);
        // Registered before configure() can start loading a map, because the scene emits this
        // event at the end of filling it. It listens once, so later changes of map don't repeat
        // the start of the game.
        bus::scene().once(SceneModuleEvent::CHANGE_SCENE_COMPLETE, [self = Weak<SceneModule>(this)] {
            if (self) self->setVisible(true);
            game().enterGameDispose();
            SetModuleUtils::addNavigation();
            MapInitCompleteHandler::send();
            BattleReConnect::send();
        });
        // Without the GPU map the scene can be entered at once. With it, entering has to wait
        // until the scene calls back.
        if (app::parameter("GPU_MAP") != "true") return configure(data);
        // The callback may come on a later turn of the loop, so it holds its own copy of the data
        // and a weak reference to a module that may have closed by then.
        scene_->moveToGpu([self = Weak<SceneModule>(this), data] {
            if (self) self->configure(data);
        });
    }
    void configure(const Value& data) override
    {
        // Data that holds no destination leaves the current map as it is.
        if (const auto* place = readOpenData<ToSceneData>(data)) scene_->enter(*place);
    }
    // Reports readiness by whether the player's figure exists, so it is false until the first map
    // has been filled and again after the scene is disposed of.
    Value getModuleData() const override { return record({{"isFacadeSetup", scene_->isReady()}}); }

protected:
    void initEvent() override
    {
        bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &SceneModule::resized);
        api().panelCloseEffect->on(PanelCloseEffectEvent::LOC_EFFECT, this, &SceneModule::windowClosed);
    }
    void removeEvent() override
    {
        bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &SceneModule::resized);
        api().panelCloseEffect->off(PanelCloseEffectEvent::LOC_EFFECT, this, &SceneModule::windowClosed);
        // Ends the scene together with the listeners. This also clears the game's global
        // references to the player's figure, which the scene owns.
        scene_->dispose();
    }

private:
    static Ref<TextField> label(std::string_view text)
    {
        auto field = create<TextField>();
        field->setAutoSize(TextField::AutoSize::left);
        field->setDefaultFormat({.size = 18, .color = 0xFFE3A0, .bold = true});
        field->setText(text);
        field->setSelectable(false);
        field->setFilters({glow(0, 1, 2, 2, 4)});
        return field;
    }

    // The launcher finds the entries of the menu by their words, makes them its own, and then shows them.
    void addEntry(std::string_view word, double y)
    {
        // The entry starts hidden, and its label is the word by which it is found, so changing the
        // word breaks the search.
        const auto entry = create<Container>();
        entry->move(16, y);
        entry->setVisible(false);
        entry->add(label(word));
        menu_->add(entry);
    }

    void addShop(double y)
    {
        const auto entry = label("Loja");
        entry->move(16, y);
        entry->on(ev::click, [] { BuyPanel::getInstance()->show({atlas::tea}, {}, {}, false); });
        // Goes on the module itself and not into `menu_`, so it is visible from the start, in the
        // gap between the two entries.
        add(entry);
    }

    // When role sheet or bag closes, its picture flies into the button that opens them.
    void windowClosed(PanelCloseEffectEvent& event)
    {
        if (ModuleGroup::getGroup(event.moduleId) != ModuleGroup::NAVIGATION) return;
        // The effect is given stage coordinates. For a button of 60 by 40 the point (30, 20) is
        // converted from the button's own space.
        const Point middle = gear_->toStage({gear_->width() / 2, gear_->height() / 2});
        api().panelCloseEffect->tween(event.bitmap, event.moduleId, middle);
    }

    void resized()
    {
        // Both controls keep 12 from the edges. On 1000 by 600, a gear button of 60 by 40 goes to
        // (928, 548).
        chat_->move(12, config().GAME_HEIGHT - ChatStrip::stripHeight - 12);
        gear_->move(config().GAME_WIDTH - gear_->width() - 12, config().GAME_HEIGHT - gear_->height() - 12);
    }

    const Ref<Scene> scene_ = create<Scene>();
    const Ref<Container> menu_ = create<Container>();
    const Ref<ChatStrip> chat_ = create<ChatStrip>();
    const Ref<ui::MCacheAsset1Btn> gear_ = create<ui::MCacheAsset1Btn>(2, "Equipamento");
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<SceneModule>("qorv.scene.SceneModule");
}
