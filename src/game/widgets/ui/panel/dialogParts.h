#pragma once

#include "game/core/clock/timers.h"
#include "game/core/common/IAlerts.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/controls.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace ui {

// The dialogs of one kind, in their order. The first is on the screen; the others wait, fully built.
template <class Dialog> class DialogQueue {
public:
    Ref<Dialog> append(Ref<Dialog> dialog) { return insert(dialogs_.end(), std::move(dialog)); }
    // Shows the dialog at once. All others wait for it; one that is on the screen stays there, beneath it.
    Ref<Dialog> prepend(Ref<Dialog> dialog) { return insert(dialogs_.begin(), std::move(dialog)); }

    void remove(const Dialog* dialog) { std::erase(dialogs_, dialog); }

    // Shows the first dialog on top of its parent and returns it, or nullptr when none waits. A dialog whose own parent
    // is off the stage is put there too, but leaves the queue, so that the next one can show.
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
    using Dialogs = std::vector<Ref<Dialog>>;

    Ref<Dialog> insert(typename Dialogs::iterator place, Ref<Dialog> dialog)
    {
        dialogs_.insert(place, dialog);
        // A dialog that has left the stage can't be answered, and mustn't keep the others waiting.
        dialog->on(ev::leaveStage, [left = Weak<Dialog>(dialog)] {
            afterInGame(0, [left] {
                if (left && !left->isDisposed() && !left->stage()) Dialog::showAlert();
            });
        });
        if (dialogs_.front() == dialog) Dialog::showAlert();
        return dialog;
    }

    Dialogs dialogs_;
};

template <class Dialog> void showAtOnce(Dialog& dialog)
{
    if (auto* parent = dialog.alertParent()) parent->add(&dialog);
}

// Returns the pop layer when no parent was given. Returns nullptr once the given parent is deleted: the dialog's
// handlers may refer to it, and mustn't be called any more.
inline Container* parentOrPopLayer(const Container* given, const Weak<Container>& parent)
{
    return given ? parent.get() : UIManager::PARENT();
}

// Calls the handler. This takes a copy of it, because the handler may dispose the dialog. An error in the handler is
// caught, so that the dialog and its shade can still go.
inline void tellAnswer(std::function<void(CloseResult)> handler, int detail, const MCheckBox* noShowBox = nullptr)
{
    const auto held = std::move(handler);
    if (held) guarded([&] { held({detail, noShowBox ? static_cast<int>(noShowBox->selected()) : -1}); });
}

} // namespace ui
