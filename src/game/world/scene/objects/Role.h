#pragma once

#include "game/world/scene/objects/BaseRoleInfo.h"
#include "game/world/scene/objects/BaseSceneObj.h"

class ActionManager;
class IAction;
class ICharacter;
class PaopaoPanel;

namespace rt {
class BitmapView;
class TextField;
struct TextFormat;
} // namespace rt

// Base of everybody on a map or in a battle: shadow, figure, name and speech bubble, following its record. A kind makes
// its figure in newCharacter().
class Role : public BaseSceneObj {
public:
    static TextFormat NICK_FORMAT();
    static Filter NICK_FILTER();

    explicit Role(Ref<BaseSceneObjInfo> info);
    ~Role() override;
    void dispose() override;

    ICharacter* getCharacter() const;
    // None after dispose(), which the role's actions outlive by a moment.
    BaseRoleInfo* getBaseRoleInfo() const { return cast<BaseRoleInfo>(info()); }
    int dir() const override;
    // With `needJudge` a walking role isn't turned.
    virtual void updateDir(int direction, bool needJudge = true);

    // Message markup, for five seconds.
    void showPaopao(std::string_view message);
    void setShadowOffset(Point offset);
    void showShadow();
    void hideShadow();

    // --- For the roles of a battle ---
    // Its death has been shown.
    virtual void deadComplete() {}
    // In seconds.
    virtual void showHitShine(double) {}
    // By BattleRoleLayerIndex.
    virtual Container* getRoleLayer(int) { return nullptr; }

protected:
    void build() override;
    void initEvent() override;
    void removeEvent() override;

    // A kind sets `character_`, adds it as a child, and then calls this.
    virtual void newCharacter();
    // For names that players have chosen.
    void setNickText(std::string_view text);
    // Whatever comes from outside is escaped by the caller.
    void setNickHtmlText(std::string_view html);
    // Puts the name over the figure's head, then calls layout().
    virtual void updateNick();
    virtual void layout() {}

    virtual void walkComplete();
    // For kinds to call when one of their actions ends.
    virtual void finishActionHandler(IAction* action);
    virtual void doWalkActionHandler() {}
    virtual void moveHandler() {}
    virtual void infoUpdateHandler() {}
    virtual void selectedChangeHandler(bool) {}
    virtual int getCurrentHP() const { return 0; }
    virtual int getTotalHP() const { return 0; }

    Ref<ICharacter> character_;
    Ref<BitmapView> shadow_;
    Ref<TextField> nick_;
    Ref<ActionManager> actionManager_;

private:
    void listen(bool on);
    void fitNick();
    void walkStarted();
    void actionAdded(DataEvent& event);
    void turned(DataEvent& event);
    void selectionChanged();

    Ref<PaopaoPanel> paopao_;
};
