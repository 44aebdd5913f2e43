/*
 * Implements the object tree: ownership, activity, searches, places and smoothed drawing. Parents
 * own their children, and Adopt is the step by which one gets in. Activity flows down through
 * RefreshActive, which switches components on or off. World places are worked out on demand: a
 * change marks the branch stale, and ToWorld recomputes it when asked. Moves within a fixed step
 * are also noted as a shift, from which DrawnLag places the drawn object between two steps.
 */
#include "engine/core/Object.h"

#include "engine/core/Clock.h"
#include "engine/core/HookLists.h"
#include "engine/core/Instantiator.h"

static const reflect::Register s_Object(reflect::recordOf<Object>, {.name = "Object", .size = sizeof(Object)});

std::uint64_t Object::s_Moves = 0, Object::s_ParentChanges = 0;

// Takes ownership and appends the child as the last one. It neither marks the place stale nor
// refreshes activity; SetParent does both after it.
Object* Object::Adopt(std::unique_ptr<Object> child) {
    child->m_Parent = this;
    child->DropShift();
    m_Children.push_back(std::move(child));
    return m_Children.back().get();
}

Object* Object::Create(std::string name, Object* parent) {
    if (!parent) parent = World::Get().Scene();
    Object* object = parent->Adopt(std::unique_ptr<Object>(new Object(std::move(name))));
    // The flags come straight from the parent, as no RefreshActive runs here. A child made below a
    // dying object is dying from the start.
    object->m_IsTemplate = parent->m_IsTemplate;
    object->m_IsActiveInTree = parent->m_IsActiveInTree;
    object->m_IsDying = parent->m_IsDying;
    return object;
}

Object* Object::Instantiate(const Object& original, Object* parent) {
    if (!parent) parent = World::Get().Scene();
    Object* copy = parent->Adopt(Instantiator().Copy(original));
    World::Get().Awaken(*copy);
    return copy;
}
Object* Object::Instantiate(const Object& original, Vec2 position, Object* parent) {
    if (!parent) parent = World::Get().Scene();
    Object* copy = parent->Adopt(Instantiator().Copy(original));
    // Placed before Awaken, so whatever that runs already finds the final position.
    copy->SetPosition(position);
    World::Get().Awaken(*copy);
    return copy;
}

namespace {
// Destroys its object when its time has come.
class DelayedDestroyer : public Component {
    COMPONENT(DelayedDestroyer)
public:
    void Go() { Object::Destroy(GetObject()); }
};
REFLECT_COMPONENT(DelayedDestroyer, Component, FIELDS(), METHODS(Go))
}

void Object::Destroy(Object* object) { World::Get().Doom(object); }
void Object::Destroy(Object* object, float afterSeconds) {
    object->AddComponent<DelayedDestroyer>()->CallLater(&DelayedDestroyer::Go, afterSeconds);
}
// Only marks the component, takes it out of the hook lists and queues it; m_Components still owns
// it. The flag keeps a second call from queueing it twice.
void Object::DestroyComponent(Component* component) {
    if (!component || component->m_IsDying) return;
    component->m_IsDying = true;
    World::Get().Module<HookLists>().Remove(*component);
    World::Get().m_DoomedComponents.push_back(component);
}

void Object::KeepAcrossScenes(Object* object) {
    Object* persistent = World::Get().Persistent();
    if (!object->IsBelow(*persistent)) object->SetParent(persistent);
}

Component* Object::AddComponent(std::unique_ptr<Component> component) {
    Component* added = component.get();
    // The owner is set and the component stored before Awaken, so code run from there can already
    // reach its object.
    added->m_Object = this;
    m_Components.push_back(std::move(component));
    World::Get().Awaken(*added);
    return added;
}
Component* Object::AddComponent(const reflect::Record& type) {
    if (!type.makeComponent) throw std::logic_error(std::string(type.name ? type.name : "?") + " can't be made");
    return AddComponent(std::unique_ptr<Component>(type.makeComponent()));
}

// ---- searches

static bool VisitActive(Object& object, const std::function<bool(Object&)>& stopAt) {
    // An inactive or dying object hides its whole branch from the search.
    if (object.IsDying() || !object.IsActiveInTree()) return false;
    if (stopAt(object)) return true;
    bool isDone = false;
    // After a hit, isDone keeps the remaining children from being visited.
    object.EachChild([&](Object& child) { isDone = isDone || VisitActive(child, stopAt); });
    return isDone;
}
void Object::EachActive(const std::function<bool(Object&)>& stopAt) {
    World& world = World::Get();
    // The persistent tree is searched only if nothing in the scene stopped the visit.
    VisitActive(*world.Scene(), stopAt) || VisitActive(*world.Persistent(), stopAt);
}

// For "Menu/Panel/Title", looks for an active object "Menu" anywhere, then follows the rest with
// FindChild, which also accepts inactive children. If one "Menu" lacks that path, the search goes
// on to the next.
Object* Object::Find(std::string_view nameOrPath) {
    const std::size_t slash = nameOrPath.find('/');
    const std::string_view name = nameOrPath.substr(0, slash);
    Object* found = nullptr;
    EachActive([&](Object& o) {
        if (o.m_Name != name) return false;
        found = slash == std::string_view::npos ? &o : o.FindChild(nameOrPath.substr(slash + 1));
        return found != nullptr;
    });
    return found;
}
Object* Object::FindChild(std::string_view nameOrPath) const {
    const std::size_t slash = nameOrPath.find('/');
    const std::string_view name = nameOrPath.substr(0, slash);
    for (auto& child : m_Children) {
        if (child->m_IsDying || child->m_Name != name) continue;
        if (slash == std::string_view::npos) return child.get();
        // Among children of the same name, one without the rest of the path doesn't end the
        // search.
        if (Object* found = child->FindChild(nameOrPath.substr(slash + 1))) return found;
    }
    return nullptr;
}
// Goes depth first: a match deep below the first child wins over the second child itself.
Object* Object::FindBelow(std::string_view name) const {
    for (auto& child : m_Children) {
        if (child->m_IsDying) continue;
        if (child->m_Name == name) return child.get();
        if (Object* found = child->FindBelow(name)) return found;
    }
    return nullptr;
}

// ---- the tree

int Object::ChildCount() const {
    return static_cast<int>(std::count_if(m_Children.begin(), m_Children.end(), [](auto& c) { return !c->m_IsDying; }));
}
Object* Object::Child(int index) const {
    // The index goes down only for living children, so dying ones take no number. One that is too
    // high or negative gives null.
    for (auto& child : m_Children)
        if (!child->m_IsDying && index-- == 0) return child.get();
    return nullptr;
}
// An object counts as below itself; SetParent and DrawWith rely on that to refuse the object
// itself.
bool Object::IsBelow(const Object& other) const {
    for (const Object* o = this; o; o = o->m_Parent)
        if (o == &other) return true;
    return false;
}
// The children moved while one of them was visited: on to the one behind it, or to the one in its place if it left.
std::size_t Object::FindIndexAfter(const Object* child, std::size_t itWasAt) const {
    for (std::size_t i = 0; i < m_Children.size(); i++)
        if (m_Children[i].get() == child) return i + 1;
    return itWasAt;
}
int Object::SiblingIndex() const {
    int index = 0;
    for (auto& child : m_Parent->m_Children) {
        if (child.get() == this) break;
        if (!child->m_IsDying) index++;
    }
    return index;
}
// The object is taken out first, so the index counts among the others: in A B C, moving A to 1
// gives B A C. An index past the end makes it the last child.
void Object::SetSiblingIndex(int index) {
    auto& siblings = m_Parent->m_Children;
    auto here = std::find_if(siblings.begin(), siblings.end(), [&](auto& c) { return c.get() == this; });
    std::unique_ptr<Object> self = std::move(*here);
    siblings.erase(here);
    auto to = siblings.begin();
    for (; to != siblings.end() && index > 0; ++to)
        if (!(*to)->m_IsDying) index--;
    siblings.insert(to, std::move(self));
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
    if (!parent) parent = World::Get().Scene();
    if (parent == m_Parent) return;
    if (parent->IsBelow(*this)) throw std::logic_error(m_Name + " can't become a child of its own child");
    // Read while the old parent still applies; after the move these would give the place under the
    // new one.
    const Vec2 position = Position(), scale = Scale();
    const float rotation = Rotation();
    auto& siblings = m_Parent->m_Children;
    auto here = std::find_if(siblings.begin(), siblings.end(), [&](auto& c) { return c.get() == this; });
    std::unique_ptr<Object> self = std::move(*here);
    siblings.erase(here);
    parent->Adopt(std::move(self));
    MarkMoved();
    if (m_IsActiveInTree) s_ParentChanges++;
    if (keepWorldPlace) {
        const Vec2 outer = parent->Scale();
        // Divides out the new parent's scale: a world scale of 6 below a parent of 2 becomes 3.
        // Where the parent's scale is 0, the world value is taken as it is.
        m_Scale = {outer.x != 0 ? scale.x / outer.x : scale.x, outer.y != 0 ? scale.y / outer.y : scale.y};
        SetRotation(rotation);
        SetPosition(position);
    }
    // Comes last, so hooks that run on a change of activity see the new parent and place.
    RefreshActive(parent->m_IsActiveInTree);
}

void Object::SetActive(bool on) {
    m_IsActive = on;
    // A template only stores the flag, so none of its components go live.
    if (!m_IsTemplate) RefreshActive(m_Parent && m_Parent->m_IsActiveInTree);
}

void Object::RefreshActive(bool parentIsActive) {
    const bool isActive = parentIsActive && m_IsActive;
    // Without a change here nothing below can change either, so the branch is skipped.
    if (isActive == m_IsActiveInTree) return;
    m_IsActiveInTree = isActive;
    DropShift();
    // By index, as a hook may add components and so reallocate the vector.
    for (std::size_t i = 0; i < m_Components.size(); i++) {
        Component& component = *m_Components[i];
        World::Get().SetLive(component, isActive && component.m_IsEnabled && !component.m_IsDying && !m_IsDying);
        if (!isActive) component.StopAllRoutines();
        if (m_IsActiveInTree != isActive) return; // a hook switched it back
    }
    for (std::size_t i = 0; i < m_Children.size() && m_IsActiveInTree == isActive;) {
        Object* child = m_Children[i].get();
        child->RefreshActive(isActive);
        i = IndexAfter(child, i); // a hook may have taken it away
    }
}

void Object::SetLayer(int layer, bool withChildren) {
    m_Layer = layer;
    s_Moves++; // its place among the layers
    if (withChildren)
        for (auto& child : m_Children) child->SetLayer(layer, true);
}

// ---- the place

void Object::MarkMoved() {
    // This holds because ToWorld refreshes the parents before the object: a fresh object never has
    // a stale parent. So s_Moves rises once for several moves without a read between them.
    if (m_IsPlaceStale) return; // then everything below is stale, too
    m_IsPlaceStale = true;
    s_Moves++;
    for (auto& child : m_Children) child->MarkMoved();
}
void Object::SetLocalPosition(Vec2 p) {
    // Needs the old m_Position, so it comes before the assignment.
    NoteShift(p - m_Position);
    m_Position = p;
    MarkMoved();
}
void Object::SetLocalRotation(float degrees) {
    m_Rotation = degrees;
    MarkMoved();
}
void Object::SetLocalScale(Vec2 s) {
    m_Scale = s;
    MarkMoved();
}
const Affine& Object::ToWorld() const {
    if (m_IsPlaceStale) {
        const Affine own = Affine::Of(m_Position, m_Rotation, m_Scale);
        // The recursion refreshes stale parents on the way up and stops at the first fresh one.
        m_ToWorld = m_Parent ? m_Parent->ToWorld() * own : own;
        m_IsPlaceStale = false;
    }
    return m_ToWorld;
}
Vec2 Object::Position() const { return {ToWorld().tx, ToWorld().ty}; }
float Object::Rotation() const { return ToWorld().Rotation(); }
Vec2 Object::Scale() const { return ToWorld().Scale(); }
void Object::SetPosition(Vec2 world) { SetLocalPosition(m_Parent ? m_Parent->ToLocal(world) : world); }
void Object::SetRotation(float worldDegrees) {
    SetLocalRotation(m_Parent ? worldDegrees - m_Parent->Rotation() : worldDegrees);
}

// ---- between two fixed steps

void Object::NoteShift(Vec2 by) {
    constexpr float kRounding = 0.001f; // of one that is put where it is
    const Clock& clock = World::Get().Module<Clock>();
    if (!clock.isInFixedStep) {
        if (by.LengthSquared() > kRounding * kRounding) DropShift();
        return;
    }
    // The first move in a new step starts from zero and lifts the mark left by DropShift.
    if (std::exchange(m_ShiftStep, clock.step) != clock.step) {
        m_Shift = {};
        m_WasPut = false;
    }
    if (!m_WasPut) m_Shift += by;
}

// Makes the object appear at its new place at once. With the current step noted, m_WasPut also
// keeps later moves in that step from counting.
void Object::DropShift() {
    m_Shift = {};
    m_ShiftStep = World::Get().Module<Clock>().step;
    m_WasPut = true;
}

// Gives the offset in world units from the true place to the drawn one, including what the parents
// add. A led object takes its leader's lag, scaled per axis, in place of its own.
Vec2 Object::DrawnLag() const {
    constexpr float kLeap = 3; // what goes farther in a step was put there
    if (const Object* leader = m_Leader.Get()) return leader->DrawnLag() * m_LedAxes;
    if (!m_Parent) return {};
    const Vec2 carried = m_Parent->DrawnLag();
    World& world = World::Get();
    // A shift from an earlier step is over: the object has been at rest since then.
    if (m_Shift == Vec2{} || m_ShiftStep != world.Module<Clock>().step) return carried;
    const Vec2 way = m_Parent->ToWorld().Direction(m_Shift);
    if (way.LengthSquared() > kLeap * kLeap) return carried;
    // The lag shrinks as unspent time grows. After a move of 0.4 it is 0.4 with none unspent, 0.2
    // with half a step and 0 with a full one.
    return carried - way * (1 - Clamp01(static_cast<float>(world.m_UnspentFixedTime / Time::kFixedDelta)));
}

// The lag is multiplied on the left, so it shifts in world space, whatever the object's own
// rotation and scale.
Affine Object::ToDrawn() const { return Affine::Shift(DrawnLag()) * ToWorld(); }

void Object::DrawWith(Object* leader, Vec2 axes) {
    // A leader within this object's own branch is refused: its lag is worked out through its
    // parents, which would lead back here without end.
    m_Leader = leader && !leader->IsBelow(*this) ? leader : nullptr;
    m_LedAxes = axes;
}
