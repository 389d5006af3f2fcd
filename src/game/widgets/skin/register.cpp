/*
 * Hands setup() to the registrar for the init moment instead of calling it directly. setup() gives
 * the components their domain and tool tips, then registers classes by name with the factory.
 */
#include "game/widgets/skin/register.h"

#include "game/core/common/Registrar.h"
#include "game/widgets/skin/ComponentFactory.h"
#include "game/widgets/skin/bar/ProgressBar.h"
#include "game/widgets/skin/list/Tree.h"
#include "runtime/package/Domain.h"

void registerSkin(Registrar& add)
{
    add.at(Moment::init, skin::TarneUIManager::setup);
}

namespace skin {

void TarneUIManager::setup()
{
    Component::setDomain(Domain::program());
    // Component and Label are set up separately, but with the same two functions.
    Component::setupToolTip(gameTips().show, gameTips().hide);
    Label::setupToolTip(gameTips().show, gameTips().hide);
    // The factory gets each class under the given string, which can differ from the class name:
    // "BlankContainer" stands for a plain Container.
    ComponentFactory::registerComponentClass<ProgressBar>("ProgressBar");
    ComponentFactory::registerComponentClass<Container>("BlankContainer");
    ComponentFactory::registerComponentClass<Tree>("Tree");
    ComponentFactory::registerComponentClass<TreeGroupBase>("TreeGroupBase");
    ComponentFactory::registerComponentClass<TreeGroupItemBase>("TreeGroupItemBase");
    ComponentFactory::registerComponentClass<TreeGroupTitleBase>("TreeGroupTitleBase");
}

} // namespace skin
