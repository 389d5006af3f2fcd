#include "launcher/login/ServerField.h"

#include <algorithm>

namespace launcher {

namespace {

constexpr double listWidth = 334;
constexpr double fieldHeight = 48;
constexpr int serversPerPage = 5;

} // namespace

void ServerField::init()
{
    auto field = create<Container>();
    field->setHandCursor(true);
    drawMobileInputFrame(*field, {0, 0, listWidth, fieldHeight});
    text_ =
        mobileLabel("", {12, 10, listWidth - 56, 28}, {.size = 20, .color = look::white, .font = "Times New Roman"});
    text_->setWordWrap(false);
    field->add(text_);
    field->add(mobileLabel("v", {listWidth - 44, 0, 36, fieldHeight - 4},
                           {.size = 24, .color = look::gold, .bold = true, .centred = true}));
    onClick(*field, [this] { toggleMobileServerDropdown(); });
    add(field);
    updateMobileServerText();
}

void ServerField::updateMobileServerText()
{
    text_->setText(list_->selectedLabel());
}

void ServerField::toggleMobileServerDropdown()
{
    if (dropdown_)
        closeDropdown();
    else
        buildMobileServerDropdown();
}

void ServerField::closeDropdown()
{
    if (const auto open = std::exchange(dropdown_, nullptr)) open->removeFromParent();
}

void ServerField::buildMobileServerDropdown()
{
    closeDropdown();
    const auto& servers = list_->servers;
    const int count = static_cast<int>(servers.size());
    const int pages = std::max(1, (count + serversPerPage - 1) / serversPerPage);
    page_ = std::clamp(page_, 0, pages - 1); // the list may have shrunk

    dropdown_ = create<Container>();
    dropdown_->move(-4, fieldHeight);
    drawBox(dropdown_->graphics(), {0, 0, listWidth + 8, 244}, look::night, 0.98, 2);
    add(dropdown_);
    for (int i = page_ * serversPerPage; i < std::min(count, (page_ + 1) * serversPerPage); ++i)
        addServerButton(servers[i], 6 + 38.0 * (i % serversPerPage));
    if (pages > 1) {
        addPageButton("< ANTERIOR", 4, -1);
        addPageButton("PROXIMO >", 176, 1);
    }
}

void ServerField::addServerButton(const ServerEntry& entry, double y)
{
    auto button = createSmallButton(entry.label(), listWidth, 36);
    button->move(4, y);
    onClick(*button, [this, id = entry.id] {
        list_->select(id);
        updateMobileServerText();
        closeDropdown();
        onChoice();
    });
    dropdown_->add(button);
}

void ServerField::addPageButton(std::string_view label, double x, int step)
{
    auto button = createSmallButton(label, 162, 34);
    button->move(x, 203);
    onClick(*button, [this, step] {
        page_ += step;
        buildMobileServerDropdown();
    });
    dropdown_->add(button);
}

} // namespace launcher
