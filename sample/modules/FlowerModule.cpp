/*
 * Opens a small greeting for the player named in the open data, and ends the module once the last
 * greeting is closed. A click, Esc and a close with effect all lead to the panel's dispose(),
 * which reports the closing, and panelClosed() then looks at what is left. Each call of
 * configure() makes a panel of its own, so several can be open.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/libraries.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/event/types.h"
#include "runtime/text/TextField.h"

namespace {

// A greeting that a click or Esc closes.
class FlowerPanel : public Container, public IPanel {
public:
    explicit FlowerPanel(std::string name) : greeting_("Flowers for " + std::move(name)) {}

    void init() override
    {
        graphics().fill(0xFFF0F5, 1);
        graphics().roundRect(0, 0, 240, 80, 16, 16);
        const auto text = create<TextField>();
        text->setAutoSize(TextField::AutoSize::left);
        text->setText(greeting_);
        // Width and height are known only once the text is set. A text of 100 by 20 lands at (70,
        // 30).
        text->move((240 - text->width()) / 2, (80 - text->height()) / 2);
        // Leaves clicks on the words to the panel, which listens for them.
        text->setTakesPointer(false);
        add(text);
        on(ev::click, this, &FlowerPanel::dispose);
    }
    void doEscHandler() override { dispose(); }
    void disposeWithEffect(bool) override { dispose(); }
    void dispose() override
    {
        removeFromParent();
        emit(ev::close);
    }

private:
    std::string greeting_;
};

class FlowerModule : public BaseModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        configure(data);
    }
    void configure(const Value& data) override
    {
        const auto panel = create<FlowerPanel>(data["sendToName"].text());
        api().layerManager->setCenter(*panel);
        addPanel(panel.get());
    }

protected:
    void panelClosed(Event& event) override
    {
        BaseModule::panelClosed(event);
        if (count() == 0) dispose();
    }
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<FlowerModule>("qorv.flower.FlowerModule");
}
