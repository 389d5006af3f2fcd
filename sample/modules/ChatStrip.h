#pragma once

#include "game/core/app/GlobalData.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/chat/ChatMessages.h"
#include "runtime/base/text.h"
#include "runtime/display/Container.h"
#include "runtime/event/types.h"
#include "runtime/input/events.h"
#include "runtime/text/TextField.h"

// The newest lines of the chat, and a field that sends to the world channel with Enter.
class ChatStrip : public Container {
public:
    static constexpr double stripWidth = 300;
    static constexpr double stripHeight = 112;

    void init() override
    {
        graphics().fill(0x101820, 0.6);
        graphics().roundRect(0, 0, stripWidth, stripHeight, 10, 10);
        graphics().fill(0, 0.5);
        graphics().roundRect(4, stripHeight - 26, stripWidth - 8, 22, 8, 8);
        addField(*lines_, 4, stripHeight - 32);
        lines_->setMultiline(true);
        lines_->setWordWrap(true);
        addField(*entry_, stripHeight - 25, 20);
        entry_->setName("chat");
        entry_->setInput(true);
        entry_->setMaxChars(80);
        entry_->on(ev::keyDown, this, &ChatStrip::typed);
        game().chatInfo->on(ChatInfoUpdateEvent::ADD_MESSAGE, this, &ChatStrip::showLines);
    }

private:
    void addField(TextField& field, double y, double height)
    {
        field.setDefaultFormat({.size = 13, .color = 0xFFF4DC});
        field.move(8, y);
        field.setWidth(stripWidth - 16);
        field.setHeight(height);
        add(&field);
    }

    void typed(KeyEvent& event)
    {
        if (event.code != key::enter) return;
        ChatSockethandler::sendMessage(ChannelType::WORLD, entry_->text());
        entry_->setText("");
    }

    void showLines()
    {
        std::string text;
        for (const auto& line : game().chatInfo->getListByChannel(ChannelType::ALL))
            text += (MessageType::getShowNick(line->type) ? line->fromNick + ": " : "") + line->message + '\n';
        lines_->setText(trimmed(text));
        lines_->setScrollV(lines_->lineCount());
    }

    const Ref<TextField> lines_ = create<TextField>();
    const Ref<TextField> entry_ = create<TextField>();
};
