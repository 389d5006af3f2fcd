#pragma once

#include "game/core/common/characters.h"
#include "launcher/bootstrap/SocketProxy.h"
#include "launcher/widgets.h"

namespace launcher {

// Lets the player create the first role of an account.
class RoleCreateView : public Container {
public:
    using CreateRole = std::function<void(int career, int sex, const std::string& nick, SocketProxy::Reply reply)>;
    using Complete = std::function<void(const std::string& nick, int64_t id)>;

    // The art has parts named "career1" to "career3", "male", "female", "nick" (a text, typed into), "create" and
    // "error" (a text). Without one of them, and without art, a plain view takes its place.
    explicit RoleCreateView(Ref<Container> art) : art_(std::move(art)) {}
    void init() override;

    void initFunc(CreateRole createRole, Complete complete);
    void setErrorText(std::string_view text) { error_->setText(text); }

private:
    void addChoice(int& choice, int value, std::string_view part);
    void showChoices();
    void create();
    void answered(const std::string& nick, ByteReader& reply);

    struct Choice {
        int& choice;
        int value;
        Ref<DisplayObject> part;
    };

    Ref<Container> art_;
    Ref<TextField> nick_;
    Ref<TextField> error_;
    std::vector<Choice> choices_;
    int career_ = CareerType::WUSHENG;
    int sex_ = CareerType::MALE;
    CreateRole createRole_;
    Complete complete_;
};

} // namespace launcher
