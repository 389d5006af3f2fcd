#pragma once

#include "game/core/app/GlobalData.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/chat/ChatMessages.h"
#include "game/features/chat/RichTextUtil.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/input/events.h"
#include "runtime/text/TextField.h"

// Shows the newest lines of the chat with their faces and links. A field below sends to the world channel with Enter.
class ChatStrip : public Container {
public:
    static constexpr double stripWidth = 300;
    static constexpr double stripHeight = 100;

    void init() override
    {
        graphics().fill(0x101820, 0.6);
        graphics().roundRect(0, 0, stripWidth, stripHeight, 10, 10);
        graphics().fill(0, 0.5);
        graphics().roundRect(4, stripHeight - 26, stripWidth - 8, 22, 8, 8);
        entry_->setDefaultFormat({.size = 13, .color = 0xFFF4DC});
        entry_->move(8, stripHeight - 25);
        entry_->setWidth(stripWidth - 16);
        entry_->setHeight(20);
        hint_->setText("Clique aqui para conversar");
        hint_->move(8, stripHeight - 25);
        hint_->setWidth(stripWidth - 16);
        hint_->setHeight(20);
        add(hint_);
        add(entry_);
        entry_->setName("chat");
        entry_->setInput(true);
        entry_->setMaxChars(80);
        entry_->on(ev::keyDown, this, &ChatStrip::typed);
        entry_->on(ev::focusIn, [this] { hint_->setVisible(false); });
        entry_->on(ev::focusOut, [this] { hint_->setVisible(entry_->text().empty()); });
        game().chatInfo->on(ChatInfoUpdateEvent::ADD_MESSAGE, this, &ChatStrip::showLine);
    }

private:
    void typed(KeyEvent& event)
    {
        // The field gives up the focus, so that the next Esc closes a window.
        if (event.code == key::escape) stage()->setFocus(nullptr);
        if (event.code != key::enter) return;
        ChatSockethandler::sendMessage(ChannelType::WORLD, entry_->text());
        entry_->setText("");
    }

    // Adds the newest line at the bottom and removes the lines that it pushes out at the top.
    void showLine(DataEvent& event)
    {
        const auto line = event.data["add"].as<ChatItemInfo>();
        if (!line) return;
        const auto view = RichTextUtil::getChatRichText(*line);
        const double height = std::ceil(view->textField().textHeight()) + 3;
        view->move(8, stripHeight - 30);
        add(lines_.emplace_back(view));
        for (const auto& shown : lines_) shown->setY(shown->y() - height);
        while (lines_.size() > 1 && lines_.front()->y() < 0) {
            lines_.front()->dispose();
            lines_.erase(lines_.begin());
        }
    }

    std::vector<Ref<RichTextField>> lines_;
    const Ref<TextField> hint_ = ui::staticText({.size = 13, .color = 0xA8A090});
    const Ref<TextField> entry_ = create<TextField>();
};
