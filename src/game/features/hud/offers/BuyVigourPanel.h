#pragma once

#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MPanel.h"

// An offer of stamina with its button. It is kept for the next time, and follows the day's counters while it shows.
class BuyVigourPanel : public ui::MPanel {
public:
    static BuyVigourPanel& inst();

    BuyVigourPanel();

    // Marked up.
    void show(std::string_view msg = {});
    void setMessage(std::string_view msg);
    // Also drops `buyCallBack`.
    void hide();
    bool isShowing() const { return parent() != nullptr; }

    Fn buyCallBack; // at each press; the panel stays

protected:
    void configUI() override;
    void closeClickHandler() override { hide(); }

private:
    void pressed() const;
    void countersChanged() const;

    Ref<ui::MAssetLabel> message_;
};
