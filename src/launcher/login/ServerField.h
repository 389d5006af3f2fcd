#pragma once

#include "launcher/login/ServerList.h"
#include "launcher/widgets.h"

namespace launcher {

// Shows the chosen server. A click opens the list of servers, five to a page.
class ServerField : public Container {
public:
    explicit ServerField(Ref<ServerList> list) : list_(std::move(list)) {}
    void init() override;

    void updateMobileServerText();
    std::function<void()> onChoice;

private:
    void toggleMobileServerDropdown();
    void buildMobileServerDropdown();
    void closeDropdown();
    void addServerButton(const ServerEntry& entry, double y);
    void addPageButton(std::string_view label, double x, int step);

    Ref<ServerList> list_;
    Ref<TextField> text_;
    Ref<Container> dropdown_;
    int page_ = 0;
};

} // namespace launcher
