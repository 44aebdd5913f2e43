/*
 * Copies templates for objects that exist once and reports failures by throwing. LoadPrefabUI
 * takes the name before the path, the reverse of CopyTemplate.
 */
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/SingletonObject.h"

Object* Singletons::CopyTemplate(std::string_view path, std::string_view name) {
    const Object* original = GameUtils::LoadPrefabUI(Text(name), Text(path));
    if (!original) throw std::runtime_error("there is no template " + std::string(path));
    Object* copy = Object::Instantiate(*original);
    copy->SetName(std::string(name));
    return copy;
}

void Singletons::ThrowWrongTemplate(Object* copy, std::string_view path) {
    // The useless copy goes first, so that a failed getInstance leaves no stray object.
    Object::Destroy(copy);
    throw std::runtime_error("the template " + std::string(path) + " lacks its class");
}
