#include "game/widgets/skin/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/tips/NewTipsUtil.h"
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
    const TipCalls::Show show = [](const std::string& text, const Value& nothing, const Rect& at) {
        NewTipsUtil::getInstance().show(text, nothing, at);
    };
    const Callback<> hide = [] { NewTipsUtil::getInstance().hide(); };
    Component::setupToolTip(show, hide);
    Label::setupToolTip(show, hide);
    ComponentFactory::registerComponentClass<ProgressBar>("ProgressBar");
    ComponentFactory::registerComponentClass<Container>("BlankContainer");
    ComponentFactory::registerComponentClass<Tree>("Tree");
    ComponentFactory::registerComponentClass<TreeGroupBase>("TreeGroupBase");
    ComponentFactory::registerComponentClass<TreeGroupItemBase>("TreeGroupItemBase");
    ComponentFactory::registerComponentClass<TreeGroupTitleBase>("TreeGroupTitleBase");
}

} // namespace skin
