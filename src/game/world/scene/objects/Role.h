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

// The base of everybody on a map or in a battle. It shows a shadow, a figure, a name and a speech bubble, and follows
// its record. Each subclass makes its figure in newCharacter().
class Role : public BaseSceneObj {
public:
    static TextFormat NICK_FORMAT();
    static Filter NICK_FILTER();

    explicit Role(Ref<BaseSceneObjInfo> info);
    ~Role() override;
    void dispose() override;

    ICharacter* getCharacter() const;
    // Returns nullptr after dispose(). The role's actions may run a moment longer.
    BaseRoleInfo* getBaseRoleInfo() const { return cast<BaseRoleInfo>(info()); }
    int dir() const override;
    // With `needJudge` a walking role isn't turned.
    virtual void updateDir(int direction, bool needJudge = true);

    // Shows a speech bubble for five seconds. The message is markup.
    void showPaopao(std::string_view message);
    void setShadowOffset(Point offset);
    void showShadow();
    void hideShadow();

    // --- For the roles of a battle ---
    // Called when the role's death has been shown.
    virtual void deadComplete() {}
    // Makes the role shine for so many seconds after a hit.
    virtual void showHitShine(double) {}
    // Returns the display layer with that BattleRoleLayerIndex, or nullptr.
    virtual Container* getRoleLayer(int) { return nullptr; }

protected:
    void build() override;
    void initEvent() override;
    void removeEvent() override;

    // A subclass first sets `character_` and adds it as a child, then calls this.
    virtual void newCharacter();
    // Shows a plain text as the name. Use this for names that players have chosen.
    void setNickText(std::string_view text);
    // Shows markup as the name. The caller escapes whatever comes from outside.
    void setNickHtmlText(std::string_view html);
    // Puts the name over the figure's head, then calls layout().
    virtual void updateNick();
    virtual void layout() {}

    virtual void walkComplete();
    // Removes the action and hides the speech bubble. Subclasses call this when one of their actions ends.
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
