#pragma once

#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MPanel.h"

// Offers stamina for sale. The panel is kept for the next offer, and while it shows it follows the day's counters.
class BuyVigourPanel : public ui::MPanel {
public:
    static BuyVigourPanel& inst();

    BuyVigourPanel();

    // `msg` may contain markup.
    void show(std::string_view msg = {});
    void setMessage(std::string_view msg);
    // Hides the panel and drops `buyCallBack`.
    void hide();
    bool isShowing() const { return parent() != nullptr; }

    Fn buyCallBack; // runs at each click on the button; the panel stays open

protected:
    void configUI() override;
    void closeClickHandler() override { hide(); }

private:
    void pressed() const;
    void countersChanged() const;

    Ref<ui::MAssetLabel> message_;
};
