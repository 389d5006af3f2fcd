/*
 * Keeps a list of the key codes that are held, fed by the key events of the stage on which the pop
 * layer lies. The queries read that list and nothing else. init() needs a pop layer that is
 * already on a stage, and dispose() takes off the same four listeners. The list is emptied when
 * the window becomes active or inactive.
 */
#include "game/core/service/input/KeyboardManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/base/lists.h"

#include <algorithm>

void KeyboardManager::init()
{
    stage_ = api().layerManager->getPopLayer().stage();
    stage_->on(ev::keyDown, this, &KeyboardManager::keyDown);
    stage_->on(ev::keyUp, this, &KeyboardManager::keyUp);
    // A key that is released while another window is active sends no event here.
    stage_->on(ev::activate, this, &KeyboardManager::clear);
    stage_->on(ev::deactivate, this, &KeyboardManager::clear);
}

void KeyboardManager::dispose()
{
    const auto stage = std::exchange(stage_, nullptr).lock();
    if (!stage) return;
    stage->off(ev::keyDown, this, &KeyboardManager::keyDown);
    stage->off(ev::keyUp, this, &KeyboardManager::keyUp);
    stage->off(ev::activate, this, &KeyboardManager::clear);
    stage->off(ev::deactivate, this, &KeyboardManager::clear);
}

bool KeyboardManager::hasKeyDown(const std::vector<int>& keys) const
{
    return std::any_of(keys.begin(), keys.end(), [this](int key) { return keyIsDown(key); });
}

bool KeyboardManager::keyIsDown(int keyCode) const
{
    return holds(downKeys_, keyCode);
}

void KeyboardManager::keyDown(KeyEvent& event)
{
    // The system repeats this event while a key is held, so a code is entered just once.
    if (!keyIsDown(event.code)) downKeys_.push_back(event.code);
}

void KeyboardManager::keyUp(KeyEvent& event)
{
    std::erase(downKeys_, event.code);
}
