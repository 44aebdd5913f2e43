/*
 * Copies an object tree in two passes. CopyTree builds the objects and components and records in
 * m_Copies which copy belongs to which original; Remap then redirects references. It takes a
 * second pass because a field may refer to a part that is copied later. Neither collection is
 * cleared, so Object::Instantiate uses a fresh Instantiator for each copy.
 */
#include "engine/core/Instantiator.h"

std::unique_ptr<Object> Instantiator::Copy(const Object& original) {
    auto copy = CopyTree(original);
    for (Component* component : m_Components)
        component->GetRecord().EachField([&](const reflect::Field& f) { Remap(*f.type, f.In(component)); });
    return copy;
}

std::unique_ptr<Object> Instantiator::CopyTree(const Object& original) {
    std::unique_ptr<Object> copy(new Object(original.m_Name));
    m_Copies[&original] = copy.get();
    copy->m_Tag = original.m_Tag;
    copy->m_Layer = original.m_Layer;
    copy->m_Position = original.m_Position;
    copy->m_Rotation = original.m_Rotation;
    copy->m_Scale = original.m_Scale;
    copy->m_IsActive = original.m_IsActive;
    for (auto& owned : original.m_Components) {
        const Component* component = owned.get();
        if (component->m_IsDying) continue;
        const reflect::Record& type = component->GetRecord();
        std::unique_ptr<Component> twin(type.makeComponent ? type.makeComponent() : nullptr);
        const Component* made = twin.get();
        // A class without its own record would be made as its base class or not at all, so the
        // exact types are compared before any field is copied.
        if (!made || typeid(*made) != typeid(*component))
            throw std::logic_error(std::string(typeid(*component).name()) +
                                   " has no REFLECT_COMPONENT line of its own");
        twin->m_Object = copy.get();
        twin->m_IsEnabled = component->m_IsEnabled;
        CopyFields(*component, *twin);
        m_Copies[component] = twin.get();
        m_Components.push_back(twin.get());
        copy->m_Components.push_back(std::move(twin));
    }
    // Dying children are left out, as dying components are above, so they have no entry in
    // m_Copies.
    for (auto& child : original.m_Children)
        if (!child->m_IsDying) copy->Adopt(CopyTree(*child));
    return copy;
}

void Instantiator::CopyFields(const Component& from, Component& to) {
    from.GetRecord().EachField([&](const reflect::Field& f) { reflect::CopyDeep(*f.type, f.In(&to), f.In(&from)); });
}

// Redirects the references in one value, going down into records and the items of containers. A
// reference that is null or leads outside the copied tree isn't found in m_Copies and stays as it
// is.
void Instantiator::Remap(const reflect::Type& type, void* value) const {
    if (type.ref) {
        auto copy = m_Copies.find(type.ref->get(value));
        if (copy != m_Copies.end()) type.ref->set(value, copy->second);
    } else if (type.kind == reflect::Kind::Record) {
        type.record->EachField([&](const reflect::Field& f) { Remap(*f.type, f.In(value)); });
    } else if (type.box) {
        const std::size_t count = type.box->count(value);
        for (std::size_t i = 0; count != reflect::kNull && i < count; i++)
            Remap(*type.item, static_cast<char*>(type.box->at(value, i)) + type.valueOffset);
    }
}
