#pragma once

#include "game/core/clock/timers.h"
#include "game/core/common/IAlerts.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/controls.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

// What the dialogs of this folder have in common.
namespace ui {

// The first is on the screen; the others wait, fully built.
template <class Dialog> class DialogQueue {
public:
    Ref<Dialog> append(Ref<Dialog> dialog)
    {
        dialogs_.push_back(dialog);
        // Off the screen nobody could answer it.
        dialog->on(ev::leaveStage, [left = Weak<Dialog>(dialog)] {
            afterInGame(0, [left] {
                if (left && !left->isDisposed() && !left->stage()) Dialog::showAlert();
            });
        });
        if (dialogs_.size() == 1) Dialog::showAlert();
        return dialog;
    }

    void remove(const Dialog* dialog) { std::erase(dialogs_, dialog); }

    // On top of its parent; none when nothing waits. One whose given parent is off the stage stays there with it, and
    // holds nobody up.
    Ref<Dialog> showFirst()
    {
        while (!dialogs_.empty()) {
            const Ref<Dialog> first = dialogs_.front();
            showAtOnce(*first);
            if (first->stage() || first->alertParent() == UIManager::PARENT()) return first;
            remove(first.get());
        }
        return nullptr;
    }

private:
    std::vector<Ref<Dialog>> dialogs_;
};

template <class Dialog> void showAtOnce(Dialog& dialog)
{
    if (auto* parent = dialog.alertParent()) parent->add(&dialog);
}

// The pop layer when none was given. None once the given one is deleted: the handlers may point into it.
inline Container* parentOrPopLayer(const Container* given, const Weak<Container>& parent)
{
    return given ? parent.get() : UIManager::PARENT();
}

// Takes a copy of the handler, which may dispose the dialog. One that fails mustn't leave the player behind a shade
// that never goes.
inline void tellAnswer(std::function<void(CloseResult)> handler, int detail, const MCheckBox* noShowBox = nullptr)
{
    const auto held = std::move(handler);
    if (held) guarded([&] { held({detail, noShowBox ? static_cast<int>(noShowBox->selected()) : -1}); });
}

} // namespace ui
