/*
 * Turns the type name of a layout node into a new widget. One fixed table holds the built-in
 * types, and a second is filled at run time by features with types of their own.
 * Component::buildChildren() asks by type, which tries both tables and throws when neither knows
 * the name. Asking by name tries only the second and returns nullptr instead.
 */
#include "game/widgets/skin/ComponentFactory.h"

#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/DragBar.h"
#include "game/widgets/skin/bar/ScrollBar.h"
#include "game/widgets/skin/bar/Slider.h"
#include "game/widgets/skin/bar/Stepper.h"
#include "game/widgets/skin/list/ComboBox.h"
#include "runtime/base/Error.h"
#include "runtime/host/app.h"

namespace skin {

namespace {

using Makers = std::map<std::string, ComponentFactory::Maker, std::less<>>;

template <class T> Ref<DisplayObject> make()
{
    // Each class gets its own plain function, whose address serves as the Maker in the table.
    return create<T>();
}

const Makers& builtIn()
{
    static const Makers makers{{"Image", make<Image>},
                               {"ScaleImage", make<ScaleImage>},
                               {"Label", make<Label>},
                               {"Container", make<Container>},
                               {"Button", make<Button>},
                               {"Movie", make<Button>},
                               {"RadioButton", make<RadioButton>},
                               {"RadioButtonGroup", make<RadioButtonGroup>},
                               {"List", make<List>},
                               {"ScrollBar", make<ScrollBar>},
                               {"ComboBox", make<ComboBox>},
                               {"Slider", make<Slider>},
                               {"Stepper", make<Stepper>},
                               {"DragBar", make<DragBar>}};
    return makers;
}

// These last as long as the program, because each module library registers its names only once.
Makers& registered()
{
    // Created on first use, so it is ready even if a registration runs during the start-up of
    // another source file.
    static Makers makers;
    return makers;
}

Ref<DisplayObject> makeFrom(const Makers& makers, std::string_view name)
{
    // std::less<> lets the map compare a string_view directly, without building a std::string for
    // each lookup.
    const auto it = makers.find(name);
    return it == makers.end() ? nullptr : it->second();
}

} // namespace

void ComponentFactory::add(std::string_view name, Maker maker)
{
    // try_emplace() leaves an existing entry alone, so `kept` is the earlier maker if there was
    // one. Registering the same maker twice passes; a different one throws while debugging and is
    // otherwise ignored.
    const auto& kept = registered().try_emplace(std::string(name), maker).first->second;
    if (kept != maker && platform::debugging) throw Error("组件名为 " + std::string(name) + " 对应的类已经存在");
}

void ComponentFactory::unregisterComponentClass(std::string_view name)
{
    if (const auto it = registered().find(name); it != registered().end()) registered().erase(it);
}

Ref<DisplayObject> ComponentFactory::createComponentByName(std::string_view name)
{
    return makeFrom(registered(), name);
}

Ref<DisplayObject> ComponentFactory::createComponentByType(std::string_view type)
{
    // A feature that registers "Button" still gets the built-in one here, while
    // createComponentByName("Button") makes the feature's class.
    auto made = makeFrom(builtIn(), type);
    if (!made) made = createComponentByName(type);
    if (made) return made;
    throw Error("未找到类型[" + std::string(type)
                + "]对应的类，可能是：1.未使用ComponentFactory.registerComponentClass注册   2.没有继承基类Container");
}

} // namespace skin
