/*
 * Turns key events into game actions. A press goes to actOnPress(), which tries a few fixed keys
 * and then two tables, one of modules and one of bus events. A release fires the skill bar or
 * completes the console combination. One Shortcuts object holds the lock, the shield and the held
 * combination keys, and the functions of KeyboardProxy only read or set its state. setup() needs
 * the keyboard service to exist, and it also clears lock and shield.
 */
#include "game/features/deploy/KeyboardProxy.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/core/service/input/inputs.h"
#include "game/features/deploy/KeyType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/objects/DoubleSitChecker.h"
#include "runtime/base/lists.h"
#include "runtime/input/events.h"
#include "runtime/text/TextField.h"

#include <set>

namespace {

// Keep these keys apart from those in eventKeys: actOnPress() goes through both tables, so a key
// in both would act twice.
constexpr std::pair<int, int> moduleKeys[]{
    {KeyType::B, ModuleType::BAG},     {KeyType::C, ModuleType::ROLE},   {KeyType::E, ModuleType::MAIL},
    {KeyType::F, ModuleType::FRIENDS}, {KeyType::G, ModuleType::CLUB},   {KeyType::J, ModuleType::RIDE},
    {KeyType::K, ModuleType::FURNACE}, {KeyType::N, ModuleType::MATRIX}, {KeyType::P, ModuleType::RANK},
    {KeyType::R, ModuleType::SOUL},    {KeyType::S, ModuleType::STORE},  {KeyType::V, ModuleType::SKILL},
    {KeyType::X, ModuleType::GARDEN}};

// Holds functions instead of buses, so the table can be constexpr and the bus is fetched only when
// a key is pressed.
constexpr struct {
    int key;
    Model& (*channel)();
    std::string_view event;
} eventKeys[]{{KeyType::LEFT, bus::common, CommonModuleEvent::LEFT_PRESS},
              {KeyType::RIGHT, bus::common, CommonModuleEvent::RIGHT_PRESS},
              {KeyType::UP, bus::common, CommonModuleEvent::UP_PRESS},
              {KeyType::DOWN, bus::common, CommonModuleEvent::DOWN_PRESS},
              {KeyType::M, bus::scene, SceneModuleEvent::SHOW_BIGMAP_PANEL},
              {KeyType::Q, bus::task, TaskModuleEvent::SHOW_MAINPANEL},
              {KeyType::T, bus::scene, SceneModuleEvent::MOUNT_AVOID},
              {KeyType::CHANGETARGET, bus::scene, SceneModuleEvent::TARGET_CHANGE}};

void sitDown()
{
    using DoubleSitChecker::MIN_SIT_LV;
    using LanguageManager::getWord;
    // Below the minimum level the player gets a notice, put together from two texts with the level
    // between them, and no SIT event goes out.
    if (selfPlayer().level() < MIN_SIT_LV)
        return noticeText(getWord("qorv.core.proxy.KeyboardProxy.lan0") + std::to_string(MIN_SIT_LV)
                          + getWord("qorv.core.proxy.KeyboardProxy.lan1"));
    bus::scene().emit(SceneModuleEvent::SIT, false);
}

// Changes each flag by itself, so that kinds which were hidden before are shown now.
void toggleFigures()
{
    auto& flags = SharedObjectManager::instance();
    flags.setHidePlayer(!flags.hidePlayer.value);
    flags.setHidePartner(!flags.hidePartner.value);
    flags.setHideCar(!flags.hideCar.value);
    flags.setHideBfCar(!flags.hideBfCar.value);
    flags.setHideDLCar(!flags.hideDLCar.value);
}

void actOnPress(int code)
{
    if (code == KeyType::D) return sitDown();
    if (code == KeyType::ESC) return api().layerManager->escPress();
    if (code == KeyType::F8) return toggleFigures();
    // The key of a system that isn't open yet does nothing, without a notice.
    for (const auto& [key, moduleId] : moduleKeys)
        if (key == code && SystemOpenTemplateList::isOpen(moduleId)) ModuleOpenUtil::open(moduleId);
    for (const auto& [key, channel, event] : eventKeys)
        if (key == code) channel().emit(event);
}

bool isForInputField(const Event& event)
{
    // A text field that only displays text doesn't hold the shortcuts back; it has to accept
    // input.
    const auto* field = cast<TextField>(event.target());
    return field && field->input();
}

class Shortcuts : public Object {
public:
    void listen()
    {
        // A lock, a shield or a half-held combination from before must not carry over into the new
        // setup.
        consoleKeys_.clear();
        locked = shielded = false;
        // Listens before the key service notes the key as held. So a press can be told from a repeat.
        auto* keys = api().keyboardApi->getKeyListener();
        keys->on(ev::keyDown, this, &Shortcuts::pressed, {.priority = 1});
        keys->on(ev::keyUp, this, &Shortcuts::released, {.priority = 1});
    }

    bool locked = false;
    bool shielded = false;

private:
    void pressed(KeyEvent& event)
    {
        // A key that the service already counts as down is repeating, so holding B opens the bag
        // once.
        if (locked || isForInputField(event) || api().keyboardApi->keyIsDown(event.code)) return;
        // Noted before the shield is tested, but after the lock: while locked, no combination can
        // begin.
        if (holds(KeyType::CONSOLE_COMBIN, event.code)) consoleKeys_.insert(event.code);
        // The shield covers the codes 65 to 90. Esc, F8, the arrows and CHANGETARGET still act.
        if (!shielded || event.code < KeyType::A || event.code > KeyType::Z) actOnPress(event.code);
    }

    void released(KeyEvent& event)
    {
        constexpr int slots = 8;
        if (isForInputField(event)) return;
        // Comes before the test below, so a combination key that has just been let go no longer
        // counts.
        consoleKeys_.erase(event.code);
        // CONSOLE has the same code as CHANGETARGET, so its press has already sent TARGET_CHANGE
        // unless the keys were locked.
        if (event.code == KeyType::CONSOLE && consoleKeys_.size() == KeyType::CONSOLE_COMBIN.size())
            bus::scene().emit(SceneModuleEvent::BATTLE_CONSOLE);
        // At most one of the two differences is in range. Digit 3 has code 51 and gives 2 and -46;
        // keypad 3 has code 99 and gives 50 and 2. Both fire slot 2. Digit 9 gives 8, which is
        // past the last slot.
        for (const int slot : {event.code - KeyType::N1, event.code - KeyType::PAD1})
            if (slot >= 0 && slot < slots) bus::scene().emit(SceneModuleEvent::APPLY_SKILLBAR, slot);
    }

    std::set<int> consoleKeys_; // keys of CONSOLE_COMBIN that are held down
};

PerGame<Shortcuts> shortcuts;

} // namespace

void KeyboardProxy::setup()
{
    shortcuts->listen();
}

bool KeyboardProxy::lockKeyBoard()
{
    return shortcuts->locked;
}

void KeyboardProxy::setLockKeyBoard(bool locked)
{
    shortcuts->locked = locked;
}

void KeyboardProxy::setShieldFunctionKeys(bool shielded)
{
    shortcuts->shielded = shielded;
}
